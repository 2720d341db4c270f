namespace Hearth;

/// <summary>How one virtual camera's picture turns into the next one's.</summary>
public enum CameraBlend
{
    Cut = 0,
    EaseInOut = 1,
    EaseIn = 2,
    EaseOut = 3,
    HardIn = 4,
    HardOut = 5,
    Linear = 6,
}

/// <summary>Puts the camera beside it where the foremost virtual camera stands.</summary>
[LateOrder(-90)]
public sealed class CameraBrain : Component
{
    /// <summary>Kept for its readers; pictures change by a plain cut.</summary>
    [Stored] public CameraBlend BlendStyle { get; set; } = CameraBlend.EaseInOut;

    /// <summary>Seconds of a blend; 0 = a cut.</summary>
    [Stored] public float BlendTime { get; set; } = 2;

    /// <summary>Of highest priority, among equals the one activated last; none when no virtual camera is live.</summary>
    public VirtualCamera? ActiveCamera
    {
        get
        {
            VirtualCamera? best = null;
            foreach (var camera in Application.Rendering.VirtualCameras)
            {
                if (best is null || camera.Priority >= best.Priority)
                    best = camera;
            }
            return best;
        }
    }

    protected internal override void OnLateUpdate()
    {
        if (ActiveCamera is not { } shown)
            return;
        Transform.SetPose(shown.Transform.Position, shown.Transform.Rotation);
        if (GetComponent<Camera>() is { } camera)
            camera.FieldOfView = shown.FieldOfView;
    }
}
