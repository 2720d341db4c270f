/*
 * Updates the stored move, brief and buffs that a pending actor will be made from.
 */
using Net;

namespace zr;

public abstract partial class WildAoiInfo<T> : IWildUnit
{
    void IWildUnit.TakeMove(PkgNwarMove move)
    {
        // A unit out of view must keep its null, or it would count as visible again.
        if (AppearInfo is not null)
            AppearInfo = move;
    }

    void IWildUnit.TakeHealth(long health)
    {
        if (Info is not null)
            SetHealth(Info, health);
    }

    /// <summary>
    /// Stores an end time: 3000 ms received at 10000 becomes 13000.
    /// </summary>
    void IWildUnit.TakeBuff(uint id, ulong milliseconds) => BuffList.Add(new PkgKv { k = id, v = Game.Instance.ServerTimeMS + milliseconds });

    void IWildUnit.LoseBuff(uint id) => BuffList.RemoveAll(buff => buff.k == id);

    protected abstract void SetHealth(T brief, long health);
}
