using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Gets the player's VIP rights from the scripts.</summary>
[ScriptVisible]
public static class VipHelper
{
    public static uint GetVipValidLevel() => LuaScriptMgr.Instance.Ask<uint>("VipManager_GetValidLevel");

    public static bool GetIsAutoRunGuildTask() => LuaScriptMgr.Instance.Ask<bool>("VipManager_GetIsAutoRunGuildTask");

    /// <summary>Whether travel boots are free.</summary>
    public static bool GetIsFlyFree() => LuaScriptMgr.Instance.Ask<bool>("VipManager_GetIsFlyFree");

    public static string GetVipIconName(uint vipLv) => "Vip@S" + vipLv.ToString(CultureInfo.InvariantCulture);
}
