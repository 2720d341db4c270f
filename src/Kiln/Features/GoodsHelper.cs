using Hearth;

namespace zr;

/// <summary>Asks the scripts about goods.</summary>
[ScriptVisible]
public static partial class GoodsHelper
{
    public static uint GetGoodsType(uint type_id) => HostLuaBridge.GetGoodsInfo<uint>(type_id, "GetGoodsType");

    public static bool CheckUseGoodsIsInCD(uint type_id) => HostLuaBridge.GetGoodsInfo<bool>(type_id, "CheckUseGoodsIsInCD");

    public static uint GetGoodsSubType(uint type_id) => HostLuaBridge.GetGoodsInfo<uint>(type_id, "GetGoodsSubType");

    public static string GetGoodsOriginalNameByTypeId(uint type_id) =>
        HostLuaBridge.GetGoodsInfo<string>(type_id, "GetGoodsOriginalNameByTypeId") ?? "";

    /// <summary>The name in the colour of its quality, for dark backgrounds.</summary>
    public static string GetGoodsNameByTypeId_blackBkg(uint type_id) =>
        HostLuaBridge.GetGoodsInfo<string>(type_id, "GetGoodsNameByTypeId_blackBkg") ?? "";

    /// <summary>The quality of the goods.</summary>
    public static uint GetGoodsColorTypeByTypeId(uint type_id) =>
        HostLuaBridge.GetGoodsInfo<uint>(type_id, "GetGoodsColorTypeByTypeId");

    /// <summary>The opening tag of a quality's colour, for light backgrounds.</summary>
    public static string GetGoodsColor_whiteBkg(uint quality) =>
        HostLuaBridge.GetGoodsInfo<string>(quality, "GetGoodsColor_whiteBkg") ?? "";

    /// <summary>The opening tag of a quality's colour, for dark backgrounds.</summary>
    public static string GetGoodsColor_blackBkg(uint quality) =>
        HostLuaBridge.GetGoodsInfo<string>(quality, "GetGoodsColor_blackBkg") ?? "";

    /// <param name="bk_type">0 is a light background.</param>
    public static string GetTextColor(uint quality, int bk_type) =>
        bk_type != 0 ? GetGoodsColor_blackBkg(quality) : GetGoodsColor_whiteBkg(quality);

    public static string GetGoodsColorName(uint quality) =>
        HostLuaBridge.GetGoodsInfo<string>(quality, "GetGoodsColorName") ?? "";

    /// <summary>Cooldown in seconds.</summary>
    public static uint GetGoodsConfigCD(uint type_id) => HostLuaBridge.GetGoodsInfo<uint>(type_id, "GetGoodsConfigCDByGid");

    /// <summary>Server time, in seconds, at which a group of goods was last used; 0 for never.</summary>
    public static uint GetGoodsCdStartTimeByCdId(uint cd_id) => HostLuaBridge.GetGoodsInfo<uint>(cd_id, "GetGoodsCdStartTimeByCdId");

    public static uint GetGoodsIconIdByGid(uint gid) => HostLuaBridge.GetGoodsInfo<uint>(gid, "GetGoodsIconIdByGid");

    public static void ShowGoodsTips(LuaTable? goods) => HostLuaBridge.ShowGoodsTips(goods);
}
