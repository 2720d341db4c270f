/*
 * Filters the guide list down to those that may start at this moment. GetActiveGuides runs
 * IsActive on each guide, which requires an unfinished guide, a fitting level and instance, a met
 * trigger and, if one is named, an open system. The tests read the live state of the game's
 * managers and keep nothing, so a result holds only for the moment of the call.
 */
using static zr.GuideData.GuideTrigger;

namespace zr;

/// <remarks>Decides which guides may run now.</remarks>
public partial class DBGuide
{
    /// <summary>A new list of the guides that may run, in the order in which they are tried.</summary>
    public List<GuideData> GetActiveGuides() => GuideList.FindAll(IsActive);

    private static bool FitsLevel(GuideData guide)
    {
        var level = LocalPlayerManager.Instance.Level;
        // Both limits are inclusive. A range of 10 to 20 admits levels 10 and 20, and a MaxLevel
        // of 0 means no upper limit, so 10 to 0 admits level 10 and above.
        return (guide.MinLevel <= 1 || level >= guide.MinLevel) && (guide.MaxLevel == 0 || level <= guide.MaxLevel);
    }

    private static bool FitsInstance(GuideData guide)
    {
        if (guide.InstanceType == GuideData.AnyInstance)
            return true;
        var instance = InstanceManager.Instance;
        // The subtype counts only once the type matches, and AnyInstance as subtype accepts every
        // subtype of that type.
        return guide.InstanceType == instance.InstanceType
            && (guide.InstanceSubType == GuideData.AnyInstance || guide.InstanceSubType == instance.InstanceSubType);
    }

    /// <summary>Whether the player is in the instance and its opening cut-scene is over.</summary>
    private static bool HasEntered(uint instanceId)
    {
        if (InstanceManager.Instance.InstanceInfo?.mId != instanceId)
            return false;
        // A timeline of 0 means there is no cut-scene to wait for. Otherwise either manager may
        // report it as over; TimelineManager is asked by a joined key, such as "5_12" for instance
        // 5 and timeline 12.
        var timeline = DBManager.Instance.GetDB<DBInstance>()?.GetInstanceStartTimeline(instanceId) ?? 0;
        return timeline == 0
            || TimelineManager.Instance.IsInstanceStartTimelinePlayed($"{instanceId}_{timeline}")
            || GuideManager.Instance.IsTimelineFinish(timeline);
    }

    /// <summary>
    /// An empty list asks for nothing and passes, but a list that holds only zeros fails, since
    /// zeros are skipped.
    /// </summary>
    private static bool HoldsAny(List<uint> goods, uint bag) =>
        goods.Count == 0 || goods.Exists(type => type != 0 && HostLuaBridge.GetGoodsNum(type, bag) > 0);

    private static bool HasAnyBuff(List<uint> buffs) => buffs.Count == 0
        || Game.Instance.GetLocalPlayer()?.BuffCtrl is { } own && buffs.Exists(buff => buff != 0 && own.AllBuffs.ContainsKey(buff));

    private bool IsActive(GuideData guide) => !guide.IsFinished && FitsLevel(guide) && FitsInstance(guide) && IsTriggered(guide)
        && (guide.PreSys == 0 || SysConfigManager.Instance.IsSysOpened(guide.PreSys));

    private bool IsTriggered(GuideData guide)
    {
        // An empty list gives 0 here, which most triggers below take as "no particular one" and
        // accept.
        var first = guide.TriggerParams.FirstOrDefault();
        return guide.TriggerType switch
        {
            TRIGER_CAN_ACCEPT => first == 0 || TaskHelper.IsTaskAccepted(first),
            TRIGER_TASK_FINISH => first == 0 || GuideManager.Instance.IsTaskFinished(first),
            TRIGER_CAN_SUBMIT => first == 0 || TaskHelper.IsTaskCanSubmit(first),
            TRIGER_ENTER_INSTANCE => first == 0 || HasEntered(first),
            TRIGER_ADD_GOODS => HoldsAny(guide.TriggerParams, GameConst.BAG_TYPE_NORMAL),
            TRIGER_GUIDE_FINISH => first == 0 || IsGuideFinish(first),
            TRIGER_ADD_SOUL => HoldsAny(guide.TriggerParams, GameConst.BAG_TYPE_SOUL),
            TRIGER_FURY_ENOUGH => FuryButton.IsFurySkillReady(),
            TRIGER_CLICK_TASK => first == 0 || first == GuideManager.Instance.ClicktaskId,
            TRIGER_SYS_OPEN => SysConfigManager.Instance.IsSysOpened(first),
            TRIGER_GAIN_BUFF => HasAnyBuff(guide.TriggerParams),
            _ => true,
        };
    }
}
