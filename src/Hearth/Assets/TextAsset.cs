using System.Runtime.InteropServices;
using System.Text;

namespace Hearth;

/// <summary>A file's bytes, and the same as text.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    private string? _text;

    public byte[] Bytes => bytes;

    /// <summary>Read as UTF-8, without a byte-order mark.</summary>
    public string Text => _text ??= Encoding.UTF8.GetString(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes.AsSpan(3) : bytes);
}

/// <summary>Takes a file as it is; nothing is decoded until somebody asks for its text.</summary>
internal sealed class TextFormat : AssetFormat<TextAsset, byte[]>
{
    public override AssetKind Kind => AssetKind.Text;

    /// <remarks>Databases are big: the bytes are copied only when they are a piece of something bigger.</remarks>
    protected override byte[] Decode(ReadOnlyMemory<byte> bytes) =>
        MemoryMarshal.TryGetArray(bytes, out var whole) && whole.Count == whole.Array!.Length ? whole.Array : bytes.ToArray();

    protected override TextAsset Create(byte[] decoded, IAssetReferences references) => new(decoded);
}
