namespace zr;

/// <summary>Draws what the server thinks of the scene.</summary>
public class DebugServer : Singleton<DebugServer>
{
    public void RegisterAllMessage()
    {
    }
}
