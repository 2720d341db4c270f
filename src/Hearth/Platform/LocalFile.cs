namespace Hearth;

/// <summary>Converts addresses of local files to plain paths.</summary>
public static class LocalFile
{
    private static readonly string[] _schemes = ["jar:file://", "file://"];

    /// <summary>The plain path of a "file://" or "jar:file://" address; anything else is returned unchanged.</summary>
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
