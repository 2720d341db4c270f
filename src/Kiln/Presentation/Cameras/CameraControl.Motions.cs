using System.Numerics;

public partial class CameraControl
{
    private const float PushCheckMilliseconds = 50;

    private readonly SimpleShake _simpleShake = new();
    private readonly CurveShake _curveShake = new();
    private readonly CameraMove _mover = new();
    private Utils.Timer? _push;

    /// <summary>A timed push controls the camera.</summary>
    internal bool IsPushing => _push is { IsDead: false };

    /// <param name="strength">The larger the value, the weaker the shake.</param>
    public void SimpleShake(float strength, float length)
    {
        (_simpleShake.TargetTrans, _simpleShake.ShakeStrength, _simpleShake.Length) = (Transform, strength, length);
        _simpleShake.Shake();
    }

    /// <summary>Suspends the virtual cameras during the shake; a running shake starts again.</summary>
    public void CurveShake(CameraCurveShake shake)
    {
        shake.SetUp(_curveShake, Transform);
        EnabledVirtualCamBrain(false);
        _curveShake.StartShake(this);
    }

    public bool IsShaking() => _curveShake.IsShaking();

    public void StopShaking() => _curveShake.StopShaking();

    /// <summary>Called after the camera has been placed for this frame.</summary>
    public void UpdateShaking()
    {
        _curveShake.Update(Transform.Position);
        _simpleShake.Update();
    }

    /// <summary>Moves the camera to a pose, holds it and moves back, while the player's input is off. Times are in seconds.</summary>
    public void CameraForthBack(Vector3 target_pos, Quaternion target_quaternion, float move_time, float stay_time)
    {
        _push?.Destroy();
        _mover.TargetTrans = Transform;
        var (originPosition, originRotation) = (Transform.Position, Transform.Rotation);
        EnabledVirtualCamBrain(false);
        Services?.EnableInput(false);
        _mover.MoveTo(target_pos, target_quaternion, move_time);

        var isBacking = false;
        _push = new Utils.Timer((2 * move_time + stay_time) * 1000, false, PushCheckMilliseconds, remaining =>
        {
            if (remaining <= move_time * 1000 && !isBacking)
            {
                isBacking = true;
                _mover.MoveTo(originPosition, originRotation, move_time);
            }

            if (remaining <= 0)
                EndPush(originPosition, originRotation);
        });
    }

    /// <summary>Puts the camera back exactly, since the way back may have started one check late.</summary>
    private void EndPush(Vector3 position, Quaternion rotation)
    {
        Transform.SetPose(position, rotation);
        _baseRotation = _wantedRotation = rotation;
        EnabledVirtualCamBrain(true);
        _push?.Destroy();
        _push = null;
        Services?.EnableInput(true);
    }
}
