/*
 * Handles the messages that take the player from login into the world, along with the queue, the
 * ping and the server's calendar. HandleServerData decodes each message and passes the larger ones
 * on. The login reply fills the role list and opens the role window, at once or after a cut-scene.
 * The reply to entering the game then sets the clock and the player's attributes, and
 * MSG_PLAYER_REQUEST_ALL_INFO_END marks all systems as ready.
 */
using System.Globalization;
using Hearth;
using Net;
using zr.Equip;
using zr.protocol;
using zr.ui.wui;

namespace zr;

public partial class Game
{
    private const int QueuePollMilliseconds = 15000;

    /// <summary>
    /// RegisterAllMessage subscribes this method to a fixed list of ids, so a new case also needs
    /// its id there. An id without a case passes through silently.
    /// </summary>
    public void HandleServerData(ushort protocol, byte[] data)
    {
        switch (protocol)
        {
            case NetMsg.MSG_EASY_LOGIN:
                OnEasyLogin(S2CPackBase.DeserializePack<S2CEasyLogin>(data));
                break;
            case NetMsg.MSG_ENTER_GAME:
                OnEnterGame(S2CPackBase.DeserializePack<S2CEnterGame>(data));
                break;
            case NetMsg.MSG_ACC_QUEUE:
                UIManager.Instance.HideWaitScreen();
                // A second queue message finds the timer already there and keeps it, so the polls,
                // 15 seconds apart, are never doubled.
                _queuePoll ??= new Utils.Timer(QueuePollMilliseconds, true, QueuePollMilliseconds, OnQueueChecking);
                break;
            case NetMsg.MSG_ACC_QUEUE_OK:
                CancelQueueTime();
                break;
            case NetMsg.MSG_ACC_ROLE_CHANGE_FAIL:
                ChangeRoleManager.Instance.IsChangeRole = false;
                _machine?.React(GameEvent.GE_CHANGE_ROLE_FINISH);
                PQOSManager.getOSBridge().logout();
                break;
            case NetMsg.MSG_ACC_HOTUP:
                GameDebug.Log(">>>MSG_ACC_HOTUP");
                break;
            case NetMsg.MSG_ACC_PING:
                var time = S2CPackBase.DeserializePack<S2CAccPing>(data).time;
                // Each ping moves the base from which ServerTimeMS counts on: after a ping of
                // 50000, a read two seconds later gives 52000. The same value then goes back to
                // the server.
                SetServerTime(time);
                Send(NetMsg.MSG_ACC_PING, new C2SAccPing { time = time });
                break;
            case NetMsg.MSG_PLAYER_REQUEST_ALL_INFO_END:
                AllSystemInited = true;
                NetReconnect.Instance.ReconnectSucc();
                ClientEventMgr.Fire(ClientEvent.CE_ALL_SYSTEM_INITED);
                break;
            case NetMsg.MSG_PLAYER_DAILY_RESET:
                ClientEventMgr.Fire(ClientEvent.CE_PLAYER_DAILY_RESET);
                break;
            case NetMsg.MSG_PLAYER_OPEN_TIME:
                var open = S2CPackBase.DeserializePack<S2CPlayerOpenTime>(data);
                // The zone is hhmm as one number: 530 is split into 5 hours and 30 minutes, and
                // Converted becomes 05:30 on 1 January 1970.
                SetOpenTime(open.time, open.merge_time, open.time_zone);
                break;
        }
    }

    /// <summary>
    /// Chooses the window by CharacterList, so that must be filled first. It also serves as the
    /// callback that runs after the entrance cut-scene.
    /// </summary>
    public void ShowCreateActorWnd()
    {
        UIManager.Instance.ClearUI(false);
        if (CharacterList.Count > 0)
        {
            UIManager.Instance.ShowWindow("UISelectActorWindow");
            return;
        }

        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.cr_scene);
        UIManager.Instance.ShowWindow("UICreateActorWindow");
    }

    public void OnEnterGame()
    {
        RequestAppendInfo();
        ControlServerLogHelper.SendMobileInfo();
    }

    /// <summary>Receives the account's roles and opens the screen to choose or create one.</summary>
    private void OnEasyLogin(S2CEasyLogin reply)
    {
        ChangeRoleManager.Instance.IsChangeRole = false;
        IsRebooting = false;
        CharactorMaxCount = (int)reply.role_limit;
        // Keeps the low 32 bits as a signed number, so unless the build checks overflow, a uid of
        // 4294967295 becomes -1.
        AccountIdx = (int)(uint)reply.uid;
        // These two parts are taken off before the list is published as CharacterList, so its
        // readers do not meet them.
        foreach (var role in reply.role_brief)
        {
            EquipHelper.DelEquipPart(role.shows, DBAvatarPart.BODY_PART.ELFIN);
            EquipHelper.DelEquipPart(role.shows, DBAvatarPart.BODY_PART.MAGICAL_PET);
        }

        CharacterList = reply.role_brief;
        RoleEnterMapList = reply.role_enter_map;
        if (Const.Region == RegionType.KOREA)
            ClientEventMgr.Fire(ClientEvent.CE_SERVERLIST_TO_CREATEACTOR_BEGIN);

        // Called before the scene switch is requested, because the choice of cut-scene depends on
        // which scene is loaded now.
        var entrance = ShowRoleStage(CharacterList.Count > 0);
        SceneHelp.Instance.SwitchPreposeScene(GlobalConst.LoginScene, false);
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.LoginServerSuccess, "", true);
        ControlServerLogHelper.Instance.PostBrightlineEventAction(BrightlineMarkEnum.login_gs);
        if (Const.Region == RegionType.KOREA)
            BuriedPointHelper.ReportTapjoyEvnet("server", "");

        if (entrance != 0)
            TimelineManager.Instance.Play(entrance, ShowCreateActorWnd);
        else
            ShowCreateActorWnd();
        SceneHelp.Instance.CurSceneID = 0;
    }

    /// <returns>Id of the cut-scene to play before the role window opens, or 0.</returns>
    private uint ShowRoleStage(bool hasRoles)
    {
        CurLoginSceneState = hasRoles ? LoginSceneState.SelectActor : LoginSceneState.CreateActor;
        if (CreateSelectActorSceneTool.Instance.IsAlive())
            CreateSelectActorSceneTool.Instance.SetCameraFar(!hasRoles);
        if (!hasRoles)
            return GameConstHelper.GetUint("GAME_CREATE_ROLE_ENTRANCE_ID");
        // An account with roles gets the entrance only if the login scene is already loaded.
        // Otherwise 0 makes the caller open the window directly.
        return SceneHelp.loadedLevelName == GlobalConst.LoginScene
            ? GameConstHelper.GetUint("GAME_SELECT_ROLE_ENTRANCE_ID")
            : 0;
    }

    /// <summary>
    /// Needs LocalPlayerTypeID, LocalPlayerName and LocalPlayerID to be set beforehand. The order
    /// matters to listeners: the server time is set before CE_ENTER_GAME, and the attributes before
    /// their own event. IsEnterGame turns true only near the end, so handlers of both events run
    /// before this method sets it.
    /// </summary>
    private void OnEnterGame(S2CEnterGame reply)
    {
        SetServerTime(reply.ts);
        var login = GlobalConfig.Instance.LoginInfo;
        login.CreateRoleTime = reply.birth.ToString(CultureInfo.InvariantCulture);
        login.LastLoginTime = reply.last_login_time.ToString(CultureInfo.InvariantCulture);
        ClientEventMgr.Fire(ClientEvent.CE_ENTER_GAME);
        StartClockTick();
        LocalPlayerManager.Instance.InitAttribute(LocalPlayerTypeID, LocalPlayerName);
        ClientEventMgr.Fire(ClientEvent.CE_LOCALPLAYER_ATTRIBUTE_INITED);
        OnEnterGame();
        SDKControler.getSDKControler().sendRoleInfo2SDK(SDKControler.RoleEnterGame);
        PQOSManager.getPQOSManager().SetUserId(LocalPlayerID.obj_idx.ToString(CultureInfo.InvariantCulture));
        IsEnterGame = true;
        CurLoginSceneState = LoginSceneState.Other;
    }
}
