using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Slipmere at a misty noon: islets and sandbanks in a wide shallow lake.</summary>
/// <remarks>Its camera never turns, so all of it is laid out to be seen along z.</remarks>
internal sealed partial class Slipmere : FieldMap
{
    private static readonly (float X, float Z, float Radius, float Height)[] _islets =
    [
        (0, -40, 14, 0.9f), (-27, -16, 15, 0.6f), (-17, 16, 10, 0.7f), (30, -2, 21, 1.8f), (10, 32, 11, 0.9f),
    ];

    private static readonly Trail[] _banks =
    [
        new(5, (-4, -36), (-16, -32), (-24, -20)),
        new(5, (6, -36), (19, -30), (26, -14)),
        new(5, (-27, -8), (-27, 4), (-19, 13)),
        new(5, (-14, 20), (-4, 29), (8, 31)),
        new(5, (13, 30), (24, 24), (28, 12)),
    ];

    protected override Vector2 Sun => new(56, 40);

    protected override Rect Middle => new(-55, -62, 115, 115);

    public override void Build()
    {
        Spot("Start", 0, -43, 0, 4);
        Spot("Osk", 3.5f, -38, 210);
        Spot("Ferry", 4.6f, -36.4f);
        Spot("Frogs", -27, -16, 0, 8);
        Spot("Frogs2", -22, -10, 0, 4);
        Spot("Reeds", -17, 18, 180);
        Spot("ByTheReeds", -17, 16.5f);
        Spot("Stags", 30, -3, 0, 8);
        Spot("Stags2", 34, 4, 0, 4);
    }

    protected override float HillsAt(float x, float z)
    {
        var ragged = 2.6f * Noise.Hills(x * 0.11f, z * 0.11f, 6);
        var height = -1.3f;
        foreach (var (atX, atZ, radius, top) in _islets)
        {
            var inland = radius - Distance(x, z, atX, atZ) + ragged;
            height = Math.Max(height, inland < 0 ? inland * 0.11f : top * (1 - MathF.Exp(-inland * 0.16f / top)));
        }
        foreach (var bank in _banks)
            height = Math.Max(height, Math.Min(0.3f, (ragged * 0.4f - bank.Beside(x, z)) * 0.13f));
        return height;
    }

    protected override float Inside(float x, float z) => 60 - Distance(x, z, 2, -4);

    protected override Color32 Paint(Vector3 place, float level) => Color.Lerp(Palette.Ash, Palette.Celadon, place.Y * 3);
}
