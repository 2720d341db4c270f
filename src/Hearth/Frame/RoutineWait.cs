namespace Hearth;

/// <summary>The step of a frame in which a routine goes on.</summary>
internal enum RoutineWaitKind
{
    /// <summary>Runs now, or waits for another routine that will wake it.</summary>
    None,

    /// <summary>For the routines' step of a frame, and for a time, an operation or an own condition there.</summary>
    Frame,
    FixedStep,
    EndOfFrame,
}

/// <summary>When a routine goes on.</summary>
/// <param name="NotBefore">Number of the first frame, or physics step, in which it may.</param>
/// <param name="Due">Game time that must have come.</param>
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
