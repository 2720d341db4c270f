using Hearth;

namespace zr;

/// <summary>Gets activity data from the scripts.</summary>
[ScriptVisible]
public static class ActivityHelper
{
    /// <summary>One field of an activity; false, 0 or null if the scripts give no answer.</summary>
    public static T? GetActivityInfo<T>(uint id, string func_name) =>
        LuaScriptMgr.Instance.Ask<T>("ActivityHelper_GetActivityInfo", id, func_name);

    public static bool IsActivityOpen(uint sys_id, bool showTips) =>
        LuaScriptMgr.Instance.Ask<bool>("ActivityManager_IsActivityOpen", sys_id, showTips);
}
