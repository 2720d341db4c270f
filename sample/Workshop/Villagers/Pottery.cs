using Hearth;

namespace Workshop;

/// <summary>Short words for the shapes that the villagers and their things are mostly made of.</summary>
internal static class Pottery
{
    public static Color32 Mix(Color32 from, Color32 to, float part) => Color.Lerp(from, to, part);

    /// <summary>A pot, turned along a soft curve through these radii and heights.</summary>
    public static Shape Pot(params ReadOnlySpan<(float Radius, float Height)> points) => Wheel.Turn(Line.Curve(2, points));

    public static Shape Ball(float radius, float height) => Wheel.Turn(Line.Ball(radius, height, 5), 8);

    /// <summary>Makes one thing for the left, -1, and one for the right, 1.</summary>
    public static Shape Both(Func<float, Shape> make) => make(-1) + make(1);

    /// <summary>Makes things by their number, and spreads them round the upright axis.</summary>
    public static Shape Around(int count, Func<int, Shape> make) =>
        Shape.Join(Enumerable.Range(0, count).Select(i => make(i).Turn(0, i * 360f / count, 0)));
}
