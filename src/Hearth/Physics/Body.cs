namespace Hearth;

/// <summary>Marks an object whose colliders set off triggers. Bodies never fall and cannot be pushed.</summary>
public sealed class Body : Component
{
    protected internal override void OnEnabled() => Application.Physics.Add(this);

    protected internal override void OnDisabled() => Application.Physics.Remove(this);
}
