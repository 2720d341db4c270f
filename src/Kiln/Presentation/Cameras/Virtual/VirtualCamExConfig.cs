using Hearth;
using Kiln;

namespace VirtualCamEx;

/// <summary>Hands out ever higher priorities, so that the virtual camera that was activated last wins.</summary>
public static class VirtualCamExConfig
{
    /// <summary>Every priority that is handed out lies above it.</summary>
    public const int DefaultActivePriority = short.MaxValue;

    private const int TimelineLead = 1000;

    private static int _last = DefaultActivePriority;

    static VirtualCamExConfig() => Singletons.Register(() => _last = DefaultActivePriority);

    /// <summary>A new one at each reading.</summary>
    public static int ActivePriority => ++_last;

    public static int TimeLineActivePriority => ActivePriority + TimelineLead;
}

/// <summary>Changes the blend of the main camera's brain for a while.</summary>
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

/// <summary>Marks what a scene's virtual camera looks at.</summary>
public class VirtualCamExCameraTarget : Behaviour;

/// <summary>Marks the virtual camera of an area.</summary>
public class VirtualCamExAreaCamera : Behaviour;
