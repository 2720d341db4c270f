using System.Globalization;
using System.Numerics;
using Hearth;

namespace zr.Maths;

/// <summary>Small calculations with angles, chances, shapes, numbers and times.</summary>
/// <remarks>Unless a method says otherwise, angles are radians from the x axis to the z axis, as in the movement messages.</remarks>
[ScriptVisible]
public static partial class Util
{
    public const double DOUBLEDELTA = 1e-6;

    /// <summary>In (-π, π]; π/2 for the zero vector.</summary>
    public static float VectorToAngle(Vector2 vec) => vec == Vector2.Zero ? MathF.PI / 2 : MathF.Atan2(vec.Y + 0f, vec.X);

    public static float VectorToAngle(Vector3 vec) => VectorToAngle(new Vector2(vec.X, vec.Z));

    /// <summary>The angle from the x axis to the y axis, plus π: in (0, 2π].</summary>
    public static float VectorToAngleXY(Vector3 vec) => VectorToAngle(new Vector2(vec.X, vec.Y)) + MathF.PI;

    public static Vector3 AngleToVector(float angle) => new(MathF.Cos(angle), 0, MathF.Sin(angle));

    /// <summary>Leaves y as it is.</summary>
    public static void AngleToVector(float angle, ref Vector3 vec) => (vec.X, vec.Z) = (MathF.Cos(angle), MathF.Sin(angle));

    /// <summary>Rotates a point about another by an angle in degrees.</summary>
    public static Vector3 RotateVector3PosByAngle(Vector3 srcVec, Vector3 destVec, Vector3 axis, float angle) =>
        srcVec + Vector3.Transform(destVec - srcVec, Rotations.About(axis, angle));

    public static bool Compare(float a, float b) => a == b || Math.Abs(a - b) < DOUBLEDELTA;

    /// <summary>True by chance. The rate, from 0 to 1, counts in steps of a thousandth.</summary>
    public static bool IsHitHelp(float rate) => IsHitHelp(rate, 1000);

    public static bool IsHitHelp(float rate, uint uiFactor) =>
        (int)Application.Random.Range(0f, uiFactor - 1f) < (int)(rate * uiFactor);

    /// <summary>A decimal digit, counted from the left; 0 beyond the last.</summary>
    public static int FindIndexFotInt(int num, int index)
    {
        var digits = num.ToString(CultureInfo.InvariantCulture);
        return index >= 0 && index < digits.Length ? int.Parse(digits.AsSpan(index, 1), CultureInfo.InvariantCulture) : 0;
    }

    /// <summary>Coordinates of the point where a line meets a plane; null if they are parallel.</summary>
    public static float[]? LineCrossPlanePoint(Vector3 linePos, Vector3 lineDir, Vector3 planePos, Vector3 planeDir)
    {
        var slope = Vector3.Dot(lineDir, planeDir);
        if (slope == 0)
            return null;

        var point = linePos + lineDir * (Vector3.Dot(planeDir, planePos - linePos) / slope);
        return [point.X, point.Y, point.Z];
    }

    /// <summary>Moves the first rectangle up or down until it no longer covers the second.</summary>
    public static Rect AdjustRectPositionForNotOverlap(Rect rect1, Rect rect2)
    {
        if (rect1.Overlaps(rect2))
            rect1.Y = rect1.Y > rect2.Y ? rect2.Y + rect2.Height : rect2.Y - rect1.Height;
        return rect1;
    }

    public static int GetIntegerSomeBit(int input, byte index) => input >>> index & 1;
}
