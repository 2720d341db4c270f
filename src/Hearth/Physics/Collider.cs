using System.Numerics;

namespace Hearth;

/// <summary>Base of the shapes that rays hit and that trigger callbacks.</summary>
public abstract class Collider : Component
{
    private bool _isOld;

    /// <summary>Whether things can pass through and are reported. Rays hit triggers too.</summary>
    [Stored] public bool IsTrigger { get; set; }

    /// <summary>Axis-aligned box in world space.</summary>
    public Bounds Bounds
    {
        get
        {
            Place();
            return PlacedBounds;
        }
    }

    /// <summary>The collider's leaf in the physics world's tree while it is enabled.</summary>
    internal int Leaf { get; set; }

    /// <summary>The layer whose tree contains the leaf.</summary>
    internal int TreeLayer { get; set; }

    /// <summary>The world box at the last <see cref="Place"/>.</summary>
    internal abstract Bounds PlacedBounds { get; }

    /// <summary>Computes the shape in world space from the current pose.</summary>
    internal abstract void Place();

    /// <summary>Finds where a ray, whose direction has length 1, enters the placed shape.</summary>
    internal abstract bool Meets(in Ray ray, float limit, out float distance, out Vector3 normal);

    internal abstract bool Overlaps(Collider other);

    protected internal override void OnEnabled()
    {
        Place();
        _isOld = false;
        Application.Physics.Add(this);
        Transform.Moved += NoteChange;
    }

    protected internal override void OnDisabled()
    {
        Transform.Moved -= NoteChange;
        Application.Physics.Remove(this);
    }

    /// <summary>Call this when pose or shape have changed: the physics world then updates the collider before the next query.</summary>
    protected void NoteChange()
    {
        if (_isOld || !IsRunning)
            return;
        _isOld = true;
        Application.Physics.AddMoved(this);
    }

    internal void OnLayerChanged()
    {
        if (IsRunning)
            Application.Physics.MoveToOwnLayer(this);
    }

    internal void Renew()
    {
        _isOld = false;
        Place();
    }
}
