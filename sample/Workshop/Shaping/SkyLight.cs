using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Works out how much sky each corner sees, so that folds, joints and places under eaves are dark.</summary>
public static class SkyLight
{
    private const int Ways = 40;

    /// <summary>Nothing in the world is quite black.</summary>
    private const float Darkest = 0.25f;

    /// <summary>Directions over the half space around +y, denser towards the middle, as light falls.</summary>
    private static readonly Vector3[] _ways = [.. Enumerable.Range(0, Ways).Select(i =>
    {
        var outwards = MathF.Sqrt((i + 0.5f) / Ways);
        var (sin, cos) = MathF.SinCos(i * 2.399963f);
        return new Vector3(outwards * sin, MathF.Sqrt(1 - outwards * outwards), outwards * cos);
    })];

    /// <param name="reach">Distance beyond which things take no light.</param>
    /// <param name="around">Other things that stand near the shape.</param>
    public static Shape Fall(Shape shape, float reach = 1.2f, Shape? around = null)
    {
        var tree = (around is null ? shape : shape + around).ToTree();
        var open = new byte[shape.Corners.Count];
        Parallel.For(0, open.Length, i => open[i] = (byte)(255 * OpenAt(shape.Corners[i], tree, reach)));
        return new Shape([.. shape.Corners.Select((corner, i) => corner with { Clay = corner.Clay with { A = open[i] } })], shape.Triangles);
    }

    private static float OpenAt(in Corner corner, TriangleTree tree, float reach)
    {
        var start = corner.Place + corner.Normal * (reach * 0.01f);
        var turn = Rotations.Between(Vector3.UnitY, corner.Normal);
        var taken = 0f;
        foreach (var way in _ways)
        {
            var ray = new Ray(start, Vector3.Transform(way, turn));
            // A corner inside another part sees only that part's back, which a ray towards the corner meets from the front.
            var back = new Ray(ray.At(reach), -ray.Direction);
            if (tree.Meets(ray, reach, out var distance, out _))
                taken += 1 - distance / reach * 0.7f;
            else if (tree.Meets(back, reach, out _, out _))
                taken += 1;
        }
        var open = 1 - taken / Ways;
        return Darkest + (1 - Darkest) * open;
    }
}
