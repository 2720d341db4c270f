namespace zr;

/// <summary>A skill that hops from unit to unit: each hop is a bullet that starts when the previous one has hit.</summary>
public class ThunderHitInfo
{
    /// <summary>The attack of the hop aimed at a unit.</summary>
    public readonly record struct HitCacheInfo(ulong SubEmitID);

    public uint ActorID;
    public uint EmitID;
    public uint SkillID;

    /// <summary>The attack of the cast itself.</summary>
    public SkillAttackInstance? SkillAttackInst;

    /// <summary>Units still to be reached, in order.</summary>
    public List<uint> HitPlayers = [];

    private readonly Dictionary<uint, HitCacheInfo> _hopTo = [];
    private readonly Dictionary<uint, Damage> _damages = [];
    private readonly Dictionary<uint, SkillAttackInstance.DeathAppendInfo> _deaths = [];
    private readonly List<BulletTrackInstance> _hops = [];
    private DBSkillSev.SkillInfoSev? _skill;

    /// <summary>Null once the chain has ended.</summary>
    private DBBulletTrace.BulletInfo? _bullet;

    private ulong _nextHopId;
    private uint _lastUnit;
    private bool _isHidden;

    /// <summary>Starts the first hop; false if there is none, so that the cast's own attack must show the hits.</summary>
    public bool Init()
    {
        _skill = Fight.SkillRow(SkillID);
        _bullet = _skill is { BulletId: not 0 } ? DBBulletTrace.GetInstance()?.GetBulletInfo(_skill.BulletId) : null;
        _nextHopId = (ulong)ActorID << 32 | (ulong)SkillID << 16;
        if (_bullet == null || HitPlayers.Count == 0 || Present(ActorID) is not { } caster || Present(HitPlayers[0]) is not { } first)
            return false;

        _isHidden = ShieldManager.Instance.IsHideBulletEffect(caster, first);
        HitPlayers.RemoveAt(0);
        Hop(caster, first);
        return true;
    }

    /// <summary>Continues to the next unit still present, starting from the caster if the last unit has gone.</summary>
    public void OnHit(SkillAttackInstance? sub_inst)
    {
        if (_bullet == null)
            return;

        var from = Present(_lastUnit) ?? Present(ActorID);
        while (HitPlayers.Count > 0)
        {
            var to = Present(HitPlayers[0]);
            HitPlayers.RemoveAt(0);
            if (to != null)
            {
                Hop(from ?? to, to);
                return;
            }
            GameDebug.Log("player is null");
        }
        Destroy();
    }

    public void AddHurtInfo(Damage damageInfo)
    {
        _damages[damageInfo.TargetID] = damageInfo;
        HopAttack(damageInfo.TargetID)?.AddHurtInfo(damageInfo);
    }

    public void AddDeathInfo(SkillAttackInstance.DeathAppendInfo death_info)
    {
        _deaths[death_info.Id] = death_info;
        HopAttack(death_info.Id)?.AddDeathInfo(death_info);
    }

    /// <summary>Ends all hops, and shows the remaining hits and deaths.</summary>
    public void Destroy()
    {
        if (_bullet == null)
            return;

        (_skill, _bullet) = (null, null);
        SkillAttackInst?.DestroyAll();
        SkillAttackInst = null;
        foreach (var hop in _hops)
            EffectManager.Instance.GetAttackInstance(hop.SkillAttackId)?.DestroyAll();
        foreach (var damage in _damages.Values)
            damage.HitEffect();
        foreach (var id in _deaths.Keys)
        {
            if (Fight.Unit(id) is { } actor && !actor.IsDead())
                actor.Kill();
        }

        _hops.Clear();
        _damages.Clear();
        _deaths.Clear();
        _hopTo.Clear();
        HitPlayers.Clear();
    }

    private static Actor? Present(uint id) => Fight.Unit(id) is { Trans: not null } actor && actor.GetActorComp() != null ? actor : null;

    private SkillAttackInstance? HopAttack(uint unit) =>
        _hopTo.TryGetValue(unit, out var hop) ? EffectManager.Instance.GetAttackInstance(hop.SubEmitID) : null;

    private void Hop(Actor from, Actor to)
    {
        var hop = new BulletTrackInstance(_bullet!, _skill!, 0);
        var start = from.Trans!;
        _hops.Add(hop);
        _lastUnit = to.UID.obj_idx;
        _hopTo[_lastUnit] = new HitCacheInfo(_nextHopId);
        hop.Do(_nextHopId++, from.GetActorComp(), to.GetActorComp(), _isHidden, start.Position, start.Rotation, start.Forward, OnHit);

        // Pass on records that arrived before their hop: the unit flinches or falls when the hop reaches it.
        if (_damages.TryGetValue(_lastUnit, out var damage))
            HopAttack(_lastUnit)?.AddHurtInfo(damage);
        if (_deaths.TryGetValue(_lastUnit, out var death))
            HopAttack(_lastUnit)?.AddDeathInfo(death);
    }
}
