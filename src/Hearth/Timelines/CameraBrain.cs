using System.Numerics;

namespace Hearth;

/// <summary>How the picture changes from one virtual camera to the next.</summary>
public enum CameraBlend
{
    Cut = 0,
    EaseInOut = 1,

    /// <summary>Starts at full speed and eases into the new picture.</summary>
    EaseIn = 2,

    /// <summary>Eases out of the old picture and ends at full speed.</summary>
    EaseOut = 3,

    /// <summary>Starts slowly and ends abruptly.</summary>
    HardIn = 4,

    /// <summary>Starts abruptly and ends slowly.</summary>
    HardOut = 5,

    Linear = 6,
}

/// <summary>Moves the camera on its object to the virtual camera of highest priority, and blends when that changes.</summary>
/// <remarks>Runs after the camera rigs, and before everything that is placed over the picture.</remarks>
[LateOrder(-90)]
public sealed class CameraBrain : Component
{
    private VirtualCamera? _shown;
    private View _from;
    private View _wanted;

    /// <summary>The view shown in the last late step.</summary>
    private View _picture;

    private CameraBlend _style;
    private float _seconds;
    private float _elapsed;

    /// <summary>Style of the next change of camera.</summary>
    [Stored] public CameraBlend BlendStyle { get; set; } = CameraBlend.EaseInOut;

    /// <summary>Length of a blend in seconds; 0 = a cut.</summary>
    [Stored] public float BlendTime { get; set; } = 2;

    public bool IsBlending => _elapsed < _seconds;

    /// <summary>The live camera of highest priority, the last activated on a tie; null if there is none.</summary>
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

    protected internal override void OnDisabled() => (_shown, _seconds) = (null, 0);

    protected internal override void OnLateUpdate()
    {
        if (ActiveCamera is not { } active)
        {
            OnDisabled();
            return;
        }

        // A virtual camera below the real one moves along with it, so its pose only counts if other code has moved the real one.
        if (active != _shown || !active.Transform.IsBelow(Transform) || WasMoved())
        {
            active.TrackTargets();
            _wanted = new View(active.Transform.Position, active.Transform.Rotation, active.FieldOfView);
        }

        if (active != _shown)
            BeginBlend(active);
        _elapsed += Application.Clock.Delta;
        _wanted = _wanted with { FieldOfView = active.FieldOfView };
        Show(IsBlending ? View.Mix(_from, _wanted, Weight(_style, _elapsed / _seconds)) : _wanted);
    }

    private static float Weight(CameraBlend style, float t) => style switch
    {
        CameraBlend.EaseInOut => t * t * (3 - 2 * t),
        CameraBlend.EaseIn => t * (1 + t - t * t),
        CameraBlend.EaseOut => t * t * (2 - t),
        CameraBlend.HardIn => t * t * t,
        CameraBlend.HardOut => 1 - (1 - t) * (1 - t) * (1 - t),
        _ => t,
    };

    private bool WasMoved() => !Vectors.Near(Transform.Position, _picture.Position) || !Rotations.Near(Transform.Rotation, _picture.Rotation);

    /// <summary>Starts a blend. The first camera has no picture to blend from.</summary>
    private void BeginBlend(VirtualCamera next)
    {
        _seconds = _shown is null || BlendStyle == CameraBlend.Cut ? 0 : BlendTime;
        (_shown, _from, _style, _elapsed) = (next, _picture, BlendStyle, 0);
    }

    private void Show(View picture)
    {
        _picture = picture;
        Transform.SetPose(picture.Position, picture.Rotation);
        GetComponent<Camera>()?.FieldOfView = picture.FieldOfView;
    }

    private readonly record struct View(Vector3 Position, Quaternion Rotation, float FieldOfView)
    {
        public static View Mix(View a, View b, float t) => new(
            Vectors.Lerp(a.Position, b.Position, t), Rotations.Slerp(a.Rotation, b.Rotation, t), Numbers.Lerp(a.FieldOfView, b.FieldOfView, t));
    }
}
