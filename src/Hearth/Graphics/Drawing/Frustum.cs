using System.Numerics;
using System.Runtime.CompilerServices;

namespace Hearth;

/// <summary>The six planes that bound a camera's view.</summary>
internal readonly struct Frustum
{
    /// <summary>Each column is a plane, so that four are tested at once: the sides, then the near and far planes twice.</summary>
    private readonly Matrix4x4 _sides, _ends;

    public Frustum(in Matrix4x4 m)
    {
        var turned = Matrix4x4.Transpose(m);
        var (x, y, z, w) = (turned.X, turned.Y, turned.Z, turned.W);
        _sides = Matrix4x4.Transpose(Matrix4x4.Create(w + x, w - x, w + y, w - y));
        _ends = Matrix4x4.Transpose(Matrix4x4.Create(z, w - z, z, w - z));
    }

    public bool Touches(in Bounds box) => IsInside(_sides, box) && IsInside(_ends, box);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool IsInside(in Matrix4x4 planes, in Bounds box)
    {
        var (center, extents) = (box.Center, box.Extents);
        var distances = planes.X * center.X + planes.Y * center.Y + planes.Z * center.Z + planes.W;
        var reaches = Vector4.Abs(planes.X) * extents.X + Vector4.Abs(planes.Y) * extents.Y + Vector4.Abs(planes.Z) * extents.Z;
        return Vector4.GreaterThanOrEqualAll(distances + reaches, Vector4.Zero);
    }
}
