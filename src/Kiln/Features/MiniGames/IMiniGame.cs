namespace zr;

/// <summary>A small game that passes the time of the first download.</summary>
public interface IMiniGame
{
    void StartGame();

    void EndGame();

    /// <summary>Claims what was won, once the player is in the world.</summary>
    void TryGetGameReward();

    /// <summary>True when it is not to be offered again.</summary>
    bool CheckFinish();

    /// <summary>The player has said that he wants to play.</summary>
    bool IsReady { get; }

    void Run();
}
