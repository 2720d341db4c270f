using System.Collections;
using Hearth;
using zr;
using static DBBulletTrace;

/// <summary>A bullet that appears at its target and hits there as soon as its delay is over.</summary>
public class ImmediateHitComponent : TraceBaseComponent
{
    /// <summary>Seconds for which the effect plays on after the hit.</summary>
    private const float LingerSeconds = 2;

    public override void Init(ActorComp? src, ActorComp? target, BulletInfo? info, SkillAttackInstance attack, BulletTrackInstance track)
    {
        base.Init(src, target, info, attack, track);
        TryAim(target, info);
    }

    public override void DestroySelf()
    {
        if (!mHasHit)
            GameDebug.LogError("[TraceTargetComponent]Has not hit when Destroy");
        StartRoutine(Linger());
    }

    protected override void OnStart() => OnHit();

    private IEnumerator Linger()
    {
        yield return new WaitForSeconds(LingerSeconds);
        SkillAttackInst?.DestroyAll();
    }
}
