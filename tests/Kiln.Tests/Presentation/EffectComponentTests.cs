/*
 * Runs small scene components in an application without a window and checks the state that they
 * leave on particles, transforms and material properties. Each test builds its objects, advances
 * time through Step in frames of 0.02 s and looks again. Time matters in most of them, so the
 * checks sit well before or after the moment of a change, or allow a tolerance.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.Presentation;

/// <summary>The small components on effects and models, frame by frame.</summary>
public sealed class EffectComponentTests : IDisposable
{
    /// <summary>
    /// The test framework creates the class anew for each test, so every test starts with its own
    /// application, which must exist before scene objects are made.
    /// </summary>
    private readonly Application _app = new();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Scale_and_speed_start_from_the_templates_values_and_scale_acts_once()
    {
        var system = Particles(loop: true);
        (system.StartSize, system.StartSpeed, system.StartDelay) = (0.5f, 3, 1);
        // Added after the start values are set, because the control takes them as the base for its
        // factors.
        var control = system.SceneObject.AddComponent<ParticleControl>();

        control.Scale = 3;
        control.Scale = 2;
        // Both scales count from the template: 0.5 * 2 = 1 and 3 * 2 = 6. If they piled up, the
        // size would be 0.5 * 3 * 2 = 3.
        Assert.Equal((1f, 6f, ParticleScaling.Shape), (system.StartSize, system.StartSpeed, system.Scaling));
        control.Speed = 4;
        control.Speed = 0;
        // Speed 4 shortens the delay to 1 / 4 = 0.25. Speed 0 stops the movement but leaves that
        // delay, as dividing by 0 gives no usable one.
        Assert.Equal((1f, 0f, 0.25f), (system.StartSize, system.StartSpeed, system.StartDelay));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_effect_stops_out_of_view_and_only_a_looping_one_resumes(bool loop)
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        var system = Particles(loop);
        system.SceneObject.AddComponent<ParticleSystemEx>();

        // The camera stands at the origin and looks along z, so 50 units to the side at a depth of
        // 5 is out of view.
        system.Transform.Position = new Vector3(50, 0, 5);
        Step(0.6f);
        Assert.False(system.IsPlaying);
        system.Transform.Position = new Vector3(0, 0, 5);
        Step(0.6f);
        Assert.Equal(loop, system.IsPlaying);
    }

    [Fact]
    public void An_effect_is_destroyed_after_its_last_particle()
    {
        var system = Particles(loop: false);
        (system.Duration, system.StartLifetime, system.Spread) = (0.2f, 1, 0);
        var calls = 0;
        system.SceneObject.AddComponent<ParticleAutoDestruction>().DestroyCallback = () => calls++;

        // Particles can be born until 0.2 s and live for 1 s, so the last may die at 1.2 s. The
        // checks at 0.9 s and 1.5 s lie on either side of that.
        Step(0.9f);
        Assert.True(system.IsAlive());
        Step(0.6f);
        Assert.Equal((false, 1), (system.IsAlive(), calls));
    }

    [Fact]
    public void What_lies_on_the_ground_does_so_below_each_blow()
    {
        new SceneObject("Ground") { Layer = Layers.Collision }.AddComponent<BoxCollider>().Size = new Vector3(20, 1, 20);
        var blow = new SceneObject("Blow");
        var cracks = new SceneObject("Cracks", blow.Transform).AddComponent<OnGround>();
        foreach (var place in new Vector3[] { new(3, 2, 1), new(-4, 1, 0) })
        {
            // The place is changed while the blow is inactive, so that switching it on is what
            // makes the cracks look for the ground. The box is 1 high around the origin, hence its
            // top at 0.5.
            blow.SetActive(false);
            blow.Transform.Position = place;
            blow.SetActive(true);
            Assert.Equal(place with { Y = 0.5f }, cracks.Transform.Position);
        }
    }

    [Fact]
    public void The_random_emitter_reuses_its_copies()
    {
        var root = new SceneObject("Emitter");
        var emitter = root.AddComponent<RandomObjectEmitter>();
        emitter.Template = new SceneObject("Note", root.Transform);
        emitter.Template.SetActive(false);
        emitter.LifeTime = 5;
        emitter.Play();

        Step(0.8f);
        Assert.Equal(2, Shown());
        Step(5);
        // The three children are the template and two copies: copies whose time is over are
        // hidden, not destroyed.
        Assert.Equal((0, 3), (Shown(), root.Transform.ChildCount));

        // The search counts the root itself, hence the minus one, and leaves out inactive objects
        // such as the template.
        int Shown() => root.GetComponentsInChildren<Transform>().Length - 1;
    }

    [Fact]
    public void A_blow_flashes_at_its_point_and_fades_and_a_second_one_waits()
    {
        var body = new SceneObject("Body");
        var values = body.AddComponent<MeshRenderer>().Properties;
        var flash = body.AddComponent<HitPointVector>();
        flash.HitPoints = [new SceneObject("root_node").Transform, new SceneObject("head").Transform];
        flash.HitPoints[1]!.Position = new Vector3(0, 2, 0);
        Step(0.2f);

        flash.AddHitEffect("head");
        Step(0.16f);
        Assert.Equal(2, values.GetVector(ShaderProperty.Id("_HitPosition")).Y);
        Assert.InRange(Strength(), 0.4f, 0.7f);
        // The first flash is still running, so this one has to wait. Its name matches no hit
        // point, and the height of 0 expected below is that of root_node, not the 2 of the head.
        flash.AddHitEffect("unknown");
        Step(0.26f);
        Assert.Equal(0, values.GetVector(ShaderProperty.Id("_HitPosition")).Y);
        Assert.InRange(Strength(), 0.7f, 1);
        Step(0.5f);
        Assert.Equal(0, Strength());

        float Strength() => values.GetFloat(ShaderProperty.Id("_RimOffset"));
    }

    [Fact]
    public void A_beam_grows_to_its_end_and_then_follows_it()
    {
        var beam = new SceneObject("Beam").AddComponent<StretchComponentEx>();
        var body = new SceneObject("Body", beam.Transform).AddComponent<StretchTarget>().Transform;
        (beam.m_BeginTrans, beam.m_EndTrans) = (new SceneObject("From").Transform, new SceneObject("To").Transform);
        beam.m_EndTrans.Position = new Vector3(6, 0, 0);

        Step(0.5f);
        // Half the length after half a second. The tolerance of 0.15 covers one frame of growth, 6
        // * 0.02 = 0.12.
        Assert.Equal(3, body.LocalScale.Z, 0.15f);
        Step(0.6f);
        beam.m_EndTrans.Position = new Vector3(0, 0, 20);
        // A single frame is enough here: once grown, the beam takes the new length at once instead
        // of growing again.
        Step(0.02f);
        Assert.Equal(20, body.LocalScale.Z, 0.01f);
        beam.before_recycle();
        Assert.Equal(0, body.LocalScale.Z);
    }

    [Fact]
    public void A_pickup_catches_a_target_that_runs_away()
    {
        var target = new SceneObject("Player").Transform;
        var flight = new SceneObject("Coin").AddComponent<TrackAnimationComponent>();
        var arrivals = 0;
        (flight.TargetTran, flight.FinishCallback) = (target, () => arrivals++);

        for (var frame = 0; frame < 200; frame++)
        {
            // The target flees at 0.09 per frame, or 4.5 units a second, and is 22.9 units away at
            // the end. The loop goes on after the catch, so a second arrival would be counted.
            target.Position = new Vector3(5 + frame * 0.09f, 0, 0);
            Step(0.02f);
        }

        Assert.Equal((1, false), (arrivals, flight.IsAlive()));
    }

    private static ParticleSystem Particles(bool loop)
    {
        var system = new SceneObject("Effect").AddComponent<ParticleSystem>();
        system.Loop = loop;
        return system;
    }

    private void Step(float seconds)
    {
        // Rounds to whole frames, since a quotient such as 0.6 / 0.02 need not come out exactly in
        // floating point.
        for (var frame = 0; frame < MathF.Round(seconds / 0.02f); frame++)
            _app.Step(0.02f);
    }
}
