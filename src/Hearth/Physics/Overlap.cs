using System.Numerics;

namespace Hearth;

/// <summary>Tests whether two convex shapes overlap.</summary>
/// <remarks>The differences of all their points form a convex body; the shapes overlap if it contains the origin. A
/// small triangle of that body, seen from its centre through the origin, is moved outwards until it decides.</remarks>
internal static class Overlap
{
    private const int MostSteps = 32;
    private const float Tolerance = 1e-4f;

    public static bool Test(in ConvexShape a, in ConvexShape b)
    {
        if (a.IsEmpty || b.IsEmpty)
            return false;
        var center = b.Center - a.Center;
        if (center.LengthSquared() < 1e-10f)
            return true;

        var direction = -center;
        var v1 = Farthest(a, b, direction);
        if (Vector3.Dot(v1, direction) <= 0)
            return false;
        direction = Vector3.Cross(v1, center);
        if (direction.LengthSquared() < 1e-12f)
            return true;
        // Nearly parallel vectors give a product so short that a shape would treat it as zero.
        direction = Vector3.Normalize(direction);
        var v2 = Farthest(a, b, direction);
        if (Vector3.Dot(v2, direction) <= 0)
            return false;
        direction = Vector3.Cross(v1 - center, v2 - center);
        if (Vector3.Dot(direction, center) > 0)
        {
            (v1, v2) = (v2, v1);
            direction = -direction;
        }
        return FindTriangle(a, b, center, ref v1, ref v2, direction, out var v3) && Refine(a, b, center, v1, v2, v3);
    }

    /// <summary>Finds the third corner, so that the line from the centre through the origin passes through the triangle.</summary>
    private static bool FindTriangle(
        in ConvexShape a, in ConvexShape b, Vector3 center, ref Vector3 v1, ref Vector3 v2, Vector3 direction, out Vector3 v3)
    {
        v3 = default;
        for (var i = 0; i < MostSteps; i++)
        {
            v3 = Farthest(a, b, direction);
            if (Vector3.Dot(v3, direction) <= 0)
                return false;
            if (Vector3.Dot(Vector3.Cross(v1, v3), center) < 0)
                v2 = v3;
            else if (Vector3.Dot(Vector3.Cross(v3, v2), center) < 0)
                v1 = v3;
            else
                return true;
            direction = Vector3.Cross(v1 - center, v2 - center);
        }
        return true;
    }

    private static bool Refine(in ConvexShape a, in ConvexShape b, Vector3 center, Vector3 v1, Vector3 v2, Vector3 v3)
    {
        for (var i = 0; i < MostSteps; i++)
        {
            var normal = Vector3.Cross(v2 - v1, v3 - v1);
            if (normal.LengthSquared() < 1e-20f)
                return true;
            normal = Vector3.Normalize(normal);
            if (Vector3.Dot(normal, v1) >= 0)
                return true;
            var v4 = Farthest(a, b, normal);
            if (Vector3.Dot(v4, normal) <= 0 || Vector3.Dot(v4 - v3, normal) <= Tolerance)
                return false;
            // The line from the centre through the origin passes through one of the three triangles around the new point.
            var side = Vector3.Cross(center, v4);
            if (Vector3.Dot(side, v1) < 0)
            {
                if (Vector3.Dot(side, v2) < 0)
                    v1 = v4;
                else
                    v3 = v4;
            }
            else if (Vector3.Dot(side, v3) < 0)
            {
                v2 = v4;
            }
            else
            {
                v1 = v4;
            }
        }
        return false;
    }

    private static Vector3 Farthest(in ConvexShape a, in ConvexShape b, Vector3 direction) =>
        b.Farthest(direction) - a.Farthest(-direction);
}
