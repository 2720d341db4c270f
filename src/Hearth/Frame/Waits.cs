namespace Hearth;

/// <summary>Base of the waits that a routine can yield, for example for some seconds or the end of the frame.</summary>
/// <remarks>The engine's own waits never change, so routines may share and reuse them.</remarks>
public abstract class Wait
{
    /// <summary>Resumes the next time that a frame has been drawn.</summary>
    public static readonly WaitForEndOfFrame EndOfFrame = new();

    /// <summary>Resumes after the next physics step.</summary>
    public static readonly WaitForFixedStep FixedStep = new();
}

/// <summary>Resumes in the first later frame in which this much game time has passed.</summary>
public sealed class WaitForSeconds(float seconds) : Wait
{
    public float Seconds { get; } = seconds;
}

/// <summary>Resumes the next time that a frame has been drawn.</summary>
public sealed class WaitForEndOfFrame : Wait
{
}

/// <summary>Resumes after the next physics step.</summary>
public sealed class WaitForFixedStep : Wait
{
}

/// <summary>Base of a game's own waits, checked once per frame.</summary>
public abstract class CustomWait : Wait
{
    public abstract bool KeepWaiting { get; }
}
