/*
 * Answers questions about the kind of instance the player is in, or about one given by id, and
 * about what its rules allow. Checks on the current instance compare the type and subtype that
 * InstanceManager holds at that moment, through IsDungeon and IsField. Checks that take an id go
 * through InfoOf or RowOf and read the type from the instance's record instead. Permissions come
 * from Rules, and a missing record or rule set gives an ordinary answer instead of an exception.
 * Only the two ids from the constants are kept here; the rest is worked out on each call, so
 * answers change with the scene.
 */
using static zr.GameConst;

namespace zr;

public partial class SceneHelp
{
    /// <summary>
    /// 0 means not read yet; ReadOnce writes the field through its ref parameter, and a value other
    /// than 0 then stays for the life of this object.
    /// </summary>
    private uint _bornInstanceId;
    private uint _defaultWildInstanceId;

    /// <summary>The instance where new characters start.</summary>
    public uint BornInstanceId => ReadOnce(ref _bornInstanceId, "GAME_BORN_DUNGEON");

    public uint DefaultWildInstanceId => ReadOnce(ref _defaultWildInstanceId, "GAME_DEFAULT_WILD");

    public bool IsInBornInstance => CurSceneID == BornInstanceId;

    /// <summary>The player is in a dungeon, not on a field map.</summary>
    public bool IsInInstance => WarType == WAR_TYPE_DUNGEON;

    /// <summary>
    /// The field half tests the type in the instance's record, while the dungeon half tests
    /// InstanceManager's own type.
    /// </summary>
    public bool IsPlayingInstance => IsInInstance || IsInWildInstance(0);

    /// <summary>The player is on a field map that has an exit button.</summary>
    public bool IsCanExitBtnInWild => WarType == WAR_TYPE_WILD && Rules is { m_is_can_exit: true };

    /// <summary>
    /// JumpToSceneWrap also relies on this: only where it is true does a jump remember that
    /// auto-fight was on.
    /// </summary>
    public bool IsShowDungeonUI_inMainMap => IsInInstance || IsCanExitBtnInWild;

    /// <summary>Units appear and disappear by area of interest.</summary>
    public bool IsInstanceUseAoi => Game.Instance.GetFSM()?.GetCurState() is CommonLuaInstanceState;

    /// <summary>
    /// False while there is no instance info, because the pattern needs a record as well as a
    /// cleared flag.
    /// </summary>
    public bool CanRide => InstanceManager.Instance.InstanceInfo is { mCanNotRide: false };

    public bool IsKungfuInstance => IsDungeon(WAR_SUBTYPE_SECRET_AREA);
    public bool IsInGuildBossInstance => IsDungeon(WAR_SUBTYPE_GUILD_BOSS);
    public bool IsInDeadSpaceInstance => IsDungeon(WAR_SUBTYPE_DEAD_SPACE);
    public bool IsInTrialBossInstance => IsDungeon(WAR_SUBTYPE_TRIAL_BOSS);
    public bool IsInFairyValleyInstance => IsDungeon(WAR_SUBTYPE_FAIRY_VALLEY);
    public bool IsInWorshipMeetingInstance => IsDungeon(WAR_SUBTYPE_WORSHIP_MEETING);
    public bool IsInCatchBossInstance => IsDungeon(WAR_SUBTYPE_CATCH_BOSS);
    public bool IsInWorldBossExperienceInstance => IsDungeon(WAR_SUBTYPE_WORLD_BOSS_EXPERIENCE);
    public bool IsInSecretDefendInstance => IsDungeon(WAR_SUBTYPE_SECRET_DEFEND);
    public bool IsInPersonalBossInstance => IsDungeon(WAR_SUBTYPE_PERSON_BOSS);
    public bool IsInDeedInheritInstance => IsDungeon(WAR_SUBTYPE_CONTRACT_INHERIT);
    public bool IsInFirstWorldBossInstance => IsDungeon(WAR_SUBTYPE_WORLD_BOSS_FIRST);
    public bool IsInWorldBossFirstInstance => IsInFirstWorldBossInstance;
    public bool IsInDevilComeInstance => IsDungeon(WAR_SUBTYPE_LORD_COME);
    public bool IsInPeakBossInstance => IsDungeon(WAR_SUBTYPE_PEAK_BOSS);
    public bool IsInLoveInstance => IsDungeon(WAR_SUBTYPE_LOVE);
    public bool IsInWeddingInstance => IsDungeon(WAR_SUBTYPE_WEDDING);

    public bool IsInBossHomeInstance => IsField(WAR_SUBTYPE_BOSS);
    public bool IsInGuildManor => IsField(WAR_SUBTYPE_GUILD_MANOR);
    public bool IsInSouthLandInstance => IsField(WAR_SUBTYPE_SOUTH_LAND);
    public bool IsInElementAreaInstance => IsField(WAR_SUBTYPE_ELEMENT_AREA);

    // Rules for the current kind of instance, from the table.
    public bool CanHidePlayer => Rules is not { m_CannotHidePlayer: true };
    /// <summary>
    /// Like the other "is" patterns on Rules here, this is false without rules. CanHidePlayer
    /// negates its pattern, so it is then true.
    /// </summary>
    public bool PrecedentPlayer => Rules is { m_PrecedentPlayer: true };
    public bool PKLevelLimit => Rules is { m_PKLevelLimit: true };
    public bool IgnoreClickPlayer => Rules is { m_IgnoreClickPlayer: true };
    public bool ForceShowHpBar => Rules is { m_ForceShowHpBar: true };
    public bool ForbidChangePkMode => Rules is { m_ForbidChangePk: true };
    /// <summary>
    /// Needs at least one listed channel; ShowDanmakuInChatChannel tests a particular one.
    /// </summary>
    public bool ShowDanmakuSwitch => Rules is { m_ShowDanmakuChatChannels.Count: > 0 };
    public bool ForbidOpenWorldMap => Rules is { m_ForbidOpenWorldMap: true };
    public bool ForbidTeam => Rules is { m_ForbidTeam: true };
    public bool UsePKMode => Rules is { m_UsePKMode: true };
    public bool NoShowAtkCampTips => Rules is { m_NoShowAtkCampTips: true };

    /// <summary>
    /// CheckCanSwitch permits any switch while this and WarSubType are both 0.
    /// </summary>
    private static uint WarType => InstanceManager.Instance.InstanceType;

    private static uint WarSubType => InstanceManager.Instance.InstanceSubType;

    private static DBInstanceTypeControl.InstanceTypeInfo? Rules => InstanceManager.Instance.Rules;

    /// <summary>
    /// Matches type and subtype as a pair, so a listed type with another subtype stays usable. The
    /// comparison with true turns the null of missing rules into false.
    /// </summary>
    public bool ForbidUseGoods(uint goodsId) =>
        Rules?.m_ForbidUseGoodsTypes.Contains(new(GoodsHelper.GetGoodsType(goodsId), GoodsHelper.GetGoodsSubType(goodsId))) == true;

    public bool ShowDanmakuInChatChannel(uint chatChannel) => Rules?.m_ShowDanmakuChatChannels.Contains(chatChannel) == true;

    /// <param name="instanceId">0 for the current scene.</param>
    public bool IsInWildInstance(uint instanceId = 0) => InfoOf(instanceId)?.mWarType == WAR_TYPE_WILD;

    /// <summary>True on a field map without special rules.</summary>
    public bool IsInNormalWild(uint instanceId = 0) => InfoOf(instanceId) is { mWarType: WAR_TYPE_WILD, mWarSubType: WAR_SUBTYPE_WILD };

    /// <summary>
    /// Unlike the IsDungeon checks, this can be asked about an instance the player is not in.
    /// </summary>
    public bool IsInGuildLeagueInstance(uint instanceId = 0) =>
        RowOf(instanceId) is { mWarType: WAR_TYPE_DUNGEON, mWarSubType: WAR_SUBTYPE_GUILD_LEAGUE };

    public bool IsInSpanGuildWarInstance(uint instanceId = 0) =>
        RowOf(instanceId) is { mWarType: WAR_TYPE_DUNGEON, mWarSubType: WAR_SUBTYPE_SPAN_GUILD_WAR };

    /// <summary>
    /// A subtype counts only together with its type: WAR_SUBTYPE_BOSS, tested by IsField, gives
    /// false in a dungeon whatever the subtype is.
    /// </summary>
    private static bool IsDungeon(uint subType) => WarType == WAR_TYPE_DUNGEON && WarSubType == subType;

    private static bool IsField(uint subType) => WarType == WAR_TYPE_WILD && WarSubType == subType;

    /// <summary>A constant that is 0 is read again, since the table may not have been loaded yet.</summary>
    private static uint ReadOnce(ref uint kept, string key) => kept != 0 ? kept : kept = GameConstHelper.GetUint(key);

    /// <summary>
    /// Both 0 and the current scene's own id give the record InstanceManager holds; any other id is
    /// looked up in the table.
    /// </summary>
    private DBInstance.InstanceInfo? InfoOf(uint instanceId) =>
        instanceId == 0 || instanceId == CurSceneID ? InstanceManager.Instance.InstanceInfo : RowOf(instanceId);

    /// <summary>
    /// Goes to the table even for the current scene. Null if the table is not there, which the
    /// callers' patterns read as false.
    /// </summary>
    private DBInstance.InstanceInfo? RowOf(uint instanceId) => DBInstance.Instance?.GetInstanceInfo(instanceId == 0 ? CurSceneID : instanceId);
}
