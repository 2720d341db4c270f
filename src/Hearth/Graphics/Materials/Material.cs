using System.Numerics;

namespace Hearth;

/// <summary>A shader with its values, for 3D renderers and interface graphics.</summary>
public sealed partial class Material : Asset
{
    private readonly PropertyValues _values = new();
    private int? _renderQueue;
    private Vector4[] _registers = [];
    private Texture?[] _textures = [];
    private (Shader?, PropertyValues?, int, int) _packed;

    /// <param name="shaderName">A name such as "Unlit/Transparent"; with an unknown one nothing is drawn.</param>
    public Material(string shaderName) : this(Shader.Find(shaderName))
    {
    }

    public Material(Shader? shader)
    {
        Shader = shader;
        Name = shader?.Name ?? "";
    }

    public Material(Material original) : this(original.Shader)
    {
        Name = original.Name;
        _renderQueue = original._renderQueue;
        _values.CopyFrom(original._values);
        Keywords.UnionWith(original.Keywords);
    }

    /// <summary>If null, nothing is drawn. Values stay when the shader changes.</summary>
    public Shader? Shader { get; set; }

    /// <summary>Defaults to the shader's own queue.</summary>
    public int RenderQueue
    {
        get => _renderQueue ?? Shader?.Queue ?? 2000;
        set => _renderQueue = value;
    }

    /// <summary>Only stored: shaders use only the global keywords.</summary>
    public ISet<string> Keywords { get; } = new HashSet<string>();

    public Texture? MainTexture
    {
        get => GetTexture(ShaderProperty.MainTexture);
        set => SetTexture(ShaderProperty.MainTexture, value);
    }

    public Color Color
    {
        get => GetColor(ShaderProperty.Color);
        set => SetColor(ShaderProperty.Color, value);
    }

    /// <summary>Whether the shader declares this property.</summary>
    public bool HasProperty(int id) => Shader is not null && Shader.HasProperty(id);

    public void SetFloat(int id, float value) => _values.SetFloat(id, value);

    public void SetVector(int id, Vector4 value) => _values.SetVector(id, value);

    public void SetColor(int id, Color value) => _values.SetColor(id, value);

    public void SetTexture(int id, Texture? value) => _values.SetTexture(id, value);

    public void SetMatrix(int id, Matrix4x4 value) => _values.SetMatrix(id, value);

    public float GetFloat(int id) => GetVector(id).X;

    /// <summary>The value that was set, else the shader's default.</summary>
    public Vector4 GetVector(int id) =>
        _values.TryGetVector(id, out var value) ? value : Shader?.DefaultOf(id) ?? default;

    public Color GetColor(int id) => GetVector(id);

    public Texture? GetTexture(int id) => _values.GetTexture(id);

    public Matrix4x4 GetMatrix(int id) => _values.GetMatrix(id);

    /// <summary>The numbers in the shader's layout; valid until the next change.</summary>
    internal ReadOnlySpan<Vector4> Registers
    {
        get
        {
            Pack();
            return _registers;
        }
    }

    internal ReadOnlySpan<Texture?> Textures
    {
        get
        {
            Pack();
            return _textures;
        }
    }

    private protected override EngineObject CreateCopy() => new Material(this);

    private void Pack()
    {
        var common = Application.Rendering.GlobalProperties;
        var state = (Shader, common, common.Version, _values.Version);
        if (Shader is null || _packed == state)
            return;
        _packed = state;
        if (_registers.Length != Shader.Defaults.Length)
            _registers = new Vector4[Shader.Defaults.Length];
        if (_textures.Length != Shader.TextureDefaults.Length)
            _textures = new Texture?[Shader.TextureDefaults.Length];
        Shader.Defaults.CopyTo(_registers, 0);
        Array.Clear(_textures);
        Shader.Override(_registers, _textures, common);
        Shader.Override(_registers, _textures, _values);
    }
}
