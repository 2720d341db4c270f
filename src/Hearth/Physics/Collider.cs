using System.Numerics;

namespace Hearth;

/// <summary>Base of the shapes that rays hit and that report who enters them.</summary>
public abstract class Collider : Component
{
    private bool _isOld;

    /// <summary>A trigger lets things pass and reports them; rays hit it all the same.</summary>
    [Stored] public bool IsTrigger { get; set; }

    /// <summary>World box.</summary>
    public Bounds Bounds
    {
        get
        {
            Place();
            return PlacedBounds;
        }
    }

    /// <summary>Its place in the physics world's tree while it is usable.</summary>
    internal int Leaf { get; set; }

    /// <summary>The layer whose tree that is.</summary>
    internal int TreeLayer { get; set; }

    /// <summary>The world box since the last <see cref="Place"/>.</summary>
    internal abstract Bounds PlacedBounds { get; }

    /// <summary>Works out the shape in the world from the present pose.</summary>
    internal abstract void Place();

    /// <summary>Where a ray with a direction of length 1 enters the placed shape.</summary>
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

    /// <summary>Pose or shape changed: before the next query the physics world places the collider anew.</summary>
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
