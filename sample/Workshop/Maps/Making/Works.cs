using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Builds things that are made to measure, such as steps, boards, ropes and paving.</summary>
internal static class Works
{
    private const float BoardWidth = 0.46f;
    private const float StepHeight = 0.22f;

    /// <summary>Height from which on posts have a rope between them.</summary>
    private const float HandHeight = 0.8f;

    /// <summary>A ramp for collisions, in place of the steps or boards that are drawn.</summary>
    public static Shape Ramp(Vector3 from, Vector3 to, float width) =>
        Forms.Slab(width, 0.3f, Vector3.Distance(from, to) + 0.3f).Turn(Rotations.Look(to - from)).Move((from + to) / 2);

    public static Shape Steps(Vector3 foot, Vector3 top, float width, Color32 color)
    {
        var count = (int)MathF.Ceiling((top.Y - foot.Y) / StepHeight);
        var way = (top - foot) with { Y = 0 };
        return Shape.Join(
            Enumerable.Range(0, count).Select(i => Forms.Plank(width + i % 2 * 0.15f, 0.5f + i * StepHeight, way.Length() / count + 0.12f)
            .Paint(corner => Tints.Lighter(color, corner.Place.Y > -0.01f ? 0.1f : -0.4f)).Turn(Rotations.Look(way))
            .Move(Vector3.Lerp(foot, top, (i + 0.5f) / count) + new Vector3(0, 0.03f, 0))));
    }

    /// <summary>Boards laid across the way, no two alike.</summary>
    /// <param name="gap">Missing boards, counted from the first.</param>
    public static Shape Boards(Vector3 from, Vector3 to, float width, Random chance, Range gap)
    {
        var count = (int)MathF.Ceiling(Vector3.Distance(from, to) / BoardWidth);
        return Shape.Join(Enumerable.Range(0, count).Select(i => Forms.Slab(width + chance.NextSingle() * 0.3f, 0.1f, BoardWidth - 0.06f)
            .Paint(Tints.Lighter(Tints.Wood, chance.NextSingle() * 0.36f - 0.1f)).Turn(0, chance.NextSingle() * 3 - 1.5f, 0)
            .Turn(Rotations.Look(to - from)).Move(Vector3.Lerp(from, to, (i + 0.5f) / count)))
            .Where((_, i) => i < gap.Start.Value || i >= gap.End.Value));
    }

    /// <summary>Posts on both sides of boards. If they are high enough for a hand, a rope joins them.</summary>
    public static Shape Posts(Vector3 from, Vector3 to, float width, float height)
    {
        var count = Math.Max((int)(Vector3.Distance(from, to) / 2.6f), 1);
        var aside = Vectors.Normalize(Vector3.Cross(Vector3.UnitY, to - from)) * (width / 2);
        var post = Forms.Rod(0.11f, height + 1, 6).Move(0, -1, 0).Paint(Tints.Bark).Glaze(Tints.Plaster, height - 0.05f, height - 0.45f, 4);
        var parts = new List<Shape>();
        foreach (var side in new[] { -aside, aside })
        {
            var feet = Enumerable.Range(0, count + 1).Select(i => Vector3.Lerp(from, to, i / (float)count) + side).ToArray();
            var hand = new Vector3(0, height - 0.2f, 0);
            parts.AddRange(feet.Select(post.Move));
            if (height > HandHeight)
                parts.AddRange(feet.Zip(feet[1..], (a, b) => Rope(a + hand, b + hand, 0.22f, 0.035f)));
        }
        return Shape.Join(parts);
    }

    /// <summary>Bars in place of the ropes, for collisions. They stand beside the boards, and so leave their whole width free.</summary>
    /// <param name="height">Height of the posts.</param>
    public static Shape RopeBars(Vector3 from, Vector3 to, float width, float height)
    {
        const float Thickness = 0.1f, Gap = 0.1f;
        if (height <= HandHeight)
            return Shape.Nothing;
        var aside = Vectors.Normalize(Vector3.Cross(Vector3.UnitY, to - from)) * ((width + Thickness) / 2 + Gap);
        var bar = Forms.Slab(Thickness, height, Vector3.Distance(from, to)).Turn(Rotations.Look(to - from))
            .Move((from + to) / 2 + new Vector3(0, height, 0));
        return bar.Move(aside) + bar.Move(-aside);
    }

    public static Shape Rope(Vector3 from, Vector3 to, float sag, float radius) =>
        Forms.Along(part => Hanging(from, to, sag, part), radius, 6, 3).Paint(Tints.Wood);

    public static Shape Flags(Vector3 from, Vector3 to)
    {
        const float Sag = 0.45f;
        // None has the colour of a wall: before a dark doorway it would look like a hole in the door.
        Color32[] colors = [Palette.Plum, Tints.Blossom, Palette.Cobalt, Palette.Ember, Palette.Celadon];
        var count = (int)(Vector3.Distance(from, to) / 0.5f);
        var flags = Enumerable.Range(1, count - 2).Select(i =>
        {
            var (left, right) = (Hanging(from, to, Sag, (i + 0.12f) / count), Hanging(from, to, Sag, (i + 0.88f) / count));
            var tip = (left + right) / 2 - new Vector3(0, 0.42f, 0);
            return (Forms.Patch(left, right, tip) + Forms.Patch(right, left, tip)).Paint(colors[i % colors.Length])
                .Change(corner => corner with { Normal = Vector3.Normalize(corner.Normal + Vector3.UnitY) });
        });
        return Shape.Join([Rope(from, to, Sag, 0.015f), .. flags]);
    }

    /// <summary>A ring of flat stones with joints between them, at height 0.</summary>
    /// <param name="colorOf">Colour by the stone's number.</param>
    public static Shape Flagstones(float inner, float outer, int count, Func<int, Color32> colorOf, float turn = 0) =>
        Shape.Join(Enumerable.Range(0, count).Select(i =>
        {
            const float Joint = 0.035f, Corner = 0.09f;
            var half = MathF.PI / count;
            Vector3 At(float radius, float side, float inset) => new(
                radius * MathF.Sin(side * (half - inset / radius)), 0, radius * MathF.Cos(side * (half - inset / radius)));
            var (near, far) = (inner + Joint, outer - Joint);
            return Forms.Patch(
                    At(near, -1, Joint + Corner), At(near + Corner, -1, Joint), At(far - Corner, -1, Joint), At(far, -1, Joint + Corner),
                    At(far, 1, Joint + Corner), At(far - Corner, 1, Joint), At(near + Corner, 1, Joint), At(near, 1, Joint + Corner))
                .Paint(colorOf(i)).Turn(0, (i + turn) * 360 / count, 0);
        }));

    private static Vector3 Hanging(Vector3 from, Vector3 to, float sag, float part) =>
        Vector3.Lerp(from, to, part) - new Vector3(0, 4 * sag * part * (1 - part), 0);
}
