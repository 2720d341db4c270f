using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The two models of a map: one for collisions, and one that is drawn.</summary>
internal abstract partial class FieldMap
{
    /// <summary>Number of squares in each row of the map. They are numbered along x first, from the corner with the lowest x and z.</summary>
    public const int CellsInRow = 8;

    /// <summary>Side of the squares into which a map's ground is cut, so that those out of view need not be drawn.</summary>
    private const float CellSize = 25;

    /// <summary>Depth of water up to which the ground shows through.</summary>
    private const float SeenDepth = 0.15f;

    /// <summary>All layers but "UIPreview", since figures in windows have lights of their own.</summary>
    private const int SunlitLayers = ~(1 << 21);

    private readonly Lazy<Shape> _land;

    protected FieldMap() => _land = new(() => Terrain.Spread(Middle, LandAt).Paint(corner => Paint(corner.Place, corner.Normal.Y)));

    public Shape Land => _land.Value;

    /// <summary>The land together with its floors.</summary>
    public Shape Ground => Shape.Join([Land, .. _floors]);

    /// <summary>Direction in which the sunlight goes.</summary>
    public Vector3 SunWay => Vector3.Transform(Vector3.UnitZ, SunTurn);

    public IEnumerable<(Mesh Mesh, Matrix4x4 Pose)> ShadowCasters => _standing
        .Select(thing => (Library.Find(thing.Model).Root.FarMeshes[0], PoseOf(thing)))
        .Append((Shape.Join([.. _built, .. _hung.Select(hung => hung.Shape)]).ToMesh("built"), Matrix4x4.Identity));

    private Quaternion SunTurn => Rotations.FromEuler(new Vector3(Sun, 0));

    public static string CellName(int number) => $"Cell{number}";

    /// <summary>What can be hit, and where things are.</summary>
    /// <remarks>
    /// "Walkable" holds the ground and the obstacles on it. Nobody walks on "Beyond", but it stops the camera, takes taps and hides names.
    /// "Barriers" only keep people back: their scene turns the collider off, so that a tap reaches what is seen between ropes.
    /// "Spots" are for the scene and the level.
    /// </remarks>
    public Model Solids()
    {
        var near = Middle.Grown(15);
        var inReach = _standing.Where(thing => Middle.Contains(new Vector2(thing.X, thing.Z)));
        var walkable = Shape.Join([Land.Keep(Room), .. _solidFloors, .. inReach.SelectMany(SolidsOf)]);
        var beyond = Land.Keep(place => near.Contains(new Vector2(place.X, place.Z)) ? -Room(place) : -1);
        var root = new ModelNode("Solids");
        root.Add(new ModelNode("Walkable") { Collision = walkable.ToSolid() });
        root.Add(new ModelNode("Beyond") { Collision = beyond.ToSolid() });
        var barriers = Shape.Join(_barriers);
        if (barriers.Triangles.Count > 0)
            root.Add(new ModelNode("Barriers") { Collision = barriers.ToSolid() });
        root.Add(new ModelNode("Sun") { Rotation = SunTurn }).Components["Light"] = new { CullingMask = SunlitLayers };
        var spots = root.Add(new ModelNode("Spots"));
        foreach (var (name, x, z, turn) in _spots)
            spots.Add(new ModelNode(name) { Position = new Vector3(x, HeightAt(x, z), z), Rotation = Rotations.About(Vector3.UnitY, turn) });
        return new Model { Root = root };
    }

    /// <summary>The land and what stands on it, with one child for each square of the map.</summary>
    public Model View()
    {
        var root = new ModelNode("View");
        var cells = new Dictionary<string, ModelNode>();
        var material = $"Assets/Res/L_Map/Materials/{Name}Ground.mat";
        foreach (var (cell, ground) in Ground.Without(place => place.Y < -SeenDepth).Split(CellAt))
            Cell(cell).Add(Prop.Node("Ground", ground, material));
        foreach (var (cell, built) in Shape.Join(_built).Split(CellAt))
            Cell(cell).Add(Prop.Node("Built", built, Prop.Clay));
        foreach (var (shape, posts) in _hung)
            Cell(CellAt(PlaceOf(posts[0]))).Add(HungNode(shape, posts));
        foreach (var node in GrowthNodes(material))
            Cell(CellAt(node.Mesh!.Bounds.Center)).Add(node);
        foreach (var (index, thing) in _standing.Index())
        {
            var node = Library.Find(thing.Model).Root.Copy($"{thing.Model.Split('/')[^1]}{index}", child => child.Collision is null);
            (node.Position, node.Rotation, node.Scale) = (PlaceOf(thing), Rotations.About(Vector3.UnitY, thing.Turn), new Vector3(thing.Size));
            ClearView(node, thing.Model);
            Cell(CellAt(node.Position)).Add(node);
        }
        return new Model { Root = root };

        ModelNode Cell(string name) => cells.TryGetValue(name, out var cell) ? cell : cells[name] = root.Add(new ModelNode(name));
    }

    /// <summary>Name of the square that holds a place. Squares at the map's edge reach to the horizon.</summary>
    private static string CellAt(Vector3 place)
    {
        static int Number(float at) => Math.Clamp((int)MathF.Floor(at / CellSize) + CellsInRow / 2, 0, CellsInRow - 1);
        return CellName(Number(place.Z) * CellsInRow + Number(place.X));
    }

    /// <summary>Lets a thing fade if it can hide the player without stopping the camera.</summary>
    private void ClearView(ModelNode node, string model)
    {
        const float ShoulderHeight = 1.7f, EyeHeight = 2, WidestTrunk = 1.5f;
        var (solid, (radius, height)) = (SolidOf(model)?.Bounds, CoverOf(model));
        if (height <= ShoulderHeight || !(solid?.Max.Y < EyeHeight || HasFixedCamera))
            return;
        node.Materials = [Prop.Fading];
        node.Components["FadingCover"] = new { Radius = radius, Height = height, IsWall = solid?.Extents.X > WidestTrunk };
    }

    /// <summary>Something that hangs between posts, and fades with each of them.</summary>
    private ModelNode HungNode(Shape shape, Standing[] posts)
    {
        var node = Prop.Node("Hung", shape, Prop.Thinning);
        var ((radius, height), size) = (CoverOf(posts[0].Model), posts[0].Size);
        node.Components["FadingCover"] = new { Radius = radius * size, Height = height * size, Feet = posts.Select(PlaceOf).ToArray() };
        return node;
    }

    /// <summary>Radius and height of the cylinder in which a thing hides others.</summary>
    private static (float Radius, float Height) CoverOf(string model)
    {
        // The rim of a crown hides little.
        const float Crown = 0.8f;
        var size = Library.Find(model).Root.Mesh!.Bounds;
        return (Math.Max(SolidOf(model)?.Bounds.Extents.X ?? 0, size.Extents.X * Crown), size.Max.Y);
    }

    private static Mesh? SolidOf(string model) => Library.Find(model).Root.Children.Find(child => child.Collision is not null)?.Collision;

    private Vector3 PlaceOf(Standing thing) => new(thing.X, thing.Height ?? HeightAt(thing.X, thing.Z), thing.Z);

    private Matrix4x4 PoseOf(Standing thing) =>
        Matrices.FromPose(PlaceOf(thing), Rotations.About(Vector3.UnitY, thing.Turn), new Vector3(thing.Size));

    private IEnumerable<Shape> SolidsOf(Standing thing) => SolidOf(thing.Model) is { } solid ? [Shape.Bare(solid, PoseOf(thing))] : [];
}
