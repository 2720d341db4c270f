using System.Numerics;

namespace Hearth;

/// <summary>A shader with its values; used by 3D renderers and UI graphics alike.</summary>
public sealed partial class Material : Asset
{
    private readonly PropertyValues _values = new();
    private int? _renderQueue;
    private Vector4[] _registers = [];
    private Texture?[] _textures = [];
    private (Shader?, PropertyValues?, int, int) _packed;

    /// <param name="shaderName">Such as "Unlit/Transparent"; an unknown one draws nothing.</param>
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

    /// <summary>None draws nothing. Values stay when the shader changes.</summary>
    public Shader? Shader { get; set; }

    /// <summary>The shader's own until it is written.</summary>
    public int RenderQueue
    {
        get => _renderQueue ?? Shader?.Queue ?? 2000;
        set => _renderQueue = value;
    }

    /// <summary>Only stored for their readers: shaders follow the global keywords alone.</summary>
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

    /// <summary>Whether the shader declares it.</summary>
    public bool HasProperty(int id) => Shader is not null && Shader.HasProperty(id);

    public void SetFloat(int id, float value) => _values.SetFloat(id, value);

    public void SetVector(int id, Vector4 value) => _values.SetVector(id, value);

    public void SetColor(int id, Color value) => _values.SetColor(id, value);

    public void SetTexture(int id, Texture? value) => _values.SetTexture(id, value);

    public void SetMatrix(int id, Matrix4x4 value) => _values.SetMatrix(id, value);

    public float GetFloat(int id) => GetVector(id).X;

    /// <summary>The written value, else the shader's default.</summary>
    public Vector4 GetVector(int id) =>
        _values.TryGetVector(id, out var value) ? value : Shader?.DefaultOf(id) ?? default;

    public Color GetColor(int id) => GetVector(id);

    public Texture? GetTexture(int id) => _values.GetTexture(id);

    public Matrix4x4 GetMatrix(int id) => _values.GetMatrix(id);

    /// <summary>The numbers as the shader takes them; valid until the next change.</summary>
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
