/*
 * Checks how an Animator advances its states, fires clip events and poses bones. The constructor
 * builds a figure with the bones Body and Arm, and an EventNotes that writes into the list
 * inherited from EngineTest. State makes small clips whose events carry a text, so a test can step
 * the application and compare the notes with the order it expects. Only the clip "raise" moves the
 * arm, which makes the arm's height a direct reading of the clip's time and of the weight of a
 * fade.
 */
using System.Numerics;

namespace Hearth.Tests.Animation;

/// <summary>States, clip events and posed bones.</summary>
public sealed class AnimatorTests : EngineTest
{
    private readonly SceneObject _figure;
    private readonly Transform _arm;
    private readonly Animator _animator;
    private readonly EventNotes _events;

    public AnimatorTests()
    {
        _figure = new SceneObject("Figure");
        // The names matter: the track in State finds this bone by the path "Body/Arm", counted
        // from the figure.
        _arm = new SceneObject("Arm", new SceneObject("Body", _figure.Transform).Transform).Transform;
        _animator = _figure.AddComponent<Animator>();
        _events = _figure.AddComponent<EventNotes>();
        // Shares the list of the base class, so that TakeNotes sees what the events wrote.
        _events.Notes = Notes;
    }

    [Theory]
    [InlineData(1, 11)]
    [InlineData(1, 4)]
    [InlineData(10, 1)]
    [InlineData(0, 5)]
    public void Every_event_fires_once_in_each_pass(float speed, int frames)
    {
        // The events are handed over in reverse order of time, yet they must fire as begin, mid,
        // end.
        _animator.States = new AnimatorStates([State("walk", 0.4f, loop: true, (0.4f, "end"), (0.2f, "mid"), (0, "begin"))]);
        _animator.Speed = speed;
        for (var i = 0; i < frames; i++)
            App.Step(0.1f);

        // Passes end at 0.4, 0.8, ...; an event at the clip's end belongs to the pass that ends there.
        var seconds = (decimal)speed * frames * 0.1m;
        // For speed 1 and 11 frames, 1.1 seconds pass: begin fires at 0, 0.4 and 0.8, mid at 0.2,
        // 0.6 and 1.0, and end at 0.4 and 0.8. One frame at speed 10 covers 1.0 second and must
        // still give 3, 3 and 2.
        Assert.Equal(seconds == 0 ? 0 : (int)Math.Ceiling(seconds / 0.4m), Notes.Count(note => note == "begin"));
        Assert.Equal((int)Math.Floor((seconds + 0.2m) / 0.4m), Notes.Count(note => note == "mid"));
        Assert.Equal((int)Math.Floor(seconds / 0.4m), Notes.Count(note => note == "end"));
        // The order must hold across passes too, even when a single frame spans several of them.
        for (var i = 0; i < Notes.Count; i++)
            Assert.Equal(new[] { "begin", "mid", "end" }[i % 3], Notes[i]);
    }

    [Fact]
    public void A_state_counts_from_the_call_on_and_skips_what_lies_before_its_start()
    {
        _animator.States = new AnimatorStates(
            [State("idle", 1, loop: true, (0.05f, "idle")), State("hit", 0.2f, loop: false, (0, "early"), (0.1f, "half"), (0.3f, "end"))]);
        // Assigning the states is enough to start the first one.
        Assert.Equal(Animator.Hash("idle"), _animator.CurrentState);

        // Neither an unknown state nor a layer other than the first may disturb what is playing.
        _animator.Play("nothing");
        _animator.Play("hit", layer: 1);
        Assert.Equal("idle", _animator.CurrentClip!.Name);

        // Half of 0.2 seconds starts the clip at 0.1. The event at 0 is skipped, while the one
        // exactly at the start still fires.
        _animator.Play("hit", normalizedTime: 0.5f);
        Assert.Equal(("hit", 0.5f), (_animator.CurrentClip.Name, _animator.NormalizedTime));
        App.Step(0.05f);
        App.Step(0.16f);
        App.Step(0.16f);
        // The event at 0.3 lies beyond the clip's length of 0.2 and is still expected, once, while
        // the normalized time stops at 1.
        Assert.Equal("half end", TakeNotes());
        Assert.Equal(1, _animator.NormalizedTime);
    }

    [Fact]
    public void A_handler_that_plays_another_state_ends_the_old_events()
    {
        _animator.States = new AnimatorStates(
            [State("hit", 0.1f, loop: false, (0.02f, "first"), (0.04f, "second")), State("idle", 1, loop: true)]);
        // Both events lie within the first step of 0.1. The fade begun by "first" must drop
        // "second", although its time has also passed.
        _events.Reaction = () => _animator.CrossFade("idle", 0.1f);
        App.Step(0.1f);
        App.Step(0.1f);
        Assert.Equal("first", TakeNotes());
        Assert.Equal("idle", _animator.CurrentClip!.Name);
    }

    [Fact]
    public void Bones_follow_the_state_and_fade_into_the_next()
    {
        _animator.States = new AnimatorStates([State("idle", 1, loop: true), State("raise", 1, loop: false)]);
        _animator.Play("raise");
        // The arm rises by 1 in one second, so half a second puts it at 0.5.
        _animator.Advance(0.5f);
        Assert.Equal(0.5f, _arm.LocalPosition.Y, 4);
        _animator.Play("raise", normalizedTime: 1);
        _animator.Advance(0);
        Assert.Equal(1, _arm.LocalPosition.Y, 4);

        _animator.CrossFade("idle", 0.2f);
        // Half of the fade of 0.2 seconds has passed. The raised arm at 1 and the idle state,
        // which has no track for it and so leaves it at 0, mix to 0.5.
        App.Step(0.1f);
        Assert.Equal(0.5f, _arm.LocalPosition.Y, 4);
        App.Step(0.1f);
        Assert.Equal(0, _arm.LocalPosition.Y, 4);

        _animator.Play("raise");
        App.Step(0.1f);
        // The second step must not count: the arm keeps the 0.1 it reached while the animator was
        // enabled.
        _animator.Enabled = false;
        App.Step(0.1f);
        Assert.Equal(0.1f, _arm.LocalPosition.Y, 4);
        // Rebinding puts the bones back to their first pose and returns to the first state.
        _animator.Rebind();
        Assert.Equal((0, "idle"), (_arm.LocalPosition.Y, _animator.CurrentClip!.Name));
    }

    [Fact]
    public void Unseen_figures_keep_their_time_and_take_their_pose_when_they_come_into_view()
    {
        var skin = new SceneObject("Skin").AddComponent<SkinnedRenderer>();
        // The mesh gives the figure something to be seen by; until a camera exists, nothing sees
        // it.
        skin.SharedMesh = Mesh.Quad();
        skin.Transform.SetParent(_figure.Transform);
        _animator.Culling = AnimatorCulling.Completely;
        _animator.States = new AnimatorStates([State("raise", 1, loop: false, (0.2f, "passed"))]);
        App.Step(0.1f);
        App.Step(0.15f);
        // After 0.25 unseen seconds the event at 0.2 has fired, but the arm has not been posed.
        Assert.Equal("passed", TakeNotes());
        Assert.Equal(0, _arm.LocalPosition.Y);

        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -5);
        App.Step(0.1f);
        // The pose includes the unseen time: 0.1 + 0.15 + 0.1 = 0.35.
        Assert.Equal(0.35f, _arm.LocalPosition.Y, 4);
    }

    [Fact]
    public void Without_states_everything_is_harmless()
    {
        _animator.Play("idle");
        _animator.CrossFade("idle", 1);
        _animator.Advance(1);
        _animator.Rebind();
        App.Step(0.1f);
        Assert.Equal((0, 0, false), (_animator.CurrentState, _animator.Clips.Count, _animator.HasState(0, 1)));
    }

    /// <summary>Creates a state whose clip notes each text at its time. The clip "raise" also lifts the arm by 1 over its length.</summary>
    private static AnimatorState State(string name, float length, bool loop, params (float Time, string Text)[] events)
    {
        // Two positions over the whole length make the arm rise evenly from 0 to 1. Other clips
        // leave the bones alone.
        var clip = new AnimationClip
        {
            Name = name,
            Length = length,
            Loop = loop,
            Bones = name == "raise" ? [new BoneTrack { Path = "Body/Arm", Positions = [Vector3.Zero, Vector3.UnitY] }] : [],
        };
        // "Note" is the name of the method in EventNotes that receives the text.
        foreach (var (time, text) in events)
            clip.AddEvent(new ClipEvent(time, "Note", text));
        return new AnimatorState(name, clip);
    }
}
