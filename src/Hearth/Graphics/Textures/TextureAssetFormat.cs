namespace Hearth;

/// <summary>Reads and writes textures for bundles: a PNG, JPEG or WebP picture after four bytes with its settings.</summary>
public sealed class TextureAssetFormat : AssetFormat<Texture, Texture>
{
    private const byte Magic = (byte)'T';

    public override AssetKind Kind => AssetKind.Texture;

    public static byte[] Write(
        ReadOnlySpan<byte> picture, TextureWrap wrap = TextureWrap.Clamp, TextureFilter filter = TextureFilter.Linear,
        bool mipmaps = false) =>
        [Magic, (byte)wrap, (byte)filter, mipmaps ? (byte)1 : (byte)0, .. picture];

    protected override Texture Decode(ReadOnlyMemory<byte> bytes)
    {
        var head = bytes.Span;
        if (head.Length < 4 || head[0] != Magic)
            throw new InvalidDataException("the member does not begin like a texture");
        var texture = Texture.FromPicture(bytes[4..]);
        (texture.Wrap, texture.Filter, texture.Mipmaps) = ((TextureWrap)head[1], (TextureFilter)head[2], head[3] != 0);
        // Textures to be drawn are decoded here, off the main thread.
        if (Application.Rendering.Draws)
            texture.Unpack();
        return texture;
    }

    protected override Texture Create(Texture decoded, IAssetReferences references) => decoded;
}
