using System.Numerics;
using Hearth;
using zr;
using static DBBulletTrace;

/// <summary>A beam that grows from the caster to the target and then stays between them; the bullet is its tip.</summary>
public class StretchComponent : TraceBaseComponent
{
    /// <summary>Share of the distance that the beam covers at the start.</summary>
    private const float FirstShare = 0.1f;

    private const float Reach = 0.1f;

    /// <summary>The part that is scaled along z; if null, the node marked by a <see cref="StretchTarget"/>.</summary>
    [Stored] public Transform? m_StretchTarget;

    /// <summary>Whether the beam's texture repeats instead of stretching.</summary>
    [Stored] public bool m_ScaleUV;

    /// <summary>Whether the texture repeats along its other axis.</summary>
    [Stored] public bool UVInv;

    /// <summary>Units per second.</summary>
    public float MoveSpeed = 6;

    public Vector3 Scale = Vector3.One;
    public Vector2 UVScale = Vector2.One;
    public bool arrowReached;

    private MeshRenderer[] _renderers = [];
    private Actor? _caster;
    private Actor? _target;

    public Vector3 BeginPos => ChestOf(_caster, "[StretchComponent]Get beginpos failed, begin_actor's transform is null");

    public Vector3 EndPos => ChestOf(_target, "[TraceTargetComponent]TargetTrans is null");

    private bool HasBothEnds => _caster is { IsDestroy: false, Trans: not null } && _target is { IsDestroy: false, Trans: not null };

    public override void Init(ActorComp? src, ActorComp? target, BulletInfo? info, SkillAttackInstance attack, BulletTrackInstance track)
    {
        base.Init(src, target, info, attack, track);
        if (!TryAim(src?.BindActor == null ? null : target, info, "[StretchComponent]"))
            return;

        (_caster, _target, MoveSpeed, arrowReached) = (src!.BindActor, target!.BindActor, info!.FlySpeed, false);
        MoveTip(BeginPos + (TargetPos - BeginPos) * FirstShare);
    }

    /// <summary>Delivers the hit without ending the beam, which therefore shows its hit effect again in every frame.</summary>
    public override void OnHit() => DeliverHit();

    public override void DestroySelf()
    {
        base.DestroySelf();
        SkillAttackInst = null;
    }

    public void SetStretch(float x, float z)
    {
        if (!m_StretchTarget.IsAlive())
            return;

        m_StretchTarget.LocalScale = Scale = new Vector3(x, Scale.Y, z);
        if (!m_ScaleUV || _renderers.Length == 0)
            return;

        UVScale = UVInv ? new Vector2(x, z) : new Vector2(z, x);
        foreach (var renderer in _renderers)
            renderer.Material?.SetTextureScale("_MainTex", UVScale);
    }

    protected override void OnStart()
    {
        m_StretchTarget ??= GetComponentInChildren<StretchTarget>(includeInactive: true)?.Transform;
        if (m_ScaleUV && m_StretchTarget != null)
            _renderers = m_StretchTarget.GetComponentsInChildren<MeshRenderer>(includeInactive: true);
        if (HasBothEnds)
            Transform.Position = BeginPos;
    }

    protected override void OnUpdate()
    {
        if (SkillAttackInst == null)
            return;

        if (!HasBothEnds)
        {
            DestroySelf();
        }
        else if (arrowReached)
        {
            MoveTip(EndPos);
            OnHit();
        }
        else
        {
            MoveTip(Vectors.MoveTowards(Transform.Position, EndPos, MoveSpeed * Application.Clock.Delta));
            arrowReached = Vector3.Distance(Transform.Position, EndPos) < Reach;
        }
    }

    protected override void LogNoHit(string text) => GameDebug.LogError(text);

    private static Vector3 ChestOf(Actor? actor, string complaint)
    {
        if (actor?.Trans is { } trans)
            return trans.Position + Vector3.UnitY * (actor.Height * ChestHeight);
        GameDebug.LogError(complaint);
        return Vector3.Zero;
    }

    private void MoveTip(Vector3 tip)
    {
        var beam = tip - BeginPos;
        Transform.Position = tip;
        Transform.LookAlong(beam);
        SetStretch(1, beam.Length());
    }
}
