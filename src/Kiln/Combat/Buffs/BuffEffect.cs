namespace zr;

/// <summary>What a buff's row can do to its carrier. Not built yet.</summary>
public static partial class BuffEffect
{
    public static void BattleStateChangeBegin(Buff? buff, Buff.BuffInfo? info)
    {
    }

    public static void BattleStateChangeEnd(Buff? buff, Buff.BuffInfo? info)
    {
    }

    public static void ShapeShiftBegin(Buff? buff, Buff.BuffInfo? info)
    {
    }

    public static void ShapeShiftEnd(Buff? buff, Buff.BuffInfo? info)
    {
    }
}
