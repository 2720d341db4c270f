using System.Text;

namespace Hearth;

/// <summary>Writes and reads the bundle container.</summary>
/// <remarks>
/// Little endian: magic "HRTH", version, whole length (64 bits), length of the table, count of members; the table:
/// asset path, then for each member kind, name, offset (64 bits), length, count (16 bits) of references, the references;
/// then the members' bytes, each at a multiple of 16. Texts are UTF-8 after their length in 16 bits. Offsets count
/// from the bundle's first byte, so that it can be anywhere in a larger file.
/// </remarks>
public static class BundleFormat
{
    private const uint Magic = 0x48545248;
    private const int Version = 1;
    private const int HeadLength = 24;
    private const int Alignment = 16;
    private const int SmallestEntry = 1 + 2 + 8 + 4 + 2;

    /// <param name="assetPath">The path that references use, such as "Assets/Res/Login.template".</param>
    public static byte[] Write(string assetPath, params IReadOnlyList<BundleMember> members)
    {
        var tableLength = TextLength(assetPath) + members.Sum(EntryLength);
        var offsets = new long[members.Count];
        long end = HeadLength + tableLength;
        for (var i = 0; i < offsets.Length; i++)
        {
            offsets[i] = Aligned(end);
            end = offsets[i] + members[i].Bytes.Length;
        }

        var head = new DataWriter(Magic, Version);
        head.Write(end);
        head.Write(tableLength);
        head.Write(members.Count);
        head.WriteText(assetPath);
        for (var i = 0; i < offsets.Length; i++)
            WriteEntry(head, members[i], offsets[i]);

        var bundle = new byte[end];
        head.ToArray().CopyTo(bundle, 0);
        for (var i = 0; i < offsets.Length; i++)
            members[i].Bytes.Span.CopyTo(bundle.AsSpan((int)offsets[i]));
        return bundle;
    }

    /// <summary>Reads and checks the table of the bundle that begins at the source's first byte.</summary>
    /// <exception cref="InvalidDataException">The bytes are no complete bundle.</exception>
    internal static (string AssetPath, BundleEntry[] Entries) ReadTable(BundleSource source)
    {
        Check(source.Length >= HeadLength, "it is too short");
        var head = new DataReader(source.Read(0, HeadLength).Span);
        head.ReadHead(Magic, Version);
        var length = head.Read<long>();
        Check(length >= HeadLength && length <= source.Length, "its end is missing");
        var tableLength = head.Read<int>();
        var count = head.Read<int>();
        Check(tableLength >= 0 && tableLength <= length - HeadLength, "its table is damaged");
        Check(count >= 0 && count <= tableLength / SmallestEntry, "its table is damaged");

        var table = new DataReader(source.Read(HeadLength, tableLength).Span);
        var assetPath = table.ReadText();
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

    private static void WriteEntry(DataWriter table, BundleMember member, long offset)
    {
        table.Write(member.Kind);
        table.WriteText(member.Name);
        table.Write(offset);
        table.Write(member.Bytes.Length);
        table.Write(checked((ushort)member.References.Count));
        foreach (var reference in member.References)
            table.WriteText(reference);
    }

    private static BundleEntry ReadEntry(ref DataReader table)
    {
        var kind = table.Read<AssetKind>();
        var name = table.ReadText();
        var offset = table.Read<long>();
        var length = table.Read<int>();
        var references = new string[table.Read<ushort>()];
        for (var i = 0; i < references.Length; i++)
            references[i] = table.ReadText();
        return new BundleEntry(name, kind, offset, length, references);
    }

    private static void Check(bool good, string fault)
    {
        if (!good)
            throw new InvalidDataException($"no bundle: {fault}");
    }
}
