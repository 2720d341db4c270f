namespace Hearth;

/// <summary>A place to look from; the brain on a real camera shows the one of highest priority.</summary>
public sealed class VirtualCamera : Component
{
    [Stored] public float FieldOfView { get; set; } = 60;

    [Stored] public int Priority { get; set; } = 10;

    /// <summary>The priority with which it was created.</summary>
    public int DefaultPriority { get; private set; } = 10;

    /// <summary>Kept for its readers; the camera stands where its object stands.</summary>
    [Stored] public Transform? Follow { get; set; }

    /// <summary>Kept for its readers; the camera looks where its object looks.</summary>
    [Stored] public Transform? LookAt { get; set; }

    protected internal override void OnCreated() => DefaultPriority = Priority;

    protected internal override void OnEnabled() => Application.Rendering.VirtualCameras.Add(this);

    protected internal override void OnDisabled() => Application.Rendering.VirtualCameras.Remove(this);
}
