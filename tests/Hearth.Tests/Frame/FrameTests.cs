/*
 * Checks time and the life of the application by stepping frames of chosen length. Ticker counts
 * calls made by name, Recorder notes the callbacks of an object, and TakeNotes returns the notes
 * so far and empties them. Taking the notes before the step under test therefore drops those of
 * the setup.
 */
namespace Hearth.Tests.Frame;

/// <summary>Clocks, timed calls, the main thread, and the end of the program.</summary>
public class FrameTests : EngineTest
{
    private sealed class Ticker : Behaviour
    {
        public int Calls { get; private set; }

        public int StopAt { get; set; } = int.MaxValue;

        private void Tick()
        {
            // With StopAt left at its default the count never gets there in these tests, and the
            // calls go on.
            if (++Calls == StopAt)
                CancelCall(nameof(Tick));
        }
    }

    [Fact]
    public void Clocks_go_their_own_ways()
    {
        var clock = Application.Clock;
        clock.Scale = 0.5f;
        App.Step(1);
        // A frame of a whole second moves game time by just 0.08 at half speed, while unscaled and
        // real time take the full second.
        Assert.Equal(0.08f, clock.Delta);
        Assert.Equal((0.08f, 1f, 1f), (clock.Time, clock.UnscaledTime, clock.RealTime));
        clock.Time = 1000;
        clock.RealTime = 5;
        App.Step(0.1f);
        // Setting Time leaves FixedTime alone. It moves in whole steps of 0.1, and 0.08 + 0.05 of
        // game time holds one.
        Assert.Equal((1000.05f, 5.1f, 0.1f), (clock.Time, clock.RealTime, clock.FixedTime));
    }

    [Fact]
    public void Hours_of_short_frames_do_not_drift()
    {
        var clock = Application.Clock;
        clock.Time = 36000;
        // Near 36000 neighbouring floats are about 0.004 apart, so adding 0.001 to a float would
        // change nothing and the clock would stand still.
        for (var i = 0; i < 1000; i++)
            App.Step(0.001f);
        Assert.Equal(36001, clock.Time, 0.005);
    }

    /// <summary>
    /// Three frames of 0.1 are run. A period of 0.03 from 0.02 on is due ten times up to 0.29,
    /// several times per frame; a period of zero or next to it gives one call per frame instead of
    /// an endless loop.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 0.1f, 3)]
    [InlineData(0.3f, 10f, 1)]
    [InlineData(0.02f, 0.03f, 10)]
    [InlineData(0f, 0f, 3)]
    [InlineData(0f, 1e-9f, 3)]
    public void A_method_is_called_as_often_as_it_is_due(float delay, float period, int expected)
    {
        var ticker = new SceneObject("ticker").AddComponent<Ticker>();
        ticker.CallRepeatedly("Tick", delay, period);
        // Timed calls go on while the object is inactive; only destroying the component ends them.
        ticker.SceneObject.SetActive(false);
        for (var i = 0; i < 3; i++)
            App.Step(0.1f);
        Assert.Equal(expected, ticker.Calls);
        EngineObject.DestroyNow(ticker);
        App.Step(0.1f);
        Assert.Equal(expected, ticker.Calls);
    }

    [Fact]
    public void Cancelling_inside_the_call_takes_effect_at_once()
    {
        var ticker = new SceneObject("ticker").AddComponent<Ticker>();
        ticker.StopAt = 2;
        ticker.CallRepeatedly("Tick", 0.01f, 0.01f);
        Assert.True(ticker.IsCallPending("Tick"));
        // About ten calls are due in this frame, but the second one cancels the rest.
        App.Step(0.1f);
        Assert.Equal(2, ticker.Calls);
        Assert.False(ticker.IsCallPending("Tick"));
    }

    [Fact]
    public void Awaited_tasks_go_on_at_the_start_of_a_frame()
    {
        var gate = new TaskCompletionSource();
        async Task Follow()
        {
            await gate.Task;
            Notes.Add(Application.MainThread.IsCurrent ? "main" : "elsewhere");
        }

        _ = Follow();
        var elsewhere = new Thread(gate.SetResult);
        elsewhere.Start();
        // The result is set by now, yet the continuation has to wait for the main thread's next
        // frame.
        elsewhere.Join();
        Assert.Equal("", TakeNotes());
        App.Step(0.02f);
        Assert.Equal("main", TakeNotes());
    }

    [Fact]
    public void A_new_application_ends_the_old_one_before_static_fields_are_reset()
    {
        void Reset() => Notes.Add("reset");

        Recorder.Add(new SceneObject("old"), Notes);
        TakeNotes();
        Application.Resetting += Reset;
        using var next = new Application();
        // The event is static, so the handler must be removed or it would run in later tests.
        Application.Resetting -= Reset;
        Assert.Equal("old:disabled old:destroyed reset", TakeNotes());
        Assert.Null(SceneObject.Find("old"));
    }

    [Fact]
    public void Quitting_waits_for_the_end_of_the_frame()
    {
        var part = Recorder.Add(new SceneObject("part"), Notes).On("update", Application.Quit);
        // Being kept across scenes does not spare the object when the application ends.
        part.SceneObject.KeptAcrossScenes = true;
        App.Ended += () => Notes.Add("saved");
        TakeNotes();
        App.Step(0.02f);
        // Quit is called during update, and late still runs before the end begins.
        Assert.Equal("part:start part:update part:late part:quit part:disabled part:destroyed saved", TakeNotes());
        App.Step(0.02f);
        Assert.Equal("", TakeNotes());
        Assert.True(App.HasEnded);
    }
}
