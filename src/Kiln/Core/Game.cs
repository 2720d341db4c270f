namespace zr;

/// <summary>The central game object: its frame, its session and the server's clock.</summary>
public partial class Game : Singleton<Game>
{
    /// <summary>The server's zone base, to which its second counts are added.</summary>
    public DateTime Converted { get; private set; } = DateTime.UnixEpoch.AddHours(8);

    /// <summary>When the server first opened; the device's clock until it has told that.</summary>
    public DateTime ServerOpenDateTime => DateTime.Now;

    /// <summary>Null outside the world.</summary>
    public Player? GetLocalPlayer() => null;

    /// <summary>The device's clock until the server has told its time.</summary>
    public DateTime GetServerDateTime() => DateTime.Now;
}
