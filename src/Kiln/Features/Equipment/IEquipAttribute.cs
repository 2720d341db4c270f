using Hearth;

namespace zr.Equip;

/// <summary>A special attribute of a piece of equipment.</summary>
[ScriptVisible]
public interface IEquipAttribute
{
    /// <summary>Id of its row in "data_exotic".</summary>
    uint Id { get; }
    List<uint> Values { get; }
    string Desc { get; }
    uint Score { get; }
    EquipAttrData? Data { get; }
}

/// <summary>The result of comparing two attributes.</summary>
[ScriptVisible]
public enum EquipAttrCompareResult
{
    Bigger,
    Smaller,
    Equal,
    CannotCompare,
}

/// <summary>An attribute as its row describes it; it shares the list of values with the caller.</summary>
[ScriptVisible]
public class DefaultAttribute(uint id, List<uint> values) : IEquipAttribute
{
    public uint Id => id;
    public List<uint> Values { get; set; } = values;
    public string Desc => Data?.SubAttrDesc ?? "";
    public uint Score => Data?.GetScore(Values) ?? 0;
    public EquipAttrData? Data => EquipHelper.GetAttrData(Id);
}

/// <summary>Creates attributes, even for an id without a row, which is logged.</summary>
[ScriptVisible]
public static class EquipAttrFactory
{
    public static IEquipAttribute CreateEquipAttr(uint equip_attr_id, List<uint> attr_args)
    {
        if (EquipHelper.GetAttrData(equip_attr_id) is null)
            GameDebug.LogError($"装备属性id（{equip_attr_id}）不存在！");
        return new DefaultAttribute(equip_attr_id, attr_args);
    }
}
