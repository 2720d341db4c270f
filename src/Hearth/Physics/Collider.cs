namespace Hearth;

/// <summary>Base of the shapes that rays hit and that report who enters them.</summary>
public abstract class Collider : Component
{
    /// <summary>A trigger lets things pass and reports them; rays hit it all the same.</summary>
    [Stored] public bool IsTrigger { get; set; }

    public abstract Bounds Bounds { get; }
}
