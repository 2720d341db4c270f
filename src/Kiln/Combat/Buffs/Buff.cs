namespace zr;

/// <summary>One buff on one actor.</summary>
public partial class Buff
{
    /// <summary>What else happens to a buff.</summary>
    [Flags]
    public enum BuffFlags : ushort
    {
        AF_NONE = 0,
        AF_USE_TO_CASTER = 8,
        AF_USE_TO_TARGET = 16,
        AF_MUST_CLEAN_AFTER_USE = 64,
        AF_RECOVERY_AFTER_DIE = 256,
    }

    /// <summary>A buff's row with what runs when it begins, ends and on each period.</summary>
    public class BuffInfo : DBBuffSev.DBBuffInfo
    {
        public delegate void FunctionHandle(Buff? buff, BuffInfo? info);

        public FunctionHandle? mAddHandle;
        public FunctionHandle? mFinishedHandle;
        public FunctionHandle? mPeriodHandle;
    }

    /// <summary>Marked for removal.</summary>
    public bool NeedDel { get; protected set; }

    /// <summary>The bit of a battle state by name; 0 for an unknown one.</summary>
    public static int GetBattleState(string state)
    {
        var info = DBBattleState.Instance?.GetBattleStateInfo(state);
        return info == null ? 0 : 1 << (info.value % 32);
    }

    public uint m_BuffId;

    public BuffInfo OwnBuffInfo => null!;

    public float RemainTime => 0;

    public float FinishTime => 0;

    public float Progress => 0;

    public uint ReplaceValue => 0;

    public byte GetOverlayNum() => 1;
}
