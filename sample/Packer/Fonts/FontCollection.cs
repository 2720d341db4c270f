using System.Buffers.Binary;

namespace Packer.Fonts;

/// <summary>Puts several font files into one collection file.</summary>
internal static class FontCollection
{
    private const uint CollectionTag = 0x74746366; // "ttcf"
    private const int HeadLength = 12;
    private const int RecordLength = 16;

    /// <summary>True for a single font, false for a file that is already a collection.</summary>
    public static bool CanJoin(byte[] font) =>
        font.Length > HeadLength && BinaryPrimitives.ReadUInt32BigEndian(font) != CollectionTag;

    public static byte[] Join(params ReadOnlySpan<byte[]> fonts)
    {
        var start = HeadLength + 4 * fonts.Length;
        var all = new byte[start + Sum(fonts)];
        BinaryPrimitives.WriteUInt32BigEndian(all, CollectionTag);
        BinaryPrimitives.WriteUInt32BigEndian(all.AsSpan(4), 0x00010000);
        BinaryPrimitives.WriteInt32BigEndian(all.AsSpan(8), fonts.Length);
        for (var i = 0; i < fonts.Length; i++)
        {
            BinaryPrimitives.WriteInt32BigEndian(all.AsSpan(HeadLength + 4 * i), start);
            fonts[i].CopyTo(all, start);
            MoveTables(all.AsSpan(start), start);
            start += Padded(fonts[i].Length);
        }
        return all;
    }

    private static int Sum(ReadOnlySpan<byte[]> fonts)
    {
        var sum = 0;
        foreach (var font in fonts)
            sum += Padded(font.Length);
        return sum;
    }

    /// <summary>Rounds a length up to a multiple of four, where the next font begins.</summary>
    private static int Padded(int length) => (length + 3) & ~3;

    /// <summary>Shifts a font's table offsets, which a collection counts from the beginning of the whole file.</summary>
    private static void MoveTables(Span<byte> font, int by)
    {
        var count = BinaryPrimitives.ReadUInt16BigEndian(font[4..]);
        for (var i = 0; i < count; i++)
        {
            var place = font[(HeadLength + i * RecordLength + 8)..];
            BinaryPrimitives.WriteInt32BigEndian(place, BinaryPrimitives.ReadInt32BigEndian(place) + by);
        }
    }
}
