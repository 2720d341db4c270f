namespace Kiln.Sample.Server;

/// <summary>Who may strike whom.</summary>
[Service]
public sealed class Sides(Tables tables)
{
    public bool AreFoes(Unit attacker, Unit target)
    {
        if (!target.IsPresent || !target.IsAlive || target.Map != attacker.Map || target.Side == attacker.Side)
            return false;
        return attacker is not Player one || target is not Player other || MayDuel(one, other);
    }

    private bool MayDuel(Player attacker, Player target)
    {
        var place = attacker.Map!.Instance;
        if (!place.AllowsDuels || (place.ProtectsTheWeak && attacker.Level >= target.Level + tables.Id("GAME_PK_LV_PROTECT")))
            return false;

        return attacker.KillMode switch
        {
            KillMode.Friendly => attacker.Brief.team_id == 0 || attacker.Brief.team_id != target.Brief.team_id,
            KillMode.Killer or KillMode.Attack => true,
            KillMode.Server => attacker.Role.Server != target.Role.Server,
            _ => false,
        };
    }
}
