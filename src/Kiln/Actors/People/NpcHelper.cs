using Hearth;
using Loom.Runtime;
using Utils;
using zr.ui;
using zr.ui.wui;
using static zr.NpcDefine;

namespace zr;

/// <summary>Answers questions about the people of the world, and carries out their functions for the player.</summary>
/// <remarks>An npcId is the id of a level node, an excelId that of a row in the npc table.</remarks>
[ScriptVisible]
public static class NpcHelper
{
    public const string WindowName = "UINpcDialogWindow";

    private static readonly Dictionary<uint, NpcDefine> _defines = [];

    static NpcHelper() => Kiln.Singletons.Register(_defines.Clear);

    /// <summary>The definition of a row; null if it is missing or names no known function.</summary>
    public static NpcDefine? MakeNpcDefine(uint excelId)
    {
        if (_defines.TryGetValue(excelId, out var define))
            return define;
        if (FindRow("npc", "npc_id", excelId) is not { } row)
        {
            GameDebug.LogError("Error in MakeNpcDefine, can not find npc data by id " + excelId);
            return null;
        }

        return Read(excelId, row) is { } read ? _defines[excelId] = read : null;
    }

    public static uint GetNpcActorId(uint excelId) => DBTextResource.ParseUI(FindRow("npc", "npc_id", excelId)?.GetValueOrDefault("actor_id"));

    /// <summary>A person's name, empty if there is no such person; instance 0 is the current scene.</summary>
    public static string GetNpcName(uint instanceId, uint npcId) =>
        TaskPlaces.Npc(instanceId == 0 ? SceneHelp.Instance.CurSceneID : instanceId, npcId) is { } node && MakeNpcDefine(node.ExcelId) is { } define
            ? RoleHelp.GetActorName(define.ActorId)
            : "";

    /// <summary>The state of the first task that concerns the person; 0 if there is none.</summary>
    public static uint GetNpcTaskState(uint npcId, uint sceneId) =>
        TaskManager.Instance.GetNpcRelateCurrentStepTasks(npcId, sceneId).FirstOrDefault()?.State ?? 0;

    /// <summary>The numbers for what an exchange costs, then for what it gives; null for an unknown exchange.</summary>
    public static List<uint>? GetExchangeInfo(uint exchangeId)
    {
        if (FindRow("data_exchange", "id", exchangeId) is not { Count: > 0 } row)
            return null;

        var numbers = new List<uint>();
        DataFormatHelper.DBRawStringReplaceBracketToIds(row.GetValueOrDefault("cost_goods"), numbers);
        DataFormatHelper.DBRawStringReplaceBracketToIds(row.GetValueOrDefault("get_goods"), numbers);
        return numbers;
    }

    /// <summary>Opens the person's window. Things have none.</summary>
    public static void ProcessNpcFunction(NpcPlayer npc)
    {
        if (npc.Define is { Function: not EFunction.INTERACTION } define)
            UIManager.Instance.ShowSysWindow(WindowName, define, npc);
    }

    /// <summary>Runs the function of the button in a person's window.</summary>
    public static void RunNpcFunction(NpcDefine define)
    {
        var parameter = define.GetParam(0);
        switch (define.Function)
        {
            case EFunction.TRANSFER:
                Transfer(DBTextResource.ParseUI(parameter));
                break;
            case EFunction.EXCHANGE:
                UIWidgetHelp.Instance.ShowNoticeDlg(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_73") + parameter);
                break;
            case EFunction.EVENT:
                LoomManager.Instance.ActiveLevelNode(DBTextResource.ParseUI(parameter));
                break;
            case EFunction.INTERACTION:
                CommonSliderHelper.Interrupt(true);
                CommonSliderHelper.Start(DBTextResource.ParseI(parameter), define.ConstBtnText, define.ConstBtnPic);
                break;
        }
    }

    public static bool NpcCanAcceptBountyTask(uint npcId) =>
        TaskManager.Instance is { VisibleBountyTasks: [], BountyTaskInfo: { } round }
        && IsOpen(GameConst.SYS_OPEN_REC_SG) && TaskGiver.OfBounties?.Is(npcId) == true && round.num < TaskHelper.GetBountyTaskMaxTimes();

    public static bool NpcCanAcceptGuildTask(uint npcId) =>
        TaskManager.Instance is { VisibleGuildTasks: [], GuildTaskInfo: { } round } && LocalPlayerManager.Instance.GuildID != 0
        && IsOpen(GameConst.SYS_OPEN_QUEST_GUILD) && TaskGiver.OfGuildTasks?.Is(npcId) == true && round.num < TaskHelper.GetGuildTaskMaxTimes();

    public static bool NpcCanAcceptEscortTask(uint npcId) =>
        TaskManager.Instance.VisibleEscortTasks is [] && IsOpen(GameConst.SYS_DUNGEON_ESCORT)
        && ActivityHelper.IsActivityOpen(GameConst.SYS_DUNGEON_ESCORT, false) && TaskGiver.OfEscorts?.Is(npcId) == true;

    public static bool NpcCanOpenMarryWin(uint npcId) =>
        GameConstHelper.GetUintList("GAME_MARRY_NPC") is [var scene, var npc, ..] && scene == SceneHelp.Instance.CurSceneID && npc == npcId;

    /// <summary>Whether an event of the level has removed the person from this scene for good.</summary>
    public static bool RemovedNpcByAction(int npcId) => CustomDataMgr.Instance.IsExistSceneObjectId(CustomDataType.SceneRemovedNpcs, npcId);

    /// <summary>Whether the story or an event of the level has removed the person.</summary>
    public static bool RemovedNpc(int npcId) => TaskHelper.ShouldDeleteNpcInCurMainTask(npcId) || RemovedNpcByAction(npcId);

    private static bool IsOpen(uint system) => SysConfigManager.Instance.CheckSysHasOpened(system);

    private static void Transfer(uint instanceId)
    {
        if (DBInstance.Instance?.GetInstanceInfo(instanceId) is { mWarType: not GameConst.WAR_TYPE_WILD } instance)
            UIManager.Instance.ShowSysWindow("UIInstanceEnterWindow", instance);
        else
            SceneHelp.JumpToScene(instanceId, 0, 0, true);
    }

    private static Dictionary<string, string>? FindRow(string table, string key, uint id) =>
        DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, table, key, id).FirstOrDefault();
}
