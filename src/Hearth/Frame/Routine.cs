using System.Collections;

namespace Hearth;

/// <summary>Handle of a started routine; harmless after the routine has ended.</summary>
public sealed class Routine
{
    private readonly RoutineRunner _runner;

    /// <summary>The innermost of the nested iterators; null after the end.</summary>
    private IEnumerator? _innermost;

    /// <summary>The iterators around the innermost. Usually null.</summary>
    private Stack<IEnumerator>? _outer;
    private bool _inStep;

    internal Routine(RoutineRunner runner, Component host, string name, bool detached, IEnumerator steps)
    {
        _runner = runner;
        Host = host;
        Name = name;
        Detached = detached;
        _innermost = steps;
    }

    public string Name { get; }

    /// <summary>False as soon as the routine has ended for any reason, which may be before the starting call returns.</summary>
    public bool Running { get; private set; } = true;

    internal Component Host { get; }

    /// <summary>Whether only this handle can stop the routine, and not its component.</summary>
    internal bool Detached { get; }

    internal RoutineWait Wait { get; set; }

    /// <summary>Routines that continue as soon as this one has ended.</summary>
    internal List<Routine>? Followers { get; set; }

    /// <summary>Number of steps taken in the frame <see cref="StepsFrame"/>.</summary>
    internal int StepsInFrame { get; set; }

    internal int StepsFrame { get; set; }

    /// <summary>Whether the log already has a warning that this routine took too many steps in one frame.</summary>
    internal bool WasReported { get; set; }

    public void Stop()
    {
        if (!Running)
            return;
        Running = false;
        // A routine that stops itself first runs on to its next yield.
        if (!_inStep)
            End();
    }

    /// <summary>Runs the innermost iterator to its next yield, or ends it so that the outer one continues.</summary>
    /// <returns>False if the whole routine has ended.</returns>
    internal bool Step(out object? yielded)
    {
        yielded = null;
        var goesOn = false;
        _inStep = true;
        try
        {
            goesOn = _innermost!.MoveNext();
            if (goesOn)
                yielded = _innermost.Current;
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
            Running = false;
        }
        _inStep = false;
        if (Running && !goesOn)
        {
            DisposeInnermost();
            Running = _innermost is not null;
            yielded = RoutineRunner.GoOn;
        }
        if (!Running)
            End();
        return Running;
    }

    internal void Enter(IEnumerator inner)
    {
        (_outer ??= new()).Push(_innermost!);
        _innermost = inner;
    }

    private void End()
    {
        while (_innermost is not null)
            DisposeInnermost();
        _runner.Ended(this);
    }

    private void DisposeInnermost()
    {
        var ended = _innermost;
        _innermost = _outer is { Count: > 0 } ? _outer.Pop() : null;
        try
        {
            (ended as IDisposable)?.Dispose();
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }
}
