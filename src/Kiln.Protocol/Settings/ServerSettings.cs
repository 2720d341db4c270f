namespace Kiln.Protocol;

/// <summary>Trouble that the server can play.</summary>
public enum Trouble
{
    None,

    /// <summary>Every answer takes long.</summary>
    Slow,

    /// <summary>Logins wait in a queue.</summary>
    Busy,
    Full,
    Maintenance,

    /// <summary>The control server answers no to everything, the game server lets nobody in.</summary>
    Refusing,
}

/// <summary>Where the sample server listens, what it allows and how patient it is. Port 0 takes a free one.</summary>
public sealed class ServerSettings
{
    /// <summary>What the client starts beside itself; empty when the servers run elsewhere.</summary>
    public string Program { get; set; } = "";

    /// <summary>The packed world, whose resources clients download. From the working folder.</summary>
    public string WorldFolder { get; set; } = "";

    public string Address { get; set; } = "127.0.0.1";
    public int WebPort { get; set; }
    public int MainPort { get; set; }
    public int MapPort { get; set; }

    public Trouble Trouble { get; set; }

    /// <summary>Keeps accounts and roles; empty is a folder of the user's.</summary>
    public string DataFolder { get; set; } = "";

    /// <summary>Of both game ports together.</summary>
    public int MaxConnections { get; set; } = 4000;

    /// <summary>Bytes of one frame from a client.</summary>
    public int MaxFrame { get; set; } = 16_384;

    /// <summary>Messages that a client may send in one second.</summary>
    public int MaxMessagesPerSecond { get; set; } = 200;

    /// <summary>Frames from this size on are compressed.</summary>
    public int CompressFrom { get; set; } = 512;

    /// <summary>Until a new connection must have logged in.</summary>
    public float LoginSeconds { get; set; } = 20;

    /// <summary>Until a silent client counts as gone.</summary>
    public float SilenceSeconds { get; set; } = 60;

    /// <summary>Between two messages of the server's time.</summary>
    public float PingSeconds { get; set; } = 10;

    /// <summary>How long a role stays in the world for its player to come back.</summary>
    public float ReconnectSeconds { get; set; } = 60;

    /// <summary>How long a busy server lets a login wait.</summary>
    public float QueueSeconds { get; set; } = 5;

    /// <summary>What a slow server adds to every answer.</summary>
    public float SlowSeconds { get; set; } = 2;

    public float TokenHours { get; set; } = 24;

    /// <summary>How many players of the server's own stroll about, so that nobody is alone.</summary>
    public int ScriptedPlayers { get; set; }

    public int RoleLimit { get; set; } = 4;

    /// <summary>Names of the accounts whose commands, such as "#lv&amp;5", are obeyed.</summary>
    public List<string> CommandAccounts { get; set; } = [];

    /// <summary>Lets in who has no ticket but the common password for that, as developer accounts do.</summary>
    public bool AllowNoTicket { get; set; }
}
