using System.Numerics;

namespace Hearth;

/// <summary>A place to look from; the brain on a real camera shows the one of highest priority.</summary>
/// <remarks>Targets may be handed to all cameras of a scene at once, so each says by its switches whether it uses them.</remarks>
public sealed class VirtualCamera : Component
{
    [Stored] public float FieldOfView { get; set; } = 60;

    [Stored] public int Priority { get; set; } = 10;

    /// <summary>The priority with which it was created.</summary>
    public int DefaultPriority { get; private set; } = 10;

    [Stored] public Transform? Follow { get; set; }

    [Stored] public Transform? LookAt { get; set; }

    /// <summary>It stands at <see cref="Offset"/> from the followed target.</summary>
    [Stored] public bool Follows { get; set; }

    /// <summary>Along the world's axes.</summary>
    [Stored] public Vector3 Offset { get; set; }

    /// <summary>It turns to the point at <see cref="AimOffset"/> from the target that it looks at.</summary>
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
