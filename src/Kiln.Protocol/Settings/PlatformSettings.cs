namespace Kiln.Protocol;

/// <summary>The bridge that connects the game to the device and the publisher.</summary>
public enum Edition
{
    /// <summary>The phone's game in a window, without any publisher.</summary>
    Desktop,

    /// <summary>An edition for phones, like <see cref="ObjectC"/>. Neither runs on a computer.</summary>
    Java,
    ObjectC,

    /// <summary>The edition for computers, released through a channel; see <see cref="PcSettings"/>.</summary>
    PCRelease,
}

/// <summary>Settings that depend on the platform and on the publisher.</summary>
public sealed class PlatformSettings
{
    public Edition Edition { get; set; }

    /// <summary>Without an SDK the player logs in with a developer account. <see cref="ServerSettings.AllowNoTicket"/> must allow that.</summary>
    public bool UseSdk { get; set; } = true;

    /// <summary>Whether some servers may run ahead of the others, with newer resources.</summary>
    public bool StagedServers { get; set; }

    /// <summary>Address where <see cref="Edition.Desktop"/> with an SDK asks for new resources, without the query.
    /// Without a scheme, http is used.</summary>
    public string UpdateCheckAddress { get; set; } = "";

    /// <summary>Address for orders of <see cref="Edition.Desktop"/>, whose payments fail without it.</summary>
    public string StoreAddress { get; set; } = "";

    /// <summary>Session id in the login message: 9 lower-case letters and digits, then 37 hex digits.</summary>
    public string SessionId { get; set; } = "";

    /// <summary>The publisher's number of the game: 6 digits.</summary>
    public string GameId { get; set; } = "";

    /// <summary>MD5 of the resources that came with the program, in upper-case hex.</summary>
    public string BaseVersionMd5 { get; set; } = "";

    /// <summary>MD5 of the extra resources, in upper-case hex.</summary>
    public string ExtraVersionMd5 { get; set; } = "";

    /// <summary>Scheme and host of the test control server, for builds without an SDK.</summary>
    public string TestServer { get; set; } = "";
    public string TestDeviceName { get; set; } = "";
    public string TestBrand { get; set; } = "";

    /// <summary>Identifier of the program that a Korean store sells itself, with its own pay channel.</summary>
    public string KoreanStoreIdentifier { get; set; } = "";

    /// <summary>Name under which the publisher's SDK counts what players share.</summary>
    public string ShareEvent { get; set; } = "";
}
