using Hearth;

namespace zr;

/// <summary>A guide: when it may run, what follows it, and the role's progress.</summary>
[ScriptVisible]
public class GuideData : IComparable<GuideData>
{
    /// <summary>An instance type or subtype that matches any.</summary>
    public const int AnyInstance = -1;

    /// <summary>What starts a guide. The parameters name the task, instance, goods, guide, system or buffs.</summary>
    public enum GuideTrigger
    {
        TRIGER_LEVELE = 1,

        /// <summary>The task has been accepted and is under way.</summary>
        TRIGER_CAN_ACCEPT = 2,
        TRIGER_TASK_FINISH = 3,
        TRIGER_CAN_SUBMIT = 4,
        TRIGER_ENTER_INSTANCE = 5,
        TRIGER_ADD_GOODS = 6,
        TRIGER_GUIDE_FINISH = 7,
        TRIGER_ADD_SOUL = 8,
        TRIGER_FURY_ENOUGH = 9,
        TRIGER_CLICK_TASK = 10,
        TRIGER_SYS_OPEN = 11,
        TRIGER_GAIN_BUFF = 12,
    }

    public uint Id;

    /// <summary>Guides with smaller numbers are tried first.</summary>
    public ushort Priority;

    /// <summary>A system that must be open; 0 for none.</summary>
    public uint PreSys;
    public uint MinLevel;
    public int InstanceType = AnyInstance;

    /// <summary>Only matters if the guide has an instance type.</summary>
    public int InstanceSubType = AnyInstance;

    /// <summary>0 for no limit.</summary>
    public uint MaxLevel;
    public GuideTrigger TriggerType;
    public List<uint> TriggerParams = [];
    public bool AutoFightWhenFinish;

    /// <summary>0 for none.</summary>
    public uint TimelineWhenFinish;

    /// <summary>Used by the scripts only.</summary>
    public bool GuideMainTaskWhenFinishAndReturnMainWnd;

    /// <summary>Server time, in seconds, at which one of the guide's steps last started.</summary>
    public uint StartTime;
    public uint StartPlayerLevel = 1;

    public bool IsFinished { get; set; }

    public bool IsProcessing => GuideManager.Instance.IsGuidePlaying(Id);

    public int CompareTo(GuideData? other) => other is null ? -1 : (Priority, Id).CompareTo((other.Priority, other.Id));
}
