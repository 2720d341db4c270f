/*
 * Counts frames to pin when the routines of CoroutineManager resume, finish and give up. Say
 * builds a routine that records each step and its end, and Run advances the manager by hand in
 * frames of 0.1 seconds. A routine runs up to its first yield inside StartCoroutine and is then
 * resumed by Update. Nested routines, waits, stops and failures are all read from the recorded
 * calls and from IsFinish.
 */
using System.Collections;
using SafeCoroutine;

namespace Kiln.Tests.Foundation;

/// <summary>In which frame the game's own routines start, wait and end.</summary>
public sealed class RoutineTests : GameTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void A_routine_starts_inside_the_call_and_ends_with_its_last_value()
    {
        var routine = CoroutineManager.StartCoroutine(Say("a", null, null, "result"));
        Assert.Equal(["a0"], _calls);
        // Two frames bring it to its last yield, and it takes a third to run off the end and
        // finish.
        Run(2);
        Assert.False(routine.IsFinish);
        Run(1);
        Assert.True(routine.IsFinish);
        Assert.Equal("result", routine.Result);
    }

    /// <summary>A parent registers its child in the frame after starting it. If the child ends in that frame, the parent ends one later.</summary>
    [Theory]
    [InlineData(1, 3)]
    [InlineData(3, 4)]
    public void A_parent_ends_in_the_same_frame_with_the_result_of_its_child(int childSteps, int frames)
    {
        IEnumerator Parent()
        {
            yield return null;
            yield return CoroutineManager.StartCoroutine(Say("child", [.. new object?[childSteps - 1], "result"]));
        }

        var parent = CoroutineManager.StartCoroutine(Parent());
        Run(frames - 1);
        Assert.False(parent.IsFinish);
        Run(1);
        Assert.Equal((true, "result"), (parent.IsFinish, parent.Result));
    }

    [Fact]
    public void Waits_end_on_time()
    {
        var ready = false;
        var seconds = CoroutineManager.StartCoroutine(Say("s", new SafeWaitForSeconds(0.25f)));
        var condition = CoroutineManager.StartCoroutine(Say("c", new WaitForCondition(() => ready)));
        // Without a condition the wait does not end by itself.
        var never = CoroutineManager.StartCoroutine(Say("n", new WaitForCondition(null)));

        // Three frames add up to 0.3 seconds, yet the wait for 0.25 is still unfinished, and it
        // ends with the fourth frame.
        Run(3);
        Assert.False(seconds.IsFinish);
        ready = true;
        Run(1);
        Assert.Equal((true, true, false), (seconds.IsFinish, condition.IsFinish, never.IsFinish));
    }

    [Fact]
    public void Only_one_heavy_call_fits_into_a_frame_and_the_latest_comes_first()
    {
        CoroutineManager.StartCoroutine(Say("old", WaitForHeavyCall.Default, null));
        CoroutineManager.StartCoroutine(Say("new", WaitForHeavyCall.Default, null));
        // Removes "old0" and "new0", which were recorded inside the two starting calls.
        _calls.Clear();
        Run(1);
        Assert.Equal(["new1"], _calls);
        Run(1);
        // Other calls may be recorded in this frame, as "new" moves on too, so the list is
        // searched and not compared.
        Assert.Contains("old1", _calls);
    }

    [Fact]
    public void Stopping_a_routine_stops_what_it_waits_for()
    {
        var child = CoroutineManager.StartCoroutine(Say("child", new WaitForCondition(null)));
        var parent = CoroutineManager.StartCoroutine(Say("parent", child));
        Run(1);
        parent.Stop();
        // The child is finished as soon as its parent is stopped, before another frame runs.
        Assert.True(child.IsFinish);
        Run(1);
        // Both routines run their finally blocks, the parent first.
        Assert.Equal(["child0", "parent0", "parent ends", "child ends"], _calls);
    }

    [Fact]
    public void The_engines_own_waits_are_refused_with_one_error()
    {
        var routine = CoroutineManager.StartCoroutine(Say("a", new Hearth.WaitForSeconds(100)));
        Run(1);
        // A wait of 100 seconds would take a thousand frames, so finishing after one shows that
        // the routine was ended and not resumed on time.
        Assert.True(routine.IsFinish);
        Assert.Contains("SafeWaitForSeconds", Assert.Single(Errors));
    }

    [Fact]
    public void A_failing_routine_stops_no_other_and_the_one_waiting_for_it_goes_on()
    {
        var old = CoroutineManager.StartCoroutine(Say("old", null, null));
        var failing = CoroutineManager.StartCoroutine(Say("failing", new WaitForCondition(() => throw new InvalidOperationException("broken"))));
        var parent = CoroutineManager.StartCoroutine(Say("parent", failing));
        Run(2);
        // The exception finishes its own routine. The older one goes through its two yields as
        // usual, and the parent continues as if its child had ended normally.
        Assert.Equal((true, true, true), (old.IsFinish, failing.IsFinish, parent.IsFinish));
        Assert.Contains("failing ends", _calls);
        Assert.Contains("broken", Assert.Single(Errors));
    }

    /// <summary>
    /// The finally block also runs when an unfinished routine is disposed, so "ends" is recorded
    /// for stopped and failed ones as well.
    /// </summary>
    private IEnumerator Say(string name, params object?[] yields)
    {
        try
        {
            for (var i = 0; i < yields.Length; i++)
            {
                _calls.Add(name + i);
                yield return yields[i];
            }
        }
        finally
        {
            _calls.Add(name + " ends");
        }
    }

    private static void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            CoroutineManager.Update(0.1f);
    }
}
