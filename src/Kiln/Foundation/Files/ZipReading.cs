/*
 * Opens zip archives from disk or memory, reads entries into arrays and unpacks them below a
 * folder. Unpack resolves each entry's path with SafePath.Below before it touches the disk, then
 * writes files through SafeFile, which also creates their folders. The caller disposes the opened
 * archive.
 */
using Hearth;
using ICSharpCode.SharpZipLib.Zip;

namespace Kiln;

/// <summary>Opens, reads and unpacks zip archives.</summary>
internal static class ZipReading
{
    /// <summary>Most bytes reserved for an entry before it is read, since the size that an archive states may be wrong.</summary>
    private const int TrustedSize = 64 << 20;

    public static ZipFile Open(string path, string? password) => new(path) { Password = password };

    public static ZipFile Open(byte[] archive, string? password) => new(new MemoryStream(archive)) { Password = password };

    /// <summary>Writes the entries, or only the named one, below the folder.</summary>
    public static void Unpack(this ZipFile archive, string folder, string? onlyName = null)
    {
        foreach (ZipEntry entry in archive)
        {
            // The name must match in full, folders and case included; null or empty selects all
            // entries.
            if (!string.IsNullOrEmpty(onlyName) && entry.Name != onlyName)
                continue;

            if (SafePath.Below(folder, entry.Name) is not { } target)
                Log.Error($"{archive.Name}: entry {entry.Name} is outside the folder and is skipped");
            else if (entry.IsFile)
                archive.Unpack(entry, target);
            else
                Directory.CreateDirectory(target);
        }
    }

    public static byte[] Read(this ZipFile archive, ZipEntry entry, int mostBytes = int.MaxValue)
    {
        if (entry.Size > mostBytes)
            throw new InvalidDataException($"{entry.Name} is larger than {mostBytes} bytes");

        // An unknown size is -1, which the clamp turns into 0. A stated 100 MiB reserves 64 MiB,
        // and the stream grows from there.
        var bytes = new MemoryStream((int)Math.Clamp(entry.Size, 0, TrustedSize));
        using (var content = archive.GetInputStream(entry))
            content.CopyTo(bytes);
        if (bytes.Length != entry.Size)
            throw new InvalidDataException($"{entry.Name} is not as long as its archive says");
        // With a correct size of up to 64 MiB the buffer is exactly full and is returned without a
        // copy; after growth it may have spare room, which ToArray cuts off.
        return bytes.Length == bytes.Capacity ? bytes.GetBuffer() : bytes.ToArray();
    }

    private static void Unpack(this ZipFile archive, ZipEntry entry, string target)
    {
        using var content = archive.GetInputStream(entry);
        SafeFile.Write(target, content.CopyTo);
    }
}
