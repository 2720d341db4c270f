using System.Numerics;
using Hearth;

/// <summary>The player controls the free camera.</summary>
public class Camera3DCommonState(Camera3DControl control, Camera3DStateMachine machine) : Camera3DBaseState(E_CamStateId.Common, control, machine)
{
    private const float TurnEase = 0.5f;

    /// <summary>Closer than this, the lens would be in the player's neck.</summary>
    private const float Nearest = 2.5f;

    /// <summary>Start points of the rays that look for obstacles: centre and corners of the lens, which must not touch a wall or slope.</summary>
    private static readonly Vector3[] _feelers =
        [Vector3.Zero, new(-0.35f, -0.25f, 0), new(0.35f, -0.25f, 0), new(-0.35f, 0.25f, 0), new(0.35f, 0.25f, 0)];

    public int MeshCollisionLayer = Layers.MaskOf(Layers.Collision);

    public override void OnEnter() => Control.TryActiveVirtualCam();

    protected override void UpdateRotate()
    {
        var data = Control.RuntimeInputData;
        Control.SetCameraRotationLerp(Rotations.FromEuler(new Vector3(data.CurCameraAngle_X, data.CurCameraAngle_Y, 0)), TurnEase);
    }

    protected override void UpdateDistance()
    {
        var point = Control.GetTargetPosWithOffset();
        var back = -Control.GetCameraForwardDirection();
        var rotation = Control.MainCamera?.Transform.Rotation ?? Quaternion.Identity;
        var wanted = Control.RuntimeInputData.CurCameraFollowDis;
        var distance = wanted;
        foreach (var feeler in _feelers)
        {
            if (Application.Physics.Raycast(new Ray(point + Vector3.Transform(feeler, rotation), back), distance, MeshCollisionLayer, out var hit))
                distance = hit.Distance;
        }

        var nearest = Math.Min(wanted, Nearest);
        if (distance < nearest && IsSeenFromWithin(point, back, nearest))
            distance = nearest;
        Control.SetCameraPos(point + back * distance);
    }

    /// <summary>Whether the lens would see the player from this distance: true inside a solid object, false beyond a thin wall.</summary>
    private bool IsSeenFromWithin(Vector3 point, Vector3 back, float distance) =>
        !Application.Physics.Raycast(new Ray(point + back * distance, -back), distance, MeshCollisionLayer, out _);
}

/// <summary>The free camera turns automatically, until the player or a virtual camera takes over.</summary>
public class Camera3DAutoTransState(Camera3DControl control, Camera3DStateMachine machine)
    : Camera3DBaseState(E_CamStateId.AutoTrans, control, machine)
{
    private CameraAutoCtrlData _turn;

    public override void OnEnter()
    {
        _turn = Control.GetAutoCtrlData();
        _turn.NewSet_Dis = Control.ClampDistance(_turn.NewSet_Dis);
    }

    public override void OnExit()
    {
        var angles = Control.GetCameraLocalEulerAngles();
        ref var data = ref Control.RuntimeInputData;
        (data.CurCameraAngle_X, data.CurCameraAngle_Y, data.CurCameraFollowDis) =
            (Camera3DHelper.GetCalculateAngle(angles.X), angles.Y, _turn.NewSet_Dis);
    }

    protected override void UpdateRotate() =>
        Control.SetCameraRotationLerp(Rotations.FromEuler(new Vector3(_turn.NewSet_AngleX, _turn.NewSet_AngleY, 0)), _turn.NewSet_LerpTime);

    protected override void UpdateDistance() =>
        Control.SetCameraPos(Control.GetTargetPosWithOffset() - Control.GetCameraForwardDirection() * Control.RuntimeInputData.CurCameraFollowDis);
}

/// <summary>Another virtual camera is in control. Afterwards the free camera continues from its pose, but never from a cut-scene's.</summary>
public class Camera3DFreezeState(Camera3DControl control, Camera3DStateMachine machine) : Camera3DBaseState(E_CamStateId.Freeze, control, machine)
{
    private CameraRuntimeData _saved;

    public override void OnEnter() => _saved = Control.RuntimeInputData;

    public override void OnExit()
    {
        if (Control.IsInCutScene)
            Control.SetRuntimeData(_saved);
        else
            Control.ResetCurInputData();
    }
}

/// <summary>A cut-scene is playing; afterwards the free camera is restored.</summary>
public class Camera3DStopState(Camera3DControl control, Camera3DStateMachine machine) : Camera3DBaseState(E_CamStateId.Freeze, control, machine)
{
    private CameraRuntimeData _saved;

    public override void OnEnter() => _saved = Control.RuntimeInputData;

    public override void OnExit() => Control.SetRuntimeData(_saved);
}
