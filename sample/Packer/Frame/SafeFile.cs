namespace Packer;

/// <summary>Writes files so that a reader finds the old or the new one, never a half.</summary>
public static class SafeFile
{
    public static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }
}
