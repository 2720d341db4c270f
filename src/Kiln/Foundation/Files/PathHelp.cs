using Hearth;

namespace Utils;

/// <summary>Paths below the platform's data folder.</summary>
public static class PathHelp
{
    /// <summary>Length of "resources".</summary>
    public static int ResPathLen = 9;

    public static string GetPaltformDir() => Application.Folders.Persistent;

    /// <summary>Names count in lower case, without blanks around them.</summary>
    public static string GetFullPaltformPath(string filename, bool filePrefix)
    {
        var name = filename.Trim().ToLowerInvariant();
        var separator = name.StartsWith('/') ? "" : "/";
        return $"{(filePrefix ? "file://" : "")}{GetPaltformDir()}{separator}{name}";
    }
}
