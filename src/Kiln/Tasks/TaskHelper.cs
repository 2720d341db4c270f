using Hearth;

namespace zr;

/// <summary>Questions about tasks that the scripts answer.</summary>
[ScriptVisible]
public static partial class TaskHelper
{
    public static string GetStepFixedDescriptionByLua(TaskDefine.TaskStep step) =>
        LuaScriptMgr.Instance.Ask<string>("TaskHelper_GetStepFixedDescription", step) ?? "";
}
