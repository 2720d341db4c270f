using Hearth;

namespace zr;

/// <summary>Asks the scripts about activities.</summary>
[ScriptVisible]
public static class ActivityHelper
{
    /// <summary>One field of an activity; false, 0 or null without an answer.</summary>
    public static T? GetActivityInfo<T>(uint id, string func_name) =>
        LuaScriptMgr.Instance.Ask<T>("ActivityHelper_GetActivityInfo", id, func_name);

    public static bool IsActivityOpen(uint sys_id, bool showTips) =>
        LuaScriptMgr.Instance.Ask<bool>("ActivityManager_IsActivityOpen", sys_id, showTips);
}
