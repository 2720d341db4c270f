/*
 * Builds an archive marked as not binary, in the layout that ReadHead and ReadBlock expect; it
 * goes through the files three times, so their order must not change in between.
 */
using System.Text;

public sealed partial class ResExtract
{
    /// <summary>Writes an archive of script texts: the header, the table of keys and offsets, then each file after its length.</summary>
    public static byte[] Pack(IReadOnlyCollection<KeyValuePair<string, byte[]>> files)
    {
        // One file "a.lua" of 10 bytes needs 1 + 5 + 4 = 10 here, so the header says 11 and the
        // file's block starts at 15.
        var tableSize = files.Sum(file => sizeof(byte) + Encoding.UTF8.GetByteCount(file.Key) + sizeof(int));
        var offset = EntriesStart + tableSize;
        using var archive = new MemoryStream();
        using var writer = new BinaryWriter(archive);
        writer.Write(EntriesStart - HeaderStart + tableSize);
        writer.Write(false);
        foreach (var (key, bytes) in files)
        {
            var name = Encoding.UTF8.GetBytes(key);
            // The length has a single byte, so a key of more than 255 UTF-8 bytes throws.
            writer.Write(checked((byte)name.Length));
            writer.Write(name);
            writer.Write(offset);
            offset = checked(offset + sizeof(int) + bytes.Length);
        }

        foreach (var (_, bytes) in files)
        {
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }

        return archive.ToArray();
    }
}
