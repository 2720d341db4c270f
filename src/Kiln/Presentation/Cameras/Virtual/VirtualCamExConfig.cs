using Hearth;
using Kiln;

namespace VirtualCamEx;

/// <summary>Assigns ever higher priorities, so that the most recently activated virtual camera wins.</summary>
public static class VirtualCamExConfig
{
    /// <summary>Every assigned priority is higher than this.</summary>
    public const int DefaultActivePriority = short.MaxValue;

    private const int TimelineLead = 1000;

    private static int _last = DefaultActivePriority;

    static VirtualCamExConfig() => Singletons.Register(() => _last = DefaultActivePriority);

    /// <summary>Returns a new priority each time it is read.</summary>
    public static int ActivePriority => ++_last;

    public static int TimeLineActivePriority => ActivePriority + TimelineLead;
}

/// <summary>Temporarily changes the blend of the main camera's brain.</summary>
public static class ChangeVirtualCamBrainBlend
{
    private static CameraBlend _backup;

    private static CameraBrain? Brain => Camera.Main?.GetComponent<CameraBrain>();

    public static void ChangeBlendTypeTemp(CameraBlend style)
    {
        if (Brain is { } brain)
            (_backup, brain.BlendStyle) = (brain.BlendStyle, style);
    }

    public static void RestoreBlendType() => Brain?.BlendStyle = _backup;
}

/// <summary>Marks the target of a scene's virtual camera.</summary>
public class VirtualCamExCameraTarget : Behaviour;

/// <summary>Marks the virtual camera of an area.</summary>
public class VirtualCamExAreaCamera : Behaviour;
