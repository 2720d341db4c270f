/*
 * Turns property names into ids and calls the overloads that take an id, so both ways reach the
 * same values. Scale and offset of a texture share one vector, so each setter reads it first and
 * writes back the half it must keep. The ids of these vectors come from a cache that all materials
 * share.
 */
using System.Collections.Concurrent;
using System.Numerics;

namespace Hearth;

/// <summary>Gets and sets values by property name, and the scale and offset of textures.</summary>
public sealed partial class Material
{
    private static readonly ConcurrentDictionary<string, int> _places = [];

    public bool HasProperty(string name) => HasProperty(ShaderProperty.Id(name));

    public void SetFloat(string name, float value) => SetFloat(ShaderProperty.Id(name), value);

    public void SetVector(string name, Vector4 value) => SetVector(ShaderProperty.Id(name), value);

    public void SetColor(string name, Color value) => SetColor(ShaderProperty.Id(name), value);

    public void SetTexture(string name, Texture? value) => SetTexture(ShaderProperty.Id(name), value);

    public void SetMatrix(string name, Matrix4x4 value) => SetMatrix(ShaderProperty.Id(name), value);

    public float GetFloat(string name) => GetFloat(ShaderProperty.Id(name));

    public Vector4 GetVector(string name) => GetVector(ShaderProperty.Id(name));

    public Color GetColor(string name) => GetColor(ShaderProperty.Id(name));

    public Texture? GetTexture(string name) => GetTexture(ShaderProperty.Id(name));

    public Matrix4x4 GetMatrix(string name) => GetMatrix(ShaderProperty.Id(name));

    /// <summary>Stored in the vector named after the texture with "_ST" at its end: scale in x and y, offset in z and w.</summary>
    public void SetTextureScale(string name, Vector2 scale)
    {
        // If nothing was set yet, this is the shader's default, or zeros if it declares no such
        // vector. With (1, 1, 0.5, 0) stored, a scale of (2, 3) gives (2, 3, 0.5, 0).
        var place = GetVector(PlaceOf(name));
        SetVector(PlaceOf(name), new Vector4(scale, place.Z, place.W));
    }

    public void SetTextureOffset(string name, Vector2 offset)
    {
        var place = GetVector(PlaceOf(name));
        SetVector(PlaceOf(name), new Vector4(place.X, place.Y, offset.X, offset.Y));
    }

    public Vector2 GetTextureScale(string name)
    {
        var place = GetVector(PlaceOf(name));
        return new Vector2(place.X, place.Y);
    }

    public Vector2 GetTextureOffset(string name)
    {
        var place = GetVector(PlaceOf(name));
        return new Vector2(place.Z, place.W);
    }

    /// <summary>
    /// Joins the strings only when a texture name is not cached yet; "_MainTex" leads to the id of
    /// "_MainTex_ST".
    /// </summary>
    private static int PlaceOf(string texture) => _places.GetOrAdd(texture, static name => ShaderProperty.Id(name + "_ST"));
}
