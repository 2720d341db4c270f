/*
 * Snaps canvas positions to a pixel grid that starts at the root canvas's lower left corner and
 * has the scale factor as pixels per unit. Nearest rounds a single point, while FitQuads rounds
 * the edges of each group of four vertices in place.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Rounds positions on a canvas to whole screen pixels.</summary>
internal readonly struct PixelGrid(Canvas canvas)
{
    private readonly float _scale = canvas.ScaleFactor;
    private readonly Vector2 _corner = canvas.Root.Transform.Rect!.Rect.Min;

    public Vector3 Nearest(Vector3 point) => new(Nearest(point.X, 0), Nearest(point.Y, 1), point.Z);

    public void FitQuads(Span<UiVertex> vertices)
    {
        for (var i = 0; i + 3 < vertices.Length; i += 4)
            FitQuad(vertices.Slice(i, 4));
    }

    /// <summary>Moves the edges of an upright quad to whole pixels; a thin line keeps at least one.</summary>
    private void FitQuad(Span<UiVertex> corners)
    {
        // Expects the order lower left, upper left, upper right, lower right; a quad that is not
        // upright stays as it is.
        var (low, high) = (corners[0].Position, corners[2].Position);
        if (corners[1].Position.X != low.X || corners[3].Position.X != high.X ||
            corners[1].Position.Y != high.Y || corners[3].Position.Y != low.Y)
            return;
        var (left, right) = Fit(low.X, high.X, 0);
        var (bottom, top) = Fit(low.Y, high.Y, 1);
        corners[0].Position = new Vector3(left, bottom, low.Z);
        corners[1].Position = new Vector3(left, top, corners[1].Position.Z);
        corners[2].Position = new Vector3(right, top, high.Z);
        corners[3].Position = new Vector3(right, bottom, corners[3].Position.Z);
    }

    /// <summary>
    /// At scale 2 and corner 0, edges 1.1 and 1.2 both round to 1, so the second becomes 1.5.
    /// </summary>
    private (float From, float To) Fit(float from, float to, int axis)
    {
        var (first, last) = (Nearest(from, axis), Nearest(to, axis));
        return (first, first == last && from != to ? first + MathF.CopySign(1 / _scale, to - from) : last);
    }

    private float Nearest(float value, int axis) => MathF.Round((value - _corner[axis]) * _scale) / _scale + _corner[axis];
}
