namespace Kiln;

/// <summary>Writes a file beside its place and renames it, so that a crash never leaves half of it.</summary>
public static class SafeFile
{
    public static void WriteAllText(string path, string text)
    {
        var fresh = path + ".new";
        File.WriteAllText(fresh, text);
        File.Move(fresh, path, overwrite: true);
    }
}
