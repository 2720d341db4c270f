using System.Numerics;

/// <summary>Where the player has turned the free camera, and the finger that does it.</summary>
public struct CameraRuntimeData
{
    /// <summary>Only carried, as is the field of view.</summary>
    public float CameraSplitSceneCullDistance;

    public Vector3 LastPressPos;
    public Vector3 StartPressPos;

    /// <summary>The distance at which the camera is placed.</summary>
    public float CurCameraFollowDis;

    /// <summary>The distance that the pinch aims at.</summary>
    public float NewCameraFollowDis;

    public float CurCameraFOV;

    /// <summary>Pitch in degrees.</summary>
    public float CurCameraAngle_X;

    /// <summary>Yaw in degrees.</summary>
    public float CurCameraAngle_Y;

    public float CurPressTime;
}

/// <summary>Where an automatic turn of the free camera goes.</summary>
public struct CameraAutoCtrlData
{
    public float NewSet_AngleX;
    public float NewSet_AngleY;
    public float NewSet_Dis;

    /// <summary>The share of the turn that each frame makes.</summary>
    public float NewSet_LerpTime;
}
