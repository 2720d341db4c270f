namespace Hearth;

/// <summary>Tells addresses of plain files from others.</summary>
public static class LocalFile
{
    private static readonly string[] s_schemes = ["jar:file://", "file://"];

    /// <summary>The plain path behind a "file://" or "jar:file://" address; a plain path stays.</summary>
    public static string PathOf(string address)
    {
        foreach (var scheme in s_schemes)
        {
            if (address.StartsWith(scheme, StringComparison.OrdinalIgnoreCase))
                return address[scheme.Length..];
        }
        return address;
    }
}
