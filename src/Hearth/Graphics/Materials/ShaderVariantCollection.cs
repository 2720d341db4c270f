namespace Hearth;

/// <summary>Shaders to be compiled before their first use, so that no frame waits for the driver.</summary>
public sealed class ShaderVariantCollection : DataAsset
{
    private int _ready;

    [Stored] public List<string> Shaders { get; set; } = [];

    public bool IsWarmedUp => _ready >= Shaders.Count;

    /// <summary>Compiles the next shader. Call it once per frame, so that the picture keeps moving.</summary>
    public void WarmUpNext()
    {
        if (!IsWarmedUp && Shader.Find(Shaders[_ready++]) is { } shader)
            Application.Rendering.Device.Prepare(shader);
    }
}
