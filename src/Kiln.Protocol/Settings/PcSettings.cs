namespace Kiln.Protocol;

/// <summary>The channel through which the edition for computers is released, and its services.</summary>
public sealed class PcSettings
{
    /// <summary>Name of a release channel, as the client knows it.</summary>
    public string Channel { get; set; } = "";

    /// <summary>Whether the game runs without a hall or a launcher, and reports to the test address.</summary>
    public bool IsTest { get; set; }

    /// <summary>Whether payments go to the channel's sandbox.</summary>
    public bool IsSandBox { get; set; }

    /// <summary>JSON file with the publisher's address, key and ids; relative to the working folder.</summary>
    public string ChannelFile { get; set; } = "";

    /// <summary>Member of <see cref="ChannelFile"/> that holds the address, key and ids.</summary>
    public string ChannelMember { get; set; } = "";

    public uint StoreAppId { get; set; }

    /// <summary>Base address of the pages of the publisher's own channel, without a slash at its end.</summary>
    public string PublisherPages { get; set; } = "";

    public HallSettings Hall { get; } = new();

    public LauncherSettings Launcher { get; } = new();

    public ReportingSettings Reporting { get; } = new();
}

/// <summary>How a game hall keeps in touch with the game that it has started.</summary>
public enum HallLink
{
    WebSocket,
    Pipe,
}

/// <summary>Settings that the game shares with a game hall.</summary>
public sealed class HallSettings
{
    public HallLink Link { get; set; }

    /// <summary>Key that enciphers the frames of the pipe: 20 capital letters.</summary>
    public string Key { get; set; } = "";

    /// <summary>Number that is mixed into the length of each frame.</summary>
    public int CheckConstant { get; set; }

    /// <summary>Time limit for connecting, and for each read and write that has begun.</summary>
    public uint PatienceMilliseconds { get; set; } = 5000;

    public int AppId { get; set; }

    /// <summary>16 letters and digits.</summary>
    public string AppKey { get; set; } = "";

    public int GameId { get; set; }

    public string PayPage { get; set; } = "";

    /// <summary>Address of the picture that the hall shows for a purchase.</summary>
    public string GoodsPicture { get; set; } = "";
}

/// <summary>Settings that the game shares with a launcher.</summary>
public sealed class LauncherSettings
{
    /// <summary>Base address of the launcher's pages, without a slash at its end.</summary>
    public string Pages { get; set; } = "";

    /// <summary>32 letters and digits, like <see cref="PayKey"/>.</summary>
    public string LoginKey { get; set; } = "";
    public string PayKey { get; set; } = "";
}

/// <summary>Where analytics go, and the secrets that sign them.</summary>
public sealed class ReportingSettings
{
    /// <summary>The two names under which the client reports.</summary>
    public const string Maker = "pelora", Publisher = "kestrelsdk";

    /// <summary>Base address without a slash at its end, like <see cref="TestAddress"/>.</summary>
    public string Address { get; set; } = "";
    public string TestAddress { get; set; } = "";

    /// <summary>17 letters and digits, like <see cref="PublisherSecret"/>.</summary>
    public string MakerSecret { get; set; } = "";
    public string PublisherSecret { get; set; } = "";
}
