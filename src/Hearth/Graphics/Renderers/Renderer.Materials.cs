namespace Hearth;

/// <summary>The renderer's materials: shared ones, and its own copies of them.</summary>
public abstract partial class Renderer
{
    private Material?[] _shared = [];
    private Material?[] _own = [];
    private PropertyValues? _properties;

    /// <summary>Materials that others may use too. Setting them drops this renderer's own copies.</summary>
    [Stored]
    public Material?[] SharedMaterials
    {
        get => [.. _shared];
        set
        {
            _shared = [.. value];
            _own = [];
        }
    }

    /// <summary>The first shared material; changing it affects every user.</summary>
    public Material? SharedMaterial
    {
        get => _shared.Length > 0 ? _shared[0] : null;
        set
        {
            if (_shared.Length == 0)
                _shared = [value];
            else
                _shared[0] = value;
            if (_own.Length > 0)
                _own[0] = null;
        }
    }

    /// <summary>This renderer's own copy of the first material, created on first use.</summary>
    /// <remarks>Setting it stores a copy of the new material; with null, nothing is drawn.</remarks>
    public Material? Material
    {
        get => OwnMaterial(0);
        set
        {
            SharedMaterial = value;
            OwnMaterial(0);
        }
    }

    /// <summary>Own copies of all materials.</summary>
    public Material?[] Materials
    {
        get
        {
            var copies = new Material?[_shared.Length];
            for (var i = 0; i < copies.Length; i++)
                copies[i] = OwnMaterial(i);
            return copies;
        }
        set
        {
            SharedMaterials = value;
            for (var i = 0; i < value.Length; i++)
                OwnMaterial(i);
        }
    }

    /// <summary>Values that override the materials', for this renderer only.</summary>
    public PropertyValues Properties => _properties ??= new PropertyValues();

    internal PropertyValues? OverridingProperties => _properties is { IsEmpty: false } ? _properties : null;

    internal int MaterialCount => _shared.Length;

    /// <summary>Adds a material. If there are more materials than parts of the mesh, its last part is drawn again.</summary>
    public void AppendMaterial(Material? material)
    {
        if (_own.Length > 0)
            _own = [.. _own, null];
        _shared = [.. _shared, material];
    }

    public void RemoveLastMaterial()
    {
        if (_shared.Length == 0)
            return;
        _shared = _shared[..^1];
        if (_own.Length > _shared.Length)
            _own = _own[.._shared.Length];
    }

    /// <summary>The material to draw with: this renderer's own copy, if it has one.</summary>
    internal Material? DrawnMaterial(int index) =>
        index < _own.Length && _own[index] is { } own ? own : _shared[index];

    private Material? OwnMaterial(int index)
    {
        if (index >= _shared.Length || _shared[index] is not { } shared)
            return null;
        if (_own.Length < _shared.Length)
            Array.Resize(ref _own, _shared.Length);
        if (!_own[index].IsAlive())
            _own[index] = new Material(shared);
        return _own[index];
    }
}
