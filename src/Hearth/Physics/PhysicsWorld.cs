using System.Numerics;

namespace Hearth;

/// <summary>The point and collider that a ray hit.</summary>
public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject SceneObject => Collider.SceneObject;
}

/// <summary>Casts rays against the colliders of the loaded scenes, and runs the triggers' callbacks.</summary>
public sealed partial class PhysicsWorld
{
    private const int LayerCount = 32;

    /// <summary>One tree per layer, so that a ray to the ground need not search through a crowd.</summary>
    private readonly BoxTree<Collider>?[] _trees = new BoxTree<Collider>?[LayerCount];

    private readonly List<Collider> _moved = [];

    /// <summary>Masks of the layers that have a tree, and of those with moved colliders.</summary>
    private int _usedLayers, _movedLayers;

    /// <summary>Finds the nearest hit within a distance, on the layers of the mask. Convex colliders around the origin are not hit.</summary>
    public bool Raycast(Ray ray, float distance, int layerMask, out RayHit hit)
    {
        if ((_movedLayers & layerMask) != 0)
            PlaceMoved();
        hit = default;
        var direction = Vectors.Normalize(ray.Direction);
        if (direction == Vector3.Zero)
            return false;
        ray = new Ray(ray.Origin, direction);
        var boxRay = new BoxRay(ray.Origin, direction);
        for (var layers = layerMask & _usedLayers; layers != 0; layers &= layers - 1)
        {
            var walk = _trees[BitOperations.TrailingZeroCount(layers)]!.Along(boxRay);
            while (walk.Next(distance, out var collider))
            {
                if (!collider.Meets(ray, distance, out var nearer, out var normal))
                    continue;
                distance = nearer;
                hit = new RayHit(ray.At(nearer), normal, nearer, collider);
            }
        }
        return hit.Collider is not null;
    }

    public bool Raycast(Ray ray, float distance, out RayHit hit) =>
        Raycast(ray, distance, Layers.RaycastDefault, out hit);

    internal void Add(Collider collider)
    {
        var layer = collider.TreeLayer = collider.SceneObject.Layer & (LayerCount - 1);
        collider.Leaf = (_trees[layer] ??= new BoxTree<Collider>()).Add(collider, collider.PlacedBounds);
        _usedLayers |= 1 << layer;
    }

    internal void Remove(Collider collider)
    {
        TreeOf(collider).Remove(collider.Leaf);
        ForgetPairs(collider);
    }

    /// <summary>Moves a collider to the tree of its object's layer; its overlaps stay.</summary>
    internal void MoveToOwnLayer(Collider collider)
    {
        PlaceMoved();
        TreeOf(collider).Remove(collider.Leaf);
        Add(collider);
    }

    internal void AddMoved(Collider collider)
    {
        _moved.Add(collider);
        _movedLayers |= 1 << collider.TreeLayer;
    }

    private BoxTree<Collider> TreeOf(Collider collider) => _trees[collider.TreeLayer]!;

    private void PlaceMoved()
    {
        if (_moved.Count == 0)
            return;
        for (var i = 0; i < _moved.Count; i++)
        {
            if (i + Prefetch.Lead < _moved.Count)
                Prefetch.Of(_moved[i + Prefetch.Lead]);
            var collider = _moved[i];
            collider.Renew();
            if (collider.IsRunning)
                TreeOf(collider).Move(collider.Leaf, collider.PlacedBounds);
        }
        _moved.Clear();
        _movedLayers = 0;
    }
}
