using Hearth;
using KilnEngine;

/// <summary>The grey materials and shaders that all grey components of one kind share. They are loaded on demand and never released.</summary>
public sealed class GreyAssets
{
    private readonly Dictionary<string, Material?> _materials = [];
    private readonly Dictionary<string, Shader?> _shaders = [];

    /// <summary>The material that waits for a shader, by the shader's path.</summary>
    private readonly Dictionary<string, string> _materialPaths = [];

    /// <summary>Set while a material is loading; only one loads at a time.</summary>
    private ResourceLoader? _busyLoader;

    public static string MaterialName(TextureFormat format) =>
        format == TextureFormat.EtcRgb4 ? zr.GameConstHelper.GetString("GAME_GREY_MAT_NAME_ETC") : zr.GameConstHelper.GetString("GAME_GREY_MAT_NAME");

    public static string MaterialPath(TextureFormat format) =>
        $"Assets/Res/Materials/Effect_ImageGrey{(format == TextureFormat.EtcRgb4 ? "_ETC" : "")}.mat";

    public static string ShaderPath(TextureFormat format) =>
        $"Assets/Res/Shaders/TK/Effect/UI_Grey{(format == TextureFormat.EtcRgb4 ? "ETC1" : "")}.shader";

    public Material? MaterialFor(TextureFormat format) =>
        _materials.GetValueOrDefault(MaterialPath(format)) is { } found && found.IsAlive() ? found : null;

    public Shader? ShaderFor(TextureFormat format) => _shaders.GetValueOrDefault(ShaderPath(format)) is { } found && found.IsAlive() ? found : null;

    /// <summary>Loads the material, then its shader.</summary>
    public void Load(TextureFormat format)
    {
        if (_busyLoader.IsAlive() || ResourceLoader.Instance is not { } loader)
            return;
        _busyLoader = loader;
        loader.LoadAssetAsync(MaterialPath(format), handle => FinishMaterial(handle, format));
    }

    public void FinishMaterial(AssetResource handle, TextureFormat format)
    {
        _busyLoader = null;
        var path = handle.get_obj()?.get_asset_path_;
        if (path is not null)
            _materials[path] = handle.asset_ as Material;
        if (path is null || handle.asset_ is not Material)
        {
            _shaders[ShaderPath(format)] = null;
            return;
        }
        _materialPaths[ShaderPath(format)] = path;
        ResourceLoader.Instance?.LoadAssetAsync(ShaderPath(format), FinishShader);
    }

    public void FinishShader(AssetResource handle)
    {
        if (handle.get_obj()?.get_asset_path_ is not { } path)
            return;
        var shader = _shaders[path] = handle.asset_ as Shader;
        if (shader is not null && _materialPaths.TryGetValue(path, out var material))
            _materials.GetValueOrDefault(material)?.Shader = shader;
    }
}
