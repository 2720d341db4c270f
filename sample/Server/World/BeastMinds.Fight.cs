using System.Numerics;

namespace Kiln.Sample.Server;

/// <summary>Choosing a foe, closing in and casting.</summary>
public sealed partial class BeastMinds
{
    /// <summary>Time before a beast turns on a new foe, and between two of its casts.</summary>
    private const float SecondsToReact = 0.5f, SecondsToBreathe = 0.7f;

    /// <summary>Seconds after which a beast gives up an unreachable foe.</summary>
    private const float Patience = 5;

    /// <summary>A beast approaches to this share of its range, so that a small step does not take the foe out of range.</summary>
    private const float ShareOfRange = 0.75f;

    /// <summary>A beast's blows reach this much further than the distance from which it strikes.</summary>
    private const float ReachSlack = 0.5f;

    /// <summary>A beast on its way to a foe sets out anew if he moves this far.</summary>
    private const float FoeMoved = 1.5f;

    /// <summary>Distance between beasts that fight the same foe, so that each can be seen.</summary>
    private const float ElbowRoom = 1.4f;

    /// <summary>Distance that a boss keeps from its foe: a boss is so broad that it would hide a nearer one.</summary>
    private const float BossRoom = 1.8f;

    /// <summary>A walk ends this near to its goal, not exactly there.</summary>
    private const float Hair = 0.05f;

    /// <summary>Directions around a foe in which a beast looks for a place, in radians from the side where it stands.</summary>
    private static readonly float[] _turns = [0, 0.5f, -0.5f, 1, -1, 1.5f, -1.5f, 2, -2, 2.5f, -2.5f, 3];

    private void Provoke(Unit victim, Unit attacker, long damage)
    {
        if (victim is not Beast beast || attacker is not Player player)
            return;

        beast.Attackers[player] = beast.Attackers.GetValueOrDefault(player) + damage;
        if (beast.Foe is null && IsFairGame(beast, player))
            Engage(beast, player);
    }

    private bool Notice(Beast beast)
    {
        foreach (var player in beast.Watchers)
        {
            if (beast.DistanceTo(player) >= beast.Habits.NoticeRadius || player.Has(BuffRow.Immune) || !IsFairGame(beast, player))
                continue;
            if (!beast.Map!.Grid.IsLineFree(beast.Position, player.Position))
                continue;

            Engage(beast, player);
            return true;
        }
        return false;
    }

    private bool IsFairGame(Beast beast, Player player) =>
        player.IsPresent && player.IsAlive && player.Map == beast.Map && player.Position.DistanceTo(beast.Home) <= Leash && !_pauses.Shields(player);

    private void Engage(Beast beast, Player foe)
    {
        beast.Foe = foe;
        var plan = beast.Plan;
        (plan.IsGoingHome, plan.Skill, plan.LastHope, plan.WaitsUntil) = (false, null, _clock.Now, _clock.In(SecondsToReact));
    }

    private void Fight(Beast beast)
    {
        var (foe, plan) = (beast.Foe!, beast.Plan);
        if (_clock.Now < plan.WaitsUntil)
            return;

        if (!IsFairGame(beast, foe) || plan.LastHope < _clock.In(-Patience))
        {
            GiveUp(beast);
            return;
        }

        // A beast without skills never fights back.
        if (beast.Actor.Skills is not [var plain, ..])
        {
            plan.LastHope = beast.LastFought;
            return;
        }

        plan.Skill ??= ChooseSkill(beast);
        ApproachOrStrike(beast, foe, _tables.Skills[plain.Id]);
    }

    /// <param name="plain">The plain attack, whose range the beast keeps while no skill is ready.</param>
    private void ApproachOrStrike(Beast beast, Player foe, SkillRow plain)
    {
        var plan = beast.Plan;
        var skill = plan.Skill ?? plain;
        // Beside the place that it chose, a corner might still hide the foe, and the beast would choose the same place for ever.
        if (!beast.IsWalking && beast.Position.DistanceTo(plan.Stand) < Hair)
            beast.Place(plan.Stand);
        var isFoeOpen = HasFreeLine(beast.Position, foe);
        if (skill.RushLength > 0 && !isFoeOpen)
            plan.Skill = null;
        else if (beast.IsWalking && plan.FoeSeenAt.DistanceTo(foe.Position) < FoeMoved)
            plan.LastHope = _clock.Now;
        else if (beast.DistanceTo(foe) > skill.Range || !isFoeOpen)
            CloseIn(beast, foe, FreeStand(beast, foe, skill) ?? StandAt(beast, foe, skill, turn: 0));
        else if (beast.IsBoss && beast.DistanceTo(foe) < BossRoom && !beast.Has(BuffRow.Held) && StandNearHome(beast, foe, plain) is { } room)
            CloseIn(beast, foe, room);
        else if (IsTaken(beast.Position, beast) && !beast.Has(BuffRow.Held) && FreeStand(beast, foe, skill) is { } stand)
            CloseIn(beast, foe, stand);
        else if (plan.Skill is null)
            Wait(beast);
        else
            Strike(beast, foe, skill, plain);
    }

    /// <summary>Turns the beast to another player who has hurt it, or sends it home.</summary>
    private void GiveUp(Beast beast)
    {
        var old = beast.Foe;
        beast.Foe = null;
        if (beast.Attackers.Keys.FirstOrDefault(player => player != old && IsFairGame(beast, player)) is { } next)
        {
            Engage(beast, next);
            return;
        }

        Halt(beast);
        beast.Plan.IsGoingHome = true;
    }

    /// <summary>Draws one of the ready skills, weighted by their chances.</summary>
    private SkillRow? ChooseSkill(Beast beast)
    {
        var (chosen, chances) = (0u, 0);
        foreach (var (id, chance) in beast.Actor.Skills)
        {
            if (beast.ReadyAt.GetValueOrDefault(id) > _clock.Now)
                continue;

            chances += chance;
            if (_dice.Next(chances) < chance)
                chosen = id;
        }
        return _tables.Skills.GetValueOrDefault(chosen);
    }

    private void CloseIn(Beast beast, Player foe, Vector2 stand)
    {
        var plan = beast.Plan;
        (plan.FoeSeenAt, plan.Stand) = (foe.Position, stand);
        // The place may lie below the rock on which the foe stands; then only a way to himself gives hope.
        if (WalkTowards(beast, beast.Map!.Grid.IsFree(stand) && HasFreeLine(stand, foe) ? stand : foe.Position))
            plan.LastHope = _clock.Now;
    }

    /// <summary>The nearest open place in range of the foe that no other beast has taken.</summary>
    private static Vector2? FreeStand(Beast beast, Player foe, SkillRow skill)
    {
        foreach (var turn in _turns)
        {
            var stand = StandAt(beast, foe, skill, turn);
            if (!IsTaken(stand, beast) && IsOpen(stand, beast, foe))
                return stand;
        }
        return null;
    }

    /// <summary>Whether the beast can go there in a straight line, and nothing is between that place and the foe.</summary>
    private static bool IsOpen(Vector2 stand, Beast beast, Player foe) =>
        beast.Map!.Grid.IsFree(stand) && beast.Map.Grid.IsLineFree(beast.Position, stand) && HasFreeLine(stand, foe);

    private static bool HasFreeLine(Vector2 from, Player foe) => foe.Map!.Grid.IsLineFree(from, foe.Position);

    private static Vector2 StandAt(Beast beast, Player foe, SkillRow skill, float turn) =>
        foe.Position + Ground.Heading(foe.Position.DirectionTo(beast.Position) + turn) * skill.Range * ShareOfRange;

    /// <summary>
    /// An open place, beside or behind the foe if there is one, as the initial camera sees him along the z axis: in front, a boss would hide him.
    /// </summary>
    /// <remarks>A boss that always retreated straight back would be driven out of its court.</remarks>
    private static Vector2? StandNearHome(Beast beast, Player foe, SkillRow skill) =>
        _turns.Select(turn => StandAt(beast, foe, skill, turn)).Where(stand => IsOpen(stand, beast, foe)).Cast<Vector2?>()
            .MinBy(stand => (stand!.Value.Y < foe.Position.Y, stand.Value.DistanceTo(beast.Home)));

    /// <summary>Whether another beast with the same foe stands there, or is on its way there.</summary>
    private static bool IsTaken(Vector2 point, Beast beast)
    {
        foreach (var unit in beast.Foe!.Seen)
        {
            if (unit is Beast { IsAlive: true } other && other != beast && other.Foe == beast.Foe
                && point.DistanceTo(other.IsWalking ? other.Plan.Stand : other.Position) < ElbowRoom)
                return true;
        }
        return false;
    }

    private void Wait(Beast beast)
    {
        Halt(beast);
        beast.Plan.LastHope = _clock.Now;
    }

    private void Strike(Beast beast, Player foe, SkillRow skill, SkillRow plain)
    {
        beast.Place(beast.Position);
        beast.Direction = beast.Position.DirectionTo(foe.Position);
        beast.ReadyAt[skill.Id] = _clock.In(skill.Cooldown);
        var cast = _blows.Begin(beast, skill, foe);
        _blows.Echo(cast);

        // Nobody reports a beast's bullet, so its flight time is calculated, and it hits at any distance. A rush ends with a plain blow.
        var reach = skill.BulletSpeed is not null ? float.MaxValue : ReachSlack + (skill.RushLength > 0 ? plain : skill).Range;
        _blows.Fall(cast, skill.HitDelay + (beast.DistanceTo(foe) / skill.BulletSpeed ?? 0), reach);
        if (skill.RushLength > 0)
            beast.Place(EndOfRush(beast, foe));

        var plan = beast.Plan;
        plan.Skill = null;
        plan.LastHope = plan.WaitsUntil = _clock.In(skill.Duration + SecondsToBreathe);
    }

    /// <summary>The end of a rush, to which each client moves the beast by itself.</summary>
    private Vector2 EndOfRush(Beast beast, Player foe)
    {
        var gap = _tables.Float("GAME_RUSH_TARGET_RANGE") / Ground.Hundredths;
        return beast.Position + Ground.Heading(beast.Direction) * Math.Max(0, beast.DistanceTo(foe) - gap);
    }
}
