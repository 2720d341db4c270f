using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Asks the scripts about the player's VIP rights.</summary>
[ScriptVisible]
public static class VipHelper
{
    public static uint GetVipValidLevel() => LuaScriptMgr.Instance.Ask<uint>("VipManager_GetValidLevel");

    public static bool GetIsAutoRunGuildTask() => LuaScriptMgr.Instance.Ask<bool>("VipManager_GetIsAutoRunGuildTask");

    /// <summary>Travel boots cost nothing.</summary>
    public static bool GetIsFlyFree() => LuaScriptMgr.Instance.Ask<bool>("VipManager_GetIsFlyFree");

    public static string GetVipIconName(uint vipLv) => "Vip@S" + vipLv.ToString(CultureInfo.InvariantCulture);
}
