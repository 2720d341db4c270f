namespace QQGameMsg;

/// <summary>The link to the game hall, in either of the two ways in which a hall speaks.</summary>
public interface IHallLink : IDisposable
{
    bool HaveConnected { get; }

    /// <param name="cmd">For a hall that numbers its messages.</param>
    void SendMessageToHall(int cmd, string text);

    /// <summary>Asks for a restart of the game; false when this hall has no message for that.</summary>
    bool ReqestNewConnection() => false;

    /// <summary>Once in a frame.</summary>
    void Update()
    {
    }

    void GameExit()
    {
    }
}
