namespace Hearth;

public enum TextureWrap
{
    Repeat,
    Clamp,
}

public enum TextureFilter
{
    Point,
    Linear,
}

/// <summary>A picture that can be drawn, read and written; rows run from the bottom.</summary>
public partial class Texture : Asset
{
    public Texture(int width, int height)
    {
        Width = width;
        Height = height;
        Pixels = new Color32[width * height];
    }

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    public TextureFilter Filter { get; set; } = TextureFilter.Linear;

    public Color32[] Pixels { get; protected set; }

    /// <summary>Takes over the size and pixels of a PNG or JPEG picture; false for anything else.</summary>
    public bool Decode(ReadOnlySpan<byte> picture) => throw new NotImplementedException();

    public byte[] EncodePng() => throw new NotImplementedException();

    /// <summary>Makes written pixels visible.</summary>
    public void Apply() => throw new NotImplementedException();
}
