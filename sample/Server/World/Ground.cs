using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Points and directions on the ground. Messages carry hundredths of a unit, and radians from +x towards +z.</summary>
public static class Ground
{
    public const float Hundredths = 100;

    public static Vector2 ToPoint(this PkgNwarPos pos) => new Vector2(pos.px, pos.py) / Hundredths;

    public static PkgNwarPos ToWire(this Vector2 point) =>
        new() { px = (int)MathF.Round(point.X * Hundredths), py = (int)MathF.Round(point.Y * Hundredths) };

    public static uint SpeedToWire(float speed) => (uint)MathF.Round(speed * Hundredths);

    public static float SpeedFromWire(uint speed) => speed / Hundredths;

    public static Vector2 Heading(float direction) => new(MathF.Cos(direction), MathF.Sin(direction));

    public static float DirectionTo(this Vector2 from, Vector2 to) => MathF.Atan2(to.Y - from.Y, to.X - from.X);

    public static float DistanceTo(this Vector2 from, Vector2 to) => Vector2.Distance(from, to);
}
