using System.Globalization;
using System.Numerics;
using Net;
using zr.ui.wui;

namespace zr;

public partial class SceneHelp
{
    private const uint EscortingCode = 3500;
    private const float TravelWaitSeconds = 10;

    /// <summary>True only during <see cref="ReenterScene"/>, when not even a fight holds the player back.</summary>
    public static bool IsReEnterScene { get; set; }

    /// <summary>Whether auto-fight was on before the exit prompt, and resumes if the player declines to leave.</summary>
    public bool IsAutoFightingWhenShowExitTips { get; set; }

    /// <summary>Whether auto-fight starts once the server has moved the player, as the travel request asked.</summary>
    public bool IsAutoFightingAfterSwitchInstance { get; set; }

    /// <summary>Asks the scripts to change the scene: they know the rules, and send the request to the server.</summary>
    public static void JumpToScene(uint id, uint line = 0, uint transferPosId = 0, bool checkAttr = true)
    {
        if (LuaScriptMgr.Instance.IsLoaded())
            JumpToSceneWrap(id, line, transferPosId, checkAttr);
    }

    public static void JumpToPreScene() => JumpToScene(Instance.PreSceneID);

    /// <summary>Whether the player may switch from the current kind of instance to this one.</summary>
    public static bool CheckCanSwitch(uint warType, uint warSubType, bool showNotice)
    {
        if (WarType == 0 && WarSubType == 0)
            return true;

        var kinds = $"current war type: {WarType}, current war sub type: {WarSubType}, target war type: {warType}, target war sub type: {warSubType}";
        var rows = DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "instance_switch_control", "id", $"{WarType}_{WarSubType}");
        if (rows.FirstOrDefault()?.GetValueOrDefault($"type_{warType}_{warSubType}") is not { } cell)
        {
            GameDebug.LogError("Check can switch instance error, can not find config in excel, " + kinds);
            return false;
        }

        if (uint.TryParse(cell, CultureInfo.InvariantCulture, out var allowed) && allowed != 0)
            return true;
        if (showNotice)
            UINotice.Tip(
                warType == GameConst.WAR_TYPE_DUNGEON ? "INSTANCE_CAN_NOT_SWITCH_INSTANCE" : "INSTANCE_CAN_NOT_SWITCH_WILD_INSTANCE");
        GameDebug.Log("Can not switch instance, " + kinds);
        return false;
    }

    /// <summary>Whether the player may switch to another instance of the current kind.</summary>
    public static bool CheckCanSwitch() => CheckCanSwitch(WarType, WarSubType, false);

    public static bool CheckCanSwitch(uint instanceId, bool showNotice) =>
        DBInstance.Instance?.GetInstanceInfo(instanceId) is { } target && CheckCanSwitch(target.mWarType, target.mWarSubType, showNotice);

    /// <summary>Asks the server to move the player to a place. False if the client refuses, mostly with a tip.</summary>
    /// <param name="instanceId">0 for the current instance.</param>
    /// <param name="isAutoFighting">Switches auto-fight on at arrival.</param>
    public static bool TravelBootsJump(Vector3 pos, uint instanceId, bool isFree, uint line, bool isAutoFighting)
    {
        var id = instanceId == 0 ? Instance.CurSceneID : instanceId;
        if (!MayTravel(pos, id, isFree))
            return false;

        if (id != Instance.CurSceneID)
            UIManager.Instance.ShowWaitScreen(true, TravelWaitSeconds);
        NetClient.BaseClient.Send(new C2STravelBootsJump
        {
            dungeon_id = id,
            line = line,
            pos = new PkgNwarPos { px = (int)(pos.X / 0.01f), py = (int)(pos.Z / 0.01f) },
            is_free = isFree ? 1u : 0,
        });

        Instance.IsAutoFightingAfterSwitchInstance = isAutoFighting;
        InstanceManager.Instance.IsAutoFighting = false;
        return true;
    }

    /// <summary>True if the player is not escorting anyone.</summary>
    public static bool CheckLocalPlayerEscortTaskState(bool showTips)
    {
        if (!TaskHelper.LocalPlayerIsInEscortTaskState())
            return true;
        if (showTips)
            UINotice.Instance.ShowMessage(DBErrorCode.GetErrorString(EscortingCode));
        return false;
    }

    /// <summary>Called after a change of the graphics level: enters the instance again if it has another scene for the new level.</summary>
    public static void ReenterScene()
    {
        PQOSManager.getOSBridge().log2OSCmd(
            "TestinExternalLog", $"TestinLog-Event>>>> ID GameQuality, Key GameQuality, Value {QualitySetting.GraphicLevel}");
        var loaded = loadedLevelName;
        if (DBManager.Instance.GetDB<DBMap>() == null)
            return;
        if (Instance.MapInfo is not { } map)
        {
            GameDebug.LogError("MapInfo is null");
            return;
        }

        IsReEnterScene = true;
        try
        {
            ClientEventMgr.Fire(ClientEvent.CE_SETTING_QUALITY_CHANGED);
            if (map.SceneLevelName == loaded)
                return;
            if (CheckCanSwitch())
                JumpToScene(Instance.CurSceneID);
            else
                GameDebug.Log("can not renter scene");
        }
        finally
        {
            IsReEnterScene = false;
        }
    }

    private static void JumpToSceneWrap(uint id, uint line, uint transferPosId, bool checkAttr)
    {
        if (Instance.IsShowDungeonUI_inMainMap && InstanceManager.Instance.IsAutoFighting)
            Instance.IsAutoFightingWhenShowExitTips = true;
        LuaScriptMgr.Instance.CallLuaFunction("InstanceHelper_JumpToScene", id, line, transferPosId, checkAttr);
    }

    private static bool MayTravel(Vector3 pos, uint id, bool isFree)
    {
        if (!PKModeManagerEx.Instance.TryToOtherDungeonScene())
            return false;
        if (DBInstance.Instance?.GetInstanceInfo(id) is not { } target)
        {
            GameDebug.LogError($"Travel boots ump to scene {id} error, can not find instance info!!!");
            return false;
        }

        if (!CheckLocalPlayerEscortTaskState(true))
            return false;
        if (WhyNot(pos, target, id == Instance.CurSceneID, isFree) is not { } reason)
            return true;
        if (reason.Length > 0)
            UINotice.Instance.ShowMessage(reason);
        return false;
    }

    /// <summary>The reason, as shown to the player, why he cannot travel there: null if he can, empty if nothing is shown.</summary>
    private static string? WhyNot(Vector3 pos, DBInstance.InstanceInfo target, bool isHere, bool isFree)
    {
        if (!isFree && !HasTravelBoots())
            return TextHelper.GetConstText("INSUFFICIENT_ITEM");
        if (LocalPlayerManager.Instance.LocalActorAttribute.Level < target.mNeedLv)
        {
            var key = target.mWarType == GameConst.WAR_TYPE_DUNGEON ? "INSTANCE_IS_NOT_UNLOCK_NEED_LEVEL" : "WILD_INSTANCE_IS_NOT_UNLOCK_NEED_LEVEL";
            return string.Format(TextHelper.GetConstText(key), LevelText(target.mNeedLv));
        }

        if (target.mNeedTaskId != 0 && !TaskHelper.MainTaskIsPassed(target.mNeedTaskId))
        {
            return TaskDefine.MakeDefine(target.mNeedTaskId) is not { } task ? "" : string.Format(
                TextHelper.GetConstText("WILD_INSTANCE_IS_NOT_UNLOCK_NEED_TASK"), LevelText((uint)task.RequestLevelMin), task.Name, target.mName);
        }
        return isHere && !InstanceHelper.CanWalkTo(pos) ? TextHelper.GetConstText("MAP_POS_CAN_NOT_REACH") : null;
    }

    private static bool HasTravelBoots()
    {
        var item = GameConstHelper.GetUint("GAME_ITEM_TRAVEL_BOOTS");
        return VipHelper.GetIsFlyFree() || item == 0 || HostLuaBridge.GetGoodsNum(item, GameConst.BAG_TYPE_NORMAL) > 0;
    }

    private static string LevelText(uint level) => TransferHelper.IsPeak(level, out var peak, TransferHelper.AnyTransfer)
        ? string.Format(TextHelper.GetConstText("UI_PLAYER_PEAK_LEVEL_FORMAT_2"), peak)
        : level.ToString(CultureInfo.InvariantCulture);
}
