namespace QQGameMsg;

/// <summary>The link to the game hall, which speaks through either a pipe or a WebSocket.</summary>
public interface IHallLink : IDisposable
{
    bool HaveConnected { get; }

    /// <param name="cmd">Number of the message; a hall with a WebSocket does not get it.</param>
    void SendMessageToHall(int cmd, string text);

    /// <summary>Asks for a restart of the game; false if this hall has no message for that.</summary>
    bool ReqestNewConnection() => false;

    /// <summary>Called every frame.</summary>
    void Update()
    {
    }

    void GameExit()
    {
    }
}
