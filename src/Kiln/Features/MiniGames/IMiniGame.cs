namespace zr;

/// <summary>A small game to play during the first download.</summary>
public interface IMiniGame
{
    void StartGame();

    void EndGame();

    /// <summary>Claims what was won, once the player is in the world.</summary>
    void TryGetGameReward();

    /// <summary>True if the game is not to be offered again.</summary>
    bool CheckFinish();

    /// <summary>Whether the player is ready to play.</summary>
    bool IsReady { get; }

    void Run();
}
