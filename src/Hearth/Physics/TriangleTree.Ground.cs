using System.Numerics;

namespace Hearth;

/// <summary>Finds the ground below a point by a grid, since every walking actor asks for it in every frame.</summary>
public sealed partial class TriangleTree
{
    /// <summary>Created for the first ray that goes straight down.</summary>
    private GroundGrid? _ground;

    private int FindBelow(in Ray ray, ref float distance)
    {
        _ground ??= new GroundGrid(_triangles, Bounds);
        var height = ray.Origin.Y + ray.Direction.Y * distance;
        var highest = -1;
        foreach (var index in _ground.Over(ray.Origin))
        {
            if (IsBelow(_triangles[index], ray.Origin, ref height))
                highest = index;
        }
        if (highest >= 0)
            distance = (height - ray.Origin.Y) / ray.Direction.Y;
        return highest;
    }

    /// <summary>Whether the triangle is below the point and above the height found so far, which it then raises.</summary>
    private static bool IsBelow(in Triangle triangle, Vector3 point, ref float height)
    {
        var (ab, ac, way) = (triangle.B - triangle.A, triangle.C - triangle.A, point - triangle.A);
        var size = ab.Z * ac.X - ab.X * ac.Z;
        var v = way.Z * ac.X - way.X * ac.Z;
        var w = ab.Z * way.X - ab.X * way.Z;
        var outside = -EdgeTolerance * size;
        if (size <= 0 || v < outside || w < outside || v + w > size - outside)
            return false;

        var surface = triangle.A.Y + (v * ab.Y + w * ac.Y) / size;
        if (surface < height || surface > point.Y)
            return false;
        height = surface;
        return true;
    }

    /// <summary>Lists the upward triangles above or below each square of a grid.</summary>
    private sealed class GroundGrid
    {
        private readonly Vector3 _corner;
        private readonly float _squaresPerUnit;
        private readonly int _width, _depth;

        /// <summary>Start of each square's triangles in the list, then the list's end.</summary>
        private readonly int[] _begins;

        private readonly int[] _listed;

        /// <summary>Chooses squares no smaller than the average triangle, and hardly more squares than there are triangles.</summary>
        public GroundGrid(Triangle[] triangles, Bounds bounds)
        {
            var (size, count) = (bounds.Size, triangles.Length);
            var square = MathF.Max(MathF.Sqrt(size.X * size.Z / count), MathF.Max(size.X, size.Z) / count);
            square = MathF.Max(square, MathF.Max(triangles.Average(static triangle => Spread(triangle)), BoxRay.Margin));
            _corner = bounds.Min;
            _squaresPerUnit = 1 / square;
            (_width, _depth) = ((int)(size.X / square) + 1, (int)(size.Z / square) + 1);
            _begins = new int[_width * _depth + 1];

            // Counts each square's triangles, then sums the counts up; filling the list counts down again.
            Visit(triangles, (at, _) => _begins[at]++);
            for (var at = 1; at < _begins.Length; at++)
                _begins[at] += _begins[at - 1];
            _listed = new int[_begins[^1]];
            Visit(triangles, (at, index) => _listed[--_begins[at]] = index);
        }

        /// <summary>The triangles that may be above or below a point.</summary>
        public ReadOnlySpan<int> Over(Vector3 point)
        {
            var at = Row(point.Z) * _width + Column(point.X);
            return _listed.AsSpan(_begins[at].._begins[at + 1]);
        }

        private static float Spread(in Triangle triangle)
        {
            var (min, max) = triangle.Box;
            return MathF.Max(max.X - min.X, max.Z - min.Z);
        }

        private int Column(float x) => Math.Clamp((int)((x - _corner.X) * _squaresPerUnit), 0, _width - 1);

        private int Row(float z) => Math.Clamp((int)((z - _corner.Z) * _squaresPerUnit), 0, _depth - 1);

        private void Visit(Triangle[] triangles, Action<int, int> list)
        {
            for (var i = 0; i < triangles.Length; i++)
            {
                if (NormalOf(triangles[i]).Y <= 0)
                    continue;
                var (min, max) = triangles[i].Box;
                (min, max) = (min - new Vector3(BoxRay.Margin), max + new Vector3(BoxRay.Margin));
                for (var row = Row(min.Z); row <= Row(max.Z); row++)
                {
                    for (var column = Column(min.X); column <= Column(max.X); column++)
                        list(row * _width + column, i);
                }
            }
        }
    }
}
