namespace Hearth;

/// <summary>Texture members of bundles: a PNG, JPEG or WebP picture behind four bytes that say how it is drawn.</summary>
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
        var texture = new Texture(1, 1)
        {
            Wrap = (TextureWrap)head[1], Filter = (TextureFilter)head[2], Mipmaps = head[3] != 0,
        };
        return texture.Decode(head[4..]) ? texture : throw new InvalidDataException("the picture is damaged");
    }

    protected override Texture Create(Texture decoded, IAssetReferences references) => decoded;
}
