using Hearth;

namespace zr;

/// <summary>Flags kept as bits of a number.</summary>
[ScriptVisible]
public static class FlagOperate
{
    /// <summary>True when any bit is shared.</summary>
    public static bool HasFlag(int kSrcState, int kTargetState) => (kSrcState & kTargetState) != 0;

    public static bool HasFlag(uint kSrcState, uint kTargetState) => (kSrcState & kTargetState) != 0;

    public static int AddFlag(int kSrcState, int kAddFlag) => kSrcState | kAddFlag;

    public static int RemoveFlag(int kSrcState, int kRemoveFlag) => kSrcState & ~kRemoveFlag;
}

/// <summary>Enumerations as numbers, for scripts.</summary>
[ScriptVisible]
public static class EnumUtil
{
    public static int EnumToInt(Enum e) => Convert.ToInt32(e);
}
