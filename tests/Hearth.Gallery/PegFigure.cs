/*
 * Builds a figure from lathe-turned parts and lets it walk or stand by means of two computed
 * clips. The table of bones is the base of it all: Make turns it into a tree of objects, Join into
 * bind poses and vertex places, and the clips name their bones by its paths. Mesh and states are
 * made once and shared by all figures, while the material comes from the caller.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>A simple walking figure of turned parts on eight bones.</summary>
internal static class PegFigure
{
    /// <summary>
    /// Places are relative to the parent. Parents must come before their children, since Make looks
    /// them up while building, and the order is fixed by the indices in MakeMesh and by Hips, which
    /// reads entry 0.
    /// </summary>
    private static readonly (string Path, Vector3 Place)[] s_bones =
    [
        ("Hips", new(0, 0.62f, 0)),
        ("Hips/Chest", new(0, 0.3f, 0)),
        ("Hips/Chest/Head", new(0, 0.45f, 0)),
        ("Hips/Chest/ArmL", new(-0.34f, 0.28f, 0)),
        ("Hips/Chest/ArmR", new(0.34f, 0.28f, 0)),
        ("Hips/LegL", new(-0.16f, 0, 0)),
        ("Hips/LegR", new(0.16f, 0, 0)),
    ];

    /// <summary>
    /// Static fields are set in the order of the text, and both makers read s_bones, so these two
    /// must stay below it.
    /// </summary>
    private static readonly Mesh s_mesh = MakeMesh();
    private static readonly AnimatorStates s_states = new([new("walk", Walk()), new("idle", Idle())]);

    public static SceneObject Make(string name, Material material)
    {
        var figure = new SceneObject(name);
        var bones = new Transform?[s_bones.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            var path = s_bones[i].Path;
            // "Hips/Chest/ArmL" gives the parent "Hips/Chest" and the name "ArmL". "Hips" has no
            // slash, so the index is -1: the figure is the parent and the name is the whole path.
            var slash = path.LastIndexOf('/');
            var parent = slash < 0 ? figure.Transform : figure.Transform.Find(path[..slash]);
            bones[i] = new SceneObject(path[(slash + 1)..], parent).Transform;
            bones[i]!.LocalPosition = s_bones[i].Place;
        }
        var skin = new SceneObject("Skin", figure.Transform).AddComponent<SkinnedRenderer>();
        skin.SharedMesh = s_mesh;
        // Must have the same order as the mesh's BindPoses and the indices in its weights; all
        // three follow s_bones.
        skin.Bones = bones;
        skin.SharedMaterial = material;
        figure.AddComponent<Animator>().States = s_states;
        return figure;
    }

    /// <summary>
    /// Each profile is drawn around its own bone's origin; the number beside a part is that bone's
    /// index. Legs reach down 0.62 from hips at 0.62, so the feet stand at 0. Their glaze would
    /// begin at height 5, above every point, so its alpha is 0 throughout.
    /// </summary>
    private static Mesh MakeMesh()
    {
        Color32 clay = new(0xC7, 0x63, 0x3B), glaze = new(0x2F, 0x4F, 0x93), skin = new(0xE8, 0xB8, 0x8F), hair = new(0x2C, 0x2A, 0x35);
        Vector2[] body = [new(0, -0.12f), new(0.24f, -0.1f), new(0.33f, 0.08f), new(0.36f, 0.3f), new(0.31f, 0.52f), new(0.16f, 0.64f), new(0, 0.66f)];
        Vector2[] head = [new(0, -0.04f), new(0.2f, 0), new(0.3f, 0.16f), new(0.3f, 0.34f), new(0.2f, 0.5f), new(0, 0.56f)];
        Vector2[] limb = [new(0, -0.52f), new(0.1f, -0.5f), new(0.12f, -0.4f), new(0.07f, -0.25f), new(0.09f, 0), new(0.06f, 0.08f), new(0, 0.1f)];
        Vector2[] leg = [new(0, -0.62f), new(0.15f, -0.62f), new(0.16f, -0.52f), new(0.09f, -0.4f), new(0.11f, 0), new(0, 0.1f)];
        (Mesh Part, int Bone)[] parts =
        [
            (Lathe.Turn(body, 16, clay, glaze, 0, 0.55f), 0),
            (Lathe.Turn(head, 16, skin, hair, 0.05f, 0.5f), 2),
            (Lathe.Turn(limb, 10, clay, glaze, -0.5f, 0.1f), 3), (Lathe.Turn(limb, 10, clay, glaze, -0.5f, 0.1f), 4),
            (Lathe.Turn(leg, 10, clay, default, 5, 6), 5), (Lathe.Turn(leg, 10, clay, default, 5, 6), 6),
        ];
        return Join(parts);
    }

    /// <summary>
    /// Merges the parts into one mesh, each vertex following a single bone with full weight, so
    /// parts move rigidly. All vertex arrays go through the parts in the same order, which keeps
    /// their entries matched.
    /// </summary>
    private static Mesh Join((Mesh Part, int Bone)[] parts)
    {
        var places = s_bones.Select(bone => PlaceOf(bone.Path)).ToArray();
        var triangles = new List<int>();
        var count = 0;
        foreach (var (part, _) in parts)
        {
            // Indices move up by the vertices already counted: the body has 7 rings of 17, so the
            // head's index 0 becomes 119. AddRange reads the query at once, before count grows.
            triangles.AddRange(part.Triangles.Select(index => index + count));
            count += part.Positions.Length;
        }
        // Vertices are moved to where their bone rests in the figure, and the bind pose takes that
        // offset away again. Translation is enough because the bones rest unturned.
        var mesh = new Mesh
        {
            Name = "Peg",
            Positions = [.. parts.SelectMany(p => p.Part.Positions.Select(v => v + places[p.Bone]))],
            Normals = [.. parts.SelectMany(p => p.Part.Normals)],
            Uv = [.. parts.SelectMany(p => p.Part.Uv)],
            Colors = [.. parts.SelectMany(p => p.Part.Colors)],
            Glazes = [.. parts.SelectMany(p => p.Part.Glazes)],
            Weights = [.. parts.SelectMany(p => p.Part.Positions.Select(_ => new BoneWeights(p.Bone, 0, 0, 0, Vector4.UnitX)))],
            BindPoses = [.. places.Select(place => Matrix4x4.CreateTranslation(-place))],
            Triangles = [.. triangles],
        };
        mesh.Apply();
        return mesh;
    }

    /// <summary>
    /// Adds up the places of a bone and its ancestors: the head rests at 0.62 + 0.3 + 0.45 = 1.37.
    /// The slash keeps a name that merely begins alike from counting as an ancestor.
    /// </summary>
    private static Vector3 PlaceOf(string path) =>
        s_bones.Where(bone => path == bone.Path || path.StartsWith(bone.Path + "/", StringComparison.Ordinal))
            .Aggregate(Vector3.Zero, (sum, bone) => sum + bone.Place);

    /// <summary>
    /// Opposite signs make the arms swing against each other, and each arm against the leg on its
    /// side. The head nods a little, one radian out of step.
    /// </summary>
    private static AnimationClip Walk() => new()
    {
        Name = "walk", Length = 0.9f, Loop = true,
        Bones =
        [
            Hips(0.035f), Swing("Hips/Chest/ArmL", 35, 0), Swing("Hips/Chest/ArmR", -35, 0),
            Swing("Hips/LegL", -32, 0), Swing("Hips/LegR", 32, 0), Swing("Hips/Chest/Head", 3, 1),
        ],
    };

    private static AnimationClip Idle() => new() { Name = "idle", Length = 2, Loop = true, Bones = [Hips(0.008f)] };

    /// <summary>
    /// Degrees are the furthest turn to either side: with 35 and no lag, the limb is at 35 after a
    /// quarter of the clip and at -35 after three quarters.
    /// </summary>
    private static BoneTrack Swing(string path, float degrees, float lag) => new()
    {
        Path = path,
        Rotations = Steps(t => Rotations.FromEuler(new Vector3(degrees * MathF.Sin(t * MathF.Tau + lag), 0, 0))),
    };

    /// <summary>
    /// Rises twice in each cycle, once per step. The track holds whole positions, so the resting
    /// place is added: walking goes from 0.655 at the start to 0.585 at a quarter, when the legs
    /// are furthest apart.
    /// </summary>
    private static BoneTrack Hips(float height) => new()
    {
        Path = "Hips", Positions = Steps(t => s_bones[0].Place + new Vector3(0, height * MathF.Cos(t * 2 * MathF.Tau), 0)),
    };

    /// <summary>
    /// 25 samples from 0 to 1 with both ends included, so the last pose equals the first and the
    /// loop closes without a jump.
    /// </summary>
    private static T[] Steps<T>(Func<float, T> at) => [.. Enumerable.Range(0, 25).Select(i => at(i / 24f))];
}
