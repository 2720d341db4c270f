/*
 * Builds the drawn and the solid shapes of the kiln's rooms for the methods that put the models
 * and the small map together. Directions are degrees from straight ahead, and Room.Stand turns a
 * thing and moves it to its place. The tables of heaps, racks and jars feed both Blocks, for
 * collisions, and the furnishing of the rooms. CoursesAt likewise gives one height of wall to both
 * Wall and SolidWall, so that what is seen and what is solid change together. Random numbers come
 * from fixed seeds, so the order of the draws settles how things look.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The three rooms, the stairs between them, and what stands there.</summary>
internal static partial class KilnInside
{
    private const float BrickLength = 1.45f, BrickHeight = 0.56f;
    private const float HearthRadius = 3.4f;

    private static readonly (float Turn, float Size)[] _ashHeaps = [(-122, 1.9f), (-92, 2.5f), (-56, 1.7f), (58, 2.3f), (84, 1.6f), (118, 2.1f)];
    private static readonly float[] _racks = [-124, -104, -84, -64, -44, 44, 64, 84, 104, 124];

    /// <summary>Jars by their direction and size. Those on the camera's side are too low to hide anybody.</summary>
    private static readonly (float Turn, float Size)[] _jars =
        [(-132, 1.1f), (-112, 1.4f), (-68, 2.4f), (-50, 3), (50, 2.4f), (68, 3), (112, 1.4f), (132, 1.1f)];

    /// <summary>
    /// Obstacles that Solids joins to the walkable floor. Distances from the edge are written here
    /// again, not shared with the methods that draw the things, so both must be changed together:
    /// jars, for one, stand 2 from the edge here and in FiringRoom.
    /// </summary>
    private static IEnumerable<Shape> Blocks() =>
    [
        .. _rooms.SelectMany(BraziersOf).Select(Prop.Stump(0.6f)().Move),
        .. _ashHeaps.Select(heap => _ash.Stand(Prop.Stump(heap.Size * 0.85f)(), heap.Turn, _ash.Radius - 1.8f)),
        .. _racks.Select(turn => _shelves.Stand(Prop.Bar(4.2f, 1.6f)(), turn, _shelves.Radius - 1.5f)),
        .. _jars.Select(jar => _firing.Stand(Prop.Stump(jar.Size * 0.45f)(), jar.Turn, _firing.Radius - 2)),
        _firing.Stand(Prop.Bar(11, 3)(), 0, _firing.Radius - 1.6f),
    ];

    /// <summary>Rings of flagstones, with a pattern for each room.</summary>
    private static Shape Floor(Room room)
    {
        var (rings, chance) = ((int)room.Radius, new Random(3));
        // The middle 0.6 is left for the small disc joined in below. In the ash room 12 rings
        // share the other 11.4, so each is 0.95 wide.
        var width = (room.Radius - 0.6f) / rings;
        // Rings count from 0 at the middle. The ash room gets wood in rings 2 and 7; the shelf
        // room gets celadon in ring 2 and in every other stone of ring 7; the firing room gets
        // terracotta in rings 1, 7 and 13 and in every third stone of ring 10.
        Color32 ColorOf(int ring, int stone) => Tints.Lighter(
            room == _ash ? ring % 5 == 2 ? Tints.Wood : Palette.Ash
            : room == _shelves ? ring == 2 || (ring == 7 && stone % 2 == 0) ? Palette.Celadon : Tints.Stone
            : ring % 6 == 1 || (ring == 10 && stone % 3 == 0) ? Palette.Terracotta : Tints.Sand,
            chance.NextSingle() * 0.26f - 0.24f);
        var stones = Enumerable.Range(0, rings).Select(ring =>
            Works.Flagstones(0.6f + ring * width, 0.6f + (ring + 1) * width, 6 + ring * 4, stone => ColorOf(ring, stone), ring * 0.37f));
        // Lies 0.04 below the floor, to show as dark joints between the stones.
        var bed = Wheel.Turn([new(room.Radius, -0.04f), new(0, -0.04f)], 32, 0).Paint(Tints.Lighter(Tints.Soot, 0.15f));
        return Shape.Join([bed, Wheel.Turn([new(0.56f, 0), new(0, 0)], 10, 0).Paint(Palette.Terracotta), .. stones]).Move(room.Middle);
    }

    /// <summary>The bowl that holds a room above the coals.</summary>
    private static Shape Plinth(Room room)
    {
        // Depth is negative, as it is measured from the room's floor: -1 - 4 = -5 for the ash
        // room. The bowl starts half a unit lower still, so that its foot is sunk in the coals.
        var (radius, depth) = (room.Radius, CoalBed - room.Middle.Y);
        return Wheel.Turn(Line.Curve(2, (radius * 0.8f, depth - 0.5f), (radius * 0.84f, depth * 0.6f),
            (radius + 0.3f, -1.6f), (radius + 0.9f, -0.4f), (radius + 0.6f, -0.06f), (radius - 0.2f, -0.08f)), 32, 0.005f)
            .Paint(Tints.Brick).Glaze(Tints.Sand, -0.6f, -3.4f, 40).Move(room.Middle);
    }

    /// <summary>The room's wall in rows of bricks: two at the ends, many at the sides, and most behind the King.</summary>
    private static Shape Wall(Room room)
    {
        // Upper limit of the loop; rows above it would be dropped. If both noises reach 1,
        // CoursesAt gives 1.6 + 15 + 1.3 = 17.9 behind the King, which just fits, so a higher wall
        // needs a higher limit.
        const int MostCourses = 18;
        var (count, chance, bricks) = (BricksAround(room), new Random(8), new List<Shape>());
        var brick = Forms.Plank(0.9f, BrickHeight - 0.04f, BrickLength - 0.02f).Turn(0, 90, 0);
        for (var i = 0; i < count * MostCourses; i++)
        {
            var course = i / count;
            // Odd rows are shifted by half a brick, so that joints do not line up. With 51 bricks
            // around, i = 52 is brick 1 of row 1, at 1.5 * 360 / 51, about 10.6 degrees.
            var turn = (i % count + course % 2 * 0.5f) * 360 / count;
            // A height of 1.6 lets rows 0 and 1 stand, and 0 leaves the way to the stairs open.
            // Skipped bricks draw no random numbers, so a change of height also changes the
            // colours of the bricks after it.
            if (course >= CoursesAt(room, turn))
                continue;
            var color = Color.Lerp(Tints.Brick, chance.Next(9) == 0 ? Tints.Sand : chance.Next(2) == 0
                ? Palette.Terracotta
                : Tints.Soot, chance.NextSingle() * 0.6f);
            bricks.Add(room.Stand(
                brick.Paint(color).Move(0, (course + 1) * BrickHeight - 0.05f, chance.NextSingle() * 0.12f), turn, room.Radius - 0.1f));
        }
        return Shape.Join(bricks);
    }

    /// <summary>The room's wall in blocks, for collisions.</summary>
    private static Shape SolidWall(Room room)
    {
        var count = BricksAround(room);
        return Shape.Join(Enumerable.Range(0, count).Select(i => i * 360f / count).Where(turn => CoursesAt(room, turn) > 0).Select(turn =>
        {
            // Rounds up as Wall does in effect: 1.6 gives two rows, 1.12 high. One block from the
            // floor up stands for a whole column of bricks.
            var height = MathF.Ceiling(CoursesAt(room, turn)) * BrickHeight;
            return room.Stand(Forms.Slab(BrickLength, height, 0.9f).Move(0, height, 0), turn, room.Radius - 0.1f);
        }));
    }

    /// <summary>
    /// Cuts off the fraction: 51.99 becomes 51 in the ash room, and the bricks are then spread
    /// evenly over the full turn.
    /// </summary>
    private static int BricksAround(Room room) => (int)(MathF.Tau * room.Radius / BrickLength);

    /// <summary>Rows of bricks in this direction; 0 at the stairs.</summary>
    private static float CoursesAt(Room room, float turn)
    {
        // Measured where the bricks stand. The opening reaches 2.3 + 0.9 = 3.2 to each side of the
        // middle line. The first room has none behind and the last none ahead, since no stairs
        // lead there.
        var place = room.At(turn, room.Radius - 0.1f) - room.Middle;
        if (Math.Abs(place.X) < StairsWidth / 2 + 0.9f && (place.Z > 0 ? room != _firing : room != _ash))
            return 0;
        var (aside, ahead) = (Math.Abs(place.X) / room.Radius, place.Z / room.Radius);
        // In the firing room the wall rises from front to back, starting where ahead is -0.45. In
        // the others it rises towards the sides, starting at 0.45 of the radius, a little sooner
        // in the far half.
        var height = room == _firing ? 15 * Noise.Soft((ahead + 0.45f) / 1.4f) : 6 * Noise.Soft((aside - 0.45f + ahead * 0.15f) / 0.45f);
        // The noise is scaled by the height, up to 1.3, so it fades out where the wall is lowest
        // and the two rows there stay even.
        return 1.6f + height + Math.Min(height, 1.3f) * Noise.At(place.X * 0.5f, place.Z * 0.5f, 4);
    }

    /// <summary>
    /// Drawn stairs only; Solids makes its own ramps and landings from the same Flights. The planks
    /// bridge the gap between each end of a flight and the room's floor.
    /// </summary>
    private static Shape Stairs() => Shape.Join(Flights.SelectMany(flight => new[]
    {
        Works.Steps(flight.Foot, flight.Top, StairsWidth + 0.6f, Tints.Stone),
        Forms.Plank(StairsWidth + 0.6f, 1, 1.5f).Move(flight.Foot + new Vector3(0, 0.02f, -0.7f)).Paint(Tints.Stone),
        Forms.Plank(StairsWidth + 0.6f, 1, 1.5f).Move(flight.Top + new Vector3(0, 0.02f, 0.7f)).Paint(Tints.Stone),
        Works.Posts(flight.Foot, flight.Top, StairsWidth + 0.4f, 1.1f),
    }));

    /// <summary>The stairs with a pair of pillars at each end; the doors hang between those at the foot.</summary>
    private static ModelNode Stairways()
    {
        // Height must be above 1.75, or the point at height * 0.6 would lie above the one at
        // height - 0.7 and the outline would fold back. The lower pair, at 2, has 1.2 and 1.3
        // there.
        Shape Pillars(Vector3 place, float height)
        {
            var pillar = Wheel.Turn(Line.Curve(2, (0.8f, -0.2f), (0.74f, 0.3f), (0.56f, 0.6f), (0.62f, height * 0.6f),
                (0.44f, height - 0.7f), (0.74f, height - 0.3f), (0.7f, height), (0, height - 0.15f)), 12)
                .Paint(Palette.Terracotta).Glaze(Tints.Plaster, height - 0.5f, height * 0.35f);
            return pillar.Move(place + new Vector3(StairsWidth / 2 + 0.55f, 0, 0)) + pillar.Move(place - new Vector3(StairsWidth / 2 + 0.55f, 0, 0));
        }
        var pillars = _rooms.Zip(_rooms[1..], (from, to) => Pillars(from.Exit, 3.9f) + Pillars(to.Entrance, 2));
        // Gloom measures distances to the braziers, so it needs shapes that already stand in their
        // final places.
        return Prop.Node("Stairs", Gloom(SkyLight.Fall(Shape.Join([Stairs(), .. pillars]), 1)), Prop.Clay);
    }

    /// <summary>Heaps of ash, with what was swept up in them and what it was swept with.</summary>
    private static Shape AshRoom()
    {
        // Shared by the pots and the litter. The heaps are made lazily, when the list at the end
        // is filled, so going through them twice would draw different pots.
        var chance = new Random(12);
        var heaps = _ashHeaps.Select(heap =>
        {
            var ash = Wheel.Turn(Line.Curve(2, (1.15f, -0.02f), (0.85f, 0.14f), (0.45f, 0.56f), (0.16f, 0.76f), (0, 0.78f)), 14, 0.08f)
                .Scale(heap.Size).Paint(Tints.Stone);
            // Each pot is tipped, moved off the heap's middle to the side away from the wall, and
            // only then swung round it. The three fan out from about -70, -8 and 54 degrees.
            var pots = Enumerable.Range(0, 3).Select(i =>
                WheelHouse.Pot(chance).Turn(-35 - chance.Next(40), 0, 0).Move(0, 0.2f, -heap.Size * 0.66f).Turn(0, i * 62 - 70 + chance.Next(20), 0));
            return _ash.Stand(Shape.Join([ash, .. pots]), heap.Turn, _ash.Radius - 1.8f);
        });
        var broom = Forms.Rod(0.07f, 3.4f).Move(0, 0.8f, 0).Paint(Tints.Wood)
            + Wheel.Turn(Line.Edges(0.04f, (0, 0), (0.5f, 0), (0.2f, 0.8f), (0.14f, 1.1f), (0, 1.1f)), 9, 0.1f).Scale(1, 1, 0.5f).Paint(Tints.Amber);
        return Shape.Join([.. heaps, _ash.Stand(broom.Turn(16, 0, 0), -72, _ash.Radius - 1.7f),
            _ash.Stand(broom.Turn(18, 0, 6), 102, _ash.Radius - 1.8f), Litter(_ash, chance)]);
    }

    /// <summary>Racks of pots that have waited eleven years for their fire.</summary>
    private static Shape ShelfRoom()
    {
        const int Boards = 3, PotsOnBoard = 4;
        const float Between = 1.35f;
        var chance = new Random(21);
        var post = Forms.Rod(0.13f, Boards * Between).Paint(Tints.Soot);
        // Called anew for each row of each rack, so no board is copied. About one pot in seven is
        // left out, and four places at -1.26, -0.42, 0.42 and 1.26 keep the row centred.
        Shape Board(int row) => Shape.Join([
            Forms.Plank(1.2f, 0.16f, 3.7f).Turn(0, 90, 0).Paint(Tints.Plaster),
            .. Enumerable.Range(0, PotsOnBoard).Where(_ => chance.Next(7) > 0)
                .Select(i => WheelHouse.Pot(chance).Scale(0.7f + chance.NextSingle() * 0.22f).Move(i * 0.84f - 1.26f, 0, -0.1f)),
        ]).Move(0, 0.4f + row * Between, 0);
        var racks = _racks.Select(turn =>
            _shelves.Stand(Shape.Join([post.Move(-1.8f, 0, -0.45f), post.Move(1.8f, 0, -0.45f), .. Enumerable.Range(0, Boards).Select(Board)]), turn,
                _shelves.Radius - 1.4f));
        return Shape.Join([.. racks, Litter(_shelves, chance)]);
    }

    /// <summary>The hearth that the King sits on, the firebox behind him, and jars along the wall.</summary>
    private static Shape FiringRoom()
    {
        const int ArchStones = 13;
        Color32[] glazes = [Palette.Cobalt, Palette.Celadon, Palette.Plum];
        var jars = _jars.Select((jar, i) =>
            _firing.Stand(Things.Jar(Tints.Plaster, glazes[i % glazes.Length]).Scale(jar.Size), jar.Turn, _firing.Radius - 2));
        var hearth = Wheel.Turn([new(HearthRadius, 0.02f), new(HearthRadius / 2, 0.02f), new(0, 0.02f)], 24, 0).Paint(Tints.Soot)
            + Works.Flagstones(HearthRadius, HearthRadius + 0.6f, 22, _ => Tints.Brick).Move(0, 0.03f, 0);
        // Moved up before it is turned, so that the turn swings each stone along the arch, from
        // -86.4 to 86.4 degrees. An odd number of stones puts one at the top.
        var arch = Enumerable.Range(0, ArchStones).Select(i => Forms.Plank(1, 1.3f, 2.4f).Move(0, 4.9f, 0).Turn(0, 0, (i - ArchStones / 2) * 14.4f)
            .Paint(i % 2 == 0 ? Tints.Plaster : Palette.Terracotta));
        var dark = Wheel.Turn([new(3.8f, 0), new(0, 0)], 20, 0).Turn(-90, 0, 0).Keep(place => place.Y + 0.4f).Move(0, 0, 0.5f).Paint(Palette.Ink);
        var firebox = Shape.Join([dark, .. arch]).Scale(1, 1.2f, 1).Move(0, 0.3f, 0);
        // HearthCoals moves itself to the hearth, while the hearth is built around the origin and
        // has to be moved here.
        return Shape.Join([.. jars, hearth.Move(_hearth), HearthCoals(150, glow: false),
            _firing.Stand(firebox, 0, _firing.Radius - 1.9f), Litter(_firing, new Random(5))]);
    }

    /// <summary>Chips of glaze, most of them along the wall.</summary>
    private static Shape Litter(Room room, Random chance)
    {
        Color32[] glazes = [Palette.Cobalt, Tints.Plaster, Palette.Terracotta, Palette.Celadon, Tints.Soot];
        // The fourth root pushes chips outwards: a draw of 0.5 already lands at 0.84 of the way to
        // the limit, which is 1 short of the room's edge.
        return Shape.Join(Enumerable.Range(0, 130).Select(i => room.Stand(
            Growth.Chip(chance, glazes[i % glazes.Length], 3).Scale(1.4f).Turn(0, chance.Next(360), 0),
            chance.Next(360), (room.Radius - 1) * MathF.Pow(chance.NextSingle(), 0.25f))));
    }

    private static Shape HearthCoals(int count, bool glow)
    {
        var chance = new Random(6);
        // The square root spreads coals evenly over the disc, as area grows with the square of the
        // distance. Of 14 coals the first lies 0.59 from the middle and the last 3.04, inside the
        // hearth's 3.4.
        return Shape.Join(Enumerable.Range(0, count).Select(i =>
            Coal(chance, glow ? 0.19f : 0.24f, glow).Move(0, 0.03f, (HearthRadius - 0.3f) * MathF.Sqrt((i + 0.5f) / count))
                .Turn(0, i * Wheel.GoldenTurn, 0))).Move(_hearth);
    }

    private static Shape FireboxCoals(int count)
    {
        var chance = new Random(9);
        // Spread 3 to each side, and from 1 before the firebox's place to 0.2 behind it. The
        // firebox lies straight ahead, so no turn is needed.
        return Shape.Join(Enumerable.Range(0, count)
            .Select(_ => Coal(chance, 0.4f, glows: true).Move(chance.NextSingle() * 6 - 3, 0.1f, chance.NextSingle() * 1.2f - 1)))
            .Move(_firing.At(0, _firing.Radius - 1.9f));
    }

    /// <summary>
    /// Seven flames, tallest in the middle, with odd ones 0.4 nearer to the room. The remainder
    /// keeps its sign, so the two sides differ: i = 3 gives a height scale of 5.1, and i = -3 gives
    /// 3.5.
    /// </summary>
    private static Shape Flames() => _firing.Stand(
        Shape.Join(Enumerable.Range(-3, 7).Select(
            i => Things.Flame().Move(0, 0.12f, 0).Scale(5, 10 - Math.Abs(i) * 1.9f + i % 2 * 0.8f, 2).Move(i * 0.85f, 0, Math.Abs(i) % 2 * -0.4f))),
        0, _firing.Radius - 1.9f);
}
