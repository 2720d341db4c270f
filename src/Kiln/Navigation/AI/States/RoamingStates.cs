/*
 * Moves an actor about without a target: walking around a centre, or running away from where it
 * stands. Both states clamp their random goals to walkable ground, hand them to the walker and use
 * IsStuck to give up a blocked way. A patrol picks goal after goal until another state is asked
 * for; an escape ends itself in EMPTY, on arrival or after eight seconds.
 */
using System.Numerics;
using Hearth;
using static BehaviourMachine;

/// <summary>Walks to the triggers that the level wants visited, or else around a centre.</summary>
public class BehaviourPatrolFiniteState(AIRunningProperty blackboard) : BehaviourFiniteState(State.PATROL, blackboard)
{
    /// <summary>The centre of the next patrol; zero for the usual one.</summary>
    public Vector3 PresetCenterPos;

    public Vector3 CenterPos;

    private float _radius;

    public override void Enter()
    {
        base.Enter();
        var monster = Self as Monster;
        // A preset centre wins. Without one, a monster patrols around its spawn centre, and
        // another actor around the spot where it stands on entry.
        CenterPos = AIHelper.RoughlyEqual(PresetCenterPos, Vector3.Zero) ? monster?.CenterSpawnPos ?? Position : PresetCenterPos;
        _radius = monster?.MotionRadius ?? mRunningProperty.MotionRadius;
    }

    public override void Update()
    {
        if (Self is not { } self || self.IsAttacking())
            return;

        // Has to run before the check for walking, since a walking actor is the one that can be
        // blocked. Stopping it lets the code below pick another goal.
        if (IsStuck())
        {
            self.Stop();
            mSamePosTime = 0;
        }
        if (self.IsWalking())
            return;

        var goal = AIHelper.GetNearestNeedNavigateColliderPosition(mRunningProperty);
        if (AIHelper.RoughlyEqual(goal, Vector3.Zero))
            goal = Around(CenterPos, Application.Random.Range(0, _radius), Application.Random.Range(0, AnyAngle));
        goal = Clamp(goal);
        if (!AIHelper.RoughlyEqual(goal, Position))
            Walker.WalkTo(goal);
        base.Update();
    }

    /// <summary>
    /// Clears the preset, so it serves one patrol and has to be set again before the next Enter.
    /// </summary>
    public override void Exit()
    {
        Self?.Stop();
        PresetCenterPos = CenterPos = Vector3.Zero;
    }
}

/// <summary>Flees in a random direction, for a few seconds at most.</summary>
public class BehaviourEscapeFiniteState(AIRunningProperty blackboard) : BehaviourFiniteState(State.ESCAPE, blackboard)
{
    private const float Distance = 20;
    private const float LongestSeconds = 8;

    /// <summary>The buff to remove when the escape ends.</summary>
    public uint EnterBuffId;

    private Vector3 _goal;

    public override void Enter()
    {
        _goal = InstanceHelper.ClampInWalkableRange(AwayFrom(Position with { Y = _goal.Y }), Position, ClampRange);
        Walker.RunTo(_goal);
        base.Enter();
    }

    public override void Update()
    {
        base.Update();
        if (StatingDuration >= LongestSeconds)
        {
            Finish();
            return;
        }

        if (IsStuck())
            TryAnotherWay();
        if (AIHelper.RoughlyEqual(Position, _goal))
            Finish();
    }

    public override void Exit()
    {
        if (EnterBuffId != 0)
            Self?.BuffCtrl?.DelBuff(EnterBuffId);
    }

    private static Vector3 AwayFrom(Vector3 point) => Around(point, Distance, Application.Random.Range(0f, AnyAngle));

    /// <summary>
    /// Measures the new goal from the old one, not from the actor. If the new one is not walkable
    /// the old goal stays, and the cleared time delays the next try by at least 0.1 seconds.
    /// </summary>
    private void TryAnotherWay()
    {
        mSamePosTime = 0;
        var goal = InstanceHelper.ClampInWalkableRange(AwayFrom(_goal), _goal, out var isWalkable, ClampRange);
        if (isWalkable)
            Walker.RunTo(_goal = goal);
    }
}
