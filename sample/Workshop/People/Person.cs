using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>What may differ between people of one kind.</summary>
/// <param name="Eyes">Null for ink.</param>
/// <param name="Hair">Null for the colour that suits the kind.</param>
/// <param name="Weapon">Quality of the weapon, from 0 for the one that everybody begins with to 3.</param>
public sealed record Look(Color32? Eyes = null, Color32? Hair = null, int Weapon = 0, Coat Coat = Coat.None)
{
    /// <summary>Better weapons have the colour of their quality, as their icons do.</summary>
    public Color32 WeaponColor => new[] { Palette.Ash, Palette.Celadon, Palette.Cobalt, Palette.Plum }[Weapon];

    public float WeaponSize => 1 + 0.06f * Weapon;
}

/// <summary>Everything that a person is made of.</summary>
public sealed record Person(string Name, Rig Rig)
{
    /// <summary>Distance from the camera beyond which hair rests, since its swing is only a few pixels wide there.</summary>
    private const float SwingReach = 15;

    /// <summary>Asset path of the animator.</summary>
    public required string Animator { get; init; }

    public required Shape Body { get; init; }

    public required Shape Face { get; init; }

    public required Shape Hair { get; init; }

    public Shape Weapon { get; init; } = Shape.Nothing;

    /// <summary>Height up to the top of the head or hat, where the name plate begins.</summary>
    public float Height { get; init; } = 1.85f;

    public float Radius { get; init; } = 0.4f;

    public IReadOnlyList<Cue> Cues { get; init; } = [];

    /// <summary>Parts have the names by which the game finds and exchanges them.</summary>
    /// <param name="only">The one part that is wanted; null for the whole person.</param>
    public Model ToModel(string? only = null)
    {
        var root = new ModelNode(Name);
        var bones = Rig.AddTo(root);
        var whole = Body + Face + Hair;
        Add("suits", Body);
        Add("face", Face);
        Add("hair", Hair);
        Add("weapon_mount", Weapon);
        if (root.Children.Exists(part => part.Bones.Contains(root[Skeleton.Hair])))
            LetHairSwing(root);
        return only is null ? new Model { Root = root, Animator = Animator }.AsActor(Height, Radius, Cues) : new Model { Root = root };

        void Add(string part, Shape shape)
        {
            if (shape.Corners.Count > 0 && part == (only ?? part))
                root.Add(Rig.Part(part, SkyLight.Fall(shape, 0.35f, whole), bones, Prop.Figure));
        }
    }

    private static void LetHairSwing(ModelNode root)
    {
        var (head, hair) = (root[Skeleton.Head], root[Skeleton.Hair]);
        head.Components["SpringCollider"] = new { Center = new Vector3(0, 0.2f, 0), Radius = 0.21f };
        hair.Components["SpringBone"] = new
        {
            Root = hair,
            Damping = 0.14f,
            Elasticity = 0.07f,
            Stiffness = 0.5f,
            Inertness = 0.7f,
            Radius = 0.05f,
            EndLength = 1,
            Colliders = new[] { head },
            DisabledAtDistance = true,
            DistanceToObject = SwingReach,
        };
    }

    /// <summary>Bends a trunk softly between hips, waist and chest. Heights are those of the standing person.</summary>
    public static BoneWeights Trunk(Rig rig, Vector3 place)
    {
        var (hips, waist, chest) = (rig[Skeleton.Root], rig[Skeleton.Waist], rig[Skeleton.Chest]);
        var bend = Math.Clamp((place.Y - 0.7f) / 0.14f, 0, 1);
        var upper = Math.Clamp((place.Y - 0.88f) / 0.2f, 0, 1);
        return upper > 0
            ? new BoneWeights(chest, waist, 0, 0, new Vector4(upper, 1 - upper, 0, 0))
            : new BoneWeights(waist, hips, 0, 0, new Vector4(bend, 1 - bend, 0, 0));
    }

    /// <summary>Bends a skirt like a trunk, except that its hem gives way to the legs.</summary>
    public static BoneWeights Skirt(Rig rig, Vector3 place)
    {
        var hem = Math.Clamp((0.7f - place.Y) / 0.16f, 0, 1);
        if (hem <= 0)
            return Trunk(rig, place);
        // The thighs take along the cloth at their sides; what hangs before and behind them swings by itself.
        var (aside, ahead) = (Math.Abs(place.X), Math.Abs(place.Z));
        var thigh = hem * aside / (aside + ahead + 1e-3f);
        return new BoneWeights(
            rig[Skeleton.Root], rig[Skeleton.Of(place.X > 0 ? "R" : "L", "Thigh")], rig[place.Z > 0 ? Skeleton.HemAhead : Skeleton.HemBehind], 0,
            new Vector4(1 - hem, thigh, hem - thigh, 0));
    }
}
