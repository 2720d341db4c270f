namespace Hearth;

/// <summary>Shaders to be made ready before they are first drawn, so that no frame waits for the driver.</summary>
public sealed class ShaderVariantCollection : DataAsset
{
    private int _ready;

    /// <summary>By name.</summary>
    [Stored] public List<string> Shaders { get; set; } = [];

    public bool IsWarmedUp => _ready >= Shaders.Count;

    /// <summary>Makes the next one ready: one for each frame keeps the picture moving.</summary>
    public void WarmUpNext()
    {
        if (!IsWarmedUp && Shader.Find(Shaders[_ready++]) is { } shader)
            Application.Rendering.Device.Prepare(shader);
    }
}
