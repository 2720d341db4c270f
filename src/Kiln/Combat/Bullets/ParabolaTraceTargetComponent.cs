using System.Numerics;
using Hearth;
using zr;
using static DBBulletTrace;

/// <summary>A bullet that is lobbed: its arc takes a fixed time, and its end follows the target.</summary>
/// <remarks>The row's P1 places the peak along the way, P2 is its height as a share of the distance, P3 tilts the arc in degrees.</remarks>
public class ParabolaTraceTargetComponent : TraceBaseComponent
{
    private BezierAnimation? _arc;

    public override void Init(ActorComp? src, ActorComp? target, BulletInfo? info, SkillAttackInstance attack, BulletTrackInstance track)
    {
        base.Init(src, target, info, attack, track);
        if (!TryAim(target, info))
            return;

        var (start, end) = (Transform.Position, TargetPos);
        var distance = Vector3.Distance(start, end);
        var rise = Vector3.Transform(Vector3.UnitY * distance * Number(info!.P2), Rotations.About(end - start, Number(info.P3)));
        _arc = SceneObject.GetOrAddComponent<BezierAnimation>();
        _arc.ControlPosition1 = start;
        _arc.ControlPosition2 = Vectors.Lerp(start, end, Number(info.P1)) + rise;
        _arc.ControlPosition3 = _arc.ControlPosition4 = end;
        _arc.FinishCallback = OnLanded;
        _arc.Play(distance / info.FlySpeed, false);
    }

    protected override void OnUpdate()
    {
        if (mHasHit || _arc == null)
            return;

        if (IsTargetGone)
            DestroySelf();
        else
            _arc.ControlPosition3 = _arc.ControlPosition4 = TargetPos;
    }

    private static float Number(string text) => DBTextResource.ParseF_s(text, 0);

    private void OnLanded()
    {
        if (mHasHit || IsTargetGone)
            DestroySelf();
        else
            OnHit();
    }
}
