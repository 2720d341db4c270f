/*
 * Steps small scenes and checks what renderers report about themselves: whether a camera sees
 * them, how many particles or points they have, and whether their bounds enclose what is drawn. A
 * camera at z -10 looks at the origin, and the tests move things in and out of its view. Watcher
 * writes down the calls it receives about visibility, in the list that TakeNotes reads.
 */
using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>Visibility of renderers, particles, lines and trails.</summary>
public sealed class RendererTests : EngineTest
{
    private readonly Camera _camera;

    public RendererTests()
    {
        _camera = new SceneObject("Camera").AddComponent<Camera>();
        _camera.Transform.Position = new Vector3(0, 0, -10);
    }

    [Fact]
    public void Components_hear_when_the_first_camera_sees_them_and_the_last_one_stops()
    {
        var thing = new SceneObject("Thing");
        thing.AddComponent<MeshHolder>().Mesh = Mesh.Quad();
        thing.AddComponent<MeshRenderer>();
        var watcher = thing.AddComponent<Watcher>();
        watcher.Notes = Notes;
        // Even a disabled component has to hear about visibility.
        watcher.Enabled = false;
        var second = new SceneObject("Second").AddComponent<Camera>();
        second.Transform.Position = new Vector3(0, 0, -3);
        App.Step(0.1f);
        App.Step(0.1f);
        // Two cameras in two frames make four calls before drawing, but becoming visible is
        // reported once for both cameras together.
        Assert.Equal(("visible", 4), (TakeNotes(), watcher.Drawn));

        // Pictures on request do not affect visibility.
        _camera.CullingMask = 0;
        _camera.Render();
        // The first camera now sees no layer. The second still sees the thing, so nothing is
        // reported.
        App.Step(0.1f);
        Assert.Equal("", TakeNotes());
        second.CullDistances = new float[32];
        // There is one distance per layer. The thing is 3 away from the second camera, beyond the
        // limit of 1 for its layer, and so the last view of it is lost.
        second.CullDistances[0] = 1;
        App.Step(0.1f);
        Assert.Equal("invisible", TakeNotes());
        second.CullDistances = null;
        App.Step(0.1f);
        // Being switched off ends visibility just as leaving the view does.
        thing.SetActive(false);
        App.Step(0.1f);
        Assert.Equal("visible invisible", TakeNotes());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_renderer_is_seen_where_its_mesh_now_is(bool isSkinned)
    {
        var thing = new SceneObject("Thing", new SceneObject("Cart").Transform);
        var holder = thing.AddComponent<MeshHolder>();
        Renderer renderer = isSkinned ? thing.AddComponent<SkinnedRenderer>() : thing.AddComponent<MeshRenderer>();
        Give(Mesh.Quad());
        for (var x = 0; x < 300; x += 100)
        {
            // Moves the parent and not the thing itself, so bounds that were kept from an earlier
            // frame would show up as wrong. At 100 and 200 the thing is out of view.
            thing.Transform.Parent!.Position = new Vector3(x, 0, 0);
            App.Step(0.1f);
            Assert.Equal(x == 0, renderer.IsVisible);
        }
        var wide = Mesh.Quad();
        // The thing is still at x 200. Bounds this wide reach back over x 0, so the new mesh has
        // to bring it into view again.
        wide.Bounds = new Bounds(Vector3.Zero, new Vector3(500));
        Give(wide);
        App.Step(0.1f);
        Assert.True(renderer.IsVisible);

        void Give(Mesh mesh)
        {
            // A skinned renderer holds its mesh itself, the other one takes it from the holder
            // beside it.
            if (renderer is SkinnedRenderer skin)
                skin.SharedMesh = mesh;
            else
                holder.Mesh = mesh;
        }
    }

    [Fact]
    public void A_particle_system_is_stopped_when_nothing_is_left_and_nothing_will_come()
    {
        var sparks = new SceneObject("Sparks").AddComponent<ParticleSystem>();
        (sparks.Loop, sparks.Duration, sparks.StartDelay, sparks.StartLifetime, sparks.Spread) = (false, 0.3f, 0.2f, 0.5f, 0);
        Assert.False(sparks.IsStopped);
        App.Step(0.1f);
        // The delay of 0.2 is not over: no particle exists yet, but some will come, so the system
        // does not count as stopped.
        Assert.Equal((0, false), (sparks.ParticleCount, sparks.IsStopped));
        for (var i = 0; i < 5; i++)
            App.Step(0.1f);
        // After 0.6 seconds the emission, from 0.2 to 0.5, is over and playing has ended. Three
        // particles still live, which keeps the system from being stopped.
        Assert.Equal((3, false, false), (sparks.ParticleCount, sparks.IsPlaying, sparks.IsStopped));
        for (var i = 0; i < 5; i++)
            App.Step(0.1f);
        // The last particle was born by 0.5 and lives 0.5 seconds, so at 1.1 none is left.
        Assert.Equal((0, true), (sparks.ParticleCount, sparks.IsStopped));

        sparks.StartDelay = 0;
        sparks.Burst = 7;
        sparks.Play();
        // So short a step leaves the steady emission no time to add an eighth particle to the
        // burst.
        App.Step(0.05f);
        Assert.Equal(7, sparks.ParticleCount);
        sparks.Pause();
        App.Step(0.1f);
        sparks.Play();
        sparks.SceneObject.SetActive(false);
        // Switching the object off drops the particles at once, and switching it on again starts
        // playing anew with none.
        Assert.Equal(0, sparks.ParticleCount);
        sparks.SceneObject.SetActive(true);
        Assert.Equal((true, 0), (sparks.IsPlaying, sparks.ParticleCount));
    }

    [Theory]
    [InlineData(ParticleScaling.Hierarchy, false, 2)]
    [InlineData(ParticleScaling.Shape, false, 1)]
    [InlineData(ParticleScaling.Shape, true, 1)]
    public void Particles_fly_as_far_as_their_scaling_says(ParticleScaling scaling, bool worldSpace, float way)
    {
        var sparks = new SceneObject("Sparks").AddComponent<ParticleSystem>();
        (sparks.Scaling, sparks.WorldSpace, sparks.Shape, sparks.Spread) = (scaling, worldSpace, EmissionShape.Point, 0);
        (sparks.Burst, sparks.Rate, sparks.StartLifetime) = (1, 0, 10);
        // Hierarchy doubles the flight along with the object. Shape scales only the place of
        // emission, which for a point changes nothing.
        sparks.Transform.LocalScale = new Vector3(2);
        for (var i = 0; i <= 10; i++)
            App.Step(0.1f);
        // With a single particle the centre of the bounds is the particle's own place.
        Assert.Equal(way, sparks.Bounds.Center.Z, 0.01f);
    }

    [Theory]
    [InlineData(12, 0, 0, false, 2)]
    [InlineData(1, 0.5f, 20, false, 2)]
    [InlineData(3, 0.2f, 8, false, 2)]
    [InlineData(1, 0.5f, 20, true, 0.2f)]
    public void Growing_and_stretched_particles_lie_within_their_bounds(float endSize, float stretch, float speed, bool worldSpace, float scale)
    {
        Application.Rendering.PreparesLists = true;
        var smoke = new SceneObject("Smoke").AddComponent<ParticleSystem>();
        // The rotation and the uneven scale set below make bounds fail that ignore the transform
        // or take one scale for all axes.
        smoke.SharedMaterial = new Material("Unlit/Transparent");
        (smoke.Burst, smoke.Rate, smoke.StartLifetime, smoke.Spread) = (3, 0, 1, 0);
        (smoke.EndSize, smoke.Stretch, smoke.StartSpeed, smoke.WorldSpace) = (endSize, stretch, speed, worldSpace);
        (smoke.Transform.Rotation, smoke.Transform.LocalScale) = (Rotations.FromEuler(new Vector3(0, 70, 0)), new Vector3(2, 1, 1) * (scale / 2));
        // Stops at 0.9 of a lifetime of 1, when the particles have nearly reached their end size
        // but are still there.
        for (var i = 0; i < 9; i++)
            App.Step(0.1f);

        var corners = Application.Rendering.Lists[0].ShapeVertices;
        // Three particles with four corners each.
        Assert.Equal(12, corners.Length);
        foreach (var corner in corners)
            Assert.True(smoke.Bounds.Grown(0.01f).Contains(corner.Position), $"{corner.Position} is not in {smoke.Bounds}");
    }

    [Fact]
    public void A_copied_line_runs_through_the_same_points()
    {
        var line = new SceneObject("Line").AddComponent<LineRenderer>();
        line.PointCount = 2;
        line.SetPoint(1, Vector3.One);
        Assert.Equal(Vector3.One, EngineObject.Clone(line).GetPoint(1));
    }

    [Fact]
    public void A_trail_that_is_cleared_leaves_no_streak()
    {
        var trail = new SceneObject("Sword").AddComponent<TrailRenderer>();
        for (var i = 0; i < 5; i++)
        {
            trail.Transform.Position += Vector3.UnitX;
            App.Step(0.05f);
        }
        Assert.Equal(5, trail.PointCount);
        // Clearing comes before the jump; a point left from the old place would be joined to the
        // new one by a long streak.
        trail.Clear();
        trail.Transform.Position = new Vector3(500, 0, 0);
        App.Step(0.05f);
        // The bounds reach half the width beyond the points, so adding it back gives the X of the
        // leftmost point.
        Assert.Equal((1, 500f), (trail.PointCount, trail.Bounds.Min.X + trail.StartWidth / 2));
    }

    private sealed class Watcher : Behaviour
    {
        public List<string> Notes { get; set; } = [];

        /// <summary>
        /// Counts once per camera and frame, unlike the notes, which cover the cameras together.
        /// </summary>
        public int Drawn { get; private set; }

        protected internal override void OnBecameVisible() => Notes.Add("visible");

        protected internal override void OnBecameInvisible() => Notes.Add("invisible");

        protected internal override void OnBeforeDrawn(Camera camera) => Drawn++;
    }
}
