namespace Hearth;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture : Texture
{
    private Color32[]? _read;

    /// <param name="depthBits">0, 16 or 24, by which the pool tells textures apart. The device always uses 24.</param>
    public RenderTexture(int width, int height, int depthBits = 24)
        : base(Math.Clamp(width, 1, LargestSide), Math.Clamp(height, 1, LargestSide), TextureFormat.Rgba32, null)
    {
        DepthBits = depthBits;
    }

    public int DepthBits { get; }

    /// <summary>A copy of the last picture, read back from the device.</summary>
    public override Color32[] Pixels
    {
        get
        {
            _read ??= new Color32[Width * Height];
            Application.Rendering.Device.Read(this, Width, Height, _read);
            return _read;
        }
    }

    private protected override EngineObject CreateCopy() => new RenderTexture(Width, Height, DepthBits) { Name = Name };

    /// <summary>Takes a texture from the application's pool; return it with <see cref="Release"/>.</summary>
    public static RenderTexture GetTemporary(int width, int height, int depthBits = 24) =>
        Application.Rendering.TemporaryTextures.Get(width, height, depthBits);

    public static void Release(RenderTexture? texture) => Application.Rendering.TemporaryTextures.GiveBack(texture);
}
