using Hearth;

namespace zr;

/// <summary>Gets the player's class transfers from the scripts, and knows who has reached the peak levels after the last transfer.</summary>
[ScriptVisible]
public static class TransferHelper
{
    /// <summary>Stands for a transfer that is always high enough.</summary>
    internal const uint AnyTransfer = 999;

    private static uint PeakTransfer => GameConstHelper.GetUint("GAME_TRANSFER_PEAK_TRANS_LV_BASE");

    private static uint LastCommonLevel => GameConstHelper.GetUint("GAME_TRANSFER_PEAK_LV_BASE");

    public static int GetTransferLevel() => LuaScriptMgr.Instance.Ask<int>("TransferMgr_GetTransferLevel");

    /// <summary>Whether the show of a successful transfer has ended.</summary>
    public static bool HasFinishShowTransferSuc(uint transferLevel) =>
        LuaScriptMgr.Instance.Ask<bool>("TransferMgr_HasFinishShowTransferSuc", transferLevel);

    /// <summary>The player's look in the current cut-scene.</summary>
    public static AvatarProperty? GetTransferAvatarProperty() => LuaScriptMgr.Instance.Lua == null
        ? null
        : LuaScriptMgr.Instance.Ask<AvatarProperty>(
            "TransferMgr_GetTransferAvatarProperty", TimelineManager.Instance.mPlayingTimeline?.Id ?? 0);

    public static bool IsPeak(uint currentLevel, uint transferLevel) => IsPeak(currentLevel, out _, transferLevel);

    /// <param name="peakLevel">The level to show; peak levels start again from 1.</param>
    public static bool IsPeak(uint currentLevel, out uint peakLevel, uint transferLevel) =>
        IsAbove(transferLevel == AnyTransfer || transferLevel >= PeakTransfer, currentLevel, out peakLevel);

    public static bool IsSelfPeak() => IsSelfPeak(out _);

    public static bool IsSelfPeak(out uint peakLevel) =>
        IsAbove(GetTransferLevel() >= PeakTransfer, LocalPlayerManager.Instance.LocalActorAttribute.Level, out peakLevel);

    private static bool IsAbove(bool hasTransfer, uint level, out uint peakLevel)
    {
        var isPeak = hasTransfer && level > LastCommonLevel;
        peakLevel = isPeak ? level - LastCommonLevel : level;
        return isPeak;
    }
}
