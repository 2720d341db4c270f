using System.Numerics;
using Hearth;
using Utils;

/// <summary>Base of an AI's states: holds the blackboard, and notices when the actor is stuck.</summary>
public abstract class BehaviourFiniteState(BehaviourMachine.State id, AIRunningProperty blackboard) : SimpleFiniteState<BehaviourMachine.State>(id)
{
    /// <summary>How far from a goal to search for walkable ground.</summary>
    protected const float ClampRange = 30;

    /// <summary>Radians from one numbered place around a point to the next. This angle scatters the places well.</summary>
    protected const float PlaceAngle = 60;

    protected const int PlaceCount = 100;

    /// <summary>Random angles are drawn below this, and used as radians.</summary>
    protected const int AnyAngle = 360;

    private const float StuckSeconds = 0.1f;

    protected readonly AIRunningProperty mRunningProperty = blackboard;
    protected Vector3 mLastPos;
    protected float mSamePosTime;

    protected Actor? Self => mRunningProperty.SelfActor;
    protected Vector3 Position => mRunningProperty.SelfActorPos;
    protected AIActorPathWalker Walker => mRunningProperty.AI.PathWalker;

    protected static Vector3 Around(Vector3 center, float radius, float radians) =>
        center + radius * new Vector3(MathF.Cos(radians), 0, MathF.Sin(radians));

    protected static Vector3 Clamp(Vector3 point) => InstanceHelper.ClampInWalkableRange(point, ClampRange);

    protected void Finish() => mRunningProperty.AI.Machine.SwitchToState(BehaviourMachine.State.EMPTY);

    /// <summary>Whether the actor has not moved for a moment. Must be called once in each tick.</summary>
    protected bool IsStuck() => HasStayed(AIHelper.RoughlyEqual(Position, mLastPos), StuckSeconds);

    protected bool HasStayed(bool isInPlace, float seconds)
    {
        mSamePosTime = isInPlace ? mSamePosTime + Application.Clock.Delta : 0;
        mLastPos = Position;
        return mSamePosTime >= seconds;
    }
}

/// <summary>A state that follows something that moves, and updates its goal about twice a second.</summary>
public abstract class BehaviourPursuitFiniteState(BehaviourMachine.State id, AIRunningProperty blackboard, float longestInterval)
    : BehaviourFiniteState(id, blackboard)
{
    private const float ShortestInterval = 0.5f;

    private float _interval;
    private float? _sinceAim;

    /// <summary>The distance to keep from the goal.</summary>
    public float Radius { get; protected set; }

    public override void Enter()
    {
        base.Enter();
        (_sinceAim, _interval) = (null, Application.Random.Range(ShortestInterval, longestInterval));
    }

    public override void Exit() => Walker.Stop();

    protected bool IsTimeToAim()
    {
        var waits = _sinceAim < _interval;
        _sinceAim = waits ? _sinceAim + Application.Clock.Delta : 0;
        return !waits;
    }
}
