namespace Hearth;

/// <summary>Tells addresses of plain files from others.</summary>
public static class LocalFile
{
    private static readonly string[] _schemes = ["jar:file://", "file://"];

    /// <summary>The plain path behind a "file://" or "jar:file://" address; a plain path stays.</summary>
    public static string PathOf(string address)
    {
        foreach (var scheme in _schemes)
        {
            if (address.StartsWith(scheme, StringComparison.OrdinalIgnoreCase))
                return address[scheme.Length..];
        }
        return address;
    }
}
