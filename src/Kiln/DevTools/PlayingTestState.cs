/*
 * Runs a test level as a state with two children, one for loading and one for play. Entering it
 * clears the flags, subscribes the handlers and opens the main panel. The loading child then polls
 * until the scene and the interface are both ready, and raises the event that leads to play, where
 * the player and the level file are loaded. The handlers for the interface and for leaving only
 * set flags, which the children's updates read later.
 */
using System.Collections;
using ClientEventType.wui;
using Hearth;
using zr.Dungeon;
using zr.ui.wui;

namespace zr;

/// <summary>Plays a test level without a server. The scripts add it to the game's machine, load its scene and create its player.</summary>
[ScriptVisible]
public class PlayingTestState : Machine.State
{
    private const uint Stage = 6000;
    private const long FullMana = 10000;
    private const float CorpseSeconds = 5;

    private readonly Machine _machine;
    private bool _isUILoaded;
    private bool _isExited;

    /// <summary>Whether the player was moved to the camera, which happens once.</summary>
    public bool PlayerPosInited;

    public PlayingTestState(Machine machine) : base(GameState.GS_PLAYING_TEST, machine)
    {
        // Init hands this field to the child states, so it must be set first.
        _machine = machine;
        Init();
    }

    public void Init()
    {
        var loading = new Machine.State(GameState.GS_LOADING_LEVEL, _machine, this);
        loading.SetEnterFunction(StateEnter_Loadlevel);
        loading.SetUpdateFunction(StateUpdate_Loadlevel);
        var playing = new Machine.State(GameState.GS_IN_PLAY, _machine, this);
        playing.SetEnterFunction(StateEnter_InPlay);
        playing.SetUpdateFunction(StateUpdate_InPlay);

        loading.AddTransition(GameEvent.GE_LEVEL_LOADED, playing);
        // Leads back from play, so that a state entered again starts with loading; Enter raises
        // this event.
        playing.AddTransition(GameEvent.GE_RESET, loading);
        SetChild(loading);
    }

    public override void Enter(params object?[] param)
    {
        // Cleared before the panel is requested, since the panel's event sets the first flag
        // again. The subscriptions also come before that request, or an early event would be
        // missed and loading would keep waiting.
        _isUILoaded = _isExited = false;
        _machine.React(GameEvent.GE_RESET);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_MONSTERDEAD, OnMonsterDead);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_EXITINSTANCE, OnExitInstance);
        ClientEventManager<UICoreEvent>.Instance.SubscribeClientEvent(UICoreEvent.UILOADDONE, OnResoueLoadDone);
        UIManager.Instance.ShowWindow(GlobalConfig.MainPanel);
        base.Enter(param);
    }

    public override void Exit()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_MONSTERDEAD, OnMonsterDead);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_EXITINSTANCE, OnExitInstance);
        ClientEventManager<UICoreEvent>.Instance.UnsubscribeClientEvent(UICoreEvent.UILOADDONE, OnResoueLoadDone);
        base.Exit();
    }

    public override void Update()
    {
        if (Game.Instance.CameraControl is { } camera)
        {
            ActorManager.Instance?.UpdateUnitCache(false);
            // The player may not exist yet, so each update looks again until both it and the
            // camera are there.
            if (!PlayerPosInited && Game.Instance.GetLocalPlayer() is { } player)
            {
                player.SetPosition(camera.Transform.Position);
                PlayerPosInited = true;
            }
        }

        base.Update();
    }

    /// <summary>Shows the instance display, for callers that want it in place of the main one.</summary>
    public IEnumerator LoadUI()
    {
        _isUILoaded = false;
        yield return MainGame.HeartBehavior!.StartRoutine(UIManager.Instance.SwitchUI("UIInstanceWindow", true));
        _isUILoaded = true;
    }

    public void OnMonsterDead(CEventBaseArgs? data)
    {
        if (data?.arg is not UnitID id || ActorManager.Instance?.GetActor(id) is not { } monster)
            return;
        // Without its AI the monster stays passive for the 5 seconds until it is removed.
        monster.SetAI(null);
        ActorManager.Instance.DestroyActor(id, CorpseSeconds);
    }

    /// <summary>
    /// Only notes the wish; StateUpdate_InPlay acts on it, so one that comes during loading waits
    /// for play.
    /// </summary>
    public void OnExitInstance(CEventBaseArgs? data) => _isExited = true;

    public void OnResoueLoadDone(ClientEventBaseArgs? args) => _isUILoaded = true;

    /// <summary>Does nothing: whoever enters this state has already begun to load the scene.</summary>
    public void StateEnter_Loadlevel(Machine.State state)
    {
    }

    public void StateUpdate_Loadlevel(Machine.State state)
    {
        // The two can finish in either order. A missing operation counts as unfinished.
        if (Game.Instance.GetLoadAsyncOp() is { Done: true } && _isUILoaded)
            _machine.React(GameEvent.GE_LEVEL_LOADED);
    }

    public void StateEnter_InPlay(Machine.State state)
    {
        DebugCommand.OnProcessCmd(new DebugUI.Command { main = "localplayer", paramArray = ["101", "60", "12.5", "70"] });
        LevelManager.Instance.LoadLevelFile(Stage, false);
    }

    public void StateUpdate_InPlay(Machine.State state)
    {
        // The flag stays set until the next Enter, so the event is repeated in each update of
        // play.
        if (_isExited)
            Game.Instance.GetFSM()?.React(GameEvent.GE_DISCONNECT);
        if (Game.Instance.GetLocalPlayer() is LocalPlayer player)
            player.CurMp = FullMana;
    }
}
