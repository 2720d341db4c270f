using System.Buffers.Binary;
using System.Text;

namespace Hearth;

/// <summary>The bundle container, written and read in one place.</summary>
/// <remarks>
/// Little endian: magic "HRTH", version, whole length (64 bits), length of the table, count of members; the table:
/// asset path, then for each member kind, name, offset (64 bits), length, count (16 bits) of references and these;
/// then the members' bytes, each at a multiple of 16. Texts are UTF-8 behind their length in 16 bits. Offsets count
/// from the bundle's first byte, so that it may lie anywhere in a bigger file.
/// </remarks>
public static class BundleFormat
{
    private const uint Magic = 0x48545248;
    private const int Version = 1;
    private const int HeadLength = 24;
    private const int Alignment = 16;
    private const int SmallestEntry = 1 + 2 + 8 + 4 + 2;

    private static readonly byte[] s_padding = new byte[Alignment];

    /// <param name="assetPath">The path that the bundle stands for, such as "Assets/Res/Login.template".</param>
    public static void Write(Stream output, string assetPath, IReadOnlyList<BundleMember> members)
    {
        var tableLength = TextLength(assetPath) + members.Sum(EntryLength);
        var offsets = new long[members.Count];
        long end = HeadLength + tableLength;
        for (var i = 0; i < offsets.Length; i++)
        {
            offsets[i] = Aligned(end);
            end = offsets[i] + members[i].Bytes.Length;
        }

        using var writer = new BinaryWriter(output, Encoding.UTF8, leaveOpen: true);
        writer.Write(Magic);
        writer.Write(Version);
        writer.Write(end);
        writer.Write(tableLength);
        writer.Write(members.Count);
        WriteText(writer, assetPath);
        for (var i = 0; i < offsets.Length; i++)
            WriteEntry(writer, members[i], offsets[i]);

        long at = HeadLength + tableLength;
        for (var i = 0; i < offsets.Length; i++)
        {
            writer.Write(s_padding, 0, (int)(offsets[i] - at));
            writer.Write(members[i].Bytes.Span);
            at = offsets[i] + members[i].Bytes.Length;
        }
    }

    public static byte[] Write(string assetPath, params IReadOnlyList<BundleMember> members)
    {
        using var output = new MemoryStream();
        Write(output, assetPath, members);
        return output.ToArray();
    }

    /// <summary>Reads and checks the table of the bundle that begins at the source's first byte.</summary>
    /// <exception cref="InvalidDataException">The bytes are no whole bundle.</exception>
    internal static (string AssetPath, BundleEntry[] Entries) ReadTable(BundleSource source)
    {
        Check(source.Length >= HeadLength, "it is too short");
        var head = source.Read(0, HeadLength).Span;
        Check(BinaryPrimitives.ReadUInt32LittleEndian(head) == Magic, "it does not begin like one");
        Check(BinaryPrimitives.ReadInt32LittleEndian(head[4..]) == Version, "its version is unknown");
        var length = BinaryPrimitives.ReadInt64LittleEndian(head[8..]);
        Check(length >= HeadLength && length <= source.Length, "its end is missing");
        var tableLength = BinaryPrimitives.ReadInt32LittleEndian(head[16..]);
        Check(tableLength >= 0 && tableLength <= length - HeadLength, "its table is damaged");
        var count = BinaryPrimitives.ReadInt32LittleEndian(head[20..]);
        Check(count >= 0 && count <= tableLength / SmallestEntry, "its table is damaged");

        var table = source.Read(HeadLength, tableLength).Span;
        var assetPath = ReadText(ref table);
        var entries = new BundleEntry[count];
        for (var i = 0; i < count; i++)
        {
            var entry = ReadEntry(ref table);
            Check(entry.Offset >= HeadLength + tableLength && entry.Length >= 0 && entry.Offset <= length - entry.Length,
                $"member \"{entry.Name}\" lies outside");
            entries[i] = entry;
        }
        return (assetPath, entries);
    }

    private static long Aligned(long offset) => (offset + Alignment - 1) / Alignment * Alignment;

    private static int TextLength(string text) => 2 + Encoding.UTF8.GetByteCount(text);

    private static int EntryLength(BundleMember member) =>
        SmallestEntry - 2 + TextLength(member.Name) + member.References.Sum(TextLength);

    private static void WriteEntry(BinaryWriter writer, BundleMember member, long offset)
    {
        writer.Write((byte)member.Kind);
        WriteText(writer, member.Name);
        writer.Write(offset);
        writer.Write(member.Bytes.Length);
        writer.Write(checked((ushort)member.References.Count));
        foreach (var reference in member.References)
            WriteText(writer, reference);
    }

    private static void WriteText(BinaryWriter writer, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        writer.Write(checked((ushort)bytes.Length));
        writer.Write(bytes);
    }

    private static BundleEntry ReadEntry(ref ReadOnlySpan<byte> table)
    {
        var kind = (AssetKind)Take(ref table, 1)[0];
        var name = ReadText(ref table);
        var offset = BinaryPrimitives.ReadInt64LittleEndian(Take(ref table, 8));
        var length = BinaryPrimitives.ReadInt32LittleEndian(Take(ref table, 4));
        var count = BinaryPrimitives.ReadUInt16LittleEndian(Take(ref table, 2));
        Check(count <= table.Length / 2, "its table is damaged");
        var references = count == 0 ? [] : new string[count];
        for (var i = 0; i < count; i++)
            references[i] = ReadText(ref table);
        return new BundleEntry(name, kind, offset, length, references);
    }

    private static string ReadText(ref ReadOnlySpan<byte> table) =>
        Encoding.UTF8.GetString(Take(ref table, BinaryPrimitives.ReadUInt16LittleEndian(Take(ref table, 2))));

    private static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> table, int count)
    {
        Check(count <= table.Length, "its table is damaged");
        var taken = table[..count];
        table = table[count..];
        return taken;
    }

    private static void Check(bool good, string fault)
    {
        if (!good)
            throw new InvalidDataException($"no bundle: {fault}");
    }
}
