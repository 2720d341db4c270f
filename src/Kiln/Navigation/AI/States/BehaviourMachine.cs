/*
 * Gives one AI a single long-lived object for each State value, with one of them current at a
 * time. The states share the AI's blackboard. A request comes in through SwitchToState, Update
 * passes each tick to the current state, and a state that ends by itself goes back to EMPTY
 * through Finish.
 */
using Utils;

/// <summary>What an AI's actor is doing: the tree switches the state, and the state does the work of each tick.</summary>
public class BehaviourMachine
{
    public BehaviourMachine(BehaviourAI ai)
    {
        var blackboard = ai.RunningProperty;
        BehaviourFiniteState[] states =
        [
            new BehaviourEmptyFiniteState(blackboard), new BehaviourWalkFiniteState(blackboard), new BehaviourRunFiniteState(blackboard),
            new BehaviourStandFiniteState(blackboard), new BehaviourAttackFiniteState(blackboard), new BehaviourChaseTargetFiniteState(blackboard),
            new BehaviourPatrolFiniteState(blackboard), new BehaviourFollowFiniteState(blackboard), new BehaviourEscapeFiniteState(blackboard),
        ];
        foreach (var state in states)
            FSMachine.AddState(state.Id, state);
    }

    public enum State { EMPTY, WALK, RUN, STAND, ATTACK, CHASETARGET, PATROL, FOLLOW, ESCAPE }

    public SimpleFSMachine<State> FSMachine { get; } = new();

    public SimpleFiniteState<State>? CurrentState => FSMachine.GetCurrentState();
    public State CurrentStateType => FSMachine.GetCurrentStateId();
    public bool IsStanding => CurrentStateType == State.STAND;
    public bool IsWalking => CurrentStateType == State.WALK;
    public bool IsRunning => CurrentStateType == State.RUN;
    public bool IsAttacking => CurrentStateType == State.ATTACK;

    /// <summary>
    /// Drops a request for the state that is already current, so asking again does not restart it
    /// and lose its progress, such as the place a chase has chosen.
    /// </summary>
    public void SwitchToState(State id)
    {
        if (id != CurrentStateType)
            FSMachine.SwitchToState(id);
    }

    public void Update() => FSMachine.Update();

    /// <summary>
    /// Null while a state of another type is current.
    /// </summary>
    public T? GetCurrentState<T>() where T : BehaviourFiniteState => CurrentState as T;

    public T? GetState<T>(State id) where T : BehaviourFiniteState => FSMachine.GetState(id) as T;
}
