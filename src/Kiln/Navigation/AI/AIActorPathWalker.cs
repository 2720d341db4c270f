using System.Numerics;
using Hearth;
using zr;

/// <summary>Walks one actor to a point along the navigation mesh, and remembers the goal and the reason.</summary>
/// <remarks>Keeps no actor alive; without an actor it only notes the goal.</remarks>
[ScriptVisible]
public class AIActorPathWalker
{
    /// <summary>How far from the goal to search for walkable ground.</summary>
    private const float WalkSearchRange = 10;

    private const float RunSearchRange = 30;
    private const float CloseDistance = 1;

    private WeakRef<ActorComp>? _actor;
    private WalkType _walkType;
    private Vector3 _goal;
    private int _walkId;

    public AIActorPathWalker(Actor? actor) => TargetActor = actor;

    /// <summary>How the goal was requested.</summary>
    public enum WalkType
    {
        WALK = 0,
        RUN = 1,
    }

    public Actor? TargetActor
    {
        get => _actor?.Target?.BindActor;
        set
        {
            _actor = new WeakRef<ActorComp>(value?.GetActorComp());
            _walkId = 0;
            value?.UnsubscribeActorEvent(Actor.ActorEvent.REACH_TARGET, OnWalkEndCallback);
            value?.SubscribeActorEvent(Actor.ActorEvent.REACH_TARGET, OnWalkEndCallback);
        }
    }

    /// <summary>The goal; zero for none. Setting a goal starts a walk to it.</summary>
    public Vector3 CurrentTargetPos
    {
        get => _goal;
        set
        {
            _goal = value;
            Renavigate();
        }
    }

    /// <summary>The id of the walk whose arrival counts.</summary>
    public int WalkId
    {
        set => _walkId = value;
    }

    /// <summary>Whether the actor is on the walk that was started here, and not on another one.</summary>
    internal bool IsOnItsWay => _walkId != 0 && TargetActor?.MoveCtrl?.WalkId == _walkId;

    public bool IsWalkingToOriginalPos { get; set; }
    public bool IsWalkingToDropPos { get; set; }
    public bool IsWalkingToCollectionPos { get; set; }

    public bool IsWorking => TargetActor?.ActorMachine is { IsWalking: true };

    /// <summary>Whether the actor is near the goal, or has none.</summary>
    public bool IsCloseToTarget => TargetActor is { } actor && (!HasGoal || DistanceToGoal(actor) < CloseDistance);

    public bool IsFarNeedRideToTarget =>
        TargetActor is { } actor && HasGoal && DistanceToGoal(actor) >= GameConstHelper.GetFloat("FAR_NEED_TO_RIDE");

    private bool HasGoal => _goal.Length() >= CloseDistance;

    /// <summary>Walks to a point, after ending a running skill.</summary>
    public void WalkTo(Vector3 point)
    {
        if (TargetActor is { } actor)
        {
            point.Y = RoleHelp.GetHeightInScene(actor.ActorId, point.X, point.Z);
            point = InstanceHelper.ClampInWalkableRange(point, WalkSearchRange);
            if (actor.IsAttacking())
                actor.GetCurSkill()?.End();
        }
        SetOff(WalkType.WALK, point);
    }

    public void RunTo(Vector3 point) => SetOff(WalkType.RUN, InstanceHelper.ClampInWalkableRange(point, RunSearchRange));

    public void Renavigate()
    {
        if (_goal == Vector3.Zero || TargetActor == null)
            return;

        Stop();
        if (_walkType == WalkType.RUN)
            RunTo(_goal);
        else
            WalkTo(_goal);
    }

    public void Stop() => TargetActor?.MoveCtrl?.TryWalkAlongStop();

    /// <summary>Forgets the goal; a walk in progress continues.</summary>
    public void Reset()
    {
        _walkType = WalkType.WALK;
        _goal = Vector3.Zero;
        IsWalkingToOriginalPos = IsWalkingToDropPos = IsWalkingToCollectionPos = false;
    }

    /// <summary>Ends the automatic walk when its own path has ended.</summary>
    public void OnWalkEndCallback(CEventBaseArgs? args)
    {
        if (args?.arg is int walkId && walkId == _walkId && TargetPathManager.Instance.PathWalker == this)
            TargetPathManager.Instance.NotifyLastPathNodeReached();
    }

    private void SetOff(WalkType type, Vector3 point)
    {
        if (TargetActor?.MoveCtrl is { } move)
            _walkId = move.TryWalkToAlong(point);
        (_walkType, _goal) = (type, point);
    }

    private float DistanceToGoal(Actor actor) => MathF.Sqrt(AIHelper.DistanceSquare(actor.Position, _goal));
}
