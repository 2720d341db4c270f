namespace Hearth;

/// <summary>Base of what a routine may yield to be resumed later than the next frame.</summary>
/// <remarks>The engine's own waits hold no state: one object may be kept for ever and shared by routines.</remarks>
public abstract class Wait
{
    /// <summary>After this frame's picture.</summary>
    public static readonly WaitForEndOfFrame EndOfFrame = new();

    /// <summary>After the next physics step.</summary>
    public static readonly WaitForFixedStep FixedStep = new();
}

/// <summary>Resumes in the first later frame in which that much game time has passed.</summary>
public sealed class WaitForSeconds(float seconds) : Wait
{
    public float Seconds { get; } = seconds;
}

/// <summary>Resumes after the picture of this frame.</summary>
public sealed class WaitForEndOfFrame : Wait
{
}

/// <summary>Resumes after the next physics step.</summary>
public sealed class WaitForFixedStep : Wait
{
}

/// <summary>Base of a game's own waits: asked once per frame.</summary>
public abstract class CustomWait : Wait
{
    public abstract bool KeepWaiting { get; }
}
