using Hearth;

namespace Utils;

/// <summary>Paths of loose text files in the folder that the platform gives the program.</summary>
public static class PathHelp
{
    public const int ResPathLen = 9;

    public static string GetPaltformDir() => Application.Folders.Persistent;

    /// <param name="filename">Trimmed and converted to lower case; may begin with "/".</param>
    /// <param name="filePrefix">Whether to put "file://" in front.</param>
    public static string GetFullPaltformPath(string filename, bool filePrefix)
    {
        var name = filename.Trim().ToLowerInvariant();
        return (filePrefix ? "file://" : "") + GetPaltformDir() + (name[0] == '/' ? "" : "/") + name;
    }
}
