namespace zr;

/// <summary>What buffs do to their carrier when they begin and end: they set a battle state, or change its shape.</summary>
public static class BuffEffect
{
    public static void BattleStateChangeBegin(Buff? buff, Buff.BuffInfo? info)
    {
        if (info != null)
            buff?.Target_P?.GetBehavior<BattleStateBehavior>()?.AddBattleState(info.battle_effect_type);
    }

    public static void BattleStateChangeEnd(Buff? buff, Buff.BuffInfo? info)
    {
        if (info != null)
            buff?.Target_P?.GetBehavior<BattleStateBehavior>()?.RemoveBattleState(info.battle_effect_type);
    }

    public static void ShapeShiftBegin(Buff? buff, Buff.BuffInfo? info) => Shift(buff, info, true);

    public static void ShapeShiftEnd(Buff? buff, Buff.BuffInfo? info) => Shift(buff, info, false);

    private static void Shift(Buff? buff, Buff.BuffInfo? info, bool isShifted)
    {
        if (info != null && buff is { ShiftExcept: false })
            buff.Target_P?.mAvatarCtrl?.ShapeShift(isShifted, info.shape_shift, info.shift_state, 0);
    }
}
