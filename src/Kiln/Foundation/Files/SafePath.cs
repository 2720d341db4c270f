namespace Kiln;

/// <summary>Keeps names from outside within the folder that they are meant for.</summary>
public static class SafePath
{
    /// <summary>Full path of a name below the folder; null if the name leads out of it.</summary>
    public static string? Below(string folder, string name)
    {
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        var path = Path.GetFullPath(root + name);
        return path.StartsWith(root, StringComparison.Ordinal) ? path : null;
    }

    /// <summary>An address that scripts may read: on the web, or an existing file of the game's own; null for any other.</summary>
    public static string? Readable(string address) =>
        HttpRequest.IsWeb(address) ? address : OwnFile(zr.CommonTool.WipeFileSprit(address));

    /// <summary>Full path of an existing file in the folder where the game keeps its data; null for any other file.</summary>
    public static string? OwnFile(string path)
    {
        var root = Path.GetFullPath(zr.Const.persistentDataPath) + Path.DirectorySeparatorChar;
        var full = Path.GetFullPath(path, root);
        return full.StartsWith(root, StringComparison.Ordinal) && File.Exists(full) ? full : null;
    }
}
