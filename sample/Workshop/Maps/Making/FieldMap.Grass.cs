using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The tall grass that the game's grass painter draws at the higher graphics levels.</summary>
internal abstract partial class FieldMap
{
    private const float TuftsPerSquareUnit = 2.2f;

    /// <summary>Groups of tufts by square of the map. Each tuft has its turn and two colours.</summary>
    public object Grass()
    {
        // The grass has random numbers of its own, so that a change to it moves nothing else on the map.
        var chance = new Random(11);
        var groups = Enumerable.Range(0, (int)(Middle.Width * Middle.Height * TuftsPerSquareUnit))
            .Select(_ => PlaceAt(Middle.X + chance.NextSingle() * Middle.Width, Middle.Y + chance.NextSingle() * Middle.Height))
            .Select(place => (Place: place, Lushness: LushnessAt(place)))
            .Where(tuft => chance.NextSingle() < tuft.Lushness * 1.5f)
            .GroupBy(tuft => CellAt(tuft.Place))
            .Select(cell => new { name = cell.Key, So = cell.SelectMany(tuft => GrassRecord(tuft.Place, tuft.Lushness, chance)).ToArray() });
        return new { GrassData = new { grassUnionList = groups.ToArray() } };
    }

    /// <summary>How thick the grass grows, 0 to 1: in drifts on open land, and not on paths, bare ground or places kept clear.</summary>
    private float LushnessAt(Vector3 place)
    {
        var drift = Noise.Soft(0.62f + Noise.At(place.X / 7, place.Z / 7, 12) * 1.6f);
        if (drift <= 0 || place.Y < 0.12f || place.Y > LandAt(place.X, place.Z) + 0.01f || BareAt(place) > -0.3f)
            return 0;
        var flat = new Vector2(place.X, place.Z);
        var room = _taken.Min(taken => Vector2.Distance(taken.Middle, flat) - taken.Radius * 0.7f);
        return drift * Noise.Soft(Math.Min(room + 0.2f, BesidePaths(place) - 0.35f) / 1.2f);
    }

    /// <summary>A tuft's place, angles and scale, and the colours of its tip and foot, packed into one number for each channel.</summary>
    private float[] GrassRecord(Vector3 place, float lushness, Random chance)
    {
        var foot = (Color)Tints.Lighter(Paint(place, 1), -0.1f);
        var tip = Color.Lerp(Tints.Lighter(Paint(place, 1), 0.12f), Growth.Straw, 0.28f + 0.5f * Patches(place, 5, 13) * chance.NextSingle());
        var (width, height) = (0.85f + 0.35f * chance.NextSingle(), 0.24f + lushness * (0.2f + 0.22f * chance.NextSingle()));
        static float Short(float value) => MathF.Round(value, 2);
        static float Packed(float top, float bottom) => MathF.Floor(top * 1000) + Short(Math.Min(bottom, 0.99f)) / 10;
        return
        [
            Short(place.X), Short(place.Y), Short(place.Z), 0, chance.Next(360), 0, Short(width), Short(height), Short(width),
            Packed(tip.R, foot.R), Packed(tip.G, foot.G), Packed(tip.B, foot.B), 1,
        ];
    }
}
