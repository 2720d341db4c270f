namespace Hearth;

/// <summary>What appears beyond a texture's edge: the texture again, or its last pixel.</summary>
public enum TextureWrap
{
    Repeat,
    Clamp,
}

/// <summary>What is sampled between pixels: the nearest pixel, or a blend.</summary>
public enum TextureFilter
{
    Point,
    Linear,
}

/// <summary>Formats that callers can request; all are stored as 8-bit RGBA.</summary>
public enum TextureFormat
{
    Rgba32,
    Rgb24,
    Rgba4444,
    EtcRgb4,
    Alpha8,
}

/// <summary>A picture that can be drawn, read and written; rows run from the bottom.</summary>
public class Texture : Asset
{
    /// <summary>Largest side of a texture, in pixels; larger pictures are refused.</summary>
    public const int LargestSide = 8192;

    private Color32[]? _pixels;

    /// <summary>The encoded picture, from which the pixels can be decoded again; null once they may have changed.</summary>
    private ReadOnlyMemory<byte>? _picture;

    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba32)
        : this(width, height, format, new Color32[CheckedArea(width, height)])
    {
    }

    private protected Texture(int width, int height, TextureFormat format, Color32[]? pixels)
    {
        Width = width;
        Height = height;
        Format = format;
        _pixels = pixels;
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public TextureFormat Format { get; }

    public TextureWrap Wrap { get; set; } = TextureWrap.Clamp;

    public TextureFilter Filter { get; set; } = TextureFilter.Linear;

    /// <summary>Whether smaller copies are used for distant surfaces; meant for the world, not for the interface.</summary>
    public bool Mipmaps { get; set; }

    public bool Readable { get; internal set; } = true;

    /// <summary>The pixels themselves; changes become visible after <see cref="Apply"/>.</summary>
    public virtual Color32[] Pixels
    {
        get
        {
            var pixels = Unpack();
            _picture = null;
            return pixels;
        }
    }

    /// <summary>Grows with every <see cref="Apply"/>, so that the device updates its copy only then.</summary>
    internal int Version { get; private set; } = 1;

    /// <summary>The rows that the last <see cref="Apply"/> changed. A device copy that is one version behind needs only these.</summary>
    internal (int First, int Count) AppliedRows { get; private set; }

    /// <summary>The device's copy, destroyed with the texture.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    public Color32 GetPixel(int x, int y) =>
        Pixels[Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)];

    public void SetPixel(int x, int y, Color32 color)
    {
        if (x >= 0 && x < Width && y >= 0 && y < Height)
            Pixels[y * Width + x] = color;
    }

    public void SetPixels(ReadOnlySpan<Color32> pixels) =>
        pixels[..Math.Min(pixels.Length, Pixels.Length)].CopyTo(Pixels);

    /// <summary>Replaces size and pixels with those of a PNG, JPEG or WebP picture; false if it cannot be decoded.</summary>
    public bool Decode(ReadOnlySpan<byte> picture)
    {
        if (PictureCodec.Decode(picture) is not { } decoded)
            return false;
        (Width, Height, _pixels) = decoded;
        _picture = null;
        Apply();
        return true;
    }

    /// <summary>Creates a texture that decodes its picture only when its pixels are needed.</summary>
    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    internal static Texture FromPicture(ReadOnlyMemory<byte> picture)
    {
        var (width, height) = PictureCodec.ReadSize(picture.Span) ?? throw new InvalidDataException("the picture is damaged");
        return new Texture(width, height, TextureFormat.Rgba32, null) { _picture = picture };
    }

    /// <summary>The pixels, for reading at once; they must not be changed.</summary>
    internal Color32[] Unpack()
    {
        if (_pixels is not null)
            return _pixels;
        if (PictureCodec.Decode(_picture!.Value.Span) is { } decoded)
            return _pixels = decoded.Pixels;
        Log.Error($"the picture of texture {Name} is damaged");
        return _pixels = new Color32[Width * Height];
    }

    /// <summary>Frees the pixels if they can be decoded again, since the device has a copy.</summary>
    internal void ForgetUnpacked()
    {
        if (_picture is not null)
            _pixels = null;
    }

    public byte[] EncodePng() => PictureCodec.EncodePng(Width, Height, Pixels);

    /// <summary>Makes changed pixels visible.</summary>
    public void Apply() => Apply(0, Height);

    /// <summary>Makes changed pixels visible if only some rows have changed.</summary>
    internal void Apply(int firstRow, int rowCount)
    {
        Version++;
        AppliedRows = (firstRow, rowCount);
    }

    private protected override void OnReleased()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }

    private protected override EngineObject CreateCopy() =>
        new Texture(Width, Height, Format, (Color32[])Unpack().Clone())
        {
            Name = Name,
            Wrap = Wrap,
            Filter = Filter,
            Mipmaps = Mipmaps,
            Readable = Readable,
        };

    private static int CheckedArea(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(width, LargestSide);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(height, LargestSide);
        return width * height;
    }
}
