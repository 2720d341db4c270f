using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The highest surface over each dot of a map, seen straight from above or along the sun's rays.</summary>
/// <param name="slant">How far the view moves along x and z while it sinks by 1.</param>
/// <param name="coloured">Whether to keep the surface's colour, too.</param>
internal sealed class Relief(Vector2 slant = default, bool coloured = false)
{
    /// <summary>Height of a dot with nothing over it.</summary>
    public const float Nothing = -50;

    /// <summary>Height at which a slanted view meets the dots: about that of the land.</summary>
    private const float Level = 6;

    public Plan Heights { get; } = new(Nothing);

    /// <summary>Colours of the surface. Alpha is that of the corners' clay.</summary>
    public Color32[] Colors { get; } = new Color32[coloured ? Plan.Side * Plan.Side : 0];

    public void Add(Mesh mesh, Matrix4x4 pose)
    {
        var dots = Array.ConvertAll(mesh.Positions, place => ToDots(Vector3.Transform(place, pose)));
        var colors = coloured ? [.. mesh.Positions.Select((_, i) => ColorOf(mesh, i, pose))] : Array.Empty<Vector4>();
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
            Fill(dots, colors, mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
    }

    /// <summary>How far above a place something blocks the view of it; 0 or less if nothing does.</summary>
    public float Above(Vector3 place)
    {
        var dot = ToDots(place);
        return dot.X is >= 0 and < Plan.Side && dot.Y is >= 0 and < Plan.Side ? Heights[(int)dot.Y * Plan.Side + (int)dot.X] - place.Y : 0;
    }

    /// <summary>Colour of a corner, lit from the upper left as on any map.</summary>
    private static Vector4 ColorOf(Mesh mesh, int corner, in Matrix4x4 pose)
    {
        var clay = (Color)mesh.Colors[corner];
        var color = mesh.Glazes.Length > 0 && mesh.Glazes[corner].A > 100 ? (Color)mesh.Glazes[corner] : clay;
        var normal = Vectors.Normalize(Vector3.TransformNormal(mesh.Normals[corner], pose));
        return ((Vector4)color * (0.7f + Vector3.Dot(normal, new Vector3(-0.3f, 0.3f, 0.2f)))) with { W = clay.A };
    }

    /// <summary>Converts a place to column, row and height.</summary>
    private Vector3 ToDots(Vector3 place) => new(Plan.ToDots(new Vector2(place.X, place.Z) + slant * (place.Y - Level)), place.Y);

    private void Fill(Vector3[] dots, Vector4[] colors, int first, int second, int third)
    {
        var (a, b, c) = (dots[first], dots[second], dots[third]);
        var (ab, ac) = ((b - a).AsVector2(), (c - a).AsVector2());
        var area = Vector2.Cross(ab, ac);
        if (Math.Abs(area) < 1e-6f)
            return;
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        var heights = Heights.Values;
        for (var row = Math.Max((int)(min.Y + 0.49f), 0); row < Math.Min(max.Y - 0.49f, Plan.Side); row++)
        {
            for (var column = Math.Max((int)(min.X + 0.49f), 0); column < Math.Min(max.X - 0.49f, Plan.Side); column++)
            {
                var way = new Vector2(column + 0.5f - a.X, row + 0.5f - a.Y);
                var (u, v) = (Vector2.Cross(way, ac) / area, Vector2.Cross(ab, way) / area);
                var (dot, height) = (row * Plan.Side + column, a.Z + u * (b.Z - a.Z) + v * (c.Z - a.Z));
                if (u < -1e-4f || v < -1e-4f || u + v > 1.0001f || height <= heights[dot])
                    continue;
                heights[dot] = height;
                if (coloured)
                    Colors[dot] = (Color)(colors[first] * (1 - u - v) + colors[second] * u + colors[third] * v);
            }
        }
    }
}
