namespace zr;

/// <summary>Draws what the server thinks of the scene. Not built yet.</summary>
public class DebugServer : Singleton<DebugServer>
{
    public void RegisterAllMessage()
    {
    }
}
