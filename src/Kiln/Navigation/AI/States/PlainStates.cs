using System.Numerics;
using static BehaviourMachine;

/// <summary>Lets the actor go on with whatever it is doing.</summary>
public class BehaviourEmptyFiniteState(AIRunningProperty blackboard) : BehaviourFiniteState(State.EMPTY, blackboard);

/// <summary>Makes the actor stand.</summary>
public class BehaviourStandFiniteState(AIRunningProperty blackboard) : BehaviourFiniteState(State.STAND, blackboard)
{
    public override void Enter()
    {
        if (Self is { } self && !self.IsIdle())
            self.Stand();
        base.Enter();
    }
}

/// <summary>Watches a walk that a leaf has begun, until the actor is close to the goal.</summary>
public class BehaviourWalkFiniteState(AIRunningProperty blackboard) : BehaviourFiniteState(State.WALK, blackboard)
{
    public override void Update()
    {
        base.Update();
        if (IsStuck() && Self is { IsLocalPlayer: true })
            Walker.Renavigate();
        if (!Walker.IsCloseToTarget)
            return;

        Walker.IsWalkingToOriginalPos = Walker.IsWalkingToDropPos = Walker.IsWalkingToCollectionPos = false;
        (mRunningProperty.TargetDropId, mRunningProperty.TargetCollectionId) = (0, 0);
        Finish();
    }
}

/// <summary>Stops an actor that runs on the spot.</summary>
public class BehaviourRunFiniteState(AIRunningProperty blackboard) : BehaviourFiniteState(State.RUN, blackboard)
{
    private const float Patience = 0.5f;

    /// <summary>Stored, but never used.</summary>
    public Vector3 LastTargetPos;

    public override void Update()
    {
        base.Update();
        if (!HasStayed(Position == mLastPos, Patience))
            return;

        Self?.Stop();
        mSamePosTime = 0;
    }
}
