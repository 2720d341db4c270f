using System.Text;
using Kiln;

namespace zpatch;

/// <summary>Many files in one, one after another: length of the name (one byte), name, size (32 bits), content.</summary>
internal static class PackFile
{
    public const int PieceLength = 81_920;

    /// <summary>Opens a pack for reading; null, after an error, if that fails.</summary>
    public static Stream? Open(string path)
    {
        try
        {
            return File.OpenRead(path);
        }
        catch (Exception failure)
        {
            GameDebug.LogError("Init failed: " + failure.Message);
            return null;
        }
    }

    /// <summary>Writes every file into the folder, and closes the pack; no file is ever visible in part.</summary>
    /// <param name="folder">Must exist.</param>
    /// <param name="written">Called with the path of each file.</param>
    /// <param name="piece">Buffer for copying, for callers that unpack many packs.</param>
    /// <exception cref="InvalidDataException">The pack ends inside a file, or names one outside the folder.</exception>
    public static void Unpack(Stream source, string folder, Action<string> written, byte[]? piece = null)
    {
        piece ??= new byte[PieceLength];
        using var pack = new BinaryReader(source);
        var length = pack.BaseStream.Length;
        while (pack.BaseStream.Position < length)
        {
            var name = Encoding.UTF8.GetString(pack.ReadBytes(pack.ReadByte()));
            var size = pack.ReadInt32();
            if (!FileNames.IsPlain(name))
                throw new InvalidDataException($"the pack names a file \"{name}\"");
            if (size < 0 || size > length - pack.BaseStream.Position)
                throw new InvalidDataException($"the pack ends inside {name}");
            var target = $"{folder}/{name}";
            SafeFile.Write(target, file => Copy(pack.BaseStream, file, size, piece));
            written(target);
        }
    }

    public static void Append(BinaryWriter pack, string name, byte[] data)
    {
        var bytes = Encoding.UTF8.GetBytes(name);
        pack.Write(checked((byte)bytes.Length));
        pack.Write(bytes);
        pack.Write(data.Length);
        pack.Write(data);
    }

    private static void Copy(Stream pack, Stream file, int left, byte[] piece)
    {
        while (left > 0)
        {
            var count = pack.Read(piece, 0, Math.Min(left, piece.Length));
            if (count == 0)
                throw new EndOfStreamException();
            file.Write(piece, 0, count);
            left -= count;
        }
    }
}
