namespace Hearth;

/// <summary>Pixels in stacked layers, in which shaders look up colours.</summary>
public sealed class Texture3D : Texture
{
    private readonly Color32[] _layers;

    public Texture3D(int width, int height, int depth, ReadOnlySpan<Color32> pixels) : base(width, height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(depth);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(depth, 512);
        Depth = depth;
        _layers = new Color32[width * height * depth];
        pixels[..Math.Min(pixels.Length, _layers.Length)].CopyTo(_layers);
        SetPixels(_layers.AsSpan(0, width * height));
    }

    public int Depth { get; }

    /// <summary>All pixels, layer by layer, with rows from the bottom.</summary>
    public ReadOnlySpan<Color32> Layers => _layers;

    private protected override EngineObject CreateCopy() => new Texture3D(Width, Height, Depth, _layers) { Name = Name };
}
