namespace zr;

/// <summary>The buffs of an actor. Not built yet.</summary>
public partial class BuffCtrl(Actor? owner) : BaseCtrl(owner)
{
    public static void RegisterAllMessage()
    {
    }

    /// <summary>Whether a buff of that id is held and not about to go.</summary>
    public bool HasActive(uint buff_id) => false;

    public Dictionary<uint, Buff> AllBuffs { get; } = [];

    public List<Buff> SortBuffs() => [];

    public Buff? GetBuff(uint buffId) => null;

    public Buff? AddBuff(uint buffId, float lifeTime, uint layer = 1, uint replaceValue = 0) => null;

    public void AddBuff_out(uint buffId, float lifeTime, uint layer, uint no_tips, uint replaceValue)
    {
    }

    public bool CheckHasBuff(uint buffId) => false;

    public void DelBuff(uint buffId)
    {
    }

    public bool DelAllBuff() => true;

    public void ResetAllEffectObj()
    {
    }
}
