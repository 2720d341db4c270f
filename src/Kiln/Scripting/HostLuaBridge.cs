using Hearth;

namespace zr;

/// <summary>Asks the scripts about the player's goods.</summary>
[ScriptVisible]
public static partial class HostLuaBridge
{
    /// <summary>Name of a secret area; empty for an unknown one.</summary>
    public static string GetKungfuGodInstanceName(uint id)
    {
        var instance = id == 0 ? 0 : LuaScriptMgr.Instance.Ask<uint>("ItemMgr_GetKungfuGodInstanceId", id);
        return instance == 0 ? "" : DBInstance.Instance?.GetInstanceInfo(instance)?.mName ?? "";
    }

    /// <summary>The show that opens the god wares is over.</summary>
    public static bool GetHasFinishShowGodWare() => LuaScriptMgr.Instance.Ask<bool>("GodWareManager_GetHasFinishShowGodWare");
}
