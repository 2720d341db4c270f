using System.Numerics;
using Hearth;
using zr;
using static DBBulletTrace;

/// <summary>A bullet that homes in on its target, or travels with its caster until he is close enough.</summary>
public class TraceTargetComponent : TraceBaseComponent
{
    /// <summary>A bullet this many seconds away from its target counts as arrived.</summary>
    private const float ReachSeconds = 0.0333f;

    private const float RidingReach = 3.5f;

    private Vector3 _firstAim;

    public override void Init(ActorComp? src, ActorComp? target, BulletInfo? info, SkillAttackInstance attack, BulletTrackInstance track)
    {
        base.Init(src, target, info, attack, track);
        if (TryAim(target, info))
            _firstAim = TargetPos;
    }

    protected override void OnUpdate()
    {
        if (mHasHit)
            return;

        if (IsTargetGone)
            DestroySelf();
        else if (m_BulletInfo!.BulletType == BulletTypes.BT_DIRECTION)
            HomeIn(m_BulletInfo.FlySpeed);
        else if (IsWithin(_firstAim - Transform.Position, RidingReach))
            OnHit();
    }

    private static bool IsWithin(Vector3 way, float reach) => way.Flat().LengthSquared() <= reach * reach;

    /// <summary>Moves towards the target but never past it, or a slow frame would make it swing back and forth.</summary>
    private void HomeIn(float speed)
    {
        var aim = TargetPos;
        var way = aim - Transform.Position;
        Transform.LookAlong(way);
        if (IsWithin(way, speed * ReachSeconds))
            OnHit();
        else
            Transform.Position = Vectors.MoveTowards(Transform.Position, aim, speed * Application.Clock.Delta);
    }
}
