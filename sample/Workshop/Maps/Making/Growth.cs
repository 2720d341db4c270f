using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes the small things that lie and grow on the ground by the thousand. Each has few corners and is lit like the ground.</summary>
internal static class Growth
{
    public static readonly Color32 Straw = new(222, 226, 140);

    /// <summary>Blades that are dark at the foot and light at the tip.</summary>
    public static Shape Tuft(Random chance, Color32 color, float height = 0.36f, int blades = 5) => Shape.Join(Enumerable.Range(0, blades).Select(i =>
        Blade(0.05f + height * 0.02f, height * (0.6f + chance.NextSingle() * 0.6f),
            height * (0.1f + chance.NextSingle() * 0.3f), Tints.Lighter(color, -0.1f), Color.Lerp(color, Straw, 0.45f))
            .Move(0, 0, 0.04f + chance.NextSingle() * height * 0.25f).Turn(0, (i + chance.NextSingle()) * 360 / blades, 0)));

    /// <summary>Bent blades, up to 1 high and nearly white, for the grass painter to colour. Its shader draws both sides.</summary>
    public static Shape TallGrass()
    {
        var chance = new Random(3);
        return Shape.Join(Enumerable.Range(0, 16).Select(i =>
        {
            var (height, lean, half) = (0.6f + chance.NextSingle() * 0.4f, 0.08f + chance.NextSingle() * 0.2f, 0.04f);
            Color32 shade = Color.Lerp(Color.White, Color.Black, chance.NextSingle() * 0.1f);
            Vector3[] corners =
                [new(-half, -0.2f, 0), new(half, -0.2f, 0), new(-half * 0.8f, height * 0.55f, lean * 0.3f),
                    new(half * 0.8f, height * 0.55f, lean * 0.3f), new(0, height, lean)];
            return new Shape([.. corners.Select(corner => At(corner, shade))], [0, 2, 1, 1, 2, 3, 2, 4, 3])
                .Turn(0, chance.Next(140) - 70, 0).Move(0, 0, 0.5f * MathF.Sqrt((i + 0.5f) / 16)).Turn(0, i * Wheel.GoldenTurn, 0);
        }));
    }

    /// <summary>A little cup on a stalk.</summary>
    public static Shape Flower(Random chance, Color32 color)
    {
        var height = 0.16f + chance.NextSingle() * 0.18f;
        var cup = Disc(0.11f, 10, color, color == Palette.Cream ? Palette.Ember : Palette.Cream, -0.035f);
        var petals = new Shape(
            [.. cup.Corners.Select((corner, i) => i % 2 == 0 ? corner with { Place = corner.Place * 0.62f } : corner)], cup.Triangles);
        return Blade(0.025f, height, 0, Tints.DeepGrass, Tints.Grass) + petals.Turn(18, 0, 0).Move(0, height, 0);
    }

    /// <summary>A pebble, or a shard in its glaze.</summary>
    public static Shape Chip(Random chance, Color32 color, int corners = 5)
    {
        var size = 0.08f + chance.NextSingle() * 0.13f;
        return Disc(size, corners, Tints.Lighter(color, -0.25f), Tints.Lighter(color, 0.12f), size * 0.5f).Scale(1, 1, 0.7f);
    }

    /// <summary>Long leaves, now and then with a brown head above them.</summary>
    public static Shape Rushes(Random chance)
    {
        var (color, height) = (Color.Lerp(Tints.DeepGrass, Tints.SunnyGrass, chance.NextSingle()), 0.9f + chance.NextSingle() * 0.6f);
        var head = Wheel.Turn([new(0, 0), new(0.05f, 0.05f), new(0.05f, 0.26f), new(0, 0.32f)], 3, 0).Paint(Tints.Bark);
        // A blade would be too thin to be seen below the head, which would seem to float.
        var stalk = Wheel.Turn([new(0.018f, -0.05f), new(0.018f, height * 1.2f)], 3, 0).Paint(color);
        var reed = (stalk + head.Move(0, height * 1.15f, 0)).Turn(chance.Next(14), 0, 0);
        return chance.Next(3) == 0 ? Tuft(chance, color, height, 7) + reed : Tuft(chance, color, height, 7);
    }

    /// <summary>A floating saucer, now and then with a blossom.</summary>
    public static Shape LilyPad(Random chance)
    {
        var color = Color.Lerp(Tints.DeepGrass, Tints.Lime, chance.NextSingle());
        var pad = Disc(0.25f + chance.NextSingle() * 0.35f, 9, color, Tints.Lighter(color, 0.2f), 0).Move(0, 0.02f + chance.NextSingle() * 0.03f, 0);
        var petals = Enumerable.Range(0, 7)
            .Select(i => Blade(0.1f, 0.2f, 0.18f, Palette.Cream, Tints.Blossom).Move(0, 0.1f, 0.06f).Turn(0, i * 360f / 7, 0));
        return chance.Next(6) == 0 ? Shape.Join([pad, .. petals]) : pad;
    }

    /// <summary>A head of round leaves.</summary>
    public static Shape Herb(Color32 color) => Shape.Join(Enumerable.Range(0, 6).Select(i =>
        Disc(0.17f, 5, Tints.Lighter(color, i * 0.05f), Tints.Lighter(color, -0.15f), 0.03f)
            .Turn(i == 5 ? 0 : 32, 0, 0).Move(0, i == 5 ? 0.27f : 0.13f, i == 5 ? 0 : 0.17f).Turn(0, i * 72, 0)));

    /// <summary>One triangle, visible from both sides.</summary>
    private static Shape Blade(float halfWidth, float height, float lean, Color32 foot, Color32 tip) =>
        new([At(new(-halfWidth, -0.05f, 0), foot), At(new(halfWidth, -0.05f, 0), foot), At(new(0, height, lean), tip)], [0, 1, 2, 0, 2, 1]);

    /// <param name="rise">Height of the middle above the rim.</param>
    private static Shape Disc(float radius, int corners, Color32 rim, Color32 middle, float rise) => new(
        [At(new(0, rise, 0), middle), .. Wheel.Round(corners)[..^1].Select(way => At(new Vector3(way.X, 0, way.Y) * radius, rim))],
        [.. Enumerable.Range(1, corners).SelectMany(i => new[] { 0, i, i % corners + 1 })]);

    private static Corner At(Vector3 place, Color32 color) => new(place, Vector3.UnitY, default, color, default, default);
}
