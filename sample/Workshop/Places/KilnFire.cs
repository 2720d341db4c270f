using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>What shines on the Great Kiln when it burns, in parts that a cut-scene lights from the mouth up.</summary>
internal static class KilnFire
{
    private static readonly float[] _ventHeights = [6.8f, 12, 17.2f, 22.6f, 28.6f];
    private static readonly Color32 _whiteHeat = Color.Lerp(Palette.Cream, Palette.Ember, 0.3f);

    public static Model Make()
    {
        var wall = GreatKiln.Body();
        var root = new ModelNode("KilnFire");
        // It lies just before the dark in the arch, and covers it from all sides.
        var mouth = root.Add(Prop.Node("Mouth", Opening(2.72f, 1.35f).Scale(1, 1, 8), Prop.Glow));
        mouth.Position = new Vector3(0, 2.2f, -GreatKiln.Mouth - 0.1f);
        foreach (var (row, height) in _ventHeights.Index())
            root.Add(Vents(wall, row, height));
        root.Add(Prop.Node("Crown", Forms.Ring(4.3f, 1.3f, 20).Move(0, GreatKiln.Height, 0).Paint(_whiteHeat), Prop.Glow));
        return new Model { Root = root };
    }

    /// <summary>An upright oval that is hottest below its middle.</summary>
    private static Shape Opening(float radius, float stretch) => Wheel.Turn(Line.Ball(radius, 0.12f, 8), 18, 0).Turn(90, 0, 0).Scale(1, stretch, 1)
        .Paint(corner => Color.Lerp(_whiteHeat, Color.Lerp(Palette.Ember, Palette.Terracotta, 0.5f),
            Vector3.Distance(corner.Place, new Vector3(0, -0.5f * radius, 0)) / (radius * 1.5f)));

    /// <summary>A ring of spy holes with their halos, between two hoops.</summary>
    private static ModelNode Vents(Shape wall, int row, float height)
    {
        var (tree, halo, count) = (wall.ToTree(), Mesh.Quad(), 16 - 2 * row);
        var places = new List<(Vector3 Place, Vector3 Normal)>();
        for (var i = 0; i < count; i++)
        {
            var outwards = Vector3.Transform(-Vector3.UnitZ, Rotations.About(Vector3.UnitY, (i + (row + 1) % 2 * 0.5f) * 360 / count));
            var inwards = new Ray(new Vector3(0, height, 0) + outwards * 20, -outwards);
            if (tree.Meets(inwards, 20, out var distance, out var normal))
                places.Add((inwards.At(distance), Vector3.Normalize(normal)));
        }

        var holes = places.Select(hole => Opening(0.5f, 1.7f).Scale(1, 1, 5).Turn(Rotations.Look(hole.Normal)).Move(hole.Place));
        var node = Prop.Node($"Vents{row}", Shape.Join(holes), Prop.Glow);
        foreach (var (i, hole) in places.Index())
        {
            node.Add(new ModelNode($"Halo{row}_{i}")
            {
                Mesh = halo,
                Materials = [Prop.Shine],
                Position = hole.Place + hole.Normal * 0.5f,
                Rotation = Rotations.Look(-hole.Normal),
                Scale = new(5.5f),
            });
        }
        return node;
    }
}
