using Net;

namespace Kiln.Sample.Server;

/// <summary>Checks the casts of players, and holds those that wait for the end of a charge or for a bullet to arrive.</summary>
[Service]
public sealed class Casts
{
    /// <summary>Targets move while the message is on its way, and clients measure to the edge of a large target.</summary>
    private const float RangeSlack = 3;

    /// <summary>Seconds by which casts may come early, since the previous one may have been late.</summary>
    internal const float CooldownSlack = 0.4f, PaceSlack = 1;

    /// <summary>Share of a skill's power if it is released at once.</summary>
    private const float LeastCharge = 0.5f;

    /// <summary>A bullet not reported for this many seconds has hit nobody.</summary>
    private const float LongestFlight = 5;

    private readonly Blows _blows;
    private readonly Sides _sides;
    private readonly Movement _movement;
    private readonly Dodges _dodges;
    private readonly Forms _forms;
    private readonly Strength _strength;
    private readonly Tables _tables;
    private readonly GameLoop _loop;
    private readonly GameClock _clock;

    public Casts(
        Travel travel, Blows blows, Sides sides, Movement movement, Dodges dodges,
        Forms forms, Strength strength, Tables tables, GameLoop loop, GameClock clock)
    {
        (_blows, _sides, _movement, _dodges, _forms, _strength, _tables, _loop, _clock) =
            (blows, sides, movement, dodges, forms, strength, tables, loop, clock);
        travel.Departed += player => player.Note<Casting>().Forget();
        travel.Arrived += player =>
        {
            if (player.Map!.Instance.ClearsCooldowns)
                ClearCooldowns(player);
        };
    }

    public static void ClearCooldowns(Player player)
    {
        var cleared = new S2CNwarSkillClearCd { uuid = player.Uuid };
        cleared.skill_ids.AddRange(player.ReadyAt.Keys);
        player.ReadyAt.Clear();
        player.ShowSelf(cleared);
    }

    /// <summary>The client has already played the cast. A refused cast does nothing and costs nothing, not even the client's cooldown.</summary>
    public void Request(Player player, C2SNwarSkill request)
    {
        if (_tables.Skills.GetValueOrDefault(request.skill_id) is not { } skill || !_forms.MayCast(player, skill))
            return;
        if (!TryCast(player, skill, request) && skill.Cooldown > 0)
            player.ShowSelf(new S2CNwarSkillClearCd { uuid = player.Uuid, skill_ids = { skill.Id } });
    }

    /// <summary>The player releases the skill that he is charging.</summary>
    public void Release(Player player)
    {
        var casting = player.Note<Casting>();
        if (casting.Charge is not { } charge)
            return;

        casting.Charge = null;
        if (!player.CanAct)
            return;

        var held = Math.Min(1, (_clock.Now - casting.ChargeBegan) / 1000f / charge.Skill.LongestCharge);
        Fire(player, charge with { Share = float.Lerp(LeastCharge, 1, held) });
        player.Show(new S2CNwarSkillSing { uuid = player.Uuid, skill_id = charge.Skill.Id });
    }

    /// <summary>Every bullet of a cast is reported; the first one does all the damage.</summary>
    public void BulletArrived(Player player, uint castNumber)
    {
        if (player.Note<Casting>().Flying.Remove(castNumber, out var cast))
            _blows.Land(cast, delay: 0);
    }

    private bool TryCast(Player player, SkillRow skill, C2SNwarSkill request)
    {
        if (!player.CanAct || player.ReadyAt.GetValueOrDefault(skill.Id) > _clock.In(CooldownSlack))
            return false;

        var isThere = _movement.Accept(player, request.cur_pos, request.dir);
        var target = TargetOf(player, skill, request.target_ids.FirstOrDefault());
        if (!isThere || player.Energy < skill.Cost || (target is null && skill.NeedsTarget) || !TakeTurn(player, skill))
            return false;

        Start(player, _blows.Begin(player, skill, target));
        return true;
    }

    private Unit? TargetOf(Player player, SkillRow skill, uint uuid) =>
        player.Map!.Find(uuid) is { } target && _sides.AreFoes(player, target)
            && player.DistanceTo(target) <= skill.Range + RangeSlack ? target : null;

    /// <summary>Nobody can cast faster than the skills play, but a dodge may interrupt at any time.</summary>
    private bool TakeTurn(Player player, SkillRow skill)
    {
        var casting = player.Note<Casting>();
        if (_dodges.Is(skill))
        {
            if (!_dodges.Take(player))
                return false;
            casting.BusyUntil = 0;
        }
        else if (casting.BusyUntil > _clock.In(PaceSlack))
        {
            return false;
        }

        casting.BusyUntil = Math.Max(casting.BusyUntil, _clock.Now) + (long)(1000 * skill.Duration / _strength.AttackSpeedOf(player));
        return true;
    }

    private void Start(Player player, Cast cast)
    {
        var (skill, casting) = (cast.Skill, player.Note<Casting>());
        if (skill.Cooldown > 0)
            player.ReadyAt[skill.Id] = _clock.In(skill.Cooldown);
        Life.SetEnergy(player, player.Energy - skill.Cost);
        _movement.Allow(player, skill.RushLength);
        casting.Charge = null;
        if (skill.LongestCharge == 0)
        {
            Fire(player, cast);
            return;
        }

        // Clients launch the bullet on the echo, so the echo waits for the release.
        (casting.Charge, casting.ChargeBegan) = (cast, _clock.Now);
        _loop.After(skill.LongestCharge, () =>
        {
            if (casting.Charge == cast)
                Release(player);
        });
    }

    private void Fire(Player player, Cast cast)
    {
        _blows.Echo(cast);
        if (cast.Skill.BulletSpeed is null || cast.Target is null)
        {
            _blows.Land(cast, cast.Skill.HitDelay / _strength.AttackSpeedOf(player));
            return;
        }

        var flying = player.Note<Casting>().Flying;
        flying.Add(cast.Number, cast);
        _loop.After(LongestFlight, () => flying.Remove(cast.Number));
    }

    /// <summary>A player's unfinished casts.</summary>
    private sealed class Casting
    {
        public long BusyUntil { get; set; }

        public Cast? Charge { get; set; }

        public long ChargeBegan { get; set; }

        public Dictionary<uint, Cast> Flying { get; } = [];

        public void Forget()
        {
            Charge = null;
            Flying.Clear();
        }
    }
}
