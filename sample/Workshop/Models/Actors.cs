using System.Numerics;

namespace Workshop;

/// <summary>An effect that begins at a moment of a clip.</summary>
/// <param name="Effect">Path below "Assets/Res/L_Effects/Templates", without ending.</param>
public sealed record Cue(string Clip, float Seconds, string Effect)
{
    public string Bone { get; init; } = Skeleton.Ground;

    /// <summary>Seconds that the effect lasts.</summary>
    public float Life { get; init; } = 1;

    public float Scale { get; init; } = 1;

    /// <summary>Whether the effect stays where it began instead of following its bone.</summary>
    public bool InWorld { get; init; }

    /// <summary>Whether other players' figures leave the effect out.</summary>
    public bool OnlyLocalPlayer { get; init; }
}

/// <summary>Gives models what the game expects of actors.</summary>
public static class Actors
{
    public const string Effects = "L_Effects/Templates/";

    /// <summary>Tag of parts that throw a shadow, and can be outlined, crumble or turn to stone.</summary>
    public const string ChangingMaterial = "MatReplace";

    private const float FramesPerSecond = 30;

    /// <summary>Each flash waits for the last one to end; slower ones would leave a boss white for most of its fight.</summary>
    private const float FlashesPerSecond = 6;

    /// <summary>Gives the model a size for clicks, range and name plate, the effects of its clips, and flashes when it is hit.</summary>
    /// <remarks>Call this last, when all nodes exist.</remarks>
    public static Model AsActor(this Model model, float height, float radius, params IEnumerable<Cue> cues)
    {
        var root = model.Root;
        root.Components["CapsuleInfo"] = new { Center = new Vector3(0, height / 2, 0), Radius = radius, Height = height };
        root.Components["AnimationTriggerSetting"] = new { IsPreLoad = true, TriggerSettings = cues.Select(cue => Describe(cue, root)).ToArray() };

        var middle = root.Tree.FirstOrDefault(node => node.Name == Skeleton.Root) ?? root;
        foreach (var node in root.Tree.Where(node => node.Materials is [Prop.Clay or Prop.Figure or Prop.WetClay or Prop.Glow]))
        {
            node.Tag = ChangingMaterial;
            if (node.Materials is not [Prop.Glow])
                node.Components["HitPointVector"] = new { HitPoints = new[] { middle }, speed = FlashesPerSecond };
        }
        return model;
    }

    private static object Describe(Cue cue, ModelNode root) => new
    {
        Animation = new ClipName(cue.Clip),
        StartFrame = cue.Seconds * FramesPerSecond,
        EffectPath = Effects + cue.Effect,
        EffectScale = new Vector3(cue.Scale),
        LifeTime = cue.Life,
        BindBone = root[cue.Bone],
        cue.InWorld,
        cue.OnlyLocalPlayer,
    };
}
