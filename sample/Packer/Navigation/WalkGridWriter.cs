using System.Numerics;
using Hearth;

namespace Packer.Navigation;

/// <summary>Writes a navigation mesh as the server reads it: square cells that are free or blocked, without heights.</summary>
/// <remarks>Little endian: x and z of the lowest corner as floats, columns and rows as 32-bit numbers, then one byte for
/// each cell, row by row along z: the area in the cell's middle, or 255.</remarks>
internal static class WalkGridWriter
{
    private const float CellSize = 0.5f;
    private const byte Blocked = 255;

    public static byte[] Write(NavMesh mesh)
    {
        var bounds = Bounds.Around(mesh.Vertices);
        var (x, z) = (MathF.Floor(bounds.Min.X), MathF.Floor(bounds.Min.Z));
        var (columns, rows) = ((int)((bounds.Max.X - x) / CellSize) + 1, (int)((bounds.Max.Z - z) / CellSize) + 1);
        var cells = new byte[columns * rows];
        Array.Fill(cells, Blocked);
        for (var polygon = 0; polygon < mesh.PolygonCount; polygon++)
        {
            var corners = mesh.CornersOf(polygon).ToArray().Select(corner => mesh.Vertices[corner])
                .Select(place => new Vector2(place.X - x, place.Z - z) / CellSize);
            foreach (var (column, row) in CellsIn([.. corners]))
                cells[row * columns + column] = (byte)mesh.AreaOf(polygon);
        }

        using var image = new MemoryStream();
        using var writer = new BinaryWriter(image);
        writer.Write(x);
        writer.Write(z);
        writer.Write(columns);
        writer.Write(rows);
        writer.Write(cells);
        return image.ToArray();
    }

    /// <summary>Cells whose middle lies in a convex polygon with clockwise corners.</summary>
    private static IEnumerable<(int Column, int Row)> CellsIn(Vector2[] corners)
    {
        const float OnTheEdge = 1e-3f;
        var (min, max) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        var edges = corners.Select((from, i) => (From: from, Way: corners[(i + 1) % corners.Length] - from)).ToArray();
        for (var row = (int)min.Y; row <= (int)max.Y; row++)
        {
            for (var column = (int)min.X; column <= (int)max.X; column++)
            {
                var middle = new Vector2(column + 0.5f, row + 0.5f);
                if (Array.TrueForAll(edges, edge => Vector2.Cross(edge.Way, middle - edge.From) <= OnTheEdge))
                    yield return (column, row);
            }
        }
    }
}
