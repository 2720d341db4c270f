using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>One number for each dot of a map seen from above, row by row along z.</summary>
internal sealed class Plan
{
    /// <summary>Side of a map, whose middle is the origin.</summary>
    public const float Width = 200;

    public const int Side = 1400;
    public const float DotsPerUnit = Side / Width;

    public Plan(float value) => Array.Fill(Values, value);

    /// <param name="valueAt">Gives the value for a dot's number.</param>
    public Plan(Func<int, float> valueAt)
    {
        for (var i = 0; i < Values.Length; i++)
            Values[i] = valueAt(i);
    }

    public float[] Values { get; } = new float[Side * Side];

    public float this[int dot] => Values[dot];

    public static Vector2 PlaceOf(int dot) => new Vector2(dot % Side + 0.5f, dot / Side + 0.5f) / DotsPerUnit - new Vector2(Width / 2);

    /// <summary>Converts a place to dots from the lowest corner.</summary>
    public static Vector2 ToDots(Vector2 place) => (place + new Vector2(Width / 2)) * DotsPerUnit;

    /// <summary>A PNG of the whole map.</summary>
    /// <param name="shrink">Dots along each side that make one pixel.</param>
    public static byte[] ToPicture(int shrink, Func<int, Vector4> colorAt)
    {
        var side = Side / shrink;
        var picture = new Texture(side, side);
        var pixels = picture.Pixels;
        for (var pixel = 0; pixel < pixels.Length; pixel++)
        {
            var (first, sum) = ((pixel / side * Side + pixel % side) * shrink, Vector4.Zero);
            for (var i = 0; i < shrink * shrink; i++)
                sum += colorAt(first + i / shrink * Side + i % shrink);
            pixels[pixel] = (Color)(sum / (shrink * shrink));
        }
        return picture.EncodePng();
    }

    /// <summary>Raises the dots on and beside a trail to their distance inside its edge.</summary>
    public void Mark(Trail trail, float around)
    {
        var reach = new Vector2(trail.Width / 2 + around);
        foreach (var (from, to) in trail.Points.Zip(trail.Points[1..]))
        {
            var (min, max) = (ToDots(Vector2.Min(from, to) - reach), ToDots(Vector2.Max(from, to) + reach));
            for (var row = Math.Max((int)min.Y, 0); row < Math.Min(max.Y, Side); row++)
            {
                for (var dot = row * Side + Math.Max((int)min.X, 0); dot < row * Side + Math.Min((int)max.X, Side); dot++)
                    Values[dot] = Math.Max(Values[dot], trail.Width / 2 - MathF.Sqrt(Trail.SquaredDistance(PlaceOf(dot), from, to)));
            }
        }
    }

    /// <summary>Spreads values over this limit by one dot to each side.</summary>
    public Plan Widened(float limit) => new(dot =>
    {
        var (row, column, value) = (dot / Side, dot % Side, Values[dot]);
        for (var y = Math.Max(row - 1, 0); y <= Math.Min(row + 1, Side - 1); y++)
            for (var x = Math.Max(column - 1, 0); x <= Math.Min(column + 1, Side - 1); x++)
                value = Values[y * Side + x] > limit ? Math.Max(value, Values[y * Side + x]) : value;
        return value;
    });

    /// <summary>Blurs the plan, in place, over about this many units to each side.</summary>
    public Plan Soften(float units)
    {
        var reach = Math.Max((int)(units * DotsPerUnit / 2), 1);
        var turned = new float[Values.Length];
        for (var round = 0; round < 2; round++)
        {
            SmearRows(Values, turned, reach);
            SmearRows(turned, Values, reach);
        }
        return this;
    }

    /// <summary>Blurs each row and writes it as a column, so that the next call blurs the other way.</summary>
    private static void SmearRows(float[] from, float[] to, int reach)
    {
        var share = 1f / (2 * reach + 1);
        for (var row = 0; row < Side; row++)
        {
            var line = from.AsSpan(row * Side, Side);
            var sum = line[0] * (reach + 1);
            for (var i = 0; i < reach; i++)
                sum += line[i];
            for (var i = 0; i < Side; i++)
            {
                sum += line[Math.Min(i + reach, Side - 1)] - line[Math.Max(i - reach - 1, 0)];
                to[i * Side + row] = sum * share;
            }
        }
    }
}
