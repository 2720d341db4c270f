using System.Runtime.CompilerServices;
using Hearth;
using Net;
using zr.instance_behaviour;
using Behaviour = zr.instance_behaviour.Behaviour;

namespace zr;

/// <summary>The instance state that scripts create: it has the standard behaviours, and forwards its steps to two Lua modules.</summary>
/// <remarks>
/// After the compiled part of a step, the function of that name runs in the shared module, then in that of the instance's kind.
/// Destroy calls the modules first, and a module's OnPlayerInfo replaces the compiled one.
/// </remarks>
[ScriptVisible]
public class CommonLuaInstanceState : CommonInstanceState
{
    public const string BASE_LUA = "Instance.CommonLuaInstanceState";

    private LuaTable? _sharedModule;
    private LuaTable? _ownModule;

    public CommonLuaInstanceState(string luaScript, uint id, Machine machine, Machine.State? owner = null) : base(id, machine, owner, init: false)
    {
        LuaScript = luaScript;
        Prepare();
        Init();
    }

    /// <summary>The module of the instance's kind.</summary>
    public string LuaScript { get; }

    public new string Name => LuaScript;

    /// <summary>Null if a script has replaced the compiled behaviour.</summary>
    public BossBehaviour? DataBossBehaviour { get; private set; }

    /// <summary>Null if a script has replaced the compiled behaviour.</summary>
    public DropBehaviour? DropBehaviour { get; private set; }

    /// <summary>A script takes precedence over a compiled class of the same name.</summary>
    public override Behaviour? AddComponent(string name) => Register(name, LuaBehaviour.Find(name) ?? MakeCompiled(name));

    /// <summary>Calls a function in both modules; false if neither has it.</summary>
    public bool CallLuaFunc(string name) => Call(_sharedModule, name) | Call(_ownModule, name);

    public bool CallLuaFunc<T>(string name, T argument) => Call(_sharedModule, name, argument) | Call(_ownModule, name, argument);

    public override void Enter(params object?[] param)
    {
        base.Enter(param);
        CallScripts();
    }

    public override void Exit()
    {
        base.Exit();
        CallScripts();
    }

    public override void Destroy()
    {
        CallScripts();
        base.Destroy();
    }

    public override void StateEnter_InPlay(Machine.State? state = null)
    {
        base.StateEnter_InPlay(state);
        CallScripts();
    }

    protected virtual void Prepare()
    {
        var scripts = LuaScriptMgr.Instance;
        if (!scripts.IsLoaded())
            return;

        _sharedModule = scripts.Require(BASE_LUA, false) as LuaTable;
        _ownModule = scripts.Require(LuaScript, false) as LuaTable;
        if (!CallLuaFunc("ctor", this))
            GameDebug.LogError($"({LuaScript}) Must Define ctor Function!");
        CallLuaFunc("SetInstance", this);
    }

    protected override void Init()
    {
        base.Init();
        CallScripts();
    }

    protected override void InitBehaviours()
    {
        DataBossBehaviour = AddComponent<BossBehaviour>();
        DropBehaviour = AddComponent<DropBehaviour>();
        AddComponent<AoiBehaviour>();
        AddComponent<PickBossChipBehaviour>();
        AddComponent<HostileAttackBehaviour>();
        CallScripts();
    }

    protected override void StateEnter_Loadlevel(Machine.State state)
    {
        base.StateEnter_Loadlevel(state);
        CallScripts();
    }

    protected override void LoadedUI()
    {
        base.LoadedUI();
        CallScripts();
    }

    protected override void StateExit_Loadlevel(Machine.State state) => CallScripts();

    protected override bool WaitPlayeInfo()
    {
        if (PlayerAttributes == null)
            GameDebug.Log("PlayerAttributes is null");
        return PlayerAttributes?.Count > 0;
    }

    protected override void StateExit_LoadRes(Machine.State state)
    {
        base.StateExit_LoadRes(state);
        CallScripts();
    }

    protected override void OnWarReady()
    {
        base.OnWarReady();
        CallScripts();
    }

    /// <summary>A function of this name in a module replaces the compiled one.</summary>
    protected override void OnPlayerInfo(S2CNwarInitInfo info)
    {
        if (!CallLuaFunc(nameof(OnPlayerInfo), info))
            base.OnPlayerInfo(info);
    }

    protected override void StateExit_InPlay(Machine.State state)
    {
        base.StateExit_InPlay(state);
        CallScripts();
    }

    protected override void StateEnter_InPause(Machine.State state)
    {
        base.StateEnter_InPause(state);
        CallScripts();
    }

    protected override void StateUpdate_InPause(Machine.State state) => CallScripts();

    protected override void StateExit_InPause(Machine.State state)
    {
        base.StateExit_InPause(state);
        CallScripts();
    }

    protected override void StateEnter_Complete(Machine.State state)
    {
        base.StateEnter_Complete(state);
        CallScripts();
    }

    protected override void StateUpdate_Complete(Machine.State state) => CallScripts();

    protected override void StateExit_Complete(Machine.State state) => CallScripts();

    /// <summary>Calls the Lua functions with the name of the calling step.</summary>
    private void CallScripts([CallerMemberName] string step = "") => CallLuaFunc(step);

    private bool Call(LuaTable? module, string name, params ReadOnlySpan<object?> arguments)
    {
        using var function = module?.Get<LuaFunction>(name);
        try
        {
            function?.Call(arguments);
        }
        catch (LuaException failure)
        {
            GameDebug.LogException($"{name} of {LuaScript}", failure);
        }

        return function != null;
    }
}
