using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Paper lanterns that rise from the lake, one after the other, for ever.</summary>
internal static class Lanterns
{
    private const float Seconds = 96;
    private const int Steps = 192;
    private const float Top = 34;

    /// <param name="area">Area in which the lanterns leave the water.</param>
    public static Model Make(string name, Rect area, int count)
    {
        var chance = new Random(12);
        var root = new ModelNode(name);
        // The frame glows like the paper, since dark rings would flicker from afar.
        var body = (Things.LanternPaper() + Things.LanternFrame()).ToMesh("lantern");
        var halo = Mesh.Quad();
        var tracks = new List<BoneTrack>();
        for (var i = 0; i < count; i++)
        {
            var lantern = root.Add(new ModelNode($"Lantern{i}"));
            lantern.Add(new ModelNode("Body") { Mesh = body, Materials = [Prop.Glow] });
            lantern.Add(new ModelNode("Halo") { Mesh = halo, Materials = [Prop.Halo], Position = new(0, 0.25f, 0), Scale = new(2.6f) });
            // Each lantern gets an equal share of the area's width, so that no two rise close together.
            var column = (i * 7 % count + chance.NextSingle()) / count;
            var start = new Vector3(area.X + area.Width * column, 0.1f, area.Y + area.Height * MathF.Pow(chance.NextSingle(), 1.4f));
            tracks.Add(Rise(
                $"Lantern{i}", start, (i + chance.NextSingle() * 0.5f) / count, 0.9f + chance.NextSingle() * 0.5f,
                chance.NextSingle() * MathF.Tau));
        }
        return new Model { Root = root, Clips = [new AnimationClip { Name = "rise", Length = Seconds, Loop = true, Bones = [.. tracks] }] };
    }

    private static BoneTrack Rise(string path, Vector3 start, float late, float size, float turn)
    {
        var (places, sizes) = (new Vector3[Steps + 1], new Vector3[Steps + 1]);
        for (var i = 0; i <= Steps; i++)
        {
            var part = (i / (float)Steps + late) % 1;
            var up = part * part * 0.35f + part * 0.65f;
            var sway = new Vector3(MathF.Sin(part * 21 + turn), 0, MathF.Cos(part * 17 + turn)) * (0.25f + part * 0.5f);
            places[i] = start + new Vector3(part * 5, up * Top, part * 3) + sway;
            // Lanterns grow out of the dark at the water and go out far above, so nobody sees them jump back.
            sizes[i] = new Vector3(size * Noise.Soft(part * 22 - 0.4f) * Noise.Soft((1 - part) * 9 - 0.2f));
        }
        return new BoneTrack { Path = path, Positions = places, Scales = sizes };
    }
}
