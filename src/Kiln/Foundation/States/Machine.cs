using Hearth;

namespace zr;

/// <summary>Hierarchical state machine: the active states form a chain from the top state down its children.</summary>
/// <remarks>Events change the states. A state's child may also be chosen before the state is entered.</remarks>
[ScriptVisible]
public partial class Machine
{
    private readonly List<State> _states = [];
    private State? _current;
    private bool _destroyed;

    public IReadOnlyList<State> StateList => _states;

    /// <summary>Logs every transition.</summary>
    public bool bIsDebug { get; set; }

    public State? GetCurState() => _current;

    /// <summary>Sets the initial state; later calls are refused.</summary>
    public void SetCurState(State s)
    {
        if (_current != null)
        {
            Log.Error("[FSM] Error! 除了设置状态机初始状态外，不允许再强制设置状态。");
            return;
        }

        _current = s;
        s.Enter([]);
    }

    public void Update() => _current?.Update();

    /// <summary>Offers an event to every level of the chain; true when a state changed.</summary>
    public virtual bool React(uint fsmEvent, params object?[] param) => Walk(_current, fsmEvent, param) != null;

    /// <summary>Whether some active state has a transition for the event at its own level.</summary>
    public virtual bool CanReact(uint fsmEvent)
    {
        for (var state = _current; state != null; state = state.GetChild())
        {
            if (TargetOf(state, fsmEvent) != null)
                return true;
        }

        return false;
    }

    public void AddState(State s)
    {
        if (!_states.Contains(s))
            _states.Add(s);
    }

    public void RemoveState(State s) => _states.Remove(s);

    /// <summary>Drops all states. A second call does nothing, unless the machine was reset in between.</summary>
    public void Destroy()
    {
        if (_destroyed)
            return;

        _destroyed = true;
        DestroyStates();
    }

    /// <summary>Drops all states, so that the machine can be built again.</summary>
    public void Reset()
    {
        DestroyStates();
        _destroyed = false;
    }

    private void DestroyStates()
    {
        foreach (var state in _states)
            state.Destroy();
        _states.Clear();
        _current = null;
    }

    /// <summary>Offers the event to each state of the active chain. If one changed, the states below the first new one get it, too.</summary>
    /// <returns>The state entered last, or null.</returns>
    private State? Walk(State? state, uint fsmEvent, object?[] param)
    {
        State? first = null, last = null;
        for (; state != null; state = state.GetChild())
        {
            if (TargetOf(state, fsmEvent) is not { } target)
                continue;

            Switch(state, target, fsmEvent, param);
            first ??= target;
            last = target;
        }

        return first == null ? null : Walk(first.GetChild(), fsmEvent, []) ?? last;
    }

    private void Switch(State from, State to, uint fsmEvent, object?[] param)
    {
        if (from.GetParent() is { } parent)
            parent.SetChild(to);
        else
            _current = to;

        if (bIsDebug)
            GameDebug.Log($"[FSM] {from.Name}-->{to.Name} Event:{fsmEvent}");
        from.Exit();
        to.Enter(param);
    }

    private static State? TargetOf(State state, uint fsmEvent) =>
        state.React(fsmEvent) is { } target && target.GetOwner() == state.GetOwner() ? target : null;
}
