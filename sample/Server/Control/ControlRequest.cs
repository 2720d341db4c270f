using System.Globalization;
using System.Net;

namespace Kiln.Sample.Server;

/// <summary>The values that a client sent, in the address or as a form.</summary>
public sealed class ControlRequest(IQueryCollection query, IFormCollection? form)
{
    private const int MaxLength = 4096;

    /// <summary>The server's address as the client reaches it, ending with a slash.</summary>
    public string Root { get; init; } = "";

    /// <summary>Empty if the value is missing.</summary>
    public string this[string key]
    {
        get
        {
            var text = (string?)form?[key] ?? (string?)query[key] ?? "";
            return text.Length <= MaxLength ? text : text[..MaxLength];
        }
    }

    /// <summary>A form value that the client escaped before putting it into the form.</summary>
    public string Unescaped(string key) => WebUtility.UrlDecode(this[key]);

    public uint Number(string key) =>
        uint.TryParse(this[key], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
