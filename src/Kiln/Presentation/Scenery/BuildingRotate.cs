using System.Numerics;
using Hearth;

/// <summary>Turns its object about one of its own axes while it is visible.</summary>
public class BuildingRotate : Behaviour
{
    [Stored] public Vector3 axis = Vector3.UnitZ;

    /// <summary>Speed in degrees per second.</summary>
    [Stored] public float speed = 10;

    protected override void OnUpdate() =>
        Transform.LocalRotation = Rotations.Normalize(Transform.LocalRotation * Rotations.About(axis, speed * Application.Clock.Delta));

    protected override void OnBecameVisible() => Enabled = true;

    protected override void OnBecameInvisible() => Enabled = false;
}
