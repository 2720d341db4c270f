using System.Numerics;

namespace Hearth;

/// <summary>A possible view; the <see cref="CameraBrain"/> on a real camera shows the one of highest priority.</summary>
/// <remarks>All cameras of a scene may get the same targets, so each has switches for whether it uses them.</remarks>
public sealed class VirtualCamera : Component
{
    [Stored] public float FieldOfView { get; set; } = 60;

    [Stored] public int Priority { get; set; } = 10;

    /// <summary>The priority that the camera had when it was created.</summary>
    public int DefaultPriority { get; private set; } = 10;

    [Stored] public Transform? Follow { get; set; }

    [Stored] public Transform? LookAt { get; set; }

    /// <summary>Whether the camera stays at <see cref="Offset"/> from the followed target.</summary>
    [Stored] public bool Follows { get; set; }

    /// <summary>Offset from the followed target, along the world's axes.</summary>
    [Stored] public Vector3 Offset { get; set; }

    /// <summary>Whether the camera faces the point at <see cref="AimOffset"/> from its look-at target.</summary>
    [Stored] public bool Aims { get; set; }

    [Stored] public Vector3 AimOffset { get; set; }

    internal void TrackTargets()
    {
        if (Follows && Follow.IsAlive())
            Transform.Position = Follow.Position + Offset;
        if (Aims && LookAt.IsAlive())
            Transform.LookAt(LookAt.Position + AimOffset);
    }

    protected internal override void OnCreated() => DefaultPriority = Priority;

    protected internal override void OnEnabled() => Application.Rendering.VirtualCameras.Add(this);

    protected internal override void OnDisabled() => Application.Rendering.VirtualCameras.Remove(this);
}
