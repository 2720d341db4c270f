namespace zr;

/// <summary>Small games inside the game.</summary>
public class MiniGameManager : Singleton<MiniGameManager>
{
    public void RegisterAllMessages()
    {
    }
}
