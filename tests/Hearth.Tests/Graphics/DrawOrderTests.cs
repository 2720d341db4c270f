/*
 * Reads the prepared draw calls of a camera and compares their order, number and contents with
 * what the scene should give. Put makes a square whose mesh bears the object's name, Drawn steps
 * the application and turns the calls into a list of such names, and Calls gives the calls of the
 * latest step themselves. A test therefore has to step, directly or through Drawn, after changing
 * the scene and before it looks at Calls. FakeCanvas stands between the squares as a canvas whose
 * order, camera and emptiness the tests control.
 */
using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>The order and number of a camera's draw calls, and the meshes that they draw.</summary>
public sealed class DrawOrderTests : EngineTest
{
    private readonly Camera _camera;

    public DrawOrderTests()
    {
        // Calls and Colors read Application.Rendering.Lists, so this is set before the first step.
        Application.Rendering.PreparesLists = true;
        _camera = new SceneObject("Camera").AddComponent<Camera>();
        _camera.Transform.Position = new Vector3(0, 0, -10);
    }

    /// <summary>
    /// The layer outweighs the order, which outweighs the queue, which outweighs the distance: "top
    /// layer" is last in spite of -50, and "last" follows the queues of 3000 although its own is
    /// 2000. Of equal queues the farther is drawn first, so z 5 comes before z 2.
    /// </summary>
    [Fact]
    public void Layer_order_queue_and_distance_decide_then_the_place_in_the_tree()
    {
        var group = new SceneObject("Group");
        Put("last", order: 3, queue: 2000);
        Put("far", z: 5, queue: 3000);
        Put("twin b", z: 2, queue: 3000).Transform.Parent = group.Transform;
        Put("twin a", z: 2, queue: 3000).Transform.SetParent(group.Transform);
        // Child 1 is "twin a", which was attached second. Moving it to the front makes the tree
        // disagree with the order of creation, so only the tree can explain the result.
        group.Transform.GetChild(1).SetAsFirstSibling();
        Put("early queue", z: -1, queue: 2900);
        Put("top layer", layer: "UI", order: -50);
        Assert.Equal("early queue, far, twin a, twin b, last, top layer", Drawn());
    }

    [Fact]
    public void Canvases_lie_between_the_groups_and_solid_things_come_first_in_each()
    {
        var (low, high) = (new FakeCanvas("canvas 500", 500), new FakeCanvas("canvas 502", 502));
        // The higher canvas is added first, so that the order of adding cannot pass for the
        // sorting order.
        Application.Rendering.Add(high);
        Application.Rendering.Add(low);
        Put("effect 501", order: 501);
        Put("solid 501", order: 501, shader: "Hearth/Lit");
        Put("effect 500", order: 500);
        Put("behind", order: 0);
        Put("front", order: 502);

        Assert.Equal("behind, canvas 500, solid 501, effect 500, effect 501, canvas 502, front", Drawn());
        // Depth is cleared by the first thing after a canvas: "solid 501" follows canvas 500 and
        // "front" follows canvas 502. "front" shares the order 502 with its canvas and still lies
        // above it.
        Assert.Equal([false, false, true, false, false, false, true], Calls().ToArray().Select(call => call.ClearsDepth));

        // Without canvas 500 the things below and above it form one group. The solid one now leads
        // it, even before "behind" with its lower order, and no canvas precedes it that would call
        // for clearing depth.
        low.IsEmpty = true;
        Assert.Equal("solid 501, behind, effect 500, effect 501, canvas 502, front", Drawn());
        Assert.False(Calls()[0].ClearsDepth);
        low.IsEmpty = false;

        // The two canvases drop out for different reasons: one belongs to another camera, the
        // other is on a layer that the mask leaves out.
        low.OnlyCamera = new SceneObject("Other").AddComponent<Camera>();
        high.SceneObject.Layer = Layers.UI;
        _camera.CullingMask = ~(1 << Layers.UI);
        Assert.DoesNotContain("canvas", Drawn());
    }

    [Fact]
    public void Equal_meshes_share_a_call_and_keep_their_own_numbers()
    {
        var mesh = Mesh.Quad();
        var material = new Material("Hearth/Lit");
        for (var i = 0; i < 5; i++)
        {
            var renderer = Put("equal", shader: "Hearth/Lit");
            // Put gave the square a mesh and a material of its own; a shared call needs the same
            // ones on all five.
            renderer.GetComponent<MeshHolder>()!.Mesh = mesh;
            renderer.SharedMaterial = material;
            renderer.Properties.SetColor(ShaderProperty.Color, new Color(i, 0, 0));
        }
        App.Step(0.1f);
        var call = Assert.Single(Calls().ToArray());
        Assert.Equal(5, call.Instances);
        var record = DrawList.RecordHead + material.Registers.Length;
        // Looks for the numbers 0 to 4 among the five records without regard to their order in the
        // call.
        var reds = Enumerable.Range(0, 5).Select(i => Colors(call, material).Contains(i));
        Assert.All(reds, Assert.True);

        IEnumerable<float> Colors(DrawCall drawn, Material look)
        {
            // The colours were set on the renderers, so the material's own is still white and its
            // register is found by the value (1, 1, 1, 1).
            var place = look.Registers.IndexOf(Vector4.One);
            var data = Application.Rendering.Lists[0].Data.ToArray();
            // A record is a head followed by the material's registers, and the records of one call
            // lie one after another.
            return Enumerable.Range(0, 5).Select(i => data[drawn.FirstRecord + i * record + DrawList.RecordHead + place].X);
        }
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        for (var i = 0; i < 20; i++)
            Put("thing", z: i, shader: i % 2 == 0 ? "Hearth/Clay" : "Unlit/Transparent");
        var sparks = new SceneObject("Sparks").AddComponent<ParticleSystem>();
        sparks.SharedMaterial = new Material("Hearth/Particle");
        // The clip loops every four steps and passes its event each time, so the ten measured
        // steps include events that no component receives.
        var turn = new AnimationClip { Length = 0.2f, Loop = true, Events = [new ClipEvent(0.1f, "Unheard")] };
        new SceneObject("Figure").AddComponent<Animator>().States = new AnimatorStates([new AnimatorState("turn", turn)]);
        // Three seconds of running come first, so that whatever is made once or grows to its full
        // size is not counted.
        for (var i = 0; i < 60; i++)
            App.Step(0.05f);
        Assert.Equal(0, Allocated(() =>
        {
            for (var i = 0; i < 10; i++)
                App.Step(0.05f);
        }));
    }

    /// <summary>
    /// At level 2 and size 1 the first far mesh takes over at 20 and nothing is drawn beyond 80.
    /// Size 3 makes 51 count like 51 / 3 = 17, hence "near". Level 1 brings the changes closer, so
    /// 19 already gives "far", and level 4 pushes them away, so 81 still does.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 19, "near")]
    [InlineData(2, 1, 21, "far")]
    [InlineData(2, 1, 51, "farther")]
    [InlineData(2, 1, 81, "")]
    [InlineData(2, 3, 51, "near")]
    [InlineData(1, 1, 19, "far")]
    [InlineData(4, 1, 81, "far")]
    public void Distance_size_and_graphics_level_choose_the_mesh(int level, float size, float distance, string drawn)
    {
        Application.Rendering.Quality.Level = level;
        // The camera stands at z -10, so a distance of 19 puts the square at z 9.
        var renderer = Put("near", z: _camera.Transform.Position.Z + distance);
        renderer.Transform.LocalScale = new Vector3(size);
        (renderer.FarMeshes, renderer.FarFrom, renderer.Reach) = ([Mesh.Quad(), Mesh.Quad()], 20, 80);
        (renderer.FarMeshes[0]!.Name, renderer.FarMeshes[1]!.Name) = ("far", "farther");

        Assert.Equal(drawn, Drawn());
    }

    private static ReadOnlySpan<DrawCall> Calls() => Application.Rendering.Lists[0].Calls;

    /// <summary>
    /// Steps once so that the calls reflect the latest changes. A mesh call is named by its mesh, a
    /// canvas call by the canvas's object.
    /// </summary>
    private string Drawn()
    {
        App.Step(0.1f);
        return string.Join(", ", Calls().ToArray().Select(call =>
            (call.Source as Mesh)?.Name ?? ((CanvasEntry)call.Source!).Drawing.SceneObject.Name));
    }

    /// <summary>Creates a square. Its mesh gets the object's name.</summary>
    private static MeshRenderer Put(
        string name, float z = 0, int order = 0, int queue = 0, string layer = "Default", string shader = "Unlit/Transparent")
    {
        var thing = new SceneObject(name);
        thing.Transform.Position = new Vector3(0, 0, z);
        var mesh = Mesh.Quad();
        // Drawn sees only the mesh in a call, not the object, so the name has to be on the mesh.
        mesh.Name = name;
        thing.AddComponent<MeshHolder>().Mesh = mesh;
        var renderer = thing.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material(shader);
        // A queue of 0 leaves the material with the one it already has.
        if (queue > 0)
            renderer.SharedMaterial.RenderQueue = queue;
        (renderer.SortingLayer, renderer.SortingOrder) = (layer, order);
        return renderer;
    }

    /// <summary>A canvas with one triangle.</summary>
    private sealed class FakeCanvas(string name, int order) : ICanvasDrawing
    {
        public SceneObject SceneObject { get; } = new(name);

        public string SortingLayer => SortingLayers.Default;

        public int SortingOrder => order;

        public Camera? OnlyCamera { get; set; }

        public bool IsEmpty { get; set; }

        public SceneObject LayerOwner => SceneObject;

        public Matrix4x4 LocalToWorld => Matrix4x4.Identity;

        public int Version => 1;

        public ReadOnlySpan<UiVertex> Vertices => new UiVertex[3];

        public ReadOnlySpan<int> Indices => new[] { 0, 1, 2 };

        /// <summary>
        /// An empty canvas still reports vertices and indices; it is the lack of batches that marks
        /// it as having nothing to draw.
        /// </summary>
        public ReadOnlySpan<CanvasBatch> Batches => IsEmpty ? [] : new[] { new CanvasBatch(null, null, 0, 3, null) };
    }
}
