/*
 * Stands between scripts and ZipClass, sending archive paths and the target folder through
 * SafePath before it passes a call on. Methods that take only bytes or a string are forwarded as
 * they are. For an archive that SafePath rejects, ZipFile throws, while the unpacking methods pass
 * on the path of the home folder itself, which cannot be opened as a file.
 */
using Kiln;
using Utils;

/// <summary>The zip tool that scripts know as "Utils.ZipClass", limited to files in the game's own folder.</summary>
internal sealed class ScriptZip
{
    private readonly ZipClass _zip = ZipClass.GetInstance();

    public static ScriptZip GetInstance() => new();

    public static byte[] DeCompressBytes(byte[] sourceByte, int oriLen) => ZipClass.DeCompressBytes(sourceByte, oriLen);

    public string encrypt(string str) => _zip.encrypt(str);

    public string ZipFile(string fullFilename, string password) =>
        _zip.ZipFile(SafePath.OwnFile(fullFilename) ?? throw new FileNotFoundException(fullFilename), password);

    public void UnZipFile(string full_filename, string password) => _zip.UnZipFile(Own(full_filename), password);

    public void UnZipFile(string full_filename, string unzipfile, string destDir, string password)
    {
        var home = zr.Const.persistentDataPath;
        // A relative destDir counts from home: with home /data, "maps" becomes /data/maps and
        // reaches Below as "maps/". If Below returns null, the call throws before anything is
        // unpacked.
        var folder = SafePath.Below(home, Path.GetRelativePath(home, Path.GetFullPath(destDir, home)) + "/")
            ?? throw new DirectoryNotFoundException(destDir);
        _zip.UnZipFile(Own(full_filename), unzipfile, folder, password);
    }

    public Dictionary<string, byte[]> UnZipToMemory(byte[] data, string password) => _zip.UnZipToMemory(data, password);

    public byte[]? UnZipFileToMemory(string full_filename, string password) => _zip.UnZipFileToMemory(Own(full_filename), password);

    public byte[]? UnZipFileToMemoryEx(string full_filename, string password) => _zip.UnZipFileToMemoryEx(Own(full_filename), password);

    /// <summary>The path of a file in the game's own folder. Any other file counts as missing.</summary>
    private static string Own(string path) => SafePath.OwnFile(path) ?? Path.Join(zr.Const.persistentDataPath, ".");
}
