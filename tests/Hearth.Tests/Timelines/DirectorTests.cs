/*
 * Plays small timelines on a director and checks the lamps below it, or the notes that custom
 * clips leave. Play installs a timeline and starts it, Step then advances the application in
 * frames of a tenth of a second, and the asserts read the state at known times. Tracks reach their
 * lamp by its name unless a test binds them to another object. Custom clips write to the Notes
 * list of the base class, so their order across tracks can be compared.
 */
using System.Text;

namespace Hearth.Tests.Timelines;

/// <summary>A director with two lamps below it.</summary>
public sealed class DirectorTests : EngineTest
{
    private readonly TimelineDirector _director;
    private readonly Light _lamp;
    private readonly Light _spare;

    public DirectorTests()
    {
        _director = new SceneObject("Stage").AddComponent<TimelineDirector>();
        _lamp = new SceneObject("Lamp", _director.Transform).AddComponent<Light>();
        _spare = new SceneObject("Spare", _director.Transform).AddComponent<Light>();
    }

    [Fact]
    public void Tracks_follow_game_time_pause_with_the_director_and_hold_the_last_picture()
    {
        Play(1, Brightening(), new ActivationTrack { Name = "Spare", Clips = [new(0.25f, 0.45f), new(0.9f, 1)] });
        // No frame has run yet: Play itself applies the picture at time 0.
        Assert.Equal((0, false), (_lamp.Intensity, _spare.IsUsable));
        Step(3);
        Assert.True(_spare.IsUsable);

        // Time stands at 0.3 while the director is disabled. Four frames at half speed then add
        // 0.2, and at 0.5 the intensity is half of 8, the Z position half of 2, and the first clip
        // of the spare lamp, which ends at 0.45, is over.
        _director.Enabled = false;
        Step(5);
        (_director.Enabled, Application.Clock.Scale) = (true, 0.5f);
        Step(4);
        Assert.Equal(4, _lamp.Intensity, 3);
        Assert.Equal(1, _lamp.Transform.LocalPosition.Z, 3);
        Assert.False(_spare.IsUsable);

        // Another 1.5 seconds would pass the end, so time stays at 1 and the director still counts
        // as playing. Stop resets the time but leaves the intensity at 8.
        Step(30);
        Assert.Equal((true, 1, 8, true), (_director.IsPlaying, _director.Time, _lamp.Intensity, _spare.IsUsable));
        _director.Stop();
        Assert.Equal((false, 0, 8), (_director.IsPlaying, _director.Time, _lamp.Intensity));
    }

    [Fact]
    public void A_track_can_be_bound_to_another_object_or_to_none_while_it_plays()
    {
        var track = Brightening();
        // With a length of 0 the duration comes from the clip, whose last key is at 1.
        Play(0, track);
        _director.SetBinding(track, _spare.SceneObject);
        Step(5);
        _director.SetBinding(track, null);
        // Without a binding the track moves nothing: the spare lamp keeps the 4 it had at 0.5, and
        // the named lamp was never touched.
        Step(5);
        Assert.Equal((1, 0), (_director.Duration, _lamp.Intensity));
        Assert.Equal(4, _spare.Intensity, 3);
    }

    [Fact]
    public void A_long_frame_starts_every_clip_in_order_of_time_and_all_are_destroyed_though_one_fails()
    {
        Play(
            1,
            new CustomTrack { Clips = [Noting(0.08f, "c"), Noting(0.9f, "never")] },
            new CustomTrack { Clips = [Noting(0.02f, "a"), Noting(0.03f, "fails"), Noting(0.04f, "b")] });
        // The first frame covers 0 to 0.1 and so starts four clips at once. "c" belongs to the
        // first track but starts at 0.08, so it comes last.
        Step(3);
        Assert.Equal("a b c", TakeNotes());
        // Taking the error is required, since the base class fails a test that leaves one.
        Assert.Single(TakeErrors());

        EngineObject.DestroyNow(_director.SceneObject);
        // Destruction goes by track and then by clip, and includes the clip that never started and
        // the one that threw.
        Assert.Equal("-c -never -a -fails -b", TakeNotes());
    }

    [Fact]
    public void A_step_allocates_nothing()
    {
        Play(1000, Brightening(), new ActivationTrack { Name = "Spare", Clips = [new(0)] }, new AudioTrack());
        // Calls the director directly, so that the rest of a frame is not measured. The length of
        // 1000 keeps the end of the timeline far away.
        Assert.Equal(0, Allocated(() => ((IAnimated)_director).Advance(0.1f)));
    }

    private static AnimationTrack Brightening() => new()
    {
        Name = "Lamp",
        Clips =
        [
            new()
            {
                // Both curves run over one second, so at time t the intensity is 8t and Z is 2t.
                Clip = ClipText.Read(Encoding.UTF8.GetBytes("""
                    { "tracks": { ":Field.Light.Intensity": [[0, 0], [1, 8]], ":LocalPosition": [[0, [0, 0, 0]], [1, [0, 0, 2]]] } }
                    """)),
            },
        ],
    };

    private CustomTrack.Cue Noting(float start, string name) => new(start, new NotingAsset(name, Notes));

    private void Play(float length, params TimelineTrack[] tracks)
    {
        _director.Timeline = new Timeline { Length = length, Tracks = tracks };
        _director.Play();
    }

    private void Step(int tenths)
    {
        for (var i = 0; i < tenths; i++)
            App.Step(0.1f);
    }

    private sealed class NotingAsset(string name, List<string> notes) : ClipAsset
    {
        public override ClipBehaviour CreateBehaviour(SceneObject owner, IReferenceResolver references) => new NotingClip(name, notes);
    }

    private sealed class NotingClip(string name, List<string> notes) : ClipBehaviour
    {
        /// <summary>
        /// The throw happens while the argument is evaluated, so a failing clip adds no note here,
        /// though it does when destroyed.
        /// </summary>
        public override void OnStarted() => notes.Add(name == "fails" ? throw new InvalidOperationException() : name);

        public override void OnDestroyed() => notes.Add("-" + name);
    }
}
