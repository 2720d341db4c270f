using Net;

namespace zr;

/// <summary>Takes the news about a unit in view that has no actor yet, so that the actor is made as the unit is by then.</summary>
internal interface IWildUnit
{
    void TakeMove(PkgNwarMove move);

    void TakeHealth(long health);

    void TakeBuff(uint id, ulong milliseconds);

    void LoseBuff(uint id);
}
