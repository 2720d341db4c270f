using System.Numerics;
using Hearth;
using Net;

namespace zr;

/// <summary>An attack in progress. It holds the server's hits and deaths until the moment of the blow, or until its bullet arrives.</summary>
[ScriptVisible]
public class SkillAttackInstance
{
    /// <summary>A unit that the attack kills.</summary>
    public class DeathAppendInfo
    {
        public uint Id;

        /// <summary>Horizontal unit vector away from the attacker.</summary>
        public Vector3 FlyDir;
    }

    private ulong _id;
    private float _life;
    private float _hitDelay;
    private float _attackSpeed = 1;
    private float _time;
    private bool _hasHit;
    private bool _isEnded;
    private SkillBaseComponent? _bullet;
    private Action<SkillAttackInstance>? _onHit;

    /// <summary>The chain that takes over all damage and deaths; null for other attacks.</summary>
    private ThunderHitInfo? _chain;

    // Kept only while needed: a large fight has thousands of attacks at a time.
    private Queue<Damage>? _damages;
    private Queue<DeathAppendInfo>? _deaths;
    private List<S2CNwarDrop>? _drops;

    /// <summary>Null once the attack has ended.</summary>
    public DBSkillSev.SkillInfoSev? SkillInfo { get; private set; }

    public UnitID? SrcActorID { get; private set; }

    /// <summary>Seconds until the attack's end, while it only waits for late records; null before the blow and with a bullet.</summary>
    internal float? IdleSecondsLeft => _hasHit && _bullet == null ? (_life - _time) / _attackSpeed : null;

    /// <summary>Times are in seconds. A bullet, if there is one, decides the moment of the hit. The caller registers the attack afterwards.</summary>
    public void Init(
        ulong id, UnitID? attacker, DBSkillSev.SkillInfoSev skill, float hitDelay, float life, float attackSpeed,
        SkillBaseComponent? bullet, Action<SkillAttackInstance>? onHit)
    {
        if (hitDelay > life)
            GameDebug.LogError("[SkillAttackInstance]前摇时间大于总时间");

        (_id, SrcActorID, SkillInfo, _bullet, _onHit) = (id, attacker, skill, bullet, onHit);
        (_hitDelay, _life, _attackSpeed) = (Math.Min(hitDelay, life), life, attackSpeed);
        (_time, _hasHit, _isEnded) = (0, false, false);
        OnStart();
        Update();
    }

    public void OnStart() => TryPlayExSkillEffect();

    public void TryPlayExSkillEffect()
    {
        if (SrcActorID != null && SkillInfo?.ExTriggerSettingList is { } settings && Fight.Unit(SrcActorID.obj_idx) is { } attacker)
            SkillEffectPlayHelper.PlayActorSkillEffectByTriggerSettingList(settings, attacker);
    }

    public virtual void Update()
    {
        if (_time > _life)
        {
            DestroyAll();
        }
        else if (_bullet != null)
        {
            _time += Application.Clock.Delta;
            _bullet.UpdateCycle(_time);
        }
        else
        {
            _time += Application.Clock.Delta * _attackSpeed;
            if (_time >= _hitDelay)
                OnHit();
        }
    }

    /// <summary>Lands the blow, only once; later records are shown immediately.</summary>
    public void OnHit()
    {
        if (_hasHit || _isEnded)
            return;

        _hasHit = true;
        OnDamage();
        OnDeath();
        OnCreateDrop();
        _onHit?.Invoke(this);
    }

    public void AddHurtInfo(Damage damage)
    {
        if (_chain != null)
            _chain.AddHurtInfo(damage);
        else if (_hasHit)
            damage.HitEffect();
        else
            (_damages ??= []).Enqueue(damage);
    }

    public void AddDeathInfo(DeathAppendInfo death)
    {
        if (_chain != null)
        {
            _chain.AddDeathInfo(death);
            return;
        }
        (_deaths ??= []).Enqueue(death);
        if (_hasHit)
            OnDeath();
    }

    public void AddDropInfo(S2CNwarDrop drop)
    {
        (_drops ??= []).Add(drop);
        if (_hasHit)
            OnCreateDrop();
    }

    public void SetThunderHitInfo(ThunderHitInfo? chain) => _chain = chain;

    /// <summary>Shows the damage. A hit without its own records shows the next piece of an earlier bullet's damage.</summary>
    public void OnDamage()
    {
        if (_damages is { Count: > 0 })
            ShowDamages();
        else if (SkillInfo != null)
            ClientEventMgr.FireWith(ClientEvent.CE_BULLET_OTHER_HURT, SkillInfo.Id);
    }

    public void OnDeath()
    {
        while (_deaths != null && _deaths.TryDequeue(out var death))
        {
            if (Fight.Unit(death.Id) is { } actor)
                BeattackedCtrl.Kill(actor, FlightOf(actor, death.FlyDir));
        }
    }

    /// <summary>Only clears the drops, which appear through their own message.</summary>
    public void OnCreateDrop() => _drops = null;

    /// <summary>Ends the attack and its bullet. Shows any waiting records now, or the dead would keep standing.</summary>
    public void DestroyAll()
    {
        if (_isEnded)
            return;

        _isEnded = true;
        ShowDamages();
        OnDeath();
        _chain?.Destroy();
        (_chain, _onHit, SkillInfo) = (null, null, null);
        if (EffectManager.Instance.GetAttackInstance(_id) == this)
            EffectManager.Instance.RemoveSkillInstance(_id);
        if (_bullet.IsAlive())
            _bullet.DestroyAll();
    }

    private void ShowDamages()
    {
        while (_damages != null && _damages.TryDequeue(out var damage))
            damage.HitEffect();
        _damages = null;
    }

    /// <summary>How a unit dies. A skill may throw its victims: all but players turn to face the blow and, with a fitting model, fly back.</summary>
    private ActorMachine.DeathInfo FlightOf(Actor actor, Vector3 away)
    {
        if (SkillInfo?.BattleFxInfo is not { } blow)
            return new ActorMachine.DeathInfo();

        var flight = new ActorMachine.DeathInfo
        {
            IsFlying = blow.IsFlying && actor is not Player,
            MoveXSpeed = blow.FlyingXSpeed,
            MoveXFric = blow.FlyingXFric,
            MoveYSpeed = blow.FlyingXSpeed * MathF.Tan(float.DegreesToRadians(blow.FlyingAngle)),
        };
        if (flight.IsFlying)
        {
            actor.TurnDir(-away);
            flight.MoveDir = Vectors.Normalize(Vector3.Transform(away, Rotations.About(Vector3.Cross(Vector3.UnitY, away), -blow.FlyingAngle)));
        }
        return flight;
    }
}
