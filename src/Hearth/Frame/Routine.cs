using System.Collections;

namespace Hearth;

/// <summary>Handle of a started routine; harmless after the routine has ended.</summary>
public sealed class Routine
{
    private readonly RoutineRunner _runner;

    /// <summary>Of the iterators that run inside each other; none after the end.</summary>
    private IEnumerator? _innermost;

    /// <summary>Those around it. Most routines need none.</summary>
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

    /// <summary>False as soon as it has ended for any reason, also inside the starting call.</summary>
    public bool Running { get; private set; } = true;

    internal Component Host { get; }

    /// <summary>Only its handle can stop it.</summary>
    internal bool Detached { get; }

    internal RoutineWait Wait { get; set; }

    /// <summary>Routines that go on as soon as this one has ended.</summary>
    internal List<Routine>? Followers { get; set; }

    /// <summary>How often it went on in the frame <see cref="StepsFrame"/>.</summary>
    internal int StepsInFrame { get; set; }

    internal int StepsFrame { get; set; }

    /// <summary>The log has its warning that this routine never waits.</summary>
    internal bool WasReported { get; set; }

    public void Stop()
    {
        if (!Running)
            return;
        Running = false;
        // A routine that stops itself goes on to its next yield first.
        if (!_inStep)
            End();
    }

    /// <summary>Runs the innermost iterator to its next yield, or ends it and leaves the outer one to go on.</summary>
    /// <returns>False when the whole routine has ended.</returns>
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
