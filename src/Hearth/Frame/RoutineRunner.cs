/*
 * Steps the iterators that components start, and records after each yield what the routine waits
 * for. Start takes the first step at once; later steps come from RunFixedStep, RunFrame and
 * RunEndOfFrame, which resume routines whose wait is of their kind and over. A routine that waits
 * for another is kept in that one's Followers and goes on when Ended is called for it. Steps run
 * game code inside these loops, so ended routines only leave null places, which RunFrame closes
 * before its loop.
 */
using System.Collections;

namespace Hearth;

/// <summary>Runs all routines of an application, oldest first.</summary>
internal sealed class RoutineRunner(Clock clock)
{
    /// <summary>Yielded value that means "nothing to wait for".</summary>
    public static readonly object GoOn = new();

    /// <summary>Steps in one frame after which a routine is held until the next.</summary>
    private const int MostStepsInFrame = 1000;

    private readonly List<Routine?> _routines = [];
    private readonly Queue<Routine> _ready = new();
    private bool _wakingFollowers;
    private int _gaps;
    private int _fixedSteps;
    /// <summary>
    /// Starts at -1 because the frame count is 0 before the first step, and 0 would look like a
    /// frame whose end has begun.
    /// </summary>
    private int _lastEndedFrame = -1;
    private bool _isClosing;

    public Routine Start(Component host, IEnumerator steps, string name, bool detached)
    {
        var routine = new Routine(this, host, name, detached, steps);
        // Listed before the first step, because that step may end the routine, and Ended looks up
        // its place.
        _routines.Add(routine);
        if (!detached)
            host.RememberRoutine(routine);
        Advance(routine);
        return routine;
    }

    public void RunFrame()
    {
        CloseGaps();
        Run(RoutineWaitKind.Frame, clock.FrameCount);
    }

    public void RunFixedStep() => Run(RoutineWaitKind.FixedStep, ++_fixedSteps);

    public void RunEndOfFrame()
    {
        _lastEndedFrame = clock.FrameCount;
        Run(RoutineWaitKind.EndOfFrame, clock.FrameCount);
    }

    /// <summary>Called when the application is disposed: from now on, stopping a routine does not wake those that wait for it.</summary>
    public void Close() => _isClosing = true;

    /// <summary>Removes an ended routine and wakes those that waited for it.</summary>
    public void Ended(Routine routine)
    {
        // Removing the entry would shift the places under a Run loop that is still counting
        // through them.
        _routines[_routines.IndexOf(routine)] = null;
        _gaps++;
        routine.Host.ForgetRoutine(routine);
        if (routine.Followers is null || _isClosing)
            return;
        foreach (var follower in routine.Followers)
            _ready.Enqueue(follower);
        WakeFollowers();
    }

    private void Run(RoutineWaitKind kind, int now)
    {
        // Routines started meanwhile have already taken their first step.
        var count = _routines.Count;
        for (var i = 0; i < count; i++)
        {
            // The place is read afresh each time, since an earlier routine's step may have stopped
            // this one.
            if (_routines[i] is { } routine && routine.Wait.Kind == kind && IsOver(routine, now))
                Advance(routine);
        }
    }

    private bool IsOver(Routine routine, int now)
    {
        try
        {
            return routine.Wait.IsOver(now, clock.ExactTime);
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
            // Without this, a wait that throws would be asked and logged again each time. Stopping
            // also wakes the followers.
            routine.Stop();
            return false;
        }
    }

    private void WakeFollowers()
    {
        // A follower that ends while it advances gets here again; the outer loop takes its
        // followers from the queue. If C waits for B and B for A, the end of A runs B, then C,
        // without deeper nesting.
        if (_wakingFollowers)
            return;
        _wakingFollowers = true;
        while (_ready.TryDequeue(out var routine))
        {
            // A follower may have been stopped while it waited.
            if (routine.Running)
                Advance(routine);
        }
        _wakingFollowers = false;
    }

    private void Advance(Routine routine)
    {
        routine.Wait = default;
        while (routine.Step(out var yielded))
        {
            if (BeginWait(routine, yielded))
                return;
            if (!IsHeld(routine))
                continue;
            routine.Wait = new RoutineWait(RoutineWaitKind.Frame, clock.FrameCount + 1);
            return;
        }
    }

    /// <returns>False if there is nothing to wait for.</returns>
    private bool BeginWait(Routine routine, object? yielded)
    {
        var nextFrame = clock.FrameCount + 1;
        switch (yielded)
        {
            case IEnumerator inner:
                // The inner iterator takes its first step in this same frame; when it ends, Step
                // yields GoOn and the outer one continues equally at once.
                routine.Enter(inner);
                return false;
            case Routine { Running: true } other:
                (other.Followers ??= []).Add(routine);
                return true;
            // Its followers may already have been woken, so waiting for it could last forever.
            case Routine:
                return false;
            case Operation:
                routine.Wait = new RoutineWait(RoutineWaitKind.Frame, Target: yielded);
                return true;
            case CustomWait:
                routine.Wait = new RoutineWait(RoutineWaitKind.Frame, nextFrame, Target: yielded);
                return true;
            case WaitForSeconds wait:
                // The due time is in scaled game time: a wait of 0.3 begun at 2.0 is due at 2.3,
                // however long that takes in real time.
                routine.Wait = new RoutineWait(RoutineWaitKind.Frame, nextFrame, clock.ExactTime + wait.Seconds);
                return true;
            case WaitForFixedStep:
                routine.Wait = new RoutineWait(RoutineWaitKind.FixedStep, _fixedSteps + 1);
                return true;
            case WaitForEndOfFrame:
                // A wait begun during the updates of frame 5 is for the end of frame 5; one begun
                // in its end-of-frame run is for frame 6, so a loop gets one turn per frame.
                var hasBegun = _lastEndedFrame == clock.FrameCount;
                routine.Wait = new RoutineWait(RoutineWaitKind.EndOfFrame, hasBegun ? nextFrame : clock.FrameCount);
                return true;
            default:
                // Null and values of other types wait for the next frame.
                if (yielded == GoOn)
                    return false;
                routine.Wait = new RoutineWait(RoutineWaitKind.Frame, nextFrame);
                return true;
        }
    }

    private bool IsHeld(Routine routine)
    {
        if (routine.StepsFrame != clock.FrameCount)
        {
            routine.StepsFrame = clock.FrameCount;
            routine.StepsInFrame = 0;
        }
        // Counts only steps that led to no wait. The 1000th in frame 7 holds the routine until
        // frame 8, where the count starts again, so an endless loop of such yields cannot freeze
        // the program.
        if (++routine.StepsInFrame < MostStepsInFrame)
            return false;
        if (!routine.WasReported)
            Log.Warning($"routine \"{routine.Name}\" of {routine.Host.Name} went on {MostStepsInFrame} times in one frame");
        routine.WasReported = true;
        return true;
    }

    private void CloseGaps()
    {
        if (_gaps == 0)
            return;
        _routines.RemoveAll(static routine => routine is null);
        _gaps = 0;
    }
}
