using System.Numerics;

namespace Workshop;

/// <summary>Things that levels add to a map, such as doors, a ladder or the mark of an exit.</summary>
public sealed class LevelThings : IRecipeBook
{
    private const float LeafWidth = KilnInside.StairsWidth / 2;

    public IEnumerable<Recipe> Recipes =>
    [
        Prop.Recipe("Doors/KilnDoor", () => Leaves(0), Seal),
        Prop.Recipe("Doors/OpenKilnDoor", () => Leaves(84)),
        Prop.Recipe("Doors/Barrier", Barrier),
        // Coarser forms would save next to nothing, and fray its ends.
        Prop.Recipe("Things/NewPlank", NewPlank, coarser: false),
        Prop.Recipe("Things/Ladder", Ladder),
        Prop.Recipe("Things/RingGate", RingGate),
        Prop.Recipe("Things/WayOut", () => Forms.Ring(1.25f, 0.12f, 20).Paint(Tints.Plaster), () =>
            Forms.Ring(1.05f, 0.16f, 20).Move(0, 0.03f, 0).Paint(Palette.Ember)),
    ];

    /// <param name="opening">Degrees by which the leaves have swung open, along z.</param>
    private static Shape Leaves(float opening)
    {
        const int Staves = 4;
        var staves = Enumerable.Range(0, Staves).Select(i =>
        {
            var height = 2.7f + 0.8f * MathF.Sqrt(i / (Staves - 1f));
            return Forms.Plank(LeafWidth / Staves - 0.03f, 0.28f, height).Turn(90, 0, 0).Move((i + 0.5f) * LeafWidth / Staves, height / 2, 0.14f)
                .Paint(Tints.Lighter(Tints.Sand, i % 2 * -0.15f - 0.15f)).Glaze(Palette.Plum, height - 0.6f, height - 2, 3);
        });
        var bands = new[] { 0.7f, 2.3f }.Select(height => Forms.Slab(LeafWidth - 0.1f, 0.22f, 0.4f).Move(LeafWidth / 2, height, 0).Paint(Tints.Soot));
        var left = Shape.Join([.. staves, .. bands]).Turn(0, -opening, 0).Move(-LeafWidth, 0, 0);
        return left + left.Scale(-1, 1, 1);
    }

    private static Shape Seal() =>
        (Forms.Ring(0.55f, 0.12f, 18).Turn(90, 0, 0).Paint(Palette.Ember) + Things.Flame().Scale(2, 2, 0.6f).Move(0, -0.15f, 0))
            .Move(0, 1.45f, -0.22f);

    /// <summary>Crossed boards and a line of flags, as wide as the bridge in the Shardlands.</summary>
    private static Shape Barrier()
    {
        const float Aside = 1.65f;
        var post = Forms.Rod(0.13f, 2.1f).Paint(Tints.Bark).Glaze(Palette.Plum, 1.9f, 1.3f, 4);
        var board = Forms.Plank(0.1f, 0.3f, 3.6f).Turn(0, 90, 0).Paint(Tints.Plaster);
        return Shape.Join(
            post.Move(-Aside, -0.1f, 0), post.Move(Aside, -0.1f, 0),
            board.Turn(0, 0, 15).Move(0, 0.95f, -0.14f), board.Turn(0, 0, -15).Move(0, 0.95f, -0.25f),
            Works.Flags(new Vector3(-Aside, 1.95f, 0), new Vector3(Aside, 1.95f, 0)));
    }

    /// <summary>Two posts beside the way to the ring in the Shardlands, with a chipped dish hung between them.</summary>
    private static Shape RingGate()
    {
        const float Aside = 1.6f, Height = 3.1f;
        var post = Forms.Rod(0.14f, Height).Paint(Tints.Bark).Glaze(Palette.Plum, Height - 0.1f, Height - 1.1f, 4);
        var dish = Wheel.Turn(Line.Edges(0.04f, (0, 0), (0.3f, 0.02f), (0.52f, 0.14f), (0.48f, 0.16f), (0, 0.06f)), 12).Turn(-90, 0, 0)
            .Paint(Tints.Plaster).Glaze(Palette.Ember, 0.2f, -0.2f, 5);
        return Shape.Join(post.Move(-Aside, 0, 0), post.Move(Aside, 0, 0), dish.Move(0, Height - 0.75f, 0),
            Works.Flags(new Vector3(-Aside, Height - 0.1f, 0), new Vector3(Aside, Height - 0.1f, 0)));
    }

    /// <summary>
    /// A plank across the bridge in the Shardlands, with the colours of the planks that lie beside the bridge at first.
    /// Dark wood below it is seen between neighbours, so that they do not look like one plate.
    /// </summary>
    private static Shape NewPlank() => Forms.Slab(3.7f, 0.12f, 0.6f).Paint(Tints.Lighter(Tints.Amber, 0.3f))
        + Forms.Slab(3.5f, 0.06f, 0.75f).Move(0, -0.02f, 0).Paint(Tints.Bark)
        + Shape.Join(new[] { -1.4f, 1.4f }.Select(aside => Forms.Slab(0.2f, 0.14f, 0.62f).Move(aside, 0.01f, 0).Glaze(Palette.Cobalt)));

    /// <summary>A ladder that leans along z, against the pillar in the Shardlands.</summary>
    private static Shape Ladder()
    {
        const float Length = 6.4f, Aside = 0.5f;
        var rail = Forms.Rod(0.08f, Length).Paint(Tints.Bark).Glaze(Palette.Celadon, Length - 0.3f, Length - 1.2f, 4);
        var rung = Forms.Rod(0.055f, 2 * Aside + 0.24f, 6).Move(0, -Aside - 0.12f, 0).Turn(0, 0, 90).Paint(Tints.Plaster);
        return Shape.Join(
            [rail.Move(-Aside, 0, 0), rail.Move(Aside, 0, 0), .. Enumerable.Range(1, 13).Select(i => rung.Move(0, i * 0.44f, 0))]).Turn(24, 0, 0);
    }
}
