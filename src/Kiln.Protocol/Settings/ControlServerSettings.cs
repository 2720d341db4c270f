namespace Kiln.Protocol;

/// <summary>Where the control server is and how its requests are enciphered.</summary>
public sealed class ControlServerSettings
{
    /// <summary>Base address by region name ("CHINA"), ending with a slash.</summary>
    public Dictionary<string, string> Hosts { get; set; } = [];

    /// <summary>Sent as the password by a login without a ticket.</summary>
    public string NoTicketPassword { get; set; } = "";

    /// <summary>16 characters; key and start value of enciphered queries and replies.</summary>
    public string UrlKey { get; set; } = "";

    /// <summary>Whether client and control server speak enciphered where the client can.</summary>
    public bool EncipherUrls { get; set; }

    /// <summary>Signs the reports about minors: 32 lower-case hex digits.</summary>
    public string SignKey { get; set; } = "";

    /// <summary>Of the packaged text about the control server: 24 lower-case letters and digits.</summary>
    public string InfoKey { get; set; } = "";
}
