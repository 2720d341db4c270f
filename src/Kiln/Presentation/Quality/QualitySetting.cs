using Hearth;

namespace zr;

[ScriptVisible]
public partial class QualitySetting : Singleton<QualitySetting>
{
    public static int AdviceGraphicLevel;
    public static int UseScore;
    public Action<int>? OnGLChanged;
    public static int GraphicLevel { get; set; } = 2;
    public static int MaxPlayerCount { get; set; } = 15;
    public static bool IsUseMobilePostProcessing => false;
    public static int GetMaxPlayerProcessCount() => 30;
    public static void DeviceAdaptation() { }
    public static float GetDeviceScore() => 0;
    public static void SetSceneGL(int level) { }
    public void SetDirty() { }

    /// <summary>The look that an actor may show on a part: at the lowest level other players have no wings.</summary>
    public static uint CheckAvatarCapacity(Actor? actor, DBAvatarPart.BODY_PART body_part, uint equip_id) =>
        actor == null || (body_part == DBAvatarPart.BODY_PART.WING && GraphicLevel < 2 && !actor.IsLocalPlayer && !actor.IsClientModel()) ? 0 : equip_id;
}
