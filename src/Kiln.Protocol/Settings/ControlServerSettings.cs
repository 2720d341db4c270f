namespace Kiln.Protocol;

/// <summary>Where the control server is, with its keys and passwords.</summary>
public sealed class ControlServerSettings
{
    /// <summary>Base address by region name ("CHINA"), ending with a slash.</summary>
    public Dictionary<string, string> Hosts { get; set; } = [];

    /// <summary>Password that a login without a ticket sends.</summary>
    public string NoTicketPassword { get; set; } = "";

    /// <summary>Key and start value of enciphered queries and replies: 16 characters.</summary>
    public string UrlKey { get; set; } = "";

    /// <summary>Whether the client enciphers its queries to the control server, which then enciphers its replies.</summary>
    public bool EncipherUrls { get; set; }

    /// <summary>Key that signs the reports about minors: 32 lower-case hex digits.</summary>
    public string SignKey { get; set; } = "";

    /// <summary>Key of the packaged text about the control server: 24 lower-case letters and digits.</summary>
    public string InfoKey { get; set; } = "";
}
