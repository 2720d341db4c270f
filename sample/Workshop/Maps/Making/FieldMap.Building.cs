using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Builds things that any map can use, such as boardwalks, courts and meadows.</summary>
internal abstract partial class FieldMap
{
    /// <summary>Boards on posts: a jetty or a bridge.</summary>
    /// <param name="rail">Height of the posts.</param>
    /// <param name="gap">Boards that are left out. The floor for collisions has no gap.</param>
    protected void Boardwalk(Vector3 from, Vector3 to, float width, float rail = 0.45f, Range gap = default)
    {
        Floor(Works.Boards(from, to, width, Chance, gap), Works.Ramp(from, to, width));
        Add(Works.Posts(from, to, width, rail), Works.RopeBars(from, to, width, rail));
        Path(width, (from.X, from.Z), (to.X, to.Z));
    }

    protected void Stairs(Vector3 foot, Vector3 top, float width, Color32 color)
    {
        Floor(Works.Steps(foot, top, width, color), Works.Ramp(foot, top, width));
        Path(width, (foot.X, foot.Z), (top.X, top.Z));
    }

    /// <summary>A boat, afloat or ashore. Nothing grows through its floor.</summary>
    protected void Boat(float x, float z, float turn, float size = 1)
    {
        Put("Shore/Boat", new Vector3(x, Math.Max(HeightAt(x, z), 0), z), turn, size);
        var bow = Wheel.At(turn, 1.3f * size);
        _hulls.Add(new Trail(1.5f * size, (x - bow.X, z - bow.Z), (x + bow.X, z + bow.Z)));
    }

    protected void Fence(params (float X, float Z)[] corners)
    {
        foreach (var (x, z, turn) in new Trail(0, corners).Every(2))
            Stand("Village/Fence", x, z, turn, 1, 0.8f);
    }

    /// <summary>A round place paved in rings, a little above the ground.</summary>
    /// <param name="colorOf">Colour by ring and stone.</param>
    protected void Court(float x, float z, float radius, Func<int, int, Color32> colorOf)
    {
        var middle = PlaceAt(x, z) + new Vector3(0, 0.08f, 0);
        Level(x, z, radius + 1, middle.Y - 0.08f);
        // Feet walk onto it by a slope, so that the camera does not jerk.
        Shape Bed(float rim) => Wheel.Turn([new(radius + rim, -0.3f), new(radius, -0.02f), new(0, -0.02f)], 40, 0);
        var rings = (int)radius;
        var stones = Enumerable.Range(0, rings).Select(ring => Works.Flagstones(
            0.2f + ring * (radius - 0.2f) / rings, 0.2f + (ring + 1) * (radius - 0.2f) / rings, 8 + ring * 6, stone =>
                Weathered(colorOf(ring, stone)), ring * 0.5f));
        Floor(Shape.Join([Bed(0.1f).Paint(Tints.Lighter(colorOf(0, 0), -0.3f)), .. stones]).Move(middle), Bed(0.5f).Move(middle));
        Path(2 * radius + 0.8f, (x, z), (x, z + 0.01f));
    }

    /// <summary>The colour, a little lighter or darker each time.</summary>
    protected Color32 Weathered(Color32 color) => Tints.Lighter(color, Chance.NextSingle() * 0.24f - 0.07f);

    /// <summary>Colour of a meadow: sunny and deep green in patches, stone where it is steep, and one cool tone far away.</summary>
    protected static Color32 Meadow(Vector3 place, float level)
    {
        var tone = Noise.Hills(place.X * 0.09f, place.Z * 0.09f, 11) * 1.7f + Noise.At(place.X * 0.42f, place.Z * 0.42f, 5) * 0.35f;
        var grass = Color.Lerp(Tints.Grass, tone > 0 ? Tints.SunnyGrass : Tints.DeepGrass, Math.Abs(tone));
        var far = Noise.Soft((Distance(place.X, place.Z, 0, 10) - 85) / 50);
        return Color.Lerp(Color.Lerp(grass, Tints.Stone, Noise.Soft((0.8f - level) / 0.12f)), Tints.FarHills, far);
    }

    /// <summary>Sows tufts and flowers wherever grass grows, and pebbles beside paths and at the shore. Tufts are densest beside paths.</summary>
    protected void SowMeadow(params Color32[] flowers)
    {
        float Grassy(Vector3 place) => place.Y > 0.1f && BareAt(place) < 0 && Inside(place.X, place.Z) > -4 ? 1 : 0;
        float Verge(Vector3 place) => Grassy(place) > 0 && BesidePaths(place) < 0.9f ? 1 : 0;
        Sow(Middle, 16000, place => Math.Max(Verge(place), Grassy(place) * (0.08f + 0.5f * Patches(place, 3, 1))), place =>
            Growth.Tuft(Chance, Paint(place, 1)));
        Sow(Middle, 22000, place => Grassy(place) * Patches(place, 2.5f, 2) * Patches(place, 9, 3) * 0.8f,
            place => Growth.Flower(Chance, flowers[(int)((Noise.At(place.X / 8, place.Z / 8, 4) * 0.49f + 0.5f) * flowers.Length)]));
        Sow(Middle, 5000, place => place.Y is > 0.02f and < 0.45f ? 0.7f : Verge(place), _ =>
            Growth.Chip(Chance, Chance.Next(4) == 0 ? Palette.Terracotta : Tints.Stone));
    }

    /// <summary>Plants flowers and tall grass, close together, along a line.</summary>
    protected void FlowerBed(Color32 color, params (float X, float Z)[] corners)
    {
        foreach (var (x, z, _) in new Trail(0, corners).Every(0.13f))
        {
            var place = PlaceAt(x + Chance.NextSingle() * 1.1f - 0.55f, z + Chance.NextSingle() * 1.1f - 0.55f);
            Plant(Chance.Next(3) == 0 ? Growth.Tuft(Chance, Tints.DeepGrass, 0.45f) : Growth.Flower(
                Chance, Chance.Next(4) == 0 ? Palette.Cream : color).Scale(1.05f), place);
        }
    }

    /// <summary>Hangs clouds all round the horizon.</summary>
    protected void Clouds()
    {
        for (var turn = -22; turn < 330; turn += 18 + Chance.Next(20))
        {
            var place = Wheel.At(turn, 215, 30 + Chance.Next(14));
            Put("Nature/Cloud", place, turn + Chance.Next(2) * 180, 6 + Chance.Next(5));
        }
    }

    /// <summary>Height of mountains that rise far from the middle of the map.</summary>
    protected static float Mountains(float x, float z, float from, float height) =>
        Noise.Soft((Distance(x, z, 0, 10) - from) / 70) * height * (0.75f + 0.75f * Noise.Hills(x * 0.017f, z * 0.017f, 9));
}
