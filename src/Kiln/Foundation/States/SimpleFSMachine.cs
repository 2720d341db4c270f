using Hearth;

namespace Utils;

/// <summary>A flat state machine, switched by id.</summary>
public class SimpleFSMachine<T> where T : notnull
{
    private readonly Dictionary<T, SimpleFiniteState<T>> _states = [];
    private SimpleFiniteState<T>? _current;

    public void AddState(T id, SimpleFiniteState<T>? state)
    {
        if (state != null)
            _states[id] = state;
    }

    public SimpleFiniteState<T>? GetState(T id) => _states.GetValueOrDefault(id);

    /// <summary>While the new state is being entered, the old one still counts as the current one.</summary>
    public void SwitchToState(T id)
    {
        if (!_states.TryGetValue(id, out var next) || next == _current)
            return;

        _current?.Exit();
        next.Enter();
        _current = next;
    }

    public void Update() => _current?.Update();

    public SimpleFiniteState<T>? GetCurrentState() => _current;

    public T? GetCurrentStateId() => _current == null ? default : _current.Id;
}

/// <summary>A state of a flat machine.</summary>
public class SimpleFiniteState<T>(T id)
{
    public T Id { get; } = id;

    /// <summary>Seconds of game time since the state was entered.</summary>
    public float StatingDuration { get; set; }

    public virtual void Enter() => StatingDuration = 0;

    public virtual void Update() => StatingDuration += Application.Clock.Delta;

    public virtual void Exit() { }
}
