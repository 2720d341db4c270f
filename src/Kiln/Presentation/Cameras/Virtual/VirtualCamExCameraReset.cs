/*
 * Takes one snapshot in OnStart, of world pose, priority and targets, and OnDisabled writes that
 * same snapshot back each time.
 */
using System.Numerics;
using Hearth;

namespace VirtualCamEx;

/// <summary>Restores a virtual camera's original state whenever it is disabled.</summary>
public class VirtualCamExCameraReset : Behaviour
{
    private VirtualCamera? _camera;
    private (Vector3 Position, Quaternion Rotation) _pose;
    private (int Priority, Transform? LookAt, Transform? Follow) _settings;

    protected override void OnStart()
    {
        _pose = (Transform.Position, Transform.Rotation);
        _camera = GetComponent<VirtualCamera>();
        if (_camera != null)
            _settings = (_camera.Priority, _camera.LookAt, _camera.Follow);
    }

    protected override void OnDisabled()
    {
        // Still null if OnStart has not run or found no camera; returning here keeps the unset,
        // all-zero pose from being applied.
        if (!_camera.IsAlive())
            return;
        Transform.SetPose(_pose.Position, _pose.Rotation);
        (_camera.Priority, _camera.LookAt, _camera.Follow) = _settings;
    }
}
