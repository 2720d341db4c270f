using System.Numerics;

namespace Hearth;

/// <summary>What a ray met.</summary>
public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject SceneObject => Collider.SceneObject;
}

/// <summary>Rays against the colliders of the loaded scenes, and the triggers' callbacks.</summary>
public sealed partial class PhysicsWorld
{
    private readonly BoxTree<Collider> _colliders = new();
    private readonly List<Collider> _moved = [];

    /// <summary>The nearest hit within a distance on the layers of the mask. A collider around the origin is not hit.</summary>
    public bool Raycast(Ray ray, float distance, int layerMask, out RayHit hit)
    {
        PlaceMoved();
        hit = default;
        var direction = Vectors.Normalize(ray.Direction);
        if (direction == Vector3.Zero)
            return false;
        ray = new Ray(ray.Origin, direction);
        var walk = _colliders.Along(new BoxRay(ray.Origin, direction));
        while (walk.Next(distance, out var collider))
        {
            if ((layerMask >> (collider.SceneObject.Layer & 31) & 1) == 0)
                continue;
            if (!collider.Meets(ray, distance, out var nearer, out var normal))
                continue;
            distance = nearer;
            hit = new RayHit(ray.At(nearer), normal, nearer, collider);
        }
        return hit.Collider is not null;
    }

    public bool Raycast(Ray ray, float distance, out RayHit hit) =>
        Raycast(ray, distance, Layers.RaycastDefault, out hit);

    internal void Add(Collider collider) => collider.Leaf = _colliders.Add(collider, collider.PlacedBounds);

    internal void Remove(Collider collider)
    {
        _colliders.Remove(collider.Leaf);
        ForgetPairs(collider);
    }

    internal void AddMoved(Collider collider) => _moved.Add(collider);

    private void PlaceMoved()
    {
        if (_moved.Count == 0)
            return;
        foreach (var collider in _moved)
        {
            collider.Renew();
            if (collider.IsRunning)
                _colliders.Move(collider.Leaf, collider.PlacedBounds);
        }
        _moved.Clear();
    }
}
