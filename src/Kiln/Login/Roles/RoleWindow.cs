using System.Collections;
using System.Globalization;
using Hearth;
using Net;

namespace zr.ui.wui;

/// <summary>What the windows for choosing and creating roles do: check the server's resources, enter, and return to the login.</summary>
public abstract class RoleWindow : UIBaseWindow
{
    /// <summary>Seconds after which the wait screen disappears, and a request may be repeated.</summary>
    private const float WaitSeconds = 10;

    private Routine? _check;
    private float _pendingUntil;

    protected static CreateSelectActorSceneTool? Stage => CreateSelectActorSceneTool.Instance;

    public override void InitUI()
    {
        base.InitUI();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_ERROR, OnServerError);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        _pendingUntil = 0;
    }

    public override void UnInitUI()
    {
        _check?.Stop();
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SYS_ERROR, OnServerError);
        base.UnInitUI();
    }

    /// <summary>Runs <see cref="OnEnterGame"/>, unless the server needs newer resources or does not answer.</summary>
    public IEnumerator StartLogingCheck()
    {
        var staged = GrayServerManager.Instance;
        var chosen = GlobalConfig.Instance.LoginInfo.ServerInfo?.SId ?? 0;
        var recorded = staged.GetLoginServer();
        if (GameConstHelper.GetUint("GAME_SYS_IS_SUPPORT_GRAY_SERVER") == 0 || !staged.IsSupportGrayServer() || recorded == chosen)
        {
            OnEnterGame();
            yield break;
        }

        staged.SetUpdateURL(PQOSManager.getOSBridge().getUpdateCheckUrl());
        yield return Run(staged.CheckUpdate(chosen));
        if (staged.HasFailed)
        {
            ShowNotice(TextHelper.GetConstText("GET_SERVER_INFO_FAIL"));
            yield break;
        }

        // Recorded only now, or a second press would pass a failed check.
        staged.RecordLoginServer(chosen);
        if (VersionInfoManager.Instance.LocalVersionInfo.Any(local => local.Value < staged.UpdateInfo.GetValueOrDefault(local.Key)))
            UIWidgetHelp.Instance.ShowNoticeDlg(TextHelper.GetConstText("CODE_TEXT_EXTRACT_146"), _ => PQOSManager.getOSBridge().reboot());
        else
            OnEnterGame();
    }

    protected abstract void OnEnterGame();

    protected static Routine? Run(IEnumerator steps) => MainGame.HeartBehavior?.StartRoutine(steps);

    protected static void ShowNotice(string text) => UIWidgetHelp.Instance.ShowNoticeDlg(text);

    protected static string Number(ulong value) => value.ToString(CultureInfo.InvariantCulture);

    protected static void Report(PlayerFollowRecordSceneId step, BrightlineMarkEnum? mark = null)
    {
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(step, "", true);
        if (mark is not null)
            ControlServerLogHelper.Instance.PostBrightlineEventAction(mark.Value);
    }

    /// <summary>Makes a role the local player, and asks the server to let it in.</summary>
    protected static void Enter(uint uuid, uint vocation, uint gender, string name, uint level)
    {
        var game = Game.Instance;
        (game.LocalPlayerID, game.LocalPlayerVocation) = (new UnitID((byte)EUnitType.UNITTYPE_PLAYER, uuid, 0), vocation);
        (game.LocalPlayerTypeID, game.LocalPlayerName) = (ActorHelper.RoleIdToTypeId(vocation, gender), name);
        var login = GlobalConfig.Instance.LoginInfo;
        (login.Name, login.RId, login.Job, login.Gender, login.Level) = (name, Number(uuid), Number(vocation), Number(gender), Number(level));
        NetClient.BaseClient.Send(new C2SEnterGame { uuid = uuid });
        ControlServerLogHelper.Instance.PostRoleInfo();
        PQOSManager.getOSBridge().registerFCM();
        PQOSManager.getOSBridge().registerPush();
    }

    /// <summary>Ignores presses while a check is running or a request waits for its answer.</summary>
    protected void CheckAndEnter()
    {
        if (_check is { Running: true } || Application.Clock.RealTime < _pendingUntil)
            return;
        if (Const.Region == RegionType.KOREA)
        {
            ClientEventMgr.Fire(ClientEvent.CE_SERVERLIST_TO_CREATEACTOR_END);
            ClientEventMgr.Fire(ClientEvent.CE_CREATEACTOR_TO_GAMESCENE_BEGIN);
        }

        _check = Run(StartLogingCheck());
    }

    protected void AwaitAnswer(bool waits)
    {
        _pendingUntil = waits ? Application.Clock.RealTime + WaitSeconds : 0;
        UIManager.Instance.ShowWaitScreen(waits, WaitSeconds);
    }

    /// <summary>The server has said why not, so the player may try again at once.</summary>
    protected virtual void TakeRefusal() => AwaitAnswer(false);

    protected void LeaveForLogin()
    {
        if (Const.Region == RegionType.CHINA)
        {
            PQOSManager.getOSBridge().logout();
            return;
        }

        if (Const.Region == RegionType.KOREA)
            ClientEventMgr.Fire(ClientEvent.CE_SERVERLIST_TO_CREATEACTOR_END);
        // A late answer would take the player into the world.
        Game.Instance.StopNetClient();
        UIManager.Instance.CloseWindow(GetType().Name);
        UIManager.Instance.ShowSysWindow("UIQuickLoginWindow", true);
    }

    protected void SwitchTo(string window, Game.LoginSceneState state)
    {
        Game.Instance.CurLoginSceneState = state;
        UIManager.Instance.CloseWindow(GetType().Name);
        UIManager.Instance.ShowWindow(window);
    }

    protected void OnClick(string button, Action action) => FindChild<Button>(button)?.Clicked.Add(action);

    protected void Show(string child, bool shown) => FindChild(child)?.SetActive(shown);

    private void OnServerError(CEventBaseArgs? args) => TakeRefusal();
}
