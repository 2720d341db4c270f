namespace zr;

/// <summary>The buffs of an actor.</summary>
public partial class BuffCtrl(Actor? owner) : BaseCtrl(owner)
{
    private readonly Dictionary<uint, Buff> _buffs = [];

    public Dictionary<uint, Buff> AllBuffs => _buffs;

    /// <summary>Whether a buff of that id is held and not about to go.</summary>
    public bool HasActive(uint buff_id) => _buffs.TryGetValue(buff_id, out var buff) && !buff.NeedDel;
}
