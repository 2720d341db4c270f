using Hearth;
using zr;

/// <summary>What the small map shows of a level. Its points are not built yet.</summary>
[ScriptVisible]
public static partial class MiniMapHelp
{
    /// <summary>The player has the level and has done the task that the instance asks for.</summary>
    public static bool isMapOpen(uint id) => DBInstance.Instance?.GetInstanceInfo(id) is { } instance
        && LocalPlayerManager.Instance.LocalActorAttribute.Level >= instance.mNeedLv
        && (instance.mNeedTaskId == 0 || TaskHelper.MainTaskIsPassed(instance.mNeedTaskId));
}
