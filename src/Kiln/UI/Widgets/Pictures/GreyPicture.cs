using Hearth;

/// <summary>Base class for components that grey their object's picture by giving it its own material.</summary>
[ScriptVisible]
public abstract class GreyPicture(GreyAssets assets) : Behaviour
{
    /// <summary>Seconds after which a load counts as failed and is repeated.</summary>
    private const float Patience = 5;

    /// <summary>Takes effect in the next frame, or once the grey material is loaded.</summary>
    [Stored] public bool IsGrey;

    private Material? _instance;
    private bool _showsGrey;
    private bool _isWaiting;
    private float _waited;

    protected Graphic? Picture { get; set; }

    /// <summary>The format of the picture's texture, which decides the variant of material and shader.</summary>
    protected abstract TextureFormat Format { get; }

    public static string GetDefaultMatName(TextureFormat format) => GreyAssets.MaterialName(format);

    public static string GetDefaultMatPath(TextureFormat format) => GreyAssets.MaterialPath(format);

    public static string GetDefaultShaderPath(TextureFormat format) => GreyAssets.ShaderPath(format);

    public Material? GetDefaultMat() => assets.MaterialFor(Format);

    public Shader? GetDefaultShader() => assets.ShaderFor(Format);

    public void CheckAndSetGrey()
    {
        if (Picture is null || TryApply())
            return;
        (_isWaiting, _waited) = (true, 0);
        assets.Load(Format);
    }

    public void SetGrey(bool is_grey)
    {
        if (Picture is null)
            return;
        var older = _instance;
        _instance = is_grey ? new Material(Picture.Material) { Name = "GreyInstance" } : null;
        _instance?.SetFloat("_Grey", 0);
        Picture.Material = _instance ?? Application.Rendering.InterfaceMaterial;
        Destroy(older);
    }

    protected override void OnUpdate()
    {
        if (_isWaiting)
        {
            _waited += Application.Clock.Delta;
            if (!TryApply() && _waited > Patience)
                CheckAndSetGrey();
        }
        else if (Picture is not null && IsGrey != _showsGrey)
        {
            _showsGrey = IsGrey;
            CheckAndSetGrey();
        }
    }

    protected override void OnDestroyed() => Destroy(_instance);

    /// <summary>False while the material or shader is missing.</summary>
    private bool TryApply()
    {
        if (Picture is null || GetDefaultMat() is not { } shared || GetDefaultShader() is not { } shader)
            return false;
        _isWaiting = false;
        if (GetDefaultMatName(Format) is not { Length: > 0 } name || !Picture.Material.Name.Contains(name, StringComparison.Ordinal))
            Picture.Material = shared;
        Picture.Material.Shader = shader;
        SetGrey(_showsGrey);
        return true;
    }
}
