using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Inside the Great Kiln: three round rooms, each a flight of stairs above the last, stand in a bed of dying coals.</summary>
/// <remarks>The way leads along z. The rooms have no roofs, and their walls are low on the camera's side, so as not to hide the player.</remarks>
internal static partial class KilnInside
{
    public const float StairsWidth = 4.6f;

    /// <summary>Gap between feet and a room's edge.</summary>
    private const float WallWidth = 1.1f;

    private static readonly Room _ash = new("AshRoom", new(0, 4, -36), 12);
    private static readonly Room _shelves = new("ShelfRoom", new(0, 5.3f, -4), 13);
    private static readonly Room _firing = new("FiringRoom", new(0, 6.6f, 31), 15);
    private static readonly Room[] _rooms = [_ash, _shelves, _firing];

    private static readonly Vector3 _hearth = _firing.At(0, 5);

    /// <param name="Middle">Middle of the room's floor.</param>
    private sealed record Room(string Name, Vector3 Middle, float Radius)
    {
        public Vector3 Entrance => At(180, Radius - 0.4f);

        public Vector3 Exit => At(0, Radius - 0.4f);

        /// <param name="turn">Degrees from straight ahead.</param>
        public Vector3 At(float turn, float away) => Middle + Wheel.At(turn, away);

        /// <summary>Stands a thing on the floor; its back, the side along z, faces the wall.</summary>
        public Shape Stand(Shape thing, float turn, float away) => thing.Turn(0, turn, 0).Move(At(turn, away));
    }

    private static IEnumerable<(Vector3 Foot, Vector3 Top)> Flights =>
        _rooms.Zip(_rooms[1..], (from, to) => (from.Exit + Vector3.UnitZ, to.Entrance - Vector3.UnitZ));

    private static IEnumerable<(string Name, Vector3 Place, float Turn)> Spots =>
    [
        ("Start", _ash.At(180, 7.5f), 0), ("Clodlings", _ash.At(0, 3), 180), ("Door1", _ash.Exit, 0),
        ("Moths", _shelves.At(0, 3), 180), ("Door2", _shelves.Exit, 0),
        ("King", _hearth, 180), ("Firebox", _firing.At(0, _firing.Radius - 1), 180),
        .. _rooms.Select(room => (room.Name, room.Middle, 0f)),
        .. Flights.Select((flight, i) => ($"Stairs{i + 1}", (flight.Foot + flight.Top) / 2, 0f)),
    ];

    /// <summary>"Walkable" holds the floors and their obstacles, "Walls" keep the camera inside; "Spots" are for the scene and the level.</summary>
    public static Model Solids()
    {
        var floors = _rooms.Select(room => Wheel.Turn([new(room.Radius - WallWidth, 0), new(0, 0)], 32, 0).Move(room.Middle));
        var stairs = Flights.SelectMany(flight =>
            new[] { Works.Ramp(flight.Foot, flight.Top, StairsWidth), Landing(flight.Foot, -1), Landing(flight.Top, 1) });
        var root = new ModelNode("Solids");
        root.Add(new ModelNode("Walkable") { Collision = Shape.Join([.. floors, .. stairs, .. Blocks()]).ToSolid() });
        root.Add(new ModelNode("Walls") { Collision = Shape.Join(_rooms.Select(SolidWall)).ToSolid() });
        var spots = root.Add(new ModelNode("Spots"));
        foreach (var (name, place, turn) in Spots)
            spots.Add(new ModelNode(name) { Position = place, Rotation = Rotations.About(Vector3.UnitY, turn) });
        return new Model { Root = root };
    }

    /// <summary>The model that is drawn. The last room is a separate child, since <see cref="LitFiringRoom"/> replaces it.</summary>
    public static Model View()
    {
        var root = new ModelNode("View");
        root.Add(Vault());
        root.Add(Pit());
        root.Add(Stairways());
        root.Add(Furnished(_ash, AshRoom(), Gloom));
        root.Add(Furnished(_shelves, ShelfRoom(), Gloom));
        root.Add(Furnished(_firing, FiringRoom(), Gloom)).Add(Prop.Node("Embers", HearthCoals(14, glow: true) + FireboxCoals(7), Prop.Glow));
        return new Model { Root = root };
    }

    /// <summary>The last room once the King has got up and the embers have air.</summary>
    public static Model LitFiringRoom()
    {
        var root = Furnished(_firing, FiringRoom(), shape => shape);
        var bed = Wheel.Turn([new(_firing.Radius - 0.5f, -0.02f), new(0, -0.02f)], 32, 0).Paint(Palette.Ember).Move(_firing.Middle);
        root.Add(Prop.Node("Fire", Shape.Join(bed, HearthCoals(90, glow: true), FireboxCoals(40), Flames()), Prop.Glow));
        return new Model { Root = root };
    }

    public static byte[] SmallMap()
    {
        var seen = new Relief(coloured: true);
        seen.Add(Shape.Join(_rooms.Select(Floor).Concat(_rooms.Select(Wall)).Append(Stairs())).ToMesh("rooms"), Matrix4x4.Identity);
        return Plan.ToPicture(2, dot => (Vector4)(Color)(seen.Heights[dot] > 0 ? seen.Colors[dot] : Tints.Soot) with { W = 1 });
    }

    /// <summary>The level piece between the end of a flight of stairs and its room.</summary>
    /// <param name="side">1 if the room lies ahead, -1 if it lies behind.</param>
    private static Shape Landing(Vector3 end, float side) => Forms.Slab(StairsWidth, 0.3f, 2.4f).Move(end + new Vector3(0, 0, side * 1.2f));

    private static ModelNode Furnished(Room room, Shape things, Func<Shape, Shape> light)
    {
        var (floor, standing) = (Floor(room), Wall(room) + things);
        var node = Prop.Node(room.Name, light(SkyLight.Fall(floor, 2, standing)) + Gloom(Plinth(room)), Prop.Clay);
        node.Add(Prop.Node("Standing", light(SkyLight.Fall(standing, 2, floor)), Prop.Thinning));
        foreach (var (index, place) in BraziersOf(room).Index())
        {
            var brazier = node.Add(Library.Find("Ruins/Brazier").Root.Copy($"Brazier{index}", child => child.Collision is null));
            (brazier.Position, brazier.Scale) = (place, new Vector3(1.2f));
        }
        return node;
    }

    private static IEnumerable<Vector3> BraziersOf(Room room) =>
        (room == _firing ? new[] { -160f, -90, -32, 32, 90, 160 } : [-150f, -24, 24, 150]).Select(turn => room.At(turn, room.Radius - 1.9f));

    /// <summary>Bakes the light of the small fires: warm near them and over the coals, dark and cool elsewhere.</summary>
    private static Shape Gloom(Shape shape)
    {
        const float FireReach = 8, CoalReach = 6;
        Vector3 dark = new(0.6f, 0.62f, 0.72f), warm = new(1.25f, 1, 0.72f), glowing = new(1.5f, 0.8f, 0.45f);
        var fires = _rooms.SelectMany(BraziersOf).ToArray();
        return shape.Change(corner =>
        {
            var nearFire = fires.Max(fire => Noise.Soft(1 - Vector3.Distance(fire + Vector3.UnitY, corner.Place) / FireReach));
            var overCoals = Noise.Soft(1 - (corner.Place.Y - CoalBed) / CoalReach) * Heat(corner.Place);
            var light = Vector3.Lerp(Vector3.Lerp(dark, warm, nearFire), glowing, overCoals);
            return corner with { Clay = Lit(corner.Clay, light), Glaze = Lit(corner.Glaze, light) };
        });
    }

    private static Color32 Lit(Color32 color, Vector3 light) =>
        (Color32)(Color)Vector4.Min((Vector4)(Color)color * new Vector4(light, 1), Vector4.One);
}
