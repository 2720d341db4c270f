/*
 * Keeps vectors, textures, matrices and lists for instances apart, each by property id; floats and
 * colours are stored as vectors. Changes made through the methods raise Version, which a material
 * compares to decide whether its packed registers are out of date. When packing, a shader takes
 * over only ids that have an entry here, so the others keep their earlier value.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Values by shader property id, such as those of one material or renderer.</summary>
public sealed class PropertyValues
{
    private readonly Dictionary<int, Vector4> _vectors = [];
    private readonly Dictionary<int, Texture?> _textures = [];
    /// <summary>
    /// Null until a matrix is set; IsEmpty relies on this, so Clear drops the dictionary instead of
    /// emptying it.
    /// </summary>
    private Dictionary<int, Matrix4x4>? _matrices;

    /// <summary>Never changed but only replaced, so that copies can share it.</summary>
    internal (int Id, Vector4[] List)[] VectorLists { get; private set; } = [];

    internal int Version { get; private set; }

    /// <summary>
    /// The live dictionary: writing to it directly would bypass Version.
    /// </summary>
    internal Dictionary<int, Vector4> Vectors => _vectors;

    internal Dictionary<int, Texture?> Textures => _textures;

    public bool IsEmpty => _vectors.Count == 0 && _textures.Count == 0 && _matrices is null && VectorLists.Length == 0;

    public void SetFloat(int id, float value) => SetVector(id, new Vector4(value, 0, 0, 0));

    public void SetColor(int id, Color value) => SetVector(id, value);

    public void SetVector(int id, Vector4 value)
    {
        // An equal value leaves Version alone and so causes no repacking; a first value counts as
        // a change even if it is zero.
        if (_vectors.TryGetValue(id, out var old) && old == value)
            return;
        _vectors[id] = value;
        Version++;
    }

    public void SetTexture(int id, Texture? value)
    {
        // A null set for the first time is stored too, and then hides a texture from values
        // applied earlier.
        if (_textures.TryGetValue(id, out var old) && old == value)
            return;
        _textures[id] = value;
        Version++;
    }

    public void SetMatrix(int id, Matrix4x4 value)
    {
        _matrices ??= [];
        _matrices[id] = value;
        Version++;
    }

    /// <summary>Copies a list with one value for each instance of an <see cref="InstancedDraw"/>.</summary>
    public void SetVectorArray(int id, IEnumerable<Vector4> values)
    {
        // Builds a new array without the id's old entry, so copies that hold the previous array
        // are unaffected.
        VectorLists = [.. VectorLists.Where(entry => entry.Id != id), (id, [.. values])];
        Version++;
    }

    public bool TryGetVector(int id, out Vector4 value) => _vectors.TryGetValue(id, out value);

    public float GetFloat(int id) => _vectors.GetValueOrDefault(id).X;

    public Vector4 GetVector(int id) => _vectors.GetValueOrDefault(id);

    public Color GetColor(int id) => GetVector(id);

    public Texture? GetTexture(int id) => _textures.GetValueOrDefault(id);

    public Matrix4x4 GetMatrix(int id) => TryGetMatrix(id, out var value) ? value : Matrix4x4.Identity;

    public bool TryGetMatrix(int id, out Matrix4x4 value)
    {
        value = default;
        return _matrices is not null && _matrices.TryGetValue(id, out value);
    }

    public void Clear()
    {
        if (IsEmpty)
            return;
        _vectors.Clear();
        _textures.Clear();
        _matrices = null;
        VectorLists = [];
        Version++;
    }

    public void CopyFrom(PropertyValues other)
    {
        Clear();
        foreach (var (id, value) in other._vectors)
            _vectors[id] = value;
        foreach (var (id, value) in other._textures)
            _textures[id] = value;
        // Copied, unlike the lists below, because SetMatrix changes the dictionary in place.
        if (other._matrices is not null)
            _matrices = new Dictionary<int, Matrix4x4>(other._matrices);
        VectorLists = other.VectorLists;
        // Needed even after Clear, which leaves Version unchanged if there was nothing to remove.
        Version++;
    }
}
