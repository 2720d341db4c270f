/*
 * Checks in which frame a routine goes on after each kind of wait, and what ends it early. Steps
 * notes its progress, so the notes show how far a routine came: "done end" after a full run, "end"
 * alone when it was broken off. StartRoutine runs the first part at once, and Step moves one frame
 * on and returns the new notes. Host owns the routines, while Job and Gate are waits that a test
 * can release by hand.
 */
using System.Collections;

namespace Hearth.Tests.Frame;

/// <summary>When routines continue, and how they end.</summary>
public class RoutineTests : EngineTest
{
    private sealed class Host : Behaviour;

    private sealed class Job : Operation
    {
        /// <summary>
        /// Makes the protected completion callable from a test.
        /// </summary>
        public void Finish() => Complete();
    }

    private sealed class Gate : CustomWait
    {
        public bool Closed { get; set; } = true;

        public override bool KeepWaiting => Closed;
    }

    /// <summary>
    /// A yielded value of no known kind waits one frame, just as null does.
    /// </summary>
    private static readonly object _next = "an unknown value";

    private readonly Host _host;

    public RoutineTests() => _host = new SceneObject("host").AddComponent<Host>();

    /// <summary>Notes a number before each wait, and "end" however the routine ends.</summary>
    private IEnumerator Steps(params object?[] waits)
    {
        // The finally block also runs when a suspended iterator is disposed, which is how a
        // stopped routine still notes "end".
        try
        {
            for (var i = 0; i < waits.Length; i++)
            {
                Notes.Add(i.ToString());
                yield return waits[i];
            }
            Notes.Add("done");
        }
        finally
        {
            Notes.Add("end");
        }
    }

    private string Step(float seconds = 0.02f)
    {
        App.Step(seconds);
        return TakeNotes();
    }

    [Fact]
    public void The_first_step_runs_inside_the_call_and_null_waits_one_frame()
    {
        var routine = _host.StartRoutine(Steps(null, _next))!;
        Assert.Equal("0", TakeNotes());
        Assert.Equal("1", Step());
        Assert.True(routine.Running);
        Assert.Equal("done end", Step());
        Assert.False(routine.Running);
        // Without waits the routine is over before StartRoutine returns, though the result is not
        // null.
        Assert.False(_host.StartRoutine(Steps())!.Running);
    }

    [Fact]
    public void Seconds_follow_game_time()
    {
        // One wait object serves two routines, so it can't hold the time of either: they started
        // at 0 and 0.1 and are due at 0.3 and 0.4. A wait of 0 seconds still takes one frame.
        var shared = new WaitForSeconds(0.3f);
        _host.StartRoutine(Steps(shared, new WaitForSeconds(0)));
        Step(0.1f);
        _host.StartRoutine(Steps(shared));
        Assert.Equal("0", Step(0.1f) + TakeNotes());
        Application.Clock.Scale = 0;
        Assert.Equal("", Step(0.1f));
        Application.Clock.Scale = 1;
        Assert.Equal("1", Step(0.1f));
        Assert.Equal("done end done end", Step(0.1f));
    }

    [Fact]
    public void The_end_of_the_frame_comes_once_per_frame()
    {
        var late = Recorder.Add(new SceneObject("x"), Notes);
        App.Step(0.02f);
        TakeNotes();
        late.On("update", () => _host.StartRoutine(Steps(Wait.EndOfFrame, Wait.EndOfFrame)));
        // A wait begun during update ends after late in the same frame; the second one needs the
        // next frame.
        Assert.Equal("x:update 0 x:late 1", Step());
        // Replaces the action, so that the next update starts no further routine.
        late.On("update", () => { });
        Assert.Equal("x:update x:late done end", Step());
    }

    [Fact]
    public void A_fixed_step_ends_its_wait_after_the_physics()
    {
        _host.StartRoutine(Steps(Wait.FixedStep, Wait.FixedStep));
        // Physics steps every 0.1 of game time: 0.09 holds no step, 0.11 the first and 0.21 the
        // second.
        Assert.Equal("0", Step(0.09f));
        Assert.Equal("1", Step(0.02f));
        Assert.Equal("done end", Step(0.1f));
    }

    [Fact]
    public void Inner_iterators_and_ended_routines_cost_no_frame()
    {
        var ended = _host.StartRoutine(Steps());
        TakeNotes();
        _host.StartRoutine(Steps(Steps(), ended, null));
        // All of this happens inside StartRoutine: the inner iterator runs in place, the ended
        // routine is passed at once, and only null waits.
        Assert.Equal("0 done end 1 2", TakeNotes());
    }

    [Fact]
    public void A_waiting_routine_goes_on_as_soon_as_the_other_ends()
    {
        var other = new SceneObject("other").AddComponent<Host>();
        // The argument is evaluated first, so the other host's routine is already running when
        // this one begins to wait for it.
        _host.StartRoutine(Steps(other.StartRoutine(Steps(_next))));
        Assert.Equal("0 0", TakeNotes());
        Assert.Equal("done end done end", Step());

        _host.StartRoutine(Steps(other.StartRoutine(Steps(_next))));
        TakeNotes();
        // Ending the awaited routine by force frees the waiting one too, inside the call and
        // without a frame.
        EngineObject.DestroyNow(other.SceneObject);
        Assert.Equal("end done end", TakeNotes());
    }

    [Fact]
    public void Operations_and_own_waits_are_asked_once_per_frame()
    {
        var (job, gate) = (new Job(), new Gate());
        _host.StartRoutine(Steps(job, gate));
        Assert.Equal("0", Step());
        // Posted work runs early in the frame, before the operation is asked, so one step is
        // enough.
        Application.MainThread.Post(job.Finish);
        Assert.Equal("1", Step());
        gate.Closed = false;
        Assert.Equal("done end", Step());
    }

    [Fact]
    public void An_inactive_object_ends_its_routines_but_a_disabled_component_does_not()
    {
        var routine = _host.StartRoutine(Steps(null, null))!;
        // A detached routine is not bound to the host: it outlives both the switching off and the
        // destruction below.
        var detached = _host.StartDetached(Steps(null, null, null, null))!;
        _host.Enabled = false;
        Assert.Equal("0 0 1 1", Step());
        _host.SceneObject.SetActive(false);
        Assert.Equal("end", TakeNotes());
        Assert.False(routine.Running);
        // On an inactive object nothing starts: the result is null and no first step is noted.
        Assert.Null(_host.StartRoutine(Steps(_next)));
        EngineObject.DestroyNow(_host.SceneObject);
        Assert.Equal("2", Step());
        detached.Stop();
        // A second stop does nothing, so "end" is noted once.
        detached.Stop();
        Assert.Equal("end", TakeNotes());
    }

    [Fact]
    public void A_created_callback_that_switches_its_object_off_also_ends_its_routines()
    {
        var hidden = new SceneObject("hidden");
        // Added to an inactive object, the part gets its created callback only at the activation
        // below, after the action has been set.
        hidden.SetActive(false);
        var part = hidden.AddComponent<Recorder>();
        part.On("created", () =>
        {
            part.StartRoutine(Steps(_next));
            hidden.SetActive(false);
        });
        hidden.SetActive(true);
        Assert.Equal("0 end", TakeNotes());
    }

    [Fact]
    public void A_routine_may_end_itself_and_still_reaches_its_next_yield()
    {
        Routine? self = null;

        IEnumerator Suicide()
        {
            // Needed so that StartRoutine has returned and self is set before it is used.
            yield return null;
            // Running turns false at once, but code that is executing can't be cut off; the
            // routine is dropped at its next yield.
            self!.Stop();
            Notes.Add(self.Running ? "running" : "stopped");
            yield return null;
            Notes.Add("never");
        }

        self = _host.StartRoutine(Suicide());
        Assert.Equal("stopped", Step());
        Assert.Equal("", Step());
    }

    [Fact]
    public void Stopping_ends_the_inner_iterators_first_and_only_those_of_the_name()
    {
        IEnumerator Outer()
        {
            try
            {
                yield return Steps(_next);
            }
            finally
            {
                Notes.Add("outer");
            }
        }

        _host.StartRoutine(Outer(), "Load");
        var other = _host.StartRoutine(Steps(_next), "Other")!;
        TakeNotes();
        _host.StopRoutines("Load");
        // The inner iterator is cleaned up before the one that yielded it, like nested finally
        // blocks.
        Assert.Equal("end outer", TakeNotes());
        Assert.True(other.Running);
    }

    [Fact]
    public void An_error_ends_the_routine_and_frees_who_waits()
    {
        IEnumerator Faulty()
        {
            yield return null;
            throw new InvalidOperationException("torn");
        }

        _host.StartRoutine(Steps(_host.StartRoutine(Faulty())));
        // The error ends only the faulty routine; the one waiting for it goes on in the same
        // frame. The leading 0 is from its start.
        Assert.Equal("0 done end", Step());
        Assert.Contains("torn", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void None_goes_on_when_the_application_ends()
    {
        var waiter = new SceneObject("waiter").AddComponent<Host>();
        waiter.StartRoutine(Steps(_host.StartRoutine(Steps(_next)), _next));
        TakeNotes();
        App.Dispose();
        // Unlike after DestroyNow, the end of the awaited routine does not wake the waiter, or a
        // "1" would stand here.
        Assert.Equal("end end", TakeNotes());
    }

    [Fact]
    public void A_routine_that_never_waits_is_held_until_the_next_frame()
    {
        var turns = 0;

        IEnumerator Restless()
        {
            while (true)
            {
                turns++;
                // An iterator that ends at once costs no frame, so this loop would never give
                // control back by itself.
                yield return Steps();
            }
        }

        _host.StartRoutine(Restless());
        var before = turns;
        // The number of turns per frame is limited, so StartRoutine returns; the next frame allows
        // about as many again. The range leaves the exact limit open.
        Assert.InRange(before, 100, 2000);
        App.Step(0.02f);
        Assert.InRange(turns, before + 100, before + 2000);
    }
}
