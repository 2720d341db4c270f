namespace Kiln.Protocol;

/// <summary>Where the control server is and how its requests are enciphered.</summary>
public sealed class ControlServerSettings
{
    /// <summary>Base address by region name ("CHINA"), ending with a slash.</summary>
    public Dictionary<string, string> Hosts { get; set; } = [];

    /// <summary>Sent as the password by a login without a ticket.</summary>
    public string NoTicketPassword { get; set; } = "";
}
