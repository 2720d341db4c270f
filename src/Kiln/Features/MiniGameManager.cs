using Hearth;

namespace zr;

/// <summary>Small games inside the game. Not built yet.</summary>
public partial class MiniGameManager : Singleton<MiniGameManager>
{
    public bool IsReady => false;

    public void RegisterAllMessages()
    {
    }

    /// <returns>False when no game could be made.</returns>
    public bool StartGame(Transform? container) => false;

    public void Run()
    {
    }

    public void EndGame()
    {
    }
}
