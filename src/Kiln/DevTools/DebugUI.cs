using Hearth;

/// <summary>The console on the screen. Not built yet.</summary>
public class DebugUI : Behaviour
{
    public void OnLog(string log, string stackTrace, LogKind type)
    {
    }
}
