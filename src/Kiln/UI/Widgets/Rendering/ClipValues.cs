using System.Numerics;
using Hearth;

/// <summary>Shader values that keep effects within a part of a window.</summary>
internal static class ClipValues
{
    /// <summary>Left, bottom, right and top, in world coordinates.</summary>
    public static readonly int Rect = ShaderProperty.Id("_ClipRect");

    /// <summary>1 switches the clipping on.</summary>
    public static readonly int IsUsed = ShaderProperty.Id("_UseClipRect");

    /// <summary>1 switches the clipping on in the shaders of particles.</summary>
    public static readonly int IsUsedByParticles = ShaderProperty.Id("_CLIP_RECT");

    public static Vector4 Of(RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return new Vector4(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }

    public static void Apply(Material material, RectTransform rect)
    {
        material.SetVector(Rect, Of(rect));
        material.SetFloat(IsUsed, 1);
    }
}
