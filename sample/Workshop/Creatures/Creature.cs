using System.Numerics;
using Hearth;
using static Workshop.Stance;

namespace Workshop;

/// <summary>Base of beasts, mounts and companions, with bones and movements of their own. Bones and clay are given in the model's space.</summary>
internal abstract partial class Creature : IRecipeBook
{
    protected const string Body = Skeleton.Root;
    protected const string Head = Skeleton.Head;
    protected const string Eyes = Skeleton.Eyes;
    protected const string Mouth = Skeleton.Mouth;

    /// <summary>Not a bone: its offset sets how far the feet follow the body.</summary>
    private const string AllFeet = "Feet";

    public IEnumerable<Recipe> Recipes => [new ModelRecipe($"Assets/Res/L_Avatar/{Folder}{Name}.model", Make)];

    protected static Stance EyesShut => Grow(Eyes, 0, -0.9f, 0);

    /// <summary>For creatures off the ground: the feet keep their places on the body.</summary>
    protected static Stance FeetCarried => Move(AllFeet, 1, 0, 0);

    private string Name => GetType().Name;

    protected virtual string Folder => "";

    protected abstract (float Height, float Radius) Size { get; }

    /// <summary>The bones without those of the legs, parents first.</summary>
    protected abstract Bone[] Bones { get; }

    protected virtual Leg[] Legs => [];

    /// <summary>Seconds that loose bones lag behind, by the beginning of their names.</summary>
    protected virtual (string Bone, float Seconds)[] Lags => [];

    /// <summary>Bones that keep their size, however soft the body below them is.</summary>
    protected virtual string[] Hard => [];

    /// <summary>All movements. The first one plays by itself.</summary>
    protected abstract IEnumerable<Act> Acts { get; }

    protected virtual Cue[] Cues => [];

    protected virtual string Material => Prop.Figure;

    private Rig Rig => field ??= MakeRig();

    protected abstract Shape Clay();

    /// <summary>Parts that shine by themselves.</summary>
    protected virtual Shape Embers() => Shape.Nothing;

    /// <summary>Adds the last touches to the model.</summary>
    protected virtual Model Finish(Model model) => model.AsActor(Size.Height, Size.Radius, Cues);

    /// <summary>Places "name R" here and "name L" as its mirror image. A parent that is itself a pair ends in " R".</summary>
    protected static Bone[] Pair(string name, string parent, float x, float y, float z) =>
        [new(name + " R", parent, new(x, y, z)), new(name + " L", Left(parent), new(-x, y, z))];

    protected Shape On(string bone, Shape shape) => shape.Hang(Rig[bone]);

    /// <summary>Adds the right side's mirror image on the left.</summary>
    protected Shape Mirrored(Shape right)
    {
        int Other(int bone) => Rig[Left(Rig.Bones[bone].Name)];
        return right + right.Scale(-1, 1, 1).Change(corner => corner with
        {
            Bones = new BoneWeights(Other(corner.Bones.Bone0), Other(corner.Bones.Bone1), 0, 0, corner.Bones.Weights),
        });
    }

    /// <summary>Clay that bends from bone to bone.</summary>
    /// <param name="along">Place along the bones: 0 for the first, 1 for the last.</param>
    protected Shape Bending(Shape shape, Func<Corner, float> along, params string[] bones) => shape.Change(corner =>
    {
        var at = Math.Clamp(along(corner), 0, 0.999f) * (bones.Length - 1);
        var next = Noise.Soft(at % 1);
        return corner with { Bones = new BoneWeights(Rig[bones[(int)at]], Rig[bones[(int)at + 1]], 0, 0, new Vector4(1 - next, next, 0, 0)) };
    });

    /// <summary>A leg's clay from hip to foot, with its radius at the three joints.</summary>
    protected Shape Limb(Leg leg, float hip, float knee, float foot) => Bending(
        Lumps.Coil([new(leg.Hip, hip), new(leg.Knee, knee), new(leg.Foot, foot)]),
        corner => Math.Clamp(corner.Uv.Y * 2.4f - 0.75f, 0, 0.5f) + Math.Clamp(corner.Uv.Y * 2.4f - 1.55f, 0, 0.5f), leg.Thigh, leg.Calf, leg.Name);

    private static string Left(string bone) => bone.Replace(" R", " L");

    private Model Make()
    {
        var root = new ModelNode(Name);
        var bones = Rig.AddTo(root);
        root.Add(Rig.Part("suits", SkyLight.Fall(Clay(), Size.Height * 0.22f), bones, Material));
        if (Embers() is { Corners.Count: > 0 } embers)
            root.Add(Rig.Part("embers", embers, bones, Prop.Glow));
        var clips = Acts.Select(act => ClipMaker.Make(act.Name, act.Length, act.Loop, Rig, time => PosesAt(act, time)));
        return Finish(new Model { Root = root, Clips = [.. clips] });
    }

    private Rig MakeRig()
    {
        Bone[] bones =
        [
            .. Bones, .. Legs.SelectMany(leg => leg.Bones), new(Skeleton.Ground, null, Vector3.Zero),
            new(Skeleton.HeadLink, Bones.Any(bone => bone.Name == Head) ? Head : Body, new(0, Size.Height, 0)),
        ];
        var places = bones.ToDictionary(bone => bone.Name, bone => bone.Place);
        return new Rig([.. bones.Select(bone => bone.Parent is null ? bone : bone with { Place = bone.Place - places[bone.Parent] })]);
    }
}
