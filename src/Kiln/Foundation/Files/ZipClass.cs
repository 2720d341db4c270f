using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using ICSharpCode.SharpZipLib.Zip;
using Kiln;

namespace Utils;

/// <summary>Packs and unpacks the table archive, with a zip password derived from a text.</summary>
public class ZipClass
{
    private const string ArchiveEnding = ".uass";
    private const int LargestInMemory = 512 * 1024;

    private static readonly ZipClass _instance = new();

    public static ZipClass GetInstance() => _instance;

    /// <summary>The zip password of a text: its MD5 in upper-case hex, each byte without a leading zero.</summary>
    public string encrypt(string str) =>
        string.Concat(MD5.HashData(Encoding.UTF8.GetBytes(str)).Select(b => b.ToString("X")));

    /// <summary>Packs one file into an archive next to it.</summary>
    /// <returns>The archive's path.</returns>
    public string ZipFile(string fullFilename, string password)
    {
        var content = File.ReadAllBytes(fullFilename);
        var path = Path.ChangeExtension(fullFilename, ArchiveEnding);
        SafeFile.Write(path, file =>
        {
            using var archive = new ZipOutputStream(file) { IsStreamOwner = false, Password = encrypt(password) };
            archive.SetLevel(9);
            archive.Add(Path.GetFileName(fullFilename), content);
        });
        return path;
    }

    /// <summary>Unpacks into the archive's own folder; does nothing without an archive.</summary>
    public void UnZipFile(string full_filename, string password) =>
        UnZipFile(full_filename, "", Path.GetDirectoryName(Path.GetFullPath(full_filename))!, password);

    /// <summary>Unpacks the entry <paramref name="unzipfile"/>, or all entries if that is empty.</summary>
    public void UnZipFile(string full_filename, string unzipfile, string destDir, string password)
    {
        if (!File.Exists(full_filename))
            return;

        Directory.CreateDirectory(destDir);
        using var archive = ZipReading.Open(full_filename, encrypt(password));
        archive.Unpack(destDir, unzipfile);
    }

    /// <summary>Content of all files by name; throws if one is larger than 512 KiB. The password is used as it is.</summary>
    public Dictionary<string, byte[]> UnZipToMemory(byte[] data, string password)
    {
        var contents = new Dictionary<string, byte[]>();
        using var archive = ZipReading.Open(data, password);
        foreach (ZipEntry entry in archive)
        {
            if (entry.IsFile)
                contents[entry.Name] = archive.Read(entry, LargestInMemory);
        }

        return contents;
    }

    /// <summary>Content of the last entry.</summary>
    public byte[]? UnZipFileToMemory(string full_filename, string password) =>
        ReadOne(full_filename, password, archive => archive.Cast<ZipEntry>().LastOrDefault());

    /// <summary>Content of the first file.</summary>
    public byte[]? UnZipFileToMemoryEx(string full_filename, string password) =>
        ReadOne(full_filename, password, archive => archive.Cast<ZipEntry>().FirstOrDefault(e => e.IsFile));

    /// <summary>Inflates raw deflate data.</summary>
    public static byte[] DeCompressBytes(byte[] sourceByte, int oriLen)
    {
        using var inflater = new DeflateStream(new MemoryStream(sourceByte), CompressionMode.Decompress);
        using var bytes = new MemoryStream();
        inflater.CopyTo(bytes);
        return bytes.ToArray();
    }

    private byte[]? ReadOne(string path, string password, Func<ICSharpCode.SharpZipLib.Zip.ZipFile, ZipEntry?> choose)
    {
        if (!File.Exists(path))
            return null;

        using var archive = ZipReading.Open(path, encrypt(password));
        return choose(archive) is { } entry ? archive.Read(entry) : null;
    }
}
