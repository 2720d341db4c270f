using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Base of the outdoor maps: the land, and what is built, planted and trodden on it. Water lies at height 0.</summary>
/// <remarks>What is seen, what is solid, the places of people and the small map all come from this one description.</remarks>
internal abstract partial class FieldMap
{
    /// <summary>Greatest depth in which people wade.</summary>
    private const float WadingDepth = 0.12f;

    /// <summary>Width over which levelled ground blends into the hill around it.</summary>
    private const float Bank = 4;

    private readonly List<Standing> _standing = [];
    private readonly List<(string Name, float X, float Z, float Turn)> _spots = [];
    private readonly List<(Vector2 Middle, float Radius, float Height)> _levelled = [];
    private readonly List<(Vector2 Middle, float Radius)> _taken = [];
    private readonly List<Shape> _floors = [];
    private readonly List<Shape> _solidFloors = [];
    private readonly List<Shape> _built = [];
    private readonly List<Shape> _barriers = [];
    private readonly List<(Shape Shape, Standing[] Posts)> _hung = [];
    private readonly List<Trail> _paths = [];
    private readonly List<Trail> _pavings = [];
    private TriangleTree? _floorTree;

    /// <summary>A model in its place. Without a height of its own it stands on the ground.</summary>
    protected sealed record Standing(string Model, float X, float Z, float Turn, float Size, float? Height = null);

    public string Name => GetType().Name;

    public IReadOnlyList<Trail> Paths => _paths;

    public IReadOnlyList<Trail> Pavings => _pavings;

    /// <summary>Colour of paths on the small map.</summary>
    public virtual Color32 Earth => Palette.Cream;

    /// <summary>Colour of deep water on the small map.</summary>
    public virtual Color32 Water => Tints.Lake;

    /// <summary>Direction of sunlight: degrees down, and about the up axis.</summary>
    protected abstract Vector2 Sun { get; }

    /// <summary>Area that holds all walkable ground.</summary>
    protected abstract Rect Middle { get; }

    /// <summary>Whether the camera keeps its angle and distance, whatever stands in the way.</summary>
    protected virtual bool HasFixedCamera => false;

    /// <summary>Puts everything in its place.</summary>
    public abstract void Build();

    /// <summary>About how far a place lies inside ground where nothing grows, not counting paths; less than 0 outside.</summary>
    public abstract float BareAt(Vector3 place);

    /// <summary>The land's height before any levelling.</summary>
    protected abstract float HillsAt(float x, float z);

    /// <summary>About how far a place lies inside the map's border; less than 0 beyond it. Water is itself a border.</summary>
    protected abstract float Inside(float x, float z);

    /// <param name="level">1 on flat ground, 0 at a wall.</param>
    protected abstract Color32 Paint(Vector3 place, float level);

    /// <summary>Height of the land, or of a floor above it.</summary>
    protected float HeightAt(float x, float z)
    {
        const float Above = 100;
        _floorTree ??= Shape.Join(_solidFloors).ToTree();
        var onFloor = _floors.Count > 0 && _floorTree.Meets(new Ray(new Vector3(x, Above, z), -Vector3.UnitY), 2 * Above, out var fall, out _)
            ? Above - fall
            : float.MinValue;
        return Math.Max(onFloor, LandAt(x, z));
    }

    /// <summary>Names a place for the map's level and scene, and keeps it clear.</summary>
    /// <param name="turn">Degrees about the up axis; 0 faces z.</param>
    protected void Spot(string name, float x, float z, float turn = 0, float clear = 2)
    {
        _spots.Add((name, x, z, turn));
        KeepClear(x, z, clear);
    }

    /// <param name="model">Path below "L_Map/Models".</param>
    /// <param name="room">Radius in which nothing is scattered, for a size of 1.</param>
    protected Standing Stand(string model, float x, float z, float turn = 0, float size = 1, float room = 1)
    {
        _standing.Add(new Standing(model, x, z, turn, size));
        KeepClear(x, z, room * size);
        return _standing[^1];
    }

    protected void Put(string model, Vector3 place, float turn = 0, float size = 1) =>
        _standing.Add(new Standing(model, place.X, place.Z, turn, size, place.Y));

    /// <summary>Stands a building on ground levelled for it.</summary>
    protected void Found(string model, float x, float z, float turn, float radius, float size = 1)
    {
        Level(x, z, radius * size, LandAt(x, z));
        Stand(model, x, z, turn, size, radius + 0.5f);
    }

    protected void Level(float x, float z, float radius, float height) => _levelled.Add((new Vector2(x, z), radius, height));

    /// <summary>Adds something to walk on that is not land: steps, a jetty, a terrace.</summary>
    /// <param name="solid">A simpler form for feet to walk on.</param>
    /// <param name="natural">Whether paths show on the floor, as they do on land.</param>
    protected void Floor(Shape shape, Shape? solid = null, bool natural = false)
    {
        _floors.Add(natural ? shape : Plain(shape));
        _solidFloors.Add(solid ?? shape);
        _floorTree = null;
    }

    /// <summary>Adds clay made for this one place: a cliff, a railing.</summary>
    /// <param name="barrier">What nobody can walk through.</param>
    protected void Add(Shape shape, Shape? barrier = null)
    {
        _built.Add(shape);
        if (barrier is not null)
            _barriers.Add(barrier);
    }

    /// <summary>Adds something that hangs between posts of one kind, and thins out close to the camera and in front of the player.</summary>
    protected void Hang(Shape shape, params Standing[] posts) => _hung.Add((shape, posts));

    protected Trail Path(float width, params (float X, float Z)[] corners)
    {
        _paths.Add(new Trail(width, corners));
        return _paths[^1];
    }

    /// <summary>Makes a path with stones on it.</summary>
    protected Trail Pave(float width, params (float X, float Z)[] corners)
    {
        _pavings.Add(new Trail(width - 0.5f, corners));
        return Path(width, corners);
    }

    protected Vector3 PlaceAt(float x, float z) => new(x, HeightAt(x, z), z);

    protected void KeepClear(float x, float z, float radius) => _taken.Add((new Vector2(x, z), radius));

    protected static float Distance(float x, float z, float toX, float toZ) => new Vector2(x - toX, z - toZ).Length();

    /// <summary>Keeps the ground's shader from showing anything but the shape's own colour.</summary>
    private static Shape Plain(Shape shape) => shape.Change(corner => corner with { Clay = corner.Clay with { A = 0 } });

    private float LandAt(float x, float z)
    {
        var height = HillsAt(x, z);
        foreach (var (middle, radius, level) in _levelled)
            height = float.Lerp(level, height, Noise.Soft((Vector2.Distance(new Vector2(x, z), middle) - radius) / Bank));
        return height;
    }

    /// <summary>Above 0 where people may walk.</summary>
    private float Room(Vector3 place) => Math.Min(Inside(place.X, place.Z), (place.Y + WadingDepth) * 5);
}
