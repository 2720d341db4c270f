using Net;

namespace Kiln.Sample.Server;

/// <summary>Decides what a cast of a player or beast does, and reports it to those who see it.</summary>
[Service]
public sealed class Blows(Life life, Buffs buffs, Sides sides, Dodges dodges, Strength strength, GameLoop loop, Dice dice)
{
    /// <summary>A cast's bullets take the numbers after its own.</summary>
    private const uint NumbersPerCast = 8;

    /// <summary>Damage varies by this share, up and down.</summary>
    public const float Spread = 0.1f;

    public const float LuckyChance = 0.12f, LuckyFactor = 1.5f;

    /// <summary>Bits that describe the kind of hit.</summary>
    public const uint Lucky = 2, Dodged = 4, SoakedUp = 64;

    private uint _lastNumber;

    /// <summary>Raised before clients learn of a cast, except a companion's.</summary>
    public event Action<Cast>? Echoing;

    /// <summary>Raised with attacker and victim before a blow takes health, also if a shield absorbs all of it. Burning is no blow.</summary>
    public event Action<Unit, Unit>? Striking;

    public Cast Begin(Unit caster, SkillRow skill, Unit? target)
    {
        _lastNumber = _lastNumber % (uint.MaxValue / NumbersPerCast) + 1;
        return new Cast(_lastNumber * NumbersPerCast, caster, skill, target);
    }

    /// <summary>Lets clients play the cast. Its effects on the caster happen now.</summary>
    public void Echo(Cast cast)
    {
        if (cast.CompanionAt is null)
            Echoing?.Invoke(cast);
        var caster = cast.Caster;
        var echo = new S2CNwarSkill
        {
            uuid = caster.Uuid,
            skill_id = cast.Skill.Id,
            em_id = cast.Number,
            ori_type = cast.Origin,
            cur_pos = cast.CompanionAt ?? caster.Position.ToWire(),
            dir = caster.Direction,
            atk_speed = (uint)(strength.AttackSpeedOf(caster) * Attributes.Whole),
            tar_pos = cast.Target?.Position.ToWire(),
        };
        if (cast.Target is { } target)
            echo.target_ids.Add(target.Uuid);
        caster.Show(echo);

        if (cast.Skill.Outcome is { Buff: > 0, IsBuffForCaster: true } outcome)
            buffs.Give(caster, outcome.Buff, outcome.BuffSeconds, caster);
    }

    /// <summary>Hits the foes in reach of the cast, as many as its skill can hit.</summary>
    /// <param name="delay">Seconds until clients show the blow.</param>
    public void Land(Cast cast, float delay)
    {
        if (cast.Skill.Outcome is not { Power: > 0 } outcome)
            return;

        var victims = cast.Skill.IsChain ? ChainOf(cast, outcome) : AreaOf(cast, outcome);
        if (victims.Count == 0)
            return;

        if (cast.Skill.IsChain)
        {
            var chain = new S2CNwarThunder { skill_id = cast.Skill.Id, act_id = cast.Caster.Uuid, em_id = cast.Number };
            chain.uuids.AddRange(victims.Select(victim => victim.Uuid));
            cast.Caster.Show(chain);
        }

        foreach (var victim in victims)
            Hit(cast, outcome, victim, delay);
        if (cast.Caster is Player player)
            Life.SetEnergy(player, player.Energy + outcome.Energy);
    }

    /// <summary>Hits the foes in reach of a beast's cast at the moment of the blow, so that a dodge in time helps.</summary>
    /// <param name="reach">The greatest distance from the beast to its target.</param>
    public void Fall(Cast cast, float delay, float reach) => loop.After(delay, () =>
    {
        var isInReach = !cast.Skill.NeedsTarget
            || (cast.Target!.Map == cast.Caster.Map && cast.Caster.DistanceTo(cast.Target) <= reach);
        if (cast.Caster is { IsPresent: true, IsAlive: true } && isInReach)
            Land(cast, delay: 0);
    });

    /// <summary>The target first, then the foes nearest to where the blow lands.</summary>
    private List<Unit> AreaOf(Cast cast, SkillOutcome outcome)
    {
        var target = cast.Skill.NeedsTarget ? cast.Target : null;
        var victims = new List<Unit>();
        if (target is not null && outcome.MostTargets > 0 && sides.AreFoes(cast.Caster, target))
            victims.Add(target);
        while (victims.Count < outcome.MostTargets && NearestFoe(cast.Caster, target ?? cast.Caster, outcome.Radius, victims) is { } next)
            victims.Add(next);
        return victims;
    }

    /// <summary>The target first, then each time the nearest foe not hit yet.</summary>
    private List<Unit> ChainOf(Cast cast, SkillOutcome outcome)
    {
        var chain = new List<Unit>();
        for (var next = cast.Target; next is not null && chain.Count < outcome.MostTargets;)
        {
            chain.Add(next);
            next = NearestFoe(cast.Caster, next, outcome.Radius, chain);
        }
        return chain;
    }

    private Unit? NearestFoe(Unit caster, Unit middle, float radius, List<Unit> except)
    {
        (Unit? Unit, float Distance) nearest = (null, float.MaxValue);
        foreach (var unit in caster.Map!.Around(middle.Position, radius))
        {
            var distance = unit.Position.DistanceTo(middle.Position);
            if (distance < nearest.Distance && !except.Contains(unit) && sides.AreFoes(caster, unit))
                nearest = (unit, distance);
        }
        return nearest.Unit;
    }

    private void Hit(Cast cast, SkillOutcome outcome, Unit victim, float delay)
    {
        var caster = cast.Caster;
        if (victim.Has(BuffRow.Immune))
        {
            ShowImmune(victim, caster, delay);
            return;
        }

        if (dodges.IsEvading(victim))
        {
            victim.Show(new S2CNwarHit { hit = HitOf(cast, victim, Dodged) });
            return;
        }

        var isLucky = dice.NextSingle() < LuckyChance;
        var plain = (caster.Attack * outcome.Power * cast.Share - victim.Defence) * dice.Between(1 - Spread, 1 + Spread);
        var damage = Math.Max(1, (long)MathF.Round(isLucky ? plain * LuckyFactor : plain));
        var soaked = buffs.SoakUp(victim, damage);
        var hit = HitOf(cast, victim, isLucky ? Lucky : 0);
        hit.dmg = (ulong)(damage - soaked);
        if (soaked > 0)
            hit.specs.Add(new PkgKv { k = SoakedUp, v = (ulong)soaked });

        victim.Show(new S2CNwarHit { hit = hit });
        Striking?.Invoke(caster, victim);
        life.Hurt(victim, damage - soaked, caster, delay, cast.Number);
        if (outcome is { Buff: > 0, IsBuffForCaster: false })
            GiveBuff(victim, outcome, caster, delay);
    }

    private static PkgNwarHit HitOf(Cast cast, Unit victim, uint kind) => new()
    {
        act_id = cast.Caster.Uuid,
        skill_id = cast.Skill.Id,
        ori_type = cast.Origin,
        dst_id = victim.Uuid,
        hit_type = kind,
        dir = cast.Caster.Position.DirectionTo(victim.Position),
        em_id = cast.Number,
    };

    private void ShowImmune(Unit victim, Unit caster, float delay) =>
        loop.After(delay, () => victim.Show(new S2CNwarBuffImmune { uuid = victim.Uuid, act_id = caster.Uuid }));

    private void GiveBuff(Unit victim, SkillOutcome outcome, Unit caster, float delay) =>
        loop.After(delay, () => buffs.Give(victim, outcome.Buff, outcome.BuffSeconds, caster));
}
