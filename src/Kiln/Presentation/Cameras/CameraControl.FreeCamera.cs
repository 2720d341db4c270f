using Hearth;

public partial class CameraControl
{
    // How many hidden parts of a streamed map stay loaded; a turning camera needs more.
    private const int FreeCachedParts = 20;
    private const int FixedCachedParts = 10;

    /// <summary>The free camera was switched off for a scripted pose, and returns when the rig has reached it.</summary>
    private bool _owesFreeCamera;

    /// <summary>The free camera beside the rig.</summary>
    public Camera3DControl? New3DControl { get; private set; }

    /// <summary>The rig has handed control to the free camera, which virtual cameras can still override.</summary>
    internal bool IsHandedOver { get; private set; }

    /// <summary>Hands control to the free camera, or takes it back.</summary>
    /// <param name="UseCameraCtrlConfig">The free camera starts at the rig's angles and distance.</param>
    public void Enabled3DControl(bool b, bool UseCameraCtrlConfig)
    {
        if (!New3DControl.IsAlive() || !Enabled || (b && IsHandedOver))
            return;

        if (b && UseCameraCtrlConfig)
            New3DControl.SetInitAngleAndDis(Rotations.ToEuler(_wantedRotation), FollowDistance);
        if (!b)
            (New3DControl.TargetSceneObject, New3DControl.MainCamera) = (null, null);
        else if (Target != null && RealCamera != null)
            (New3DControl.TargetSceneObject, New3DControl.MainCamera) = (Target.SceneObject, RealCamera);

        Mode = b ? EMode.CM_FREE : EMode.CM_FOLLOW;
        Services?.SetQuadTreeMgrMaxCacheNum(b ? FreeCachedParts : FixedCachedParts);
        IsHandedOver = b;
        New3DControl.Enabled = b;
    }

    public bool CheckIsUsing3DCamera() => IsHandedOver && New3DControl.IsAlive() && Services?.IsUsing3dCameraCtrl() == true;

    /// <summary>Resumes the free camera after <see cref="Stop3DControl"/>.</summary>
    public void Reset3DContronl() => New3DControl?.Reset3DControl();

    public void Stop3DControl() => New3DControl?.Stop3DControl();

    private void BorrowFromFreeCamera()
    {
        if (!CheckIsUsing3DCamera())
            return;
        _owesFreeCamera = true;
        Enabled3DControl(false, false);
    }

    private void ReturnToFreeCamera()
    {
        if (!_owesFreeCamera || !Rotations.Near(Transform.Rotation, _wantedRotation) || !Vectors.Near(_wantedOffset, FollowOffset))
            return;
        Enabled3DControl(true, true);
        _owesFreeCamera = false;
    }
}
