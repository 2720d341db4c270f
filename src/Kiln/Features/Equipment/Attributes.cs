/*
 * Keeps attribute totals in a tree, where a parent's totals include what its children have added.
 * AddAttr and RemoveAttr pass each change upwards, and SetParent moves all present values from the
 * old parent to the new one. Writing through the indexer skips the parent, so a later detach would
 * take away a different amount than was added.
 */
using Hearth;

namespace zr.Equip;

/// <summary>Values by attribute. <see cref="AddAttr"/> and <see cref="RemoveAttr"/> also change every ancestor.</summary>
[ScriptVisible]
public class Attributes : Dictionary<uint, uint>
{
    public Attributes()
    {
    }

    public Attributes(Attributes? parent) => SetParent(parent);

    public Attributes? ParentAttributes { get; private set; }

    /// <summary>0 if absent. Writing does not change the parent.</summary>
    public new uint this[uint attr_type]
    {
        get => TryGetValue(attr_type, out var value) ? value : 0;
        set => base[attr_type] = value;
    }

    public void SetParent(Attributes? parent)
    {
        DetachFromParent();
        ParentAttributes = parent;
        foreach (var (type, value) in this)
            parent?.AddAttr(type, value);
    }

    public void DetachFromParent()
    {
        // Needs the parent, so it runs before the link is cut.
        TakeFromParent();
        ParentAttributes = null;
    }

    public void AddAttr(uint attr_type, uint attr_value)
    {
        if (attr_value == 0)
            return;
        // An absent attribute reads as 0, so this also creates the entry.
        this[attr_type] += attr_value;
        ParentAttributes?.AddAttr(attr_type, attr_value);
    }

    public void RemoveAttr(uint attr_type, uint attr_value)
    {
        if (attr_value == 0)
            return;
        // A total that reaches 0 loses its entry: from 30, removing 10 leaves 20, and removing 20
        // more deletes the key.
        if (this[attr_type] == attr_value)
            Remove(attr_type);
        else if (ContainsKey(attr_type))
            this[attr_type] -= attr_value;
        ParentAttributes?.RemoveAttr(attr_type, attr_value);
    }

    public new void Clear()
    {
        // Has to come before base.Clear, while the values to take back are still known.
        TakeFromParent();
        base.Clear();
    }

    private void TakeFromParent()
    {
        foreach (var (type, value) in this)
            ParentAttributes?.RemoveAttr(type, value);
    }
}
