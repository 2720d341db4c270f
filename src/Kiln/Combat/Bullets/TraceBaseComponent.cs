using System.Numerics;
using Hearth;
using zr;
using static DBBulletTrace;

/// <summary>Base of a bullet's flight: where it aims, and what its hit and its end trigger.</summary>
public class TraceBaseComponent : Behaviour
{
    /// <summary>Share of a unit's height at which bullets aim.</summary>
    protected const float ChestHeight = 0.6f;

    protected BulletInfo? m_BulletInfo;
    protected bool mHasHit;

    /// <summary>The actor itself: its component may later be bound to another actor.</summary>
    private Actor? _aimedAt;

    public SkillAttackInstance? SkillAttackInst { get; protected set; }

    public BulletTrackInstance? BulletTrackInst { get; private set; }

    /// <summary>The point aimed at. Its forward and sideways offsets grow with the remaining distance.</summary>
    public Vector3 TargetPos
    {
        get
        {
            if (_aimedAt == null || m_BulletInfo == null)
            {
                GameDebug.LogWarning("[TraceTargetComponent]GetTargetPos failed,Target is null");
                return Vector3.Zero;
            }
            if (_aimedAt.Trans is not { } trans)
            {
                GameDebug.LogError("[TraceTargetComponent]GetTargetPos failed,Target's Trans is null");
                return Vector3.Zero;
            }

            var aim = trans.Position + Vector3.UnitY * (_aimedAt.Height * ChestHeight + m_BulletInfo.HitOffsetY);
            var way = aim - Transform.Position;
            return aim + way * m_BulletInfo.HitOffsetX + RightOf(way) * m_BulletInfo.HitOffsetZ;
        }
    }

    protected bool IsTargetGone => _aimedAt is not { IsDestroy: false, Trans: not null } || _aimedAt.IsDead();

    public virtual void Init(ActorComp? src, ActorComp? target, BulletInfo? info, SkillAttackInstance attack, BulletTrackInstance track) =>
        (SkillAttackInst, BulletTrackInst) = (attack, track);

    public virtual void OnHit()
    {
        DeliverHit();
        DestroySelf();
    }

    /// <summary>Ends the flight. If it was cut short, the bullet still delivers its hit, where it is.</summary>
    public virtual void DestroySelf()
    {
        if (!mHasHit)
        {
            LogNoHit($"[{GetType().Name}]Has not hit when Destroy");
            DeliverHit();
        }
        SkillAttackInst?.DestroyAll();
    }

    protected virtual void LogNoHit(string text) => GameDebug.LogWarning(text);

    /// <summary>The direction turned a quarter around the up axis.</summary>
    internal static Vector3 RightOf(Vector3 way) => new(way.Z, way.Y, -way.X);

    /// <summary>Sets the target and the row. If one of them is missing, the bullet ends.</summary>
    protected bool TryAim(ActorComp? target, BulletInfo? info, string logPrefix = "")
    {
        if (target?.BindActor == null || info == null)
        {
            GameDebug.LogError(logPrefix + (target?.BindActor == null ? "Target is lost" : "BulletInfo is null"));
            DestroySelf();
            return false;
        }

        (_aimedAt, m_BulletInfo) = (target.BindActor, info);
        return true;
    }

    protected void DeliverHit()
    {
        mHasHit = true;
        SkillAttackInst?.OnHit();
        BulletTrackInst?.OnHit(Transform.Position);
    }
}
