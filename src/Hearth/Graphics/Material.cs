using System.Numerics;

namespace Hearth;

/// <summary>A shader with its values; used by 3D renderers and UI graphics alike.</summary>
public sealed partial class Material : Asset
{
    /// <param name="shaderName">Such as "Unlit/Transparent"; an unknown one draws nothing.</param>
    public Material(string shaderName) => throw new NotImplementedException();

    public int RenderQueue { get; set; }

    public bool HasProperty(int id) => throw new NotImplementedException();

    public void SetFloat(int id, float value) => throw new NotImplementedException();

    public void SetVector(int id, Vector4 value) => throw new NotImplementedException();

    public void SetColor(int id, Color value) => throw new NotImplementedException();

    public void SetTexture(int id, Texture? value) => throw new NotImplementedException();

    public float GetFloat(int id) => throw new NotImplementedException();

    public Vector4 GetVector(int id) => throw new NotImplementedException();

    public Color GetColor(int id) => throw new NotImplementedException();

    public Texture? GetTexture(int id) => throw new NotImplementedException();
}
