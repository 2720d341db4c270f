/*
 * Turns one table row into a rule that says which goods it covers. The row's type decides both how
 * the constructor reads Params and how Describes compares them, so the two switches must stay in
 * step. HookSettingManager asks the rules that are on, and works out OtherAll itself from the
 * other kinds.
 */
using Hearth;

namespace zr;

/// <summary>A kind of goods that auto-fight picks up or ignores.</summary>
[ScriptVisible]
public class HookGoodsSettingInfo
{
    public uint Id;
    public EType Type;
    public List<uint> Params;
    public string Name;
    public bool IsOn = true;

    internal HookGoodsSettingInfo(Dictionary<string, string> row)
    {
        (Id, Type, Name) = (DBTextResource.ParseUI(row["id"]), (EType)DBTextResource.ParseUI(row["type"]), row["name"]);
        // Relies on Type being set above. The two colour kinds get exactly one value, which is why
        // Describes can read Params[0].
        Params = Type switch
        {
            EType.GoodsIds or EType.GoodsType or EType.EquipPoses => DBTextResource.ParseArrayUint(row["param"], ",", true),
            EType.EquipCertainColor or EType.EquipUponCertainColor => [DBTextResource.ParseUI(row["param"])],
            _ => [],
        };
    }

    /// <summary>How the parameters describe goods; the first value covers all goods that no other kind describes.</summary>
    public enum EType { OtherAll, GoodsIds, GoodsType, EquipCertainColor, EquipUponCertainColor, EquipPoses }

    /// <summary>
    /// False for OtherAll, which can only be judged against the other kinds. With parameter 3,
    /// EquipUponCertainColor covers equipment of colour 3 and higher, EquipCertainColor that of 3
    /// alone. GoodsType covers nothing with fewer than two parameters.
    /// </summary>
    internal bool Describes(uint goodsId) => Type switch
    {
        EType.GoodsIds => Params.Contains(goodsId),
        EType.GoodsType =>
            Params is [var type, var subtype, ..] && GoodsHelper.GetGoodsType(goodsId) == type && GoodsHelper.GetGoodsSubType(goodsId) == subtype,
        EType.EquipCertainColor => IsEquipment(goodsId) && GoodsHelper.GetGoodsColorTypeByTypeId(goodsId) == Params[0],
        EType.EquipUponCertainColor => IsEquipment(goodsId) && GoodsHelper.GetGoodsColorTypeByTypeId(goodsId) >= Params[0],
        EType.EquipPoses => IsEquipment(goodsId) && Params.Contains(HostLuaBridge.GetEquipPosByGid(goodsId)),
        _ => false,
    };

    private static bool IsEquipment(uint goodsId) => GoodsHelper.GetGoodsType(goodsId) == GameConst.GIVE_TYPE_EQUIP;
}
