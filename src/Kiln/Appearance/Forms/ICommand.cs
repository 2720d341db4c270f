namespace zr;

/// <summary>The progress of a command.</summary>
public enum CommandStatus
{
    NONE = 0,
    START = 1,
    FINISH = 2,
    INTERRUPT = 3,
}

/// <summary>Base of a change of looks that takes several frames and must not overlap another.</summary>
public class ICommand
{
    protected CommandStatus m_Status;

    public bool IsFinish => m_Status == CommandStatus.FINISH;

    public bool IsInterrupted => m_Status == CommandStatus.INTERRUPT;

    public virtual void Execute()
    {
    }

    /// <returns>False if it was already running.</returns>
    public virtual bool Interrupt() => true;
}
