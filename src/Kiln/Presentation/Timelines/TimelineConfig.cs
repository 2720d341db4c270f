using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A row of "data_timeline", as it holds for the local player on this device.</summary>
[ScriptVisible]
public class TimelineConfig
{
    public uint Id;

    /// <summary>It lies in the scene, and is only shown and hidden.</summary>
    public bool IsStatic;

    public bool NeedCameraFollowInterpolationWhenFinished;
    public bool ShowLocalPlayer;
    public bool NoStopLocalPlayer;
    public bool ShowUI;
    public bool PauseMusic;
    public bool NeedGC;
    public bool NotDestroyPreload;
    public bool ShowSkipBtn;
    public bool CameraDepthClear;

    /// <summary>Name of the loading background that follows it; empty for none.</summary>
    public string ShowLoadingAfterFinish = "";

    public bool ShowDoublePlayer;

    /// <summary>The backdrop in which it plays, with that one's camera; empty for the world.</summary>
    public string UISceneName = "";

    public bool IsHighAvatarRes;

    /// <summary>Below "Assets/Res", with "/" in front; for a static one the name of its object.</summary>
    public string TemplatePath = "";

    /// <summary>In the world, or inside the backdrop.</summary>
    public Vector3 Pos;

    /// <summary>Euler degrees.</summary>
    public Vector3 Rotation;

    /// <summary>Devices with no more megabytes than this skip it; 0 = none does.</summary>
    public uint MinMemory;

    /// <summary>Scenery that comes and goes with it.</summary>
    public string RelatedTemplatePath = "";

    public Vector3 RelatedTemplatePos;

    /// <summary>A script module or a component class that its object gets.</summary>
    public string BehaviorScript = "";

    internal bool IsInUIScene => !string.IsNullOrEmpty(UISceneName);
}
