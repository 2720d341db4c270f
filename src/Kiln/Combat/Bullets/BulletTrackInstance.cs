/*
 * Launches bullets and shows their impacts. Do builds a bullet object at the launch point, gives
 * it an attack registered with EffectManager, a flight chosen by the row's type and perhaps a
 * sound, then requests the launch effect. The flight later calls OnHit with its position, which
 * puts the hit effect on an object of its own. Effects arrive through callbacks, possibly after
 * their holder has gone, so both kinds pass through TryAttach. SkillAttackId is overwritten by
 * each launch, while the flight and the attack belong to one bullet.
 */
using System.Numerics;
using Hearth;
using static DBBulletTrace;

namespace zr;

/// <summary>A projectile of a skill, shared by all its casts; each launch creates a bullet with its own attack.</summary>
public class BulletTrackInstance
{
    /// <summary>Most copies of an effect visible at once.</summary>
    private const int MostEffects = 5;

    private const float UsualDelay = 0.1f;

    /// <summary>The attack of the latest launch.</summary>
    public ulong SkillAttackId;

    public BulletInfo m_BulletInfo;
    public DBSkillSev.SkillInfoSev m_SkillInfo;

    /// <summary>Seconds from the launch until the flight, its effect and its sound begin.</summary>
    public float m_DelayTime;

    public BulletTrackInstance(BulletInfo bulllet_info, DBSkillSev.SkillInfoSev skill_info, float delayTime)
    {
        (m_BulletInfo, m_SkillInfo) = (bulllet_info, skill_info);
        // The sum is taken before the fallback: 0.3 in the row and 0.2 passed in give 0.5, but
        // without a BattleFxInfo the result is 0.1 and delayTime is ignored.
        m_DelayTime = skill_info.BattleFxInfo?.HitDelayTime + delayTime ?? UsualDelay;
        if (skill_info.BattleFxInfo == null)
            GameDebug.LogError($"skill, id: {skill_info.Id} has not battlefx info.");
    }

    /// <summary>
    /// Requests both emitters ahead of a launch and drops the results; an empty effect name
    /// requests nothing.
    /// </summary>
    internal void LoadEffects()
    {
        EmitterOf(m_BulletInfo.AttackEffect);
        EmitterOf(m_BulletInfo.HitEffect);
    }

    public void Do(
        ulong skill_attack_id, ActorComp? src, ActorComp? target, bool is_hide_effect, Vector3 position, Quaternion rotation,
        Vector3 direction, Action<SkillAttackInstance>? hit_callback)
    {
        // Without a target actor nothing is launched: SkillAttackId keeps its old value and no
        // attack is registered. A missing caster is let through.
        if (target?.BindActor == null)
            return;

        // Must precede InitBullet, which reads the field to set up and register the attack.
        SkillAttackId = skill_attack_id;
        var bullet = new SceneObject("Bullet");
        bullet.Transform.SetPose(LaunchPoint(position, direction), rotation);
        InitBullet(bullet, src, target, direction, hit_callback);
        if (!is_hide_effect && !ShieldManager.Instance.IsHideBulletEffect(src?.BindActor, target.BindActor))
            FreeEmitter(m_BulletInfo.AttackEffect)?.CreateInstance(effect => InitEffectObject(bullet, effect));
    }

    /// <summary>Shows the bullet's impact at that position.</summary>
    public void OnHit(Vector3 pos)
    {
        // A beam that has reached its target calls this in every frame, so leaving here once the
        // copies are used up also avoids creating an empty object each time.
        if (FreeEmitter(m_BulletInfo.HitEffect) is not { } emitter)
            return;

        // The object ends even if its effect never arrives.
        var place = new SceneObject("BulletHit");
        place.Transform.Position = pos;
        place.AddComponent<EffectLifetime>().DelayTime = m_BulletInfo.HitEffectTime;
        emitter.CreateInstance(effect => InitEffectHitObject(place, effect));
    }

    private static EffectEmitter? EmitterOf(string effect) =>
        effect.Length > 0 ? EffectManager.Instance.GetEffectEmitter(effect, MostEffects) : null;

    /// <summary>Null without an effect or a free copy: most bullets in a large fight have nothing to show.</summary>
    private static EffectEmitter? FreeEmitter(string effect) => EmitterOf(effect) is { IsUsedUp: false } emitter ? emitter : null;

    /// <summary>
    /// The offsets follow the launch direction, not the world axes, and scale with its length. With
    /// ahead (0, 0, 1) and offsets X 2, Y 1, Z 0.5, the bullet starts at position + (0.5, 1, 2).
    /// </summary>
    private Vector3 LaunchPoint(Vector3 position, Vector3 ahead) =>
        position + Vector3.UnitY * m_BulletInfo.OffsetY + ahead * m_BulletInfo.OffsetX + TraceBaseComponent.RightOf(ahead) * m_BulletInfo.OffsetZ;

    private void InitBullet(SceneObject bullet, ActorComp? src, ActorComp target, Vector3 direction, Action<SkillAttackInstance>? onHit)
    {
        // A bound bullet rides along with the caster from its launch point, so the world pose has
        // to survive the change of parent.
        if (m_BulletInfo.BulletType == BulletTypes.BT_BIND)
            bullet.Transform.SetParent(src?.BindActor?.Trans, keepWorldPose: true);

        var attack = new SkillAttackInstance();
        var switchboard = bullet.AddComponent<SkillBaseComponent>();
        switchboard.Init(attack);
        attack.Init(SkillAttackId, src?.BindActor?.UID, m_SkillInfo, 0, m_BulletInfo.FlyMaxTime, 1, switchboard, onHit);
        EffectManager.Instance.AddSkillInstance(SkillAttackId, attack);

        // Init may end the bullet at once, for example a beam without a caster, and then delivers
        // the hit through the attack; hence the attack is set up and registered first.
        if (AddFlight(bullet, target, direction) is { } flight)
        {
            flight.Init(src, target, m_BulletInfo, attack, this);
            switchboard.AddCompEnableOption(flight, true, m_DelayTime);
            // Only the parabola's Init adds this component, so it can be looked up no earlier. It
            // is held back like the flight, or the arc would run during the delay.
            if (bullet.GetComponent<BezierAnimation>() is { } arc)
                switchboard.AddCompEnableOption(arc, true, m_DelayTime);
        }
        if (m_BulletInfo.AttackSound.Length > 0)
        {
            var sound = bullet.AddComponent<BindSoundComponent>();
            switchboard.AddCompEnableOption(sound, true, m_DelayTime);
            sound.Init(m_BulletInfo.AttackSound, false);
        }
    }

    private TraceBaseComponent? AddFlight(SceneObject bullet, ActorComp target, Vector3 direction)
    {
        switch (m_BulletInfo.BulletType)
        {
            case BulletTypes.BT_DIRECTION or BulletTypes.BT_BIND:
                bullet.Transform.LookAlong(direction);
                return bullet.AddComponent<TraceTargetComponent>();
            case BulletTypes.BT_PARABOLA:
                bullet.Transform.LookAlong(direction);
                return bullet.AddComponent<ParabolaTraceTargetComponent>();
            case BulletTypes.BT_LINK:
                return bullet.AddComponent<StretchComponent>();
            case BulletTypes.BT_IMMEDIATE:
                // Replaces the launch point with the target's position; the hit follows when the
                // delayed component starts.
                bullet.Transform.SetPose((target.BindActor?.Trans ?? bullet.Transform).Position, Quaternion.Identity);
                return bullet.AddComponent<ImmediateHitComponent>();
            default:
                return null;
        }
    }

    /// <summary>Attaches the effect, which appears when the flight begins.</summary>
    private void InitEffectObject(SceneObject bullet, SceneObject? effect)
    {
        // Attached inactive, so that it stays unseen until the delay component switches it on. The
        // switchboard does not handle effects, but resets this component when it destroys the
        // bullet.
        if (!TryAttach(effect, bullet, isActive: false))
            return;

        var delay = bullet.GetOrAddComponent<DelayEnableComponent>();
        (delay.DelayTime, delay.SetEnable) = (m_DelayTime, true);
        delay.SetEnableTarget(effect);
    }

    private static void InitEffectHitObject(SceneObject place, SceneObject? effect)
    {
        if (TryAttach(effect, place, isActive: true))
            place.GetComponent<EffectLifetime>()?.Start();
    }

    /// <summary>Attaches the effect, or returns it if its holder has gone.</summary>
    private static bool TryAttach(SceneObject? effect, SceneObject holder, bool isActive)
    {
        if (effect == null || !holder.IsAlive())
        {
            EffectEmitter.Release(effect);
            return false;
        }

        // Switched off while it is moved, so that it is not seen at its former place.
        effect.SetActive(false);
        effect.Transform.SetParent(holder.Transform);
        CommonTool.NormalizeTransform(effect.Transform);
        effect.SetActive(isActive);
        return true;
    }
}
