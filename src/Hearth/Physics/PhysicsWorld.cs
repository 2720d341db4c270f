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
    /// <summary>The nearest hit within a distance on the layers of the mask.</summary>
    public bool Raycast(Ray ray, float distance, int layerMask, out RayHit hit) => throw new NotImplementedException();

    public bool Raycast(Ray ray, float distance, out RayHit hit) =>
        Raycast(ray, distance, Layers.RaycastDefault, out hit);

    /// <summary>One step of fixed length, with the triggers' callbacks.</summary>
    internal void Step()
    {
    }
}
