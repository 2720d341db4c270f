/*
 * Caches a world-space shape that subclasses build in Place; ray and overlap tests read that
 * cache, so they see pose or setter changes only after the next Place.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Base of the colliders with a simple shape.</summary>
public abstract class ConvexCollider : Collider
{
    private Vector3 _center;

    /// <summary>Centre of the shape, in the object's own space.</summary>
    [Stored]
    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            NoteChange();
        }
    }

    internal ConvexShape Shape { get; private set; }

    internal override Bounds PlacedBounds => Shape.Bounds;

    internal override void Place()
    {
        var pose = Transform.LocalToWorld;
        Shape = ShapeAt(Vector3.Transform(_center, pose), pose);
    }

    /// <summary>
    /// Distance and normal may be filled in even when the limit rejects the hit.
    /// </summary>
    internal override bool Meets(in Ray ray, float limit, out float distance, out Vector3 normal) =>
        Shape.Meets(ray, out distance, out normal) && distance <= limit;

    /// <summary>
    /// Other collider kinds must handle convex ones themselves; handing the call back would recurse
    /// endlessly.
    /// </summary>
    internal override bool Overlaps(Collider other) =>
        other is ConvexCollider convex ? Overlap.Test(Shape, convex.Shape) : other.Overlaps(this);

    private protected abstract ConvexShape ShapeAt(Vector3 center, in Matrix4x4 pose);
}
