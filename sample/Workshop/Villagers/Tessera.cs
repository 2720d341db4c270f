/*
 * Describes the captain through Villager's overrides for poses and shapes. All the habit's frames
 * build on Rest, which keeps the key arm steady while the head, and later the left arm, move. Body
 * lays five rows of tiles over a plain pot by calling Tiles with a row number, a radius and a
 * height; the row number shifts both the places and the colours, so it should follow the order of
 * the rows.
 */
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>The captain: a straight urn in a coat of mosaic, with a crested helmet and the key of the Great Kiln for a halberd.</summary>
internal sealed class Tessera() : Villager(0.29f, 9)
{
    /// <summary>
    /// At the waist the tiles stand 0.237 from the axis, which gives each about 0.106 of the round,
    /// and a tile is about 0.105 wide. A count of 15 would make that row overlap.
    /// </summary>
    private const int TilesAround = 14;

    private static readonly Color32 _clay = Mix(Palette.Terracotta, Palette.Cream, 0.68f);
    private static readonly Color32 _gold = Mix(Palette.Ember, new Color32(255, 220, 90), 0.5f);
    /// <summary>
    /// Reads _gold, so it has to stay below it: static fields are set in the order they are
    /// written, and an earlier place would store an empty colour.
    /// </summary>
    private static readonly Color32[] _tiles = [Palette.Plum, Palette.Cream, Palette.Plum, _gold, Palette.Cobalt];

    protected override Pose Rest => new()
    {
        Hips = new(0, 0.005f, 0),
        Chest = new(-6, 0, 0),
        Head = new(3, 0, 0),
        ArmL = new(8, 4, 20),
        ElbowL = new(80, 0, 0),
        ArmR = new(14, 18, -22),
        ElbowR = new(78, 0, 0),
        FootL = new(0.02f, 0, 0),
        FootR = new(-0.02f, 0, 0),
        StepL = new(0, 26, 0),
        StepR = new(0, 26, 0),
        Face = new(0, 0.7f, 0),
    };

    /// <summary>Checks left, checks right, and reads her own report.</summary>
    protected override (float Time, Pose Pose)[] Habit =>
    [
        (0.25f, Rest with { Head = new(0, -50, 0) }),
        (0.8f, Rest with { Head = new(0, -52, 0) }),
        (1.1f, Rest with { Head = new(0, 50, 0) }),
        (1.6f, Rest with { Head = new(0, 52, 0) }),
        (2, Rest with { Head = new(20, -18, 0), ArmL = new(34, 0, 30), ElbowL = new(84, 0, 0) }),
        (2.9f, Rest with { Head = new(24, -10, 0), ArmL = new(34, 0, 30), ElbowL = new(86, 0, 0), Face = new(0.3f, 1, 0) }),
    ];

    /// <summary>
    /// Rows rise by 0.11, a little more than a tile's height, and the step at 0.82 is left for the
    /// belt. Each radius follows the pot's outline at its height, so reshape them together.
    /// </summary>
    protected override Shape Body => OnTrunk(
        Pot((0, 0.44f), (0.27f, 0.44f), (0.25f, 0.62f), (0.22f, 0.8f), (0.265f, 1.02f), (0.25f, 1.19f), (0.13f, 1.29f), (0, 1.33f))
            .Glaze(Palette.Plum),
        Tiles(0, 0.285f, 0.49f), Tiles(1, 0.268f, 0.6f), Tiles(2, 0.245f, 0.71f), Tiles(3, 0.255f, 0.93f), Tiles(4, 0.275f, 1.04f),
        Forms.Ring(0.125f, 0.07f).Move(0, 1.3f, 0).Glaze(_gold),
        Forms.Ring(0.23f, 0.07f).Move(0, 0.82f, 0).Paint(Palette.Ink),
        Ball(0.055f, 0.04f).Turn(90, 0, 0).Move(0, 0.82f, 0.265f).Glaze(_gold),
        Both(side => Pot((0.14f, -0.03f), (0.13f, 0.04f), (0.07f, 0.09f), (0, 0.1f)).Turn(0, 0, side * -22).Move(side * 0.3f, 1.19f, 0).Glaze(_gold)))
        + new Limbs(Rig, _clay, Palette.Plum, 0.95f, -0.2f).All();

    protected override Shape Face => Heads.Face(Rig, _clay, Palette.Ink, lashes: true);

    /// <summary>
    /// Feathers are lifted 0.29 and then turned from 54 to -54 degrees in steps of 18, with the
    /// fourth upright. They begin at 0.14, inside the helmet, which hides their roots.
    /// </summary>
    protected override Shape Hair => Shape.Join(
        Heads.Cap(Palette.Ink, 0),
        (Pot((0.2f, 0), (0.265f, -0.01f), (0.24f, 0.04f), (0.205f, 0.135f), (0.11f, 0.2f), (0, 0.21f)).Glaze(_gold)
            + Shape.Join(Enumerable.Range(0, 7).Select(i =>
                Ball(0.06f, 0.3f).Scale(1, 1, 0.7f).Move(0, 0.29f, 0).Turn(-8, 0, 54 - i * 18).Glaze(Palette.Plum))))
            .Turn(-10, 0, 0).Move(0, 0.29f, -0.005f));

    /// <summary>
    /// The shaft ends at 1.85 - 0.95 = 0.9, where the large ring's lower edge meets it. Each bit is
    /// shifted by half its length, 0.11 of 0.22 and 0.085 of 0.17, so it starts at the shaft's
    /// middle. The tablet's cream sheet rises just 0.0005 above the clay, and a thinner one would
    /// vanish.
    /// </summary>
    protected override Shape Tools =>
        Held("R", Shape.Join(
            Forms.Rod(0.03f, 1.85f).Move(0, -0.95f, 0),
            Forms.Ring(0.16f, 0.075f).Turn(90, 0, 0).Move(0, 1.04f, 0),
            Forms.Ring(0.05f, 0.05f, 8).Move(0, 0.82f, 0),
            Forms.Plank(0.05f, 0.09f, 0.22f).Turn(0, 90, 0).Move(0.11f, -0.74f, 0),
            Forms.Plank(0.05f, 0.09f, 0.17f).Turn(0, 90, 0).Move(0.085f, -0.57f, 0)).Glaze(_gold))
        + Held("L", (Forms.Plank(0.24f, 0.025f, 0.32f).Paint(Palette.Terracotta)
            + Forms.Plank(0.19f, 0.01f, 0.25f).Move(0, 0.008f, 0).Paint(Palette.Cream))
            .Turn(-40, 0, 0).Move(0.04f, 0.09f, 0.06f));

    /// <summary>
    /// A wheel of four sides is a square: 45 degrees sets its edges level and 90 makes it face
    /// outward. Odd rows shift by half a step, 12.9 degrees, like bricks, and each row starts two
    /// colours further on, so row 1 begins with the third. Since 14 is not a multiple of 5, the
    /// colour run breaks off where the round closes.
    /// </summary>
    private static Shape Tiles(int row, float radius, float height) => Shape.Join(Enumerable.Range(0, TilesAround).Select(i =>
        Wheel.Turn([new(0.074f, 0), new(0.06f, 0.016f), new(0, 0.016f)], 4, 0).Turn(0, 45, 0).Turn(90, 0, 0).Move(0, height, radius - 0.008f)
            .Turn(0, (i + row * 0.5f) * 360 / TilesAround, 0).Glaze(_tiles[(i + row * 2) % _tiles.Length])));
}
