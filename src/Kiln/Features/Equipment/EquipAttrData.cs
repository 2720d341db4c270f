using Hearth;

namespace zr;

/// <summary>An attribute line that equipment can carry.</summary>
public partial class EquipAttrData(uint id, uint subAttrId, float baseScoreG, List<ValueRange> colorType)
{
    public uint Id { get; } = id;

    public uint SubAttrId { get; } = subAttrId;

    /// <summary>Score of each unit of value.</summary>
    public float BaseScoreG { get; } = baseScoreG;

    /// <summary>Bands of values; a band's place is its quality.</summary>
    public List<ValueRange> ColorType { get; } = colorType;

    public uint AttrId;
    public string ArgsStr = "";
    public List<uint> Args = [];
}

/// <summary>How the values of an attribute line read.</summary>
[ScriptVisible]
public partial class EquipSubAttrData(uint subId, string des, List<uint> desType)
{
    public uint SubId { get; } = subId;

    /// <summary>Text with a place for each value.</summary>
    public string Des { get; } = des;

    /// <summary>Per value: 0 whole number, 1 ten-thousandths, 2 percent in hundredths.</summary>
    public List<uint> DesType { get; } = desType;
}
