using System.Numerics;
using System.Text;
using Hearth;

namespace zr;

/// <summary>The definition of a task: who gives it, its steps, its rewards. All callers share one object.</summary>
[ScriptVisible]
public partial class TaskDefine
{
    /// <summary>Whether a finished task is handed in automatically.</summary>
    [ScriptVisible]
    public enum EAutoSubmitType
    {
        None = 0,
        Auto = 1,
    }

    /// <summary>Whether the player sets off automatically, and what that may interrupt.</summary>
    [ScriptVisible]
    public enum EAutoRunType
    {
        None = 0,
        AutoRun = 1,
        ForceAutoRun = 2,
        ForceAutoRun2 = 3,
    }

    public uint Id;
    public byte[]? NameBytes;
    public byte[]? DescriptionBytes;
    public ushort Type;
    public uint SubType;
    public int RequestLevelMin;
    public uint PreviousId;
    public uint NextId;
    public List<uint> RewardIds = [];

    /// <summary>Skills that the task grants; each vocation gets the first one that suits it.</summary>
    public List<uint> GetSkills = [];

    public bool IsShowGetSkillProgress;

    /// <summary>Null if the table does not describe the steps.</summary>
    public List<TaskStep>? Steps;

    public uint ReceiveDialogId;
    public uint SubmitDialogId;
    public uint JumpSysId;
    public NpcScenePosition ReceiveNpc;
    public Dictionary<uint, Vector3>? ReceiveNPCPos;
    public Dictionary<uint, Vector3>? ReceiveNPCOrientation;
    public NpcScenePosition SubmitNpc;
    public Dictionary<uint, Vector3>? SubmitNPCPos;
    public Dictionary<uint, Vector3>? SubmitNPCOrientation;
    public byte ShowPriority;
    public byte ShowPriority2;
    public bool IsTemporaryOnTop;
    public List<NpcScenePosition>? CreateNpcsWhenReceived;
    public List<NpcScenePosition>? DeleteNpcsWhenReceived;
    public List<NpcScenePosition>? CreateNpcsWhenDone;
    public List<NpcScenePosition>? DeleteNpcsWhenDone;
    public List<NpcScenePosition>? FollowNpcs;
    public bool CanUseBoots;
    public uint ReceivedTimelineId;
    public uint SubmitedTimelineId;
    public List<List<string>>? Costs;

    /// <summary>The reward to show, by vocation.</summary>
    public Dictionary<uint, uint> ShowRewardGoodsIds = [];

    public Dictionary<uint, uint> ShowRewardGoodsNums = [];
    public Dictionary<uint, byte> ShowRewardGoodsIsBinds = [];

    private string _name = "";
    private string _description = "";
    private EAutoRunType _autoRunType;

    /// <summary>In the player's language, decoded on first use.</summary>
    public string Name => _name.Length > 0 ? _name : _name = Decode(NameBytes);

    public string Description => _description.Length > 0 ? _description : _description = Decode(DescriptionBytes);

    public EAutoSubmitType AutoSubmitType { get; set; }

    /// <summary>Guild tasks run automatically for some VIP players.</summary>
    public EAutoRunType AutoRunType
    {
        get => Type == GameConst.QUEST_GUILD && VipHelper.GetIsAutoRunGuildTask() ? EAutoRunType.AutoRun : _autoRunType;
        set => _autoRunType = value;
    }

    public uint ShowRewardGoodsId => ShowRewardGoodsIds.GetValueOrDefault(LocalVocation);

    public uint ShowRewardGoodsNum => ShowRewardGoodsNums.GetValueOrDefault(LocalVocation);

    public byte ShowRewardGoodsIsBind => ShowRewardGoodsIsBinds.GetValueOrDefault(LocalVocation);

    /// <summary>The local player's rewards, as a new list.</summary>
    public List<DBReward.RewardInfo> RewardInfos
    {
        get
        {
            var rewards = DBManager.Instance.GetDB<DBReward>();
            return rewards == null ? [] : RewardIds.SelectMany(rewards.GetRewardItemList).ToList();
        }
    }

    private static uint LocalVocation => LocalPlayerManager.Instance.LocalActorAttribute.Vocation;

    public static TaskDefine? MakeDefine(uint id) => DBManager.Instance.GetDB<DBTask>()?.GetTaskDefine(id);

    public static string GetTaskName(uint id) => MakeDefine(id)?.Name ?? "";

    public static ushort GetTaskType(uint id) => MakeDefine(id)?.Type ?? 0;

    public static int GetTaskRequestLevelMin(uint id) => MakeDefine(id)?.RequestLevelMin ?? 0;

    public static List<NpcScenePosition>? GetCreateNpcsWhenReceived(uint id, string npcsRawString) =>
        MakeDefine(id)?.CreateNpcsWhenReceived;

    public static List<NpcScenePosition>? GetDeleteNpcsWhenReceived(uint id, string npcsRawString) =>
        MakeDefine(id)?.DeleteNpcsWhenReceived;

    public static List<NpcScenePosition>? GetCreateNpcsWhenDone(uint id, string npcsRawString) =>
        MakeDefine(id)?.CreateNpcsWhenDone;

    public static List<NpcScenePosition>? GetDeleteNpcsWhenDone(uint id, string npcsRawString) =>
        MakeDefine(id)?.DeleteNpcsWhenDone;

    /// <summary>Does nothing: tasks are kept as long as their table.</summary>
    public static void ClearCache()
    {
    }

    /// <summary>Reads groups of {scene,person}; null for an empty text.</summary>
    public static List<NpcScenePosition>? MakeNpcScenePositions(string raw) =>
        raw.Length == 0 ? null : DBTextResource.ParseArrayStringString(raw).ConvertAll(NpcScenePosition.Make);

    public TaskStep? GetStep(int index) => Steps != null && index >= 0 && index < Steps.Count ? Steps[index] : null;

    /// <summary>Name of the follower at this index; empty if there is none.</summary>
    public string GetFollowNpcName(int index) =>
        FollowNpcs != null && index >= 0 && index < FollowNpcs.Count
            ? NpcHelper.GetNpcName(FollowNpcs[index].SceneId, FollowNpcs[index].NpcId)
            : "";

    /// <summary>The person who takes the finished task; null if they are not in this scene.</summary>
    public Actor? GetSubmitNpcPlayer() =>
        SubmitNpc.SceneId == SceneHelp.Instance.CurSceneID ? NpcManager.Instance.GetNpcByNpcId(SubmitNpc.NpcId) : null;

    /// <summary>The first follower who is in this scene.</summary>
    public Actor? GetFollowNpcPlayer()
    {
        foreach (var npc in FollowNpcs ?? [])
        {
            if (npc.SceneId == SceneHelp.Instance.CurSceneID && NpcManager.Instance.GetNpcByNpcId(npc.NpcId) is { } actor)
                return actor;
        }
        return null;
    }

    /// <summary>The skill that a vocation gets, or 0 for none. Vocation 0 means the local player's.</summary>
    public uint GetSkillByVocation(uint vocation)
    {
        if (vocation == 0)
            vocation = LocalVocation;
        var skills = DBManager.Instance.GetDB<DBDataAllSkill>();
        return GetSkills.Find(id => skills?.GetOneAllSkillInfo(id) is { } skill
            && (skill.Require_race == DBDataAllSkill.CommonVocationType || skill.Require_race == vocation));
    }

    private static string Decode(byte[]? text) =>
        text == null ? "" : TextHelper.GetTranslateText(string.Intern(Encoding.UTF8.GetString(text)));
}
