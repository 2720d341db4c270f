/*
 * Runs an instance as child states of a shared machine: loading the level, loading resources,
 * play, pause and completion. Init builds the children and their transitions once, while Enter
 * starts each visit at the first child and subscribes to the server's messages, which Exit
 * unsubscribes. Steps move on by raising events on the machine, so the transitions in Init decide
 * what an event does in each state. Most steps are also passed on to the behaviours. A disconnect
 * after the level has loaded leads back to loading it.
 */
using Hearth;
using zr.Dungeon;
using zr.protocol;
using zr.ui.wui;

namespace zr;

/// <summary>The game's state inside one instance: it loads the level, waits for the players, then runs play.</summary>
/// <remarks>Its behaviours, the players from the server and the names of actors have files of their own.</remarks>
[ScriptVisible]
public abstract partial class CommonInstanceState : Machine.State
{
    private const string TipsWindow = "UICommonTipsWindow";

    private readonly Machine _machine;
    private readonly Dictionary<uint, Machine.State> _states = [];
    /// <summary>
    /// Set at the end of Init and kept so that Enter can start again from it.
    /// </summary>
    private Machine.State? _firstChild;
    /// <summary>
    /// This flag and the next are cleared on entering level loading, so that FinishLevel and
    /// AskForDisplay run once per load although the update runs every frame.
    /// </summary>
    private bool _isLevelLoaded;
    private bool _hasAskedForDisplay;

    /// <param name="owner">Null for a state at the top of the machine.</param>
    /// <param name="init">False for a derived state that prepares something first and calls <see cref="Init"/> itself.</param>
    protected CommonInstanceState(uint id, Machine machine, Machine.State? owner = null, bool init = true) : base(id, machine, owner)
    {
        // Must be set before Init, because CreateState hands it to each child. Init is virtual and
        // runs here before the body of a derived constructor, so an override can't rely on what
        // that body sets unless init is false.
        _machine = machine;
        if (init)
            Init();
    }

    // For scripts to read; nothing sets them.
    public InstanceFlag Flag { get; protected set; }
    public InstanceActorNameFlag NameFlag { get; protected set; }

    /// <summary>
    /// A second call with the same id replaces what GetState returns for it.
    /// </summary>
    public Machine.State CreateState(uint id) => _states[id] = new Machine.State(id, _machine, this);

    public Machine.State? GetState(uint id) => _states.GetValueOrDefault(id);

    /// <summary>Checks the current instance, whichever it is.</summary>
    public bool IsInState(uint id) => _machine.GetCurState()?.GetChild()?.GetID() == id;

    /// <summary>
    /// The three methods below pass through here, but the events for a loaded level and for the
    /// start of play go straight to the machine, so an override does not see those.
    /// </summary>
    public virtual void ReactInstanceEvent(uint gameEvent) => _machine.React(gameEvent);

    public void CompleteInstance() => ReactInstanceEvent(GameEvent.GE_INSTANCE_COMPLETED);

    public void PauseInstance() => ReactInstanceEvent(GameEvent.GE_INSTANCE_PAUSE);

    public void ResumeInstance() => ReactInstanceEvent(GameEvent.GE_INSTANCE_RESUME);

    /// <summary>Every entry loads again. The player's input is switched off; the scripts switch it on again.</summary>
    public override void Enter(params object?[] param)
    {
        // The last visit may have ended in any child, so the machine is put back to level loading.
        if (_firstChild != null)
            SetChild(_firstChild);
        else
            GameDebug.LogError("LuaInstanceState's Child State is null.");

        // Must exist before the subscription, since OnPlayerInfo silently skips storing attributes
        // while it is null. A new dictionary also drops the players of the last visit.
        PlayerAttributes = [];
        Game.Instance.SubscribeNetNotify(NetMsg.MSG_NWAR_INIT_INFO, HandleServerData);
        Game.Instance.SubscribeNetNotify(NetMsg.MSG_NWAR_ALL_READY, HandleServerData);

        var input = GameInput.Instance;
        input.ResetInputRef();
        input.EnableInput(input.GetEnableInput(), true);
        input.EnableInput(false, false);

        InstanceManager.Instance.MapInfo = DBManager.Instance.GetDB<DBMap>()?.GetMapInfo(
            SceneHelp.GetFirstMapIdByInstanceId(SceneHelp.Instance.CurSceneID));
        // The map info is already set here, so behaviours can read it in their Enter.
        CallBehaviours(behaviour => behaviour.Enter(param));
        ActorModelCullManager.Instance.Reset();
        InstanceManager.Instance.ResetInstanceData();
        base.Enter(param);
    }

    public override void Update()
    {
        base.Update();
        // Units queued by OnPlayerInfo stay in the queue until there is a camera control.
        if (Game.Instance.CameraControl != null)
            ActorManager.Instance?.UpdateUnitCache(false);
        CallBehaviours(static behaviour => behaviour.Update());
        ActorModelCullManager.Instance.Update();
    }

    /// <summary>Does not notify the current child state.</summary>
    public override void Exit()
    {
        base.Exit();
        ActorModelCullManager.Instance.Reset();
        CallBehaviours(static behaviour => behaviour.Exit());
        // The same method and target as in Enter make an equal delegate, so this matches the
        // earlier subscription.
        Game.Instance.UnsubscribeNetNotify(NetMsg.MSG_NWAR_INIT_INFO, HandleServerData);
        Game.Instance.UnsubscribeNetNotify(NetMsg.MSG_NWAR_ALL_READY, HandleServerData);
        InstanceManager.Instance.MapInfo = null;
        // Detaches the player from its parent without moving it in the world; a transform that is
        // no longer alive is skipped.
        if (Game.Instance.GetLocalPlayer()?.Trans is { } player && player.IsAlive())
            player.SetParent(null, keepWorldPose: true);
    }

    /// <summary>
    /// Runs at each resume too, not just at the start of play, so a behaviour's hook must bear
    /// being repeated.
    /// </summary>
    public virtual void StateEnter_InPlay(Machine.State? state = null) => CallBehaviours(static behaviour => behaviour.StateEnter_InPlay());

    protected virtual void Init()
    {
        // Comes first so that the InitState call below finds the behaviours registered; by then
        // the child states exist as well.
        InitBehaviours();
        var loadLevel = Child(GameState.GS_LOADING_LEVEL, StateEnter_Loadlevel, StateUpdate_Loadlevel, StateExit_Loadlevel);
        var loadRes = Child(GameState.GS_LOADING_RES, StateEnter_LoadRes, StateUpdate_LoadRes, StateExit_LoadRes);
        var inPlay = Child(GameState.GS_IN_PLAY, StateEnter_InPlay, StateUpdate_InPlay, StateExit_InPlay);
        var inPause = Child(GameState.GS_IN_PAUSE, StateEnter_InPause, StateUpdate_InPause, StateExit_InPause);
        var complete = Child(GameState.GS_INSTANCE_COMPLETED, StateEnter_Complete, StateUpdate_Complete, StateExit_Complete);

        loadLevel.AddTransition(GameEvent.GE_LEVEL_LOADED, loadRes);
        loadRes.AddTransition(GameEvent.GE_INSTANCE_START, inPlay);
        inPlay.AddTransition(GameEvent.GE_INSTANCE_PAUSE, inPause);
        inPlay.AddTransition(GameEvent.GE_INSTANCE_COMPLETED, complete);
        inPause.AddTransition(GameEvent.GE_INSTANCE_RESUME, inPlay);
        // A pause after completion does not lead back to it: complete, pause, resume ends in play,
        // because the paused state has a single target for the resume event.
        complete.AddTransition(GameEvent.GE_INSTANCE_PAUSE, inPause);
        complete.AddTransition(GameEvent.GE_INSTANCE_RESUME, inPlay);
        foreach (var state in new[] { loadRes, inPlay, inPause, complete })
            state.AddTransition(GameEvent.GE_DISCONNECT, loadLevel);

        // A behaviour added under a new name during this loop is still reached, but one added
        // later gets no InitState.
        CallBehaviours(static behaviour => behaviour.InitState());
        SetChild(_firstChild = loadLevel);
    }

    protected virtual void StateEnter_Loadlevel(Machine.State state)
    {
        GameDebug.Log("CommonInstanceState StateEnter_Loadlevel");
        _isLevelLoaded = _hasAskedForDisplay = false;
    }

    /// <summary>Waits for the navigation mesh, the engine's scene and the main display.</summary>
    protected virtual void StateUpdate_Loadlevel(Machine.State state)
    {
        // The end of the switch sets up the camera's culling, which must be done before the free camera starts.
        var scene = SceneHelp.Instance;
        // Without a pending scene switch only the navigation mesh counts. With one, a missing load
        // operation counts as not done, so the wait goes on.
        if (LevelManager.Instance.IsLoadingNavmeshFile
            || (scene.WillSwitchScene && (Game.Instance.GetLoadAsyncOp() is not { Done: true } || scene.IsSwitchingScene)))
            return;

        if (!_isLevelLoaded)
            FinishLevel();

        // Read before the display is asked for. If it is missing, this frame asks and returns, and
        // a later frame that finds the window goes on; if it is already there, everything finishes
        // in this call.
        var isDisplayShown = UIManager.Instance.GetWindow(GlobalConfig.MainPanel) != null;
        if (!_hasAskedForDisplay)
            AskForDisplay(isDisplayShown);
        if (!isDisplayShown)
            return;

        ClientEventMgr.Fire(ClientEvent.CE_FINISH_SWITCHSCENE);
        LoadedUI();
        // Comes last, so the event and the LoadedUI hooks run while level loading is still the
        // current child.
        _machine.React(GameEvent.GE_LEVEL_LOADED);
    }

    protected virtual void LoadedUI() => CallBehaviours(static behaviour => behaviour.LoadedUI());

    protected virtual void StateExit_Loadlevel(Machine.State state) { }

    protected virtual void StateEnter_LoadRes(Machine.State state)
    {
        ClientEventMgr.Fire(ClientEvent.CE_SWITCHINSTANCE);
        CallBehaviours(static behaviour => behaviour.StateEnter_LoadRes());
    }

    protected virtual void StateUpdate_LoadRes(Machine.State state)
    {
        // This poll does not end the state. Play starts when the server's all-ready message makes
        // OnWarReady raise the start event.
        if (WaitPlayeInfo())
            CallBehaviours(static behaviour => behaviour.StateUpdate_LoadRes());
    }

    protected virtual void StateExit_LoadRes(Machine.State state) => CallBehaviours(static behaviour => behaviour.StateExit_LoadRes());

    /// <summary>The only place where queued client events are delivered, and only on a field map.</summary>
    protected virtual void StateUpdate_InPlay(Machine.State state)
    {
        CallBehaviours(static behaviour => behaviour.StateUpdate_InPlay());
        if (SceneHelp.Instance.IsInWildInstance())
            ClientEventMgr.Instance.UpdateMsgPump();
        HookSettingManager.Instance.Update();
    }

    protected virtual void StateExit_InPlay(Machine.State state) => CallBehaviours(static behaviour => behaviour.StateExit_InPlay());

    protected virtual void StateEnter_InPause(Machine.State state) => CallBehaviours(static behaviour => behaviour.StateEnter_InPause());

    protected virtual void StateUpdate_InPause(Machine.State state) { }

    protected virtual void StateExit_InPause(Machine.State state) => CallBehaviours(static behaviour => behaviour.StateExit_InPause());

    protected virtual void StateEnter_Complete(Machine.State state)
    {
        // Resuming from completion does not switch input on again in this class, as
        // StateEnter_InPlay only calls the behaviours.
        GameInput.Instance.EnableInput(false, false);
        CallBehaviours(static behaviour => behaviour.StateEnter_Complete());
    }

    protected virtual void StateUpdate_Complete(Machine.State state) { }

    protected virtual void StateExit_Complete(Machine.State state) { }

    /// <summary>
    /// The functions are bound to this object's virtual methods, so the machine calls a derived
    /// state's overrides.
    /// </summary>
    private Machine.State Child(uint id, StateFunction enter, StateFunction update, StateFunction exit)
    {
        var state = CreateState(id);
        state.SetEnterFunction(enter);
        state.SetUpdateFunction(update);
        state.SetExitFunction(exit);
        return state;
    }

    private void FinishLevel()
    {
        // Set before the work, so a failure below does not make the next frame repeat it.
        _isLevelLoaded = true;
        // Loads the parts around the player's starting position, taken from the queued unit data,
        // so no actor is needed yet. It is skipped if that data has not arrived.
        if (SceneHelp.Instance.MapInfo is { IsDynamic: true } && ActorManager.Instance?.GetUnitCacheInfo(Game.Instance.LocalPlayerID) is { } player)
            QuadTreeSceneManager.Instance?.LoadPartsByPosition(PhysicsHelp.GetPosition(player.PosBorn.X, player.PosBorn.Z));
        ClientEventMgr.Fire(ClientEvent.CE_FINISH_LOAD_LEVEL);
    }

    private void AskForDisplay(bool isShown)
    {
        if (!isShown)
            UIManager.Instance.ShowSysWindow(GlobalConfig.MainPanel);
        UIManager.Instance.ShowWindow(TipsWindow);
        // Set last, so if showing a window throws, the next update asks again.
        _hasAskedForDisplay = true;
    }
}
