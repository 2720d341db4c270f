using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A row of "data_timeline", as it applies to the local player on this device.</summary>
[ScriptVisible]
public class TimelineConfig
{
    public uint Id;

    /// <summary>The cut-scene is part of the scene, and is only shown and hidden.</summary>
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

    /// <summary>Name of the loading background shown afterwards; empty if there is none.</summary>
    public string ShowLoadingAfterFinish = "";

    public bool ShowDoublePlayer;

    /// <summary>Name of the backdrop scene in which the cut-scene plays; empty to play in the world.</summary>
    public string UISceneName = "";

    public bool IsHighAvatarRes;

    /// <summary>Path below "Assets/Res", starting with "/"; for a static cut-scene the name of its object.</summary>
    public string TemplatePath = "";

    /// <summary>Position in the world, or inside the backdrop.</summary>
    public Vector3 Pos;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 Rotation;

    /// <summary>Devices with this many megabytes or fewer skip the cut-scene; 0 if every device plays it.</summary>
    public uint MinMemory;

    /// <summary>Scenery that is shown only during the cut-scene.</summary>
    public string RelatedTemplatePath = "";

    public Vector3 RelatedTemplatePos;

    /// <summary>A script module or component class to add to the cut-scene's object.</summary>
    public string BehaviorScript = "";

    internal bool IsInUIScene => !string.IsNullOrEmpty(UISceneName);
}
