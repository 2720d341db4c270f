using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Scatters what is not placed one by one: woods, rocks, grass and flowers. The same map always gets the same ones.</summary>
internal abstract partial class FieldMap
{
    /// <summary>Side of the squares of small growth, each of which is drawn or left out as a whole.</summary>
    private const float PatchSize = 12.5f;

    private readonly List<Planted> _growth = [];
    private readonly List<Trail> _hulls = [];

    /// <summary>Growth with its place on the ground, which may lie under water.</summary>
    private sealed record Planted(Shape Shape, Vector3 Place, float Reach)
    {
        public (int Column, int Row, float Reach) Patch => ((int)MathF.Floor(Place.X / PatchSize), (int)MathF.Floor(Place.Z / PatchSize), Reach);
    }

    protected Random Chance { get; } = new(7);

    protected static Rect Around(float x, float z, float reach) => new(x - reach, z - reach, 2 * reach, 2 * reach);

    /// <summary>1 in patches of about this size, 0 between them.</summary>
    protected static float Patches(Vector3 place, float size, int seed) => Noise.Soft(0.2f + Noise.At(place.X / size, place.Z / size, seed) * 3);

    /// <summary>Tries a number of places, and puts one of the models on each free one.</summary>
    /// <param name="room">Distance that each model keeps from paths. It keeps at least 0.6 of that from places kept clear.</param>
    /// <param name="likely">Chance of a place on the ground, 0 to 1.</param>
    protected void Scatter(Rect area, int tries, float room, float size, Func<Vector3, float> likely, params string[] models)
    {
        foreach (var place in Tries(area, tries, likely).Where(place => IsFree(place, room)))
        {
            var own = size * (0.8f + Chance.NextSingle() * 0.45f);
            Put(models[Chance.Next(models.Length)], place with { Y = place.Y - 0.08f * own }, Chance.Next(360), own);
            KeepClear(place.X, place.Z, room * 0.6f);
        }
    }

    /// <summary>Removes what stands around a place. Unlike a place kept clear, it changes nothing that chance puts elsewhere.</summary>
    protected void Clear(float x, float z, float radius) => _standing.RemoveAll(thing => Distance(thing.X, thing.Z, x, z) < radius);

    /// <summary>Tries a number of places, and plants <see cref="Growth"/> on each that is not on a path.</summary>
    /// <param name="reach">Distance from which the growth is seen.</param>
    protected void Sow(Rect area, int tries, Func<Vector3, float> likely, Func<Vector3, Shape> make, float reach = 32)
    {
        foreach (var place in Tries(area, tries, likely).Where(place => BesidePaths(place) > 0.1f))
            Plant(make(place), place, reach);
    }

    /// <summary>Plants growth at a place. Under water it floats instead.</summary>
    protected void Plant(Shape growth, Vector3 place, float reach = 32) =>
        _growth.Add(new Planted(growth.Turn(0, Chance.Next(360), 0).Move(place with { Y = Math.Max(place.Y, 0) }), place, reach));

    /// <summary>Distance from the nearest path; less than 0 on a path.</summary>
    protected float BesidePaths(Vector3 place)
    {
        var nearest = float.MaxValue;
        foreach (var path in _paths)
            nearest = Math.Min(nearest, path.Beside(place.X, place.Z));
        return nearest;
    }

    private IEnumerable<Vector3> Tries(Rect area, int count, Func<Vector3, float> likely) => Enumerable.Range(0, count)
        .Select(_ => PlaceAt(area.X + Chance.NextSingle() * area.Width, area.Y + Chance.NextSingle() * area.Height))
        .Where(place => Chance.NextSingle() < likely(place));

    private bool IsFree(Vector3 place, float room) =>
        _taken.TrueForAll(taken => Vector2.Distance(taken.Middle, new Vector2(place.X, place.Z)) > taken.Radius + room * 0.6f)
            && BesidePaths(place) > room;

    /// <summary>Whether a boat, or ground that was raised later, has come to lie on the growth.</summary>
    private bool IsBuried(Planted growth)
    {
        const float Slightly = 0.1f;
        var place = growth.Place;
        return HeightAt(place.X, place.Z) > place.Y + Slightly || _hulls.Exists(hull => hull.Beside(place.X, place.Z) < 0);
    }

    /// <summary>All growth but what is buried. That is left out only now, so that it changes nothing that chance puts elsewhere.</summary>
    private IEnumerable<ModelNode> GrowthNodes(string material) =>
        _growth.Where(growth => !IsBuried(growth)).GroupBy(growth => growth.Patch, growth => growth.Shape).Select(patch =>
        {
            var shape = Plain(Shape.Join(patch));
            var node = Prop.Node($"Growth{patch.Key.Column}_{patch.Key.Row}_{patch.Key.Reach}", shape, material);
            // Without normals all of the growth faces up, like the ground.
            (node.Mesh!.Normals, node.Mesh.Uv) = ([], []);
            node.Reach = patch.Key.Reach;
            return node;
        });
}
