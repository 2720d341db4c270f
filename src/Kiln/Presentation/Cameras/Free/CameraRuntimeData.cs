using System.Numerics;

/// <summary>The free camera's current angles and distance, and the finger that controls it.</summary>
public struct CameraRuntimeData
{
    /// <summary>Not used by the client.</summary>
    public float CameraSplitSceneCullDistance;

    public Vector3 LastPressPos;
    public Vector3 StartPressPos;

    public float CurCameraFollowDis;

    /// <summary>The wanted distance, which a pinch changes.</summary>
    public float NewCameraFollowDis;

    /// <summary>Not used by the client.</summary>
    public float CurCameraFOV;

    /// <summary>Pitch in degrees.</summary>
    public float CurCameraAngle_X;

    /// <summary>Yaw in degrees.</summary>
    public float CurCameraAngle_Y;

    public float CurPressTime;
}

/// <summary>Target of an automatic turn of the free camera.</summary>
public struct CameraAutoCtrlData
{
    public float NewSet_AngleX;
    public float NewSet_AngleY;
    public float NewSet_Dis;

    /// <summary>Share of the remaining turn completed per frame.</summary>
    public float NewSet_LerpTime;
}
