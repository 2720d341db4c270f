using Hearth;

namespace zr.Equip;

/// <summary>The special attributes of a piece of equipment in their order, and the sum of their scores.</summary>
[ScriptVisible]
public class EquipAttributes : List<IEquipAttribute>
{
    public uint Score { get; set; }

    public int Length => Count;

    public static EquipAttributes ParseByPkgKvMins(List<Net.PkgExotic> pkgExotics)
    {
        var attributes = new EquipAttributes();
        foreach (var exotic in pkgExotics)
            attributes.Add(exotic.id, exotic.vals);
        return attributes;
    }

    public void Add(uint id, List<uint> value) => Add(Scored(id, value));

    public void Insert(int idx, uint id, List<uint> value) => Insert(idx, Scored(id, value));

    /// <param name="bMerge">Adds the values to the first attribute of the same kind, if there is one.</param>
    public void AddValue(uint id, List<uint> value, bool bMerge)
    {
        var added = Scored(id, value);
        var kind = added.Data?.AttrId ?? 0;
        if (!bMerge || kind == 0 || Find(other => other.Data?.AttrId == kind) is not { } same)
        {
            Add(added);
            return;
        }
        for (var i = 0; i < same.Values.Count && i < value.Count; i++)
            same.Values[i] += value[i];
    }

    public IEquipAttribute? GetAttr(int idx) => this.ElementAtOrDefault(idx);

    public new void Clear()
    {
        Score = 0;
        base.Clear();
    }

    private IEquipAttribute Scored(uint id, List<uint> values)
    {
        var attribute = EquipAttrFactory.CreateEquipAttr(id, values);
        Score += attribute.Score;
        return attribute;
    }
}
