/*
 * Keeps an actor near something that moves by running it to a numbered place on a circle around
 * the goal. Enter picks the place; Update turns it into a position with Around and Clamp, and
 * sends the walker there when IsTimeToAim allows. A chase ends in EMPTY once the actor is at its
 * place, while a follow goes on until another state is asked for.
 */
using Hearth;
using static BehaviourMachine;

/// <summary>Runs to a place within reach of the target; partners take different places around it.</summary>
public class BehaviourChaseTargetFiniteState(AIRunningProperty blackboard)
    : BehaviourPursuitFiniteState(State.CHASETARGET, blackboard, longestInterval: 0.51f)
{
    private int _place;

    public bool IsChasing => Self?.IsWalking() == true;

    private AIBaseFunction Leaves => mRunningProperty.AI.AIFunction;

    public override void Enter()
    {
        base.Enter();
        _place = CountChasersAhead();
        Radius = Application.Random.Range(Leaves.MinChaseDistance, Leaves.MaxAttackDistance);
    }

    public override void Update()
    {
        base.Update();
        if (mRunningProperty.TargetActor == null)
            return;

        // Comes before the early return below, because the stuck check must measure each tick.
        // Clearing the time gives the new random place at least 0.1 seconds before it is given up
        // too.
        if (IsStuck())
            (_place, mSamePosTime) = (Application.Random.Range(0, PlaceCount), 0);
        if (!IsTimeToAim())
            return;

        Radius = Leaves.MaxAttackDistance;
        var goal = Around(mRunningProperty.TargetActorPos, Radius, _place * PlaceAngle);
        goal = Clamp(float.IsFinite(goal.X) && float.IsFinite(goal.Z) ? goal : mRunningProperty.TargetActorPos);
        if (AIHelper.RoughlyEqual(goal, Position))
            Finish();
        else
            Walker.RunTo(goal);
    }

    /// <summary>
    /// Counts the partners with a target that are listed before this actor. The third of them gets
    /// place 2, which lies at 2 * 60 = 120 radians.
    /// </summary>
    private int CountChasersAhead()
    {
        var count = 0;
        foreach (var (_, partner) in mRunningProperty.AI.GetPartners())
        {
            if (partner.GetAI() is not BehaviourAI { IsHaveTarget: true })
                continue;
            if (partner == Self)
                break;
            count++;
        }
        return count;
    }
}

/// <summary>Stays beside the followed actor or point.</summary>
public class BehaviourFollowFiniteState(AIRunningProperty blackboard) : BehaviourPursuitFiniteState(State.FOLLOW, blackboard, longestInterval: 0.6f)
{
    private const float Distance = 1.5f;

    private int _place;

    public bool IsFollowing => Self?.IsWalking() == true;

    public override void Enter()
    {
        base.Enter();
        (_place, Radius) = (Application.Random.Range(0, PlaceCount), Distance);
    }

    public override void Update()
    {
        base.Update();
        if (Self == null || mRunningProperty.TakeFollowPoint() is not { } point)
            return;

        var goal = Around(point, Radius, _place * PlaceAngle);
        // The interval runs only while the actor is away from its place; the first aim after Enter
        // is due at once.
        if (!AIHelper.RoughlyEqual(goal, Position) && IsTimeToAim())
            Walker.RunTo(Clamp(goal));
    }
}
