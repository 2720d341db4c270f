using Hearth;

/// <summary>Names of the free camera's states; nothing depends on them.</summary>
public enum E_CamStateId
{
    Common = 1,
    Freeze = 2,
    AutoTrans = 3,
}

/// <summary>Events that change what controls the free camera.</summary>
[ScriptVisible]
public enum E_CameraStateChangeEvent
{
    E_CommonCtrl = 0,
    E_EnterAutoMove = 1,

    /// <summary>Another virtual camera takes control.</summary>
    E_VC_Use = 2,

    E_VC_Stop = 3,

    /// <summary>A cut-scene starts.</summary>
    E_StopCtrl = 4,

    E_ResumeCtrl = 5,
}

/// <summary>The steps of a state of the free camera.</summary>
public interface ICamera3DStateInterface
{
    void OnEnter();

    void OnUpdate();

    void OnExit();
}

/// <summary>Decides what controls the free camera.</summary>
public class Camera3DStateMachine
{
    private readonly List<Camera3DBaseState> _states = [];

    public Camera3DBaseState? CurState { get; private set; }

    public void AddNewState(Camera3DBaseState? newState)
    {
        if (newState != null)
            _states.Add(newState);
    }

    public void SetDefaultState(Camera3DBaseState initState)
    {
        CurState = initState;
        initState.OnEnter();
    }

    /// <summary>False if the current state has no transition for the event.</summary>
    public bool ReactState(E_CameraStateChangeEvent changeEvent)
    {
        if (CurState?.TryReactState(changeEvent) is not { } next)
            return false;
        CurState.OnExit();
        SetDefaultState(next);
        return true;
    }

    public void Update() => CurState?.OnUpdate();
}

/// <summary>A state of the free camera; the constructor registers it with its machine.</summary>
public abstract class Camera3DBaseState : ICamera3DStateInterface
{
    private readonly Dictionary<E_CameraStateChangeEvent, Camera3DBaseState> _transitions = [];
    private readonly E_CamStateId _id;

    protected Camera3DBaseState(E_CamStateId id, Camera3DControl control, Camera3DStateMachine machine)
    {
        (_id, Control) = (id, control);
        machine.AddNewState(this);
    }

    protected Camera3DControl Control { get; }

    public E_CamStateId GetStateId() => _id;

    public void AddTransition(E_CameraStateChangeEvent changeEvent, Camera3DBaseState state) => _transitions[changeEvent] = state;

    public Camera3DBaseState? TryReactState(E_CameraStateChangeEvent changeEvent) => _transitions.GetValueOrDefault(changeEvent);

    public virtual void OnEnter() { }

    public virtual void OnUpdate()
    {
        UpdateRotate();
        UpdateDistance();
    }

    public virtual void OnExit() { }

    protected virtual void UpdateRotate() { }

    protected virtual void UpdateDistance() { }
}
