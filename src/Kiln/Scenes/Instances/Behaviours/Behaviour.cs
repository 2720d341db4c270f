using Hearth;

namespace zr.instance_behaviour;

/// <summary>A named plug-in of an instance state, notified of each of its steps.</summary>
/// <remarks>Compiled behaviours are found by their class name in this namespace.</remarks>
[ScriptVisible]
public class Behaviour
{
    /// <summary>Set when the behaviour is added, before any hook.</summary>
    public CommonInstanceState Instance = null!;

    public Behaviour? AddComponent(string name) => Instance.AddComponent(name);

    public Behaviour? GetComponent(string name) => Instance.GetComponent(name);

    public T? AddComponent<T>() where T : Behaviour => Instance.AddComponent<T>();

    public T? GetComponent<T>() where T : Behaviour => Instance.GetComponent<T>();

    /// <summary>Called once, when the instance state has its child states.</summary>
    public virtual void InitState() { }

    /// <summary>Called every frame, after the child state and the unit queue.</summary>
    public virtual void Update() { }

    /// <summary>Called at each entry of the instance, before its level loads.</summary>
    public virtual void Enter(params object?[] param) { }

    public virtual void Exit() { }

    /// <summary>Called when the main display is shown.</summary>
    public virtual void LoadedUI() { }

    /// <summary>Called when the server has started play.</summary>
    public virtual void OnWarReady() { }

    public virtual void StateEnter_LoadRes() { }

    /// <summary>Called every frame of loading, as soon as the server has sent a player.</summary>
    public virtual void StateUpdate_LoadRes() { }

    public virtual void StateExit_LoadRes() { }

    public virtual void StateEnter_InPlay() { }

    public virtual void StateUpdate_InPlay() { }

    public virtual void StateExit_InPlay() { }

    public virtual void StateEnter_InPause() { }

    public virtual void StateExit_InPause() { }

    public virtual void StateEnter_Complete() { }
}
