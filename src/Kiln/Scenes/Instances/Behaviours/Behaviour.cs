using Hearth;

namespace zr.instance_behaviour;

/// <summary>A named plug-in of an instance state, which hears every step of it.</summary>
/// <remarks>A compiled one is found by its class name in this namespace.</remarks>
[ScriptVisible]
public class Behaviour
{
    /// <summary>Set when the behaviour is added, before any hook.</summary>
    public CommonInstanceState Instance = null!;

    public Behaviour? AddComponent(string name) => Instance.AddComponent(name);

    public Behaviour? GetComponent(string name) => Instance.GetComponent(name);

    public T? AddComponent<T>() where T : Behaviour => Instance.AddComponent<T>();

    public T? GetComponent<T>() where T : Behaviour => Instance.GetComponent<T>();

    /// <summary>Once, when the instance state has its child states.</summary>
    public virtual void InitState() { }

    /// <summary>Each frame, after the child state and the unit queue.</summary>
    public virtual void Update() { }

    /// <summary>At each entry of the instance, before its level loads.</summary>
    public virtual void Enter(params object?[] param) { }

    public virtual void Exit() { }

    /// <summary>The main display is shown.</summary>
    public virtual void LoadedUI() { }

    /// <summary>The server has said that play begins.</summary>
    public virtual void OnWarReady() { }

    public virtual void StateEnter_LoadRes() { }

    /// <summary>Only once the server has told of a player.</summary>
    public virtual void StateUpdate_LoadRes() { }

    public virtual void StateExit_LoadRes() { }

    public virtual void StateEnter_InPlay() { }

    public virtual void StateUpdate_InPlay() { }

    public virtual void StateExit_InPlay() { }

    public virtual void StateEnter_InPause() { }

    public virtual void StateExit_InPause() { }

    public virtual void StateEnter_Complete() { }
}
