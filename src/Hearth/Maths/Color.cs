using System.Numerics;

namespace Hearth;

/// <summary>A colour of four floats, 0 to 1.</summary>
public partial record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    public static implicit operator Color32(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    /// <summary>Blends from a at 0 to b at 1; t is clamped.</summary>
    public static Color Lerp(Color a, Color b, float t) => a.AsVector() + (b.AsVector() - a.AsVector()) * Math.Clamp(t, 0f, 1f);

    /// <summary>Whether two colours are equal except for rounding.</summary>
    public static bool Near(Color a, Color b) => Vector4.DistanceSquared(a.AsVector(), b.AsVector()) < 1e-10f;

    public static implicit operator Color(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    public static implicit operator Vector4(Color c) => new(c.R, c.G, c.B, c.A);

    private readonly Vector4 AsVector() => this;

    private static byte Byte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);
}

/// <summary>A colour of four bytes, as stored in vertices.</summary>
public record struct Color32(byte R, byte G, byte B, byte A = 255);
