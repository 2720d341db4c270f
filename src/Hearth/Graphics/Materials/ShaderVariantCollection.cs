namespace Hearth;

/// <summary>Shaders to be made ready before they are first drawn, so that no frame waits for the driver.</summary>
public sealed class ShaderVariantCollection : DataAsset
{
    [Stored] public List<Shader> Shaders = [];

    public bool IsWarmedUp { get; private set; }

    public void WarmUp()
    {
        IsWarmedUp = true;
        foreach (var shader in Shaders)
            Application.Rendering.Device.Prepare(shader);
    }
}
