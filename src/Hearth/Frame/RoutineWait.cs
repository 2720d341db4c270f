namespace Hearth;

/// <summary>The step of a frame in which a routine continues.</summary>
internal enum RoutineWaitKind
{
    /// <summary>The routine is running, or waits for another routine to wake it.</summary>
    None,

    /// <summary>Checked once per frame: waits for a time, an operation, a custom wait or just the next frame.</summary>
    Frame,
    FixedStep,
    EndOfFrame,
}

/// <summary>The conditions under which a routine continues.</summary>
/// <param name="NotBefore">Number of the first frame, or physics step, in which it may continue.</param>
/// <param name="Due">Game time that must be reached.</param>
/// <param name="Target">An operation that must be done, or a custom wait that must be over.</param>
internal readonly record struct RoutineWait(
    RoutineWaitKind Kind, int NotBefore = 0, double Due = double.NegativeInfinity, object? Target = null)
{
    public bool IsOver(int now, double time) =>
        now >= NotBefore && time + Clock.Tolerance >= Due && Target switch
        {
            Operation operation => operation.Done,
            CustomWait wait => !wait.KeepWaiting,
            _ => true,
        };
}
