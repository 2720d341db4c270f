using Hearth;

/// <summary>The console on the screen.</summary>
public class DebugUI : Behaviour
{
    public void OnLog(string log, string stackTrace, LogKind type)
    {
    }
}
