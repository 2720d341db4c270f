using Hearth;

namespace zr;

/// <summary>An attribute line that equipment can carry.</summary>
[ScriptVisible]
public class EquipAttrData(uint id, uint subAttrId, float baseScoreG, List<ValueRange> colorType)
{
    public const uint INVALID_EQUIP_ATTR_ID = 0;
    public static readonly List<uint> INVALID_COMMON_ID = [];
    public static readonly List<uint> INVALID_COMMON_ARG = [];

    public uint Id { get; } = id;

    public uint SubAttrId { get; } = subAttrId;

    /// <summary>Score of each unit of value.</summary>
    public float BaseScoreG { get; } = baseScoreG;

    /// <summary>Bands of values; a band's index is its quality.</summary>
    public List<ValueRange> ColorType { get; } = colorType;

    public uint AttrId;
    public string ArgsStr = "";
    public List<uint> Args = [];

    public string SubAttrDesc => DBManager.Instance.GetDB<DBEquipSubAttr>()?.GetSubAttrDesc(SubAttrId) ?? "";

    /// <summary>The score of each value is rounded up separately.</summary>
    public uint GetScore(List<uint> value) => (uint)value.Sum(each => (long)MathF.Ceiling(BaseScoreG * each));

    /// <summary>The score of the last number in the arguments.</summary>
    public uint GetDefaultScore()
    {
        var last = string.Concat(ArgsStr.Where(letter => !"[]{}".Contains(letter))).Split(',')[^1];
        return DBTextResource.TryUint(last, out var value) ? GetScore([value]) : 0;
    }
}

/// <summary>How the values of an attribute line are written.</summary>
[ScriptVisible]
public class EquipSubAttrData(uint subId, string des, List<uint> desType)
{
    public uint SubId { get; } = subId;

    /// <summary>Text with a placeholder for each value.</summary>
    public string Des { get; } = des;

    /// <summary>How each value is shown: numbers of <see cref="AttributeShowType"/>.</summary>
    public List<uint> DesType { get; } = desType;
}
