using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>What comes into view, and what particles and trails leave behind.</summary>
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
        watcher.Enabled = false;
        var second = new SceneObject("Second").AddComponent<Camera>();
        second.Transform.Position = new Vector3(0, 0, -3);
        App.Step(0.1f);
        App.Step(0.1f);
        Assert.Equal(("visible", 4), (TakeNotes(), watcher.Drawn));

        _camera.CullingMask = 0;
        App.Step(0.1f);
        Assert.Equal("", TakeNotes());
        second.CullDistances = new float[32];
        second.CullDistances[0] = 1;
        App.Step(0.1f);
        Assert.Equal("invisible", TakeNotes());
        second.CullDistances = null;
        App.Step(0.1f);
        thing.SetActive(false);
        App.Step(0.1f);
        Assert.Equal("visible invisible", TakeNotes());
    }

    [Fact]
    public void A_particle_system_is_stopped_when_nothing_is_left_and_nothing_will_come()
    {
        var sparks = new SceneObject("Sparks").AddComponent<ParticleSystem>();
        (sparks.Loop, sparks.Duration, sparks.StartDelay, sparks.StartLifetime, sparks.Spread) = (false, 0.3f, 0.2f, 0.5f, 0);
        Assert.False(sparks.IsStopped);
        App.Step(0.1f);
        Assert.Equal((0, false), (sparks.ParticleCount, sparks.IsStopped));
        for (var i = 0; i < 5; i++)
            App.Step(0.1f);
        Assert.Equal((3, false, false), (sparks.ParticleCount, sparks.IsPlaying, sparks.IsStopped));
        for (var i = 0; i < 5; i++)
            App.Step(0.1f);
        Assert.Equal((0, true), (sparks.ParticleCount, sparks.IsStopped));

        sparks.StartDelay = 0;
        sparks.Burst = 7;
        sparks.Play();
        App.Step(0.05f);
        Assert.Equal(7, sparks.ParticleCount);
        sparks.Pause();
        App.Step(0.1f);
        sparks.Play();
        sparks.SceneObject.SetActive(false);
        Assert.Equal(0, sparks.ParticleCount);
        sparks.SceneObject.SetActive(true);
        Assert.Equal((true, 0), (sparks.IsPlaying, sparks.ParticleCount));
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
        trail.Clear();
        trail.Transform.Position = new Vector3(500, 0, 0);
        App.Step(0.05f);
        Assert.Equal((1, 500f), (trail.PointCount, trail.Bounds.Min.X + trail.StartWidth / 2));
    }

    private sealed class Watcher : Behaviour
    {
        public List<string> Notes { get; set; } = [];

        public int Drawn { get; private set; }

        protected internal override void OnBecameVisible() => Notes.Add("visible");

        protected internal override void OnBecameInvisible() => Notes.Add("invisible");

        protected internal override void OnBeforeDrawn(Camera camera) => Drawn++;
    }
}
