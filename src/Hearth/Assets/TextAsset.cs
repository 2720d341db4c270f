using System.Runtime.InteropServices;
using System.Text;

namespace Hearth;

/// <summary>A file's bytes, also readable as text.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    private string? _text;

    public byte[] Bytes => bytes;

    /// <summary>The bytes as UTF-8, without a byte-order mark.</summary>
    public string Text => _text ??= Encoding.UTF8.GetString(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes.AsSpan(3) : bytes);
}

/// <summary>Reads files unchanged; text is decoded on first use.</summary>
internal sealed class TextFormat : AssetFormat<TextAsset, byte[]>
{
    public override AssetKind Kind => AssetKind.Text;

    /// <remarks>Databases are big, so bytes are copied only if they are part of a larger array.</remarks>
    protected override byte[] Decode(ReadOnlyMemory<byte> bytes) =>
        MemoryMarshal.TryGetArray(bytes, out var whole) && whole.Count == whole.Array!.Length ? whole.Array : bytes.ToArray();

    protected override TextAsset Create(byte[] decoded, IAssetReferences references) => new(decoded);
}
