/*
 * Leads the game from start-up to a finished login through child states. The usual path is version
 * check, login scene, login window, done; a role change goes from done to its own state and back.
 * Entering the parent state raises either a reset, which starts the path again, or the role
 * change. The update functions poll for the result of each step and raise the event that leads on.
 * If the scene or window fails to load, a dialog lets the player repeat that step, and _isAsking
 * keeps it from opening again on every update.
 */
using System.Numerics;
using Hearth;
using zr.ui;
using zr.ui.wui;

namespace zr;

/// <summary>The state outside the world: it leads to the login window, or back to the account's roles.</summary>
[ScriptVisible]
public class GameInitState : Machine.State
{
    /// <summary>Position for a role's figure, kept for scripts.</summary>
    public static readonly Vector3 PreviewPlayerPos = new(-0.2f, -0.8f, 18);
    public static readonly Quaternion PieviewPlayerRot = Rotations.FromEuler(new Vector3(0, 90, 0));

    private readonly Machine _machine;
    /// <summary>
    /// Cleared on entering the version check, so the windows are cleared once per pass.
    /// </summary>
    private bool _windowsCleared;
    private bool _isAsking;

    /// <summary>Name of the login window that was opened; empty before that.</summary>
    public string login_wnd { get; private set; } = "";

    public GameInitState(Machine machine) : this(machine, null) { }

    public GameInitState(Machine machine, Machine.State? owner) : base(GameState.GS_INIT, machine, owner)
    {
        _machine = machine;
        Init();
    }

    public void Init()
    {
        var checking = Child(GameState.GS_CHECKING_VERSION, _ => _windowsCleared = false, UpdateChecking);
        var loading = Child(GameState.GS_LOADING_LEVEL, EnterLoadingLevel, UpdateLoadingLevel);
        var login = Child(GameState.GS_LOGIN_PLATFORM, EnterLoginPlatform, UpdateLoginPlatform);
        var done = Child(GameState.GS_INIT_DONE, null, null);
        var changeRole = Child(GameState.GS_CHANGE_ROLE, EnterChangeRole, UpdateChangeRole);

        checking.AddTransition(GameEvent.GE_VERSION_CHECKED, loading);
        loading.AddTransition(GameEvent.GE_LEVEL_LOADED, login);
        login.AddTransition(GameEvent.GE_LOGINED_PLATFORM, done);
        changeRole.AddTransition(GameEvent.GE_CHANGE_ROLE_FINISH, done);
        // Only the done state accepts a role change, so the login must have been completed once
        // before.
        done.AddTransition(GameEvent.GE_CHANGE_ROLE, changeRole);
        // The version check is left out because it is the target of the reset.
        foreach (var state in new[] { loading, login, done, changeRole })
            state.AddTransition(GameEvent.GE_RESET, checking);

        SetChild(checking);
    }

    public override void Enter(params object?[] param)
    {
        base.Enter(param);
        Game.Instance.IsEnterGame = false;
        // Returns before the reset, which would send a player who only changes roles through the
        // version check and the login scene again.
        if (ChangeRoleManager.Instance.IsChangeRole)
        {
            _machine.React(GameEvent.GE_CHANGE_ROLE);
            return;
        }

        _machine.React(GameEvent.GE_RESET);
        GameDebug.Log("Enter GameInit state. Loaded Level: " + SceneHelp.loadedLevelName);
    }

    /// <summary>Reads the store-review profile; without one the mode is off.</summary>
    public void SetAuditInfo() => AuditManager.Instance.ReadProfile(DBManager.Instance.LoadDBFile("DB/Common/android_audit_info.json"));

    private Machine.State Child(uint id, StateFunction? enter, StateFunction? update)
    {
        var state = new Machine.State(id, _machine, this);
        state.SetEnterFunction(enter);
        state.SetUpdateFunction(update);
        return state;
    }

    private void UpdateChecking(Machine.State state)
    {
        var windows = UIManager.Instance;
        // Without a living main controller there is no UI to clear or show, so the state waits
        // here.
        if (!windows.MainCtrl.IsAlive())
            return;

        if (!_windowsCleared)
        {
            _windowsCleared = true;
            windows.ClearUI(false);
            windows.ShowLoadingBK(true);
            windows.SetLoadingTip(TextHelper.EnterGameIng);
        }

        _machine.React(GameEvent.GE_VERSION_CHECKED);
    }

    private void EnterLoadingLevel(Machine.State state)
    {
        // A question left open by an earlier pass must not suppress the one for this load.
        _isAsking = false;
        Game.Instance.Reset(false);
        // Comes before the event, so the profile has been read when listeners learn that the game
        // is initialised.
        SetAuditInfo();
        ClientEventMgr.Fire(ClientEvent.CE_GAME_INITED);
        var scene = Game.Instance.IsSkillEditorScene ? GlobalConst.DefaultTestScene : GlobalConst.LoginScene;
        SceneHelp.Instance.SwitchPreposeScene(scene, false);
    }

    private void UpdateLoadingLevel(Machine.State state)
    {
        // Failure is tested first, so a failed load leads to the dialog and not to the login.
        if (SceneLoader.Instance is { HasFailed: true } loader)
            OfferRetry(loader.Load);
        else if (Game.Instance.GetLoadAsyncOp() is { Done: true })
            _machine.React(GameEvent.GE_LEVEL_LOADED);
    }

    private void EnterLoginPlatform(Machine.State state)
    {
        _isAsking = false;
        var config = GlobalConfig.Instance;
        // The skill editor's scene needs no login. No window is opened, and if login_wnd is still
        // empty, the next update goes straight to done.
        if (!config.IsEnterSDK && Game.Instance.IsSkillEditorScene)
            return;

        // The account window appears only without the SDK and with an empty account name; in the
        // other cases the quick login opens.
        var needsAccount = !config.IsEnterSDK && config.LoginInfo.AccName.Length == 0;
        login_wnd = needsAccount ? "UIAccountWindow" : "UIQuickLoginWindow";
        UIManager.Instance.ShowSysWindow(login_wnd);
    }

    private void UpdateLoginPlatform(Machine.State state)
    {
        if (login_wnd.Length > 0 && UIManager.Instance.GetWindow(login_wnd) == null)
        {
            // A window that exists but is not yet returned by GetWindow is simply waited for. Only
            // if neither call finds it has opening it failed, and a retry is offered.
            if (UIManager.Instance.GetExistingWindow(login_wnd) is null)
                OfferRetry(() => UIManager.Instance.ShowSysWindow(login_wnd));
            return;
        }

        UIManager.Instance.ShowLoadingBK(false);
        _machine.React(GameEvent.GE_LOGINED_PLATFORM);
    }

    /// <summary>Without the login's scene and window the game cannot start, so the player may only try again.</summary>
    private void OfferRetry(Action load)
    {
        // The update functions call this again on each update while the failure lasts.
        if (_isAsking)
            return;
        _isAsking = true;
        UIManager.Instance.ShowLoadingBK(false);
        // Some languages have no start-up texts of their own.
        var texts = LocalizeManager.Instance.Localize ?? new EnglishLocalize();
        UIWidgetHelp.Instance.ShowNoticeDlg(UINoticeWindow.EWindowType.WT_OK_DisableCloseBtn, "", texts.InitSceneFailed, _ =>
        {
            // Cleared before loading again, so that a second failure can open the dialog anew.
            _isAsking = false;
            UIManager.Instance.ShowLoadingBK(true);
            load();
        }, ok_btn_text: texts.BtnRetry);
    }

    private static void EnterChangeRole(Machine.State state)
    {
        if (ChangeRoleManager.Instance.IsChangeRole)
            ChangeRoleManager.Instance.ChangeRole();
    }

    private void UpdateChangeRole(Machine.State state)
    {
        // ChangeRoleManager holds the flag while the change is running. If it was not set on
        // entry, nothing is started and the first update returns to done.
        if (!ChangeRoleManager.Instance.IsChangeRole)
            _machine.React(GameEvent.GE_CHANGE_ROLE_FINISH);
    }
}
