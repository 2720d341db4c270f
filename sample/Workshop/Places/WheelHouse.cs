/*
 * Builds the room from turned clay shapes and gives it one looping clip. Make first gathers the
 * furniture and the wheels, because SkyLight.Fall lights each part with the others around it, and
 * Gloom then darkens the room and its furniture. The stones are nodes of their own so that the
 * clip can turn them, while the heads above stay still. Pane, Frame and Beam all take their place
 * from Window.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Wheel House: a room like the inside of a pot, where people stand on wheels before their first day.</summary>
/// <remarks>People face z; the window is high up on their left.</remarks>
internal static class WheelHouse
{
    /// <summary>
    /// Height of the head's top at its middle. It must stay above 0.41, the height of the head's
    /// rim.
    /// </summary>
    public const float WheelHeight = 0.42f;
    public const float BetweenWheels = 2.5f;

    private const float Radius = 8.5f;

    /// <summary>
    /// The index ties a place to its node and its track in the clip; index 1, the middle wheel,
    /// turns against the other two.
    /// </summary>
    private static readonly Vector3[] _wheels = [new(-BetweenWheels, 0, -0.9f), Vector3.Zero, new(BetweenWheels, 0, -0.9f)];

    /// <summary>
    /// This point lies about 7.2 from the room's axis, where the wall is about 7.9 away. The wall
    /// has no opening, so pane and frame simply stand in front of it.
    /// </summary>
    public static readonly Vector3 Window = new(-6.2f, 5.3f, -3.6f);

    public static Model Make()
    {
        var root = new ModelNode("WheelHouse");
        var things = Shape.Join(Shelves(), Benches(), Frame());
        var wheels = Shape.Join(PlaceWheels(Stone() + Head()));
        root.Add(Prop.Node("Room", Gloom(SkyLight.Fall(Room(), 3, things + wheels)), Prop.Clay));
        root.Add(Prop.Node("Things", Gloom(SkyLight.Fall(things, 1, Room() + wheels)), Prop.Clay));
        // The heads go without Gloom, which would hardly touch them: its light is still about 0.96
        // at the outer wheels.
        root.Add(Prop.Node("Heads", SkyLight.Fall(Shape.Join(PlaceWheels(Head())), 1, wheels), Prop.Clay));
        // The three nodes share one mesh, which stays at the origin so that each stone turns about
        // its own axis.
        var stone = SkyLight.Fall(Stone(), 1, Head() + Floor()).ToMesh("stone");
        // The names must match the paths in Turning, or the clip finds no stones.
        for (var i = 0; i < _wheels.Length; i++)
            root.Add(new ModelNode($"Stone{i}") { Mesh = stone, Materials = [Prop.Clay], Position = _wheels[i] });
        // Painting comes after the move, so the height is taken from Window.Y. The colour is pure
        // Ember 1.2 below the middle and pure Cream from 0.8 above it.
        root.Add(Prop.Node("Pane", AtWindow(Wheel.Turn(Line.Ball(1.25f, 0.1f, 5), 20, 0).Turn(90, 0, 0))
            .Paint(corner => Color.Lerp(Palette.Ember, Palette.Cream, (corner.Place.Y - Window.Y) / 2 + 0.6f)), Prop.Glow));
        root.Add(Prop.Node("Beam", Beam(), "Assets/Res/Materials/Beam.mat"));
        // The clip's nine keys are 45 degrees apart, so the last stands at 360, the same pose as
        // the first, and the loop closes without a jump.
        return new Model { Root = root, Clips = [Turning] };
    }

    /// <summary>The stones below keep turning. The heads, on which people stand, do not.</summary>
    private static AnimationClip Turning => new()
    {
        Name = "turn",
        Length = 30,
        Loop = true,
        Bones =
        [
            .. _wheels.Select((_, i) => new BoneTrack
            {
                Path = $"Stone{i}",
                Rotations = [.. Enumerable.Range(0, 9).Select(step => Rotations.About(Vector3.UnitY, step * (i == 1 ? 45 : -45)))],
            }),
        ],
    };

    /// <summary>Darkens the room towards its walls, which get little light.</summary>
    private static Shape Gloom(Shape shape) => shape.Change(corner =>
    {
        // Light is full up to 2.55 from this point near the middle wheel, and sinks to its least,
        // 0.3, at a distance of 8.5.
        var light = Math.Clamp(1.3f - Vector3.Distance(corner.Place, new Vector3(0, 0.8f, 0.5f)) / Radius, 0.3f, 1);
        var clay = Color.Lerp(Palette.Ink, corner.Clay, 0.35f + 0.65f * light);
        var glaze = (Color32)Color.Lerp(Palette.Ink, corner.Glaze, 0.35f + 0.65f * light);
        // The clay's alpha carries light, so it's dimmed as well, on top of what SkyLight.Fall
        // left there. The glaze's alpha decides how far the glaze reaches, so it's kept.
        return corner with { Clay = clay with { A = corner.Clay.A / 255f * light }, Glaze = glaze with { A = corner.Glaze.A } };
    });

    private static Shape Room()
    {
        // The line climbs from the floor to the axis at 9.5, which closes the ceiling. The wall is
        // seen from within, so it is turned inside out, before the floor joins it, which needs no
        // such turn.
        var wall = Wheel.Turn(Line.Curve(3, (Radius * 0.98f, 0), (Radius, 2.2f), (Radius * 0.93f, 5.2f), (Radius * 0.66f, 7.8f),
            (Radius * 0.3f, 9.2f), (0, 9.5f)), 28, 0.02f)
            .Paint(Palette.Terracotta).Glaze(Palette.Cream, 8.4f, 3.4f, 24).InsideOut();
        return wall + Floor();
    }

    /// <summary>Rings of tiles with a groove between them.</summary>
    private static Shape Floor()
    {
        // Each ring gives a sunken edge, a raised edge and a flat top. Ring 0 has its points at
        // 8.5, 8.47 and 7.75, and ring 1 starts sunken at 7.72, which makes the groove.
        var line = Enumerable.Range(0, 11).SelectMany(ring =>
        {
            var edge = Radius - ring * 0.78f;
            return new Vector2[] { new(edge, -0.03f), new(edge - 0.03f, 0), new(edge - 0.75f, 0) };
        });
        // The colour goes by the ring's number, and every third ring, from the outermost on, has
        // less ash. The added 0.001 keeps a corner on a ring's outer edge in that ring when
        // rounding puts it a hair too far out.
        return Wheel.Turn([.. line, new(0, 0)], 30, 0.004f)
            .Paint(corner => Color.Lerp(
                Palette.Terracotta, Palette.Ash, (int)((Radius - corner.Place.Length()) / 0.78f + 0.001f) % 3 == 0 ? 0.35f : 0.75f));
    }

    private static IEnumerable<Shape> PlaceWheels(Shape wheel) => _wheels.Select(wheel.Move);

    /// <summary>
    /// Six cobalt studs, 60 degrees apart, make the turning visible on an otherwise plain round
    /// stone.
    /// </summary>
    private static Shape Stone() => Wheel.Turn(Line.Edges(0.04f, (0, 0.04f), (1.05f, 0.04f), (1.1f, 0.16f), (0, 0.18f)), 20).Paint(Palette.Ash)
        + Shape.Join(Enumerable.Range(0, 6).Select(i =>
            Wheel.Turn(Line.Ball(0.07f, 0.04f, 3), 7).Move(0.93f, 0.175f, 0).Turn(0, i * 60, 0).Glaze(Palette.Cobalt)));

    private static Shape Head()
    {
        // The neck starts at 0.14, below the stone's top, and ends at 0.34, above the head's
        // underside at 0.32, so no gap shows at either end.
        var neck = Wheel.Turn(Line.Curve(1, (0.5f, 0.14f), (0.32f, 0.2f), (0.34f, 0.3f), (0.64f, 0.34f)), 16).Paint(Palette.Terracotta);
        var head = Wheel.Turn(Line.Edges(0.025f, (0, 0.32f), (0.78f, 0.32f), (0.82f, 0.41f), (0, WheelHeight)), 22)
            .Paint(Palette.Terracotta).Glaze(Palette.Celadon, 0.41f, 0.32f, 12);
        return neck + head;
    }

    /// <summary>Rows of pots that wait for their fire.</summary>
    private static Shape Shelves()
    {
        var chance = new Random(31);
        var parts = new List<Shape>();
        for (var side = -4; side <= 4; side++)
        {
            for (var row = 0; row < 3; row++)
            {
                // The nine columns run from turn 112 to 248, behind people who face z. At a radius
                // of 7.9, 17 degrees are about 2.35 wide, just enough for a shelf of 2.25.
                var (turn, height) = (180 + side * 17f, 1.15f + row * 1.15f);
                if (side <= -3 && row == 2)
                    continue;
                var shelf = Forms.Plank(0.6f, 0.1f, 2.25f).Turn(0, 90, 0).Paint(Palette.Ink);
                // These pots are drawn from chance only when Shape.Join reads them. A second
                // reading would give different pots and shift the ones that follow.
                var pots = Enumerable.Range(0, 4)
                    .Select(i => Pot(chance).Scale(0.42f + chance.NextSingle() * 0.22f)
                        .Move(-0.84f + i * 0.55f + chance.NextSingle() * 0.08f, 0, 0));
                // The shelf already lies across z, so moving it out along z and then turning it
                // sets its back to the wall. Higher rows sit slightly further in.
                parts.Add((shelf + Shape.Join(pots)).Move(0, height, Radius * (0.93f - row * 0.012f)).Turn(0, turn, 0));
            }
        }
        return Shape.Join(parts);
    }

    public static Shape Pot(Random chance)
    {
        Color32[] clays = [Palette.Terracotta, Palette.Ash, Palette.Cream],
            glazes = [Palette.Celadon, Palette.Cobalt, Palette.Ember, Palette.Plum, Palette.Ash];
        // The limits 3 and 5 are the lengths of the two lists. Every pot takes three draws here,
        // whatever its kind, so the kind doesn't disturb the caller's later draws.
        var (clay, glaze) = (clays[chance.Next(3)], glazes[chance.Next(5)]);
        // The bowl's line turns back down inside its rim to 0.1 above the base, which makes it
        // hollow.
        return chance.Next(3) switch
        {
            0 => Things.Jar(clay, glaze),
            1 => Wheel.Turn(Line.Curve(2, (0, 0), (0.22f, 0), (0.5f, 0.34f), (0.55f, 0.5f), (0.46f, 0.44f), (0, 0.1f)), 11).Paint(clay)
                .Glaze(glaze, 0.46f, 0.05f),
            _ => Wheel.Turn(Line.Curve(2, (0, 0), (0.25f, 0), (0.3f, 0.35f), (0.12f, 0.85f), (0.11f, 1.1f), (0.19f, 1.25f), (0, 1.1f)), 11)
                .Paint(clay).Glaze(glaze, 0.9f, 0.2f),
        };
    }

    /// <summary>
    /// Scaling comes before moving, so the places are in the room's own units.
    /// </summary>
    private static Shape Benches() => Shape.Join(
        Things.PottersWheel().Scale(0.9f).Move(5.6f, 0, -1.2f),
        Things.Jar(Palette.Terracotta, Palette.Celadon).Scale(1.2f).Move(-5.4f, 0, -0.6f),
        Things.Jar(Palette.Cream, Palette.Cobalt).Scale(0.8f).Move(-4.7f, 0, -1.4f),
        Wheel.Turn(Line.Ball(0.5f, 0.6f, 6), 11, 0.1f).Move(5.2f, 0.2f, -3.2f).Glaze(Palette.Ash),
        Wheel.Turn(Line.Ball(0.38f, 0.5f, 6), 10, 0.1f).Move(4.5f, 0.16f, -3.5f).Glaze(Palette.Ash));

    private static Shape Frame()
    {
        // Pulling the bar down by half its length centres it, so that its copy, turned by 90
        // degrees, crosses it in the middle. The 0.06 along z sets both towards the room.
        var bar = Forms.Rod(0.05f, 2.6f).Move(0, -1.3f, 0.06f);
        return AtWindow(Shape.Join(Forms.Ring(1.3f, 0.34f, 22).Turn(90, 0, 0), bar, bar.Turn(0, 0, 90))).Paint(Palette.Ash);
    }

    /// <summary>Moves a shape that stands upright at the origin to the window, where it faces into the room.</summary>
    private static Shape AtWindow(Shape shape) =>
        shape.Turn(Rotations.Look(new Vector3(0, 2.2f, 0) - Window)).Move(Window);

    /// <summary>Light in the dusty air: bright at the window, nothing at the floor.</summary>
    private static Shape Beam()
    {
        // The beam runs from the window to a point just above the floor beside the middle wheel,
        // about 8.9 long.
        var way = new Vector3(0.2f, 0.2f, 0) - Window;
        var rod = Wheel.Turn([new(1.1f, 0), new(1.25f, 0.25f), new(1.45f, 0.5f), new(1.65f, 0.75f), new(1.85f, 1)], 20, 0);
        // The alpha is set before the beam is tilted, while Y still measures the way from the
        // window. It is 255 at the window, about 96 halfway and 0 at the end. The rod's rows of
        // corners carry this curve, so fewer rows would flatten it.
        return rod.Scale(1, way.Length(), 1)
            .Change(corner => corner with
            {
                Uv = new(0.5f),
                Clay = Palette.Cream with { A = (byte)(255 * MathF.Pow(1 - corner.Place.Y / way.Length(), 1.4f)) },
            })
            .Turn(Rotations.Between(Vector3.UnitY, way)).Move(Window);
    }
}
