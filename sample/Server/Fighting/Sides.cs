namespace Kiln.Sample.Server;

/// <summary>Decides who may attack whom.</summary>
[Service]
public sealed class Sides(Tables tables)
{
    public bool AreFoes(Unit attacker, Unit target)
    {
        if (!target.IsPresent || !target.IsAlive || target.Map != attacker.Map || target.Side == attacker.Side)
            return false;
        return attacker is not Player one || target is not Player other || MayDuel(one, other);
    }

    /// <summary>Whether both players stand on fighting ground, where all but team mates are foes, whatever their kill modes and levels.</summary>
    internal static bool AreOnFightingGround(Player one, Player other) =>
        one.Map!.Stage.IsFightingGround(one.Position) && one.Map.Stage.IsFightingGround(other.Position);

    private bool MayDuel(Player attacker, Player target)
    {
        var place = attacker.Map!.Instance;
        if (!place.AllowsDuels)
            return false;
        if (AreOnFightingGround(attacker, target))
            return !AreMates(attacker, target);
        if (place.ProtectsTheWeak && !target.IsQuarrelsome && attacker.Level >= target.Level + tables.Id("GAME_PK_LV_PROTECT"))
            return false;

        return attacker.KillMode switch
        {
            KillMode.Peace => target.IsQuarrelsome && !AreMates(attacker, target),
            KillMode.Friendly => !AreMates(attacker, target),
            KillMode.Killer or KillMode.Attack => true,
            KillMode.Server => attacker.Role.Server != target.Role.Server,
            _ => false,
        };
    }

    private static bool AreMates(Player one, Player other) => one.Brief.team_id != 0 && one.Brief.team_id == other.Brief.team_id;
}
