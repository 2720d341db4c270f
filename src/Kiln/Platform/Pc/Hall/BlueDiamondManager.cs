using Corvid;
using Hearth;
using Kiln;

namespace zr;

/// <summary>Tells scripts about the player's membership of the game hall; values that the control server did not send are 0.</summary>
[ScriptVisible]
public class BlueDiamondManager : Singleton<BlueDiamondManager>
{
    public int GetIsBlueVip() => Number("is_blue_vip");

    public int GetBlueVipLevel() => Number("blue_vip_level");

    public ulong GetVipValidTime() => Time("vip_valid_time");

    public int GetIsYearVip() => Number("is_blue_year_vip");

    public ulong GetYearVipValidTime() => Time("year_vip_valid_time");

    public int GetIsExpandVip() => Number("is_super_blue_vip");

    public ulong GetExpandVipValidTime() => Time("super_vip_valid_time");

    public string GetOpenID() => QQGameConfig.OpenID;

    public string GetOpenKey() => QQGameConfig.OpenKey;

    private static int Number(string name) => QQGameConfig.BlueDiamondInfo?.Int(name) ?? 0;

    private static ulong Time(string name) => DBTextResource.ParseUL_s(QQGameConfig.BlueDiamondInfo?.Text(name), 0);
}
