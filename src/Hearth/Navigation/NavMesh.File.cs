/*
 * Turns a mesh into one block of bytes and back. Read compares the header with the length before
 * it slices anything, then has IsSound check the values before a mesh is built from them. ToBytes
 * writes the arrays in the order in which Read takes them, so a change of layout must be made in
 * both.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Reads and writes the file: magic, version, total length, counts, then the arrays, all little-endian.</summary>
public sealed partial class NavMesh
{
    private const uint Magic = 0x564E4148; // "HANV"
    private const int FileVersion = 1;
    private const int HeaderLength = 24;
    private const int MostCorners = 32;

    /// <summary>Reads a mesh; null if the image is incomplete or damaged. Extra bytes at its end are ignored.</summary>
    public static NavMesh? Read(ReadOnlySpan<byte> image)
    {
        if (image.Length < HeaderLength)
            return null;
        var header = MemoryMarshal.Cast<byte, int>(image[..HeaderLength]);
        var (length, vertexCount, polygonCount, cornerCount) = (header[2], header[3], header[4], header[5]);
        if ((uint)header[0] != Magic || header[1] != FileVersion || vertexCount < 3 || polygonCount < 1 || cornerCount < 3)
            return null;
        // Per vertex 12 bytes, per corner 4 for its vertex and 4 for its neighbour, per polygon a
        // start and an area byte, plus one closing start. A single triangle needs 24 + 36 + 8 + 24
        // + 1 = 93. The sum is a long so that huge counts cannot overflow; equality with the int
        // length then shows that each array's size fits an int too.
        var expected = HeaderLength + 12L * vertexCount + 4 * (polygonCount + 1L) + 8L * cornerCount + polygonCount;
        if (length != expected || image.Length < expected)
            return null;

        image = image[HeaderLength..];
        var vertices = Take<Vector3>(ref image, vertexCount);
        var first = Take<int>(ref image, polygonCount + 1);
        var corners = Take<int>(ref image, cornerCount);
        var neighbours = Take<int>(ref image, cornerCount);
        var areas = Take<byte>(ref image, polygonCount);
        return IsSound(vertices, first, corners, neighbours, areas)
            ? new NavMesh(vertices, first, corners, neighbours, areas)
            : null;
    }

    public byte[] ToBytes()
    {
        var arrays = new[]
        {
            MemoryMarshal.AsBytes(_vertices.AsSpan()).ToArray(),
            MemoryMarshal.AsBytes(_first.AsSpan()).ToArray(),
            MemoryMarshal.AsBytes(_corners.AsSpan()).ToArray(),
            MemoryMarshal.AsBytes(_neighbours.AsSpan()).ToArray(),
            _areas,
        };
        var header = new byte[HeaderLength];
        var length = HeaderLength + arrays.Sum(array => array.Length);
        int[] values = [unchecked((int)Magic), FileVersion, length, _vertices.Length, PolygonCount, _corners.Length];
        for (var i = 0; i < values.Length; i++)
            BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(i * 4), values[i]);
        return [.. header, .. arrays.SelectMany(array => array)];
    }

    /// <summary>
    /// Moves the caller's span past what it read, so the order of calls is the file's layout.
    /// </summary>
    private static T[] Take<T>(ref ReadOnlySpan<byte> rest, int count) where T : unmanaged
    {
        var length = count * Marshal.SizeOf<T>();
        var values = MemoryMarshal.Cast<byte, T>(rest[..length]).ToArray();
        rest = rest[length..];
        return values;
    }

    /// <summary>Checks all values once, since queries use them without a check.</summary>
    private static bool IsSound(Vector3[] vertices, int[] first, int[] corners, int[] neighbours, byte[] areas)
    {
        // Polygon i has the corners from first[i] up to first[i + 1]. With both ends fixed here
        // and at least three corners each below, the ranges ascend and stay inside the array.
        if (first[0] != 0 || first[^1] != corners.Length)
            return false;
        for (var i = 0; i < areas.Length; i++)
        {
            if (first[i + 1] - first[i] is < 3 or > MostCorners || areas[i] > 15)
                return false;
        }
        // As uint, a negative index becomes huge, so one comparison checks both limits. Neighbours
        // may also be None, at a border.
        return corners.All(corner => (uint)corner < vertices.Length) &&
            neighbours.All(polygon => polygon >= None && polygon < areas.Length) &&
            vertices.All(vertex => float.IsFinite(vertex.X) && float.IsFinite(vertex.Y) && float.IsFinite(vertex.Z));
    }
}
