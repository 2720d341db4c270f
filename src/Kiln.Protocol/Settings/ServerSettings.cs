namespace Kiln.Protocol;

/// <summary>Trouble that the server can act out.</summary>
public enum Trouble
{
    None,

    /// <summary>Logins and the control server's answers take a long time.</summary>
    Slow,

    /// <summary>Logins wait in a queue.</summary>
    Busy,
    Full,
    Maintenance,

    /// <summary>The control server refuses everything, and the game server lets nobody in.</summary>
    Refusing,
}

/// <summary>Where the sample server listens, what it allows and how patient it is. Port 0 picks a free one.</summary>
public sealed class ServerSettings
{
    /// <summary>Program that the client starts beside itself; empty if the servers run elsewhere.</summary>
    public string Program { get; set; } = "";

    /// <summary>Folder of the packed world, relative to the working folder. Clients download its resources.</summary>
    public string WorldFolder { get; set; } = "";

    public string Address { get; set; } = "127.0.0.1";
    public int WebPort { get; set; }
    public int MainPort { get; set; }
    public int MapPort { get; set; }

    public Trouble Trouble { get; set; }

    /// <summary>Folder for accounts and roles; empty for one of the user's own.</summary>
    public string DataFolder { get; set; } = "";

    /// <summary>Most connections to both game ports together.</summary>
    public int MaxConnections { get; set; } = 4000;

    /// <summary>Most connections to the web port.</summary>
    public int MaxWebConnections { get; set; } = 1000;

    /// <summary>Most bytes in one frame from a client.</summary>
    public int MaxFrame { get; set; } = 16_384;

    /// <summary>Most messages that a client may send in one second.</summary>
    public int MaxMessagesPerSecond { get; set; } = 200;

    /// <summary>Bytes from which a frame is compressed.</summary>
    public int CompressFrom { get; set; } = 512;

    /// <summary>Time in which a new connection must log in.</summary>
    public float LoginSeconds { get; set; } = 20;

    /// <summary>Silence after which a client counts as gone.</summary>
    public float SilenceSeconds { get; set; } = 60;

    /// <summary>Time between two messages with the server's clock.</summary>
    public float PingSeconds { get; set; } = 10;

    /// <summary>How long a role stays in the world for its player to come back.</summary>
    public float ReconnectSeconds { get; set; } = 60;

    /// <summary>How long a busy server lets a login wait.</summary>
    public float QueueSeconds { get; set; } = 5;

    /// <summary>Delay of each login, and of each answer of the control server, if the server is slow.</summary>
    public float SlowSeconds { get; set; } = 2;

    public float TokenHours { get; set; } = 24;

    /// <summary>Number of the server's own players, who stroll about so that nobody is alone.</summary>
    public int ScriptedPlayers { get; set; }

    public int RoleLimit { get; set; } = 4;

    /// <summary>Names of the accounts whose commands, such as "#lv&amp;5", are obeyed.</summary>
    public List<string> CommandAccounts { get; set; } = [];

    /// <summary>Whether accounts without a ticket may log in with the common password, as developer accounts do.</summary>
    public bool AllowNoTicket { get; set; }
}
