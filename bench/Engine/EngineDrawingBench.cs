/*
 * Builds a scene of 100 skinned figures and 300 interface elements, seen by a world camera and an
 * interface camera, and measures it twice. The timing covers only animation, layout and collecting
 * the draw list, called directly; the byte count covers whole engine steps. MakeInterface finds
 * the canvas by its name, so MakeCameras must run first.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Bench;

/// <summary>Measures posing figures and preparing the graphics device's input.</summary>
internal sealed class EngineDrawingBench : BenchGroup
{
    private const int BoneCount = 45;
    private const int Figures = 100;
    private const int Frames = 100;

    public override void Run()
    {
        using var app = new Application();
        Application.Rendering.PreparesLists = true;
        MakeCameras();
        MakeFigures();
        MakeInterface();
        for (var i = 0; i < Frames; i++)
            app.Step(1 / 60f);

        // Advance moves the animations on in each pass, so that there are new poses to collect.
        var seconds = BestSeconds(10, () =>
        {
            for (var i = 0; i < Frames; i++)
            {
                Application.Animations.Advance(1 / 60f);
                Application.UI.LayoutAndMeshes();
                Application.Rendering.Collect();
            }
        });
        TimeAtMost(3, seconds / Frames * 1000, "ms", "draw list for 100 animated figures in five parts and 300 interface elements");

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
            app.Step(1 / 60f);
        // Divided as a double, so even a single byte in 100 frames gives 0.01 and misses the aim.
        AtMost(0, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames, "bytes", "allocated in a steady frame of the same scene");
    }

    private static void MakeCameras()
    {
        var world = new SceneObject("World camera").AddComponent<Camera>();
        world.Transform.Position = new Vector3(0, 20, -40);
        world.Transform.LookAt(Vector3.Zero);
        // The two masks split the layers: this camera leaves out the interface, and the other
        // shows nothing else.
        world.CullingMask = ~(1 << Layers.UI);
        var ui = new SceneObject("UI camera").AddComponent<Camera>();
        (ui.Orthographic, ui.Depth, ui.Clear, ui.CullingMask) = (true, 1, CameraClear.DepthOnly, 1 << Layers.UI);
        new SceneObject("Canvas") { Layer = Layers.UI }.AddComponent<Canvas>().Camera = ui;
    }

    private static void MakeFigures()
    {
        var paths = new string[BoneCount];
        // Makes a binary tree in which a parent precedes its children, so that AddBone finds it:
        // bone 5 hangs on bone (5 - 1) / 2 = 2, and its path is 0/2/5.
        for (var i = 0; i < paths.Length; i++)
            paths[i] = i == 0 ? "0" : $"{paths[(i - 1) / 2]}/{i}";
        var states = new AnimatorStates([new AnimatorState("run", RunClip(paths))]);
        // Five separate meshes, shared by all figures, make 500 renderers.
        var parts = Enumerable.Range(0, 5).Select(_ => Part()).ToArray();
        var clay = new Material("Hearth/Clay");
        for (var i = 0; i < Figures; i++)
        {
            var figure = new SceneObject("Figure");
            figure.Transform.Position = new Vector3(i % 10 * 2 - 10, 0, i / 10 * 2 - 10);
            var bones = paths.Select(path => AddBone(figure.Transform, path)).ToArray();
            foreach (var part in parts)
            {
                var skin = new SceneObject("Part", figure.Transform).AddComponent<SkinnedRenderer>();
                (skin.SharedMesh, skin.Bones, skin.SharedMaterial) = (part, bones, clay);
            }
            figure.AddComponent<Animator>().States = states;
        }
    }

    /// <summary>
    /// Splits the path at its last slash: 0/2/5 becomes a bone named 5 below the one found at 0/2.
    /// The root path has no slash and goes directly under the figure.
    /// </summary>
    private static Transform AddBone(Transform figure, string path)
    {
        var slash = path.LastIndexOf('/');
        var bone = new SceneObject(path[(slash + 1)..], slash < 0 ? figure : figure.Find(path[..slash])).Transform;
        bone.LocalPosition = new Vector3(0, 0.1f, 0);
        return bone;
    }

    private static Mesh Part()
    {
        var mesh = Mesh.Quad();
        // One bind pose for each of the 45 bones, although all the weight lies on bone 0.
        mesh.BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, BoneCount)];
        mesh.Weights = [.. mesh.Positions.Select(_ => new BoneWeights(0, 0, 0, 0, Vector4.UnitX))];
        return mesh;
    }

    /// <summary>
    /// Each bone gets 31 rotations, which differ by key and by bone. The clip loops, since the
    /// measurement runs longer than its one second.
    /// </summary>
    private static AnimationClip RunClip(string[] bones) => new()
    {
        Name = "run",
        Length = 1,
        Loop = true,
        Bones = [.. bones.Select((path, i) => new BoneTrack
        {
            Path = path, Rotations = [.. Enumerable.Range(0, 31).Select(frame => Rotations.FromEuler(new Vector3(frame, i, 0)))],
        })],
    };

    private static void MakeInterface()
    {
        var canvas = SceneObject.Find("Canvas")!.Transform;
        var sprite = new Sprite(new Texture(64, 64), new Rect(0, 0, 32, 32));
        for (var i = 0; i < 300; i++)
        {
            var element = new SceneObject("Element", canvas);
            if (i % 3 == 0)
                element.AddComponent<Label>().Text = $"Element {i}";
            else
                element.AddComponent<Image>().Sprite = sprite;
            // Twenty a row, centred on zero: element 47 is in column 7 of row 2, at -150 and -200.
            element.GetComponent<RectTransform>()!.AnchoredPosition = new Vector2(i % 20 * 60 - 570, i / 20 * 40 - 280);
        }
    }
}
