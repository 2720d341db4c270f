using Hearth;

namespace zr;

/// <summary>Gets from the scripts what only they know, such as the player's goods.</summary>
[ScriptVisible]
public static class HostLuaBridge
{
    /// <summary>Whether the bag lacks room for this many goods of a kind.</summary>
    public static bool BagIsFull(uint add_num, uint goods_main_type) => Ask<bool>("ItemMgr_BagIsFull", add_num, goods_main_type);

    /// <summary>How much the player has of a kind of money or goods.</summary>
    public static uint GetGoodsNum(uint type_id, uint bag_type)
    {
        if (type_id == 0)
            return 0;

        var money = LocalPlayerManager.Instance.GetMoneyByConst(type_id);
        return money != 0 ? money : Ask<uint>("ItemMgr_GetGoodsNum", type_id, bag_type);
    }

    /// <summary>One field of a goods item; false, 0 or null if the scripts give no answer.</summary>
    public static T? GetGoodsInfo<T>(uint gid, string func_name) => Ask<T>("ItemMgr_GetGoodsInfo", gid, func_name);

    public static void ShowGoodsTips(LuaTable? goods)
    {
        if (goods != null && LuaScriptMgr.Instance.Lua != null)
            LuaScriptMgr.Instance.CallLuaFunction("ItemMgr_ShowGoodsTips", goods);
    }

    /// <summary>Name of a secret area; empty if unknown.</summary>
    public static string GetKungfuGodInstanceName(uint id)
    {
        var instance = id == 0 ? 0 : Ask<uint>("ItemMgr_GetKungfuGodInstanceId", id);
        return instance == 0 ? "" : DBInstance.Instance?.GetInstanceInfo(instance)?.mName ?? "";
    }

    public static bool IsNeedShowRuneTips(uint id) => Ask<bool>("ItemMgr_IsNeedShowRuneTips", id);

    /// <summary>Adapts a text's colours to a light or dark background.</summary>
    public static string ReplaceCommonColor(string? src_content, bool is_white_bg) =>
        string.IsNullOrEmpty(src_content) ? "" : Ask<string>("ItemMgr_ReplaceCommonColor", src_content, is_white_bg) ?? "";

    /// <summary>The slot that a piece of equipment goes into.</summary>
    public static uint GetEquipPosByGid(uint type_id) => type_id == 0 ? 0 : Ask<uint>("ItemMgr_GetEquipPosByGid", type_id);

    /// <summary>Whether the show that opens the god wares has ended.</summary>
    public static bool GetHasFinishShowGodWare() => Ask<bool>("GodWareManager_GetHasFinishShowGodWare");

    public static bool IsCanSendChatCurChannel() => Ask<bool>("ChatHelper_IsCanSendChatCurChannel");

    private static T? Ask<T>(string function, params object?[] args) => LuaScriptMgr.Instance.Ask<T>(function, args);
}
