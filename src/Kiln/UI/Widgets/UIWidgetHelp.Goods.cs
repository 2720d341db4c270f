namespace zr.ui;

/// <summary>Goods that represent rewards of other kinds.</summary>
public partial class UIWidgetHelp
{
    /// <summary>Added to the number of a "V good", which has its own numbering, to find it among all goods.</summary>
    private const uint FirstVGoods = 200_000;

    private const uint CoinGoods = 10001;
    private const uint DiamondGoods = 10003;
    private const uint ExperienceGoods = 10005;

    public uint GetGoodsIdByVGoodesId(uint vGoodsId) => vGoodsId + FirstVGoods;

    /// <summary>The number of a kind of reward; 0 for an unknown one.</summary>
    public static uint GiveTypeStringToUint(string type) => type switch
    {
        "GIVE_TYPE_EXP" => GameConst.GIVE_TYPE_EXP,
        "GIVE_TYPE_GOODS" => GameConst.GIVE_TYPE_GOODS,
        "GIVE_TYPE_EQUIP" => GameConst.GIVE_TYPE_EQUIP,
        "GIVE_TYPE_MONEY" => GameConst.GIVE_TYPE_MONEY,
        _ => 0,
    };

    /// <summary>The goods that represent a reward of coins, diamonds or experience; any other reward keeps <paramref name="defaultGId"/>.</summary>
    public static uint GetSpecialGIdByType(uint type, uint defaultGId) => (type, defaultGId) switch
    {
        (GameConst.GIVE_TYPE_MONEY, GameConst.MONEY_COIN) => CoinGoods,
        (GameConst.GIVE_TYPE_MONEY, GameConst.MONEY_DIAMOND) => DiamondGoods,
        (GameConst.GIVE_TYPE_EXP, _) => ExperienceGoods,
        _ => defaultGId,
    };

    public static uint GetSpecialGIdByType(string type, uint defaultGId) => GetSpecialGIdByType(GiveTypeStringToUint(type), defaultGId);

    public static string GetMoneySpriteName(uint moneyType) => LocalPlayerManager.GetMoneySpriteName((int)moneyType);
}
