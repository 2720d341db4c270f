using Net;

namespace Kiln.Sample.Server;

/// <summary>Calculates a role's attributes from its vocation, its level and the bonuses of other features.</summary>
[Service]
public sealed class Strength
{
    /// <summary>The attack speed without a bonus, as the client's curve takes it.</summary>
    private const float PlainAttackSpeed = 100;

    /// <summary>Kinds of attribute that count towards the battle power, multiplied by a factor.</summary>
    private const float BaseKind = 1, ExtraKind = 4;

    private readonly Dictionary<uint, float> _worth;
    private readonly Tables _tables;

    public Strength(Players players, Tables tables, TableFile file)
    {
        _tables = tables;
        _worth = file.ById("data_battle_pw", "id", row => row.Floats("val") is [BaseKind or ExtraKind, var factor] ? factor : 0);
        players.Entered += player => player.Attributes = WorkOut(player);
    }

    /// <summary>Equipment, mounts and the like add their bonuses here, and call <see cref="Refresh"/> when these change.</summary>
    public event Action<Player, Attributes>? Adding;

    public event Action<Player>? Changed;

    public void Refresh(Player player)
    {
        player.Attributes = WorkOut(player);
        Tell(player);
        Changed?.Invoke(player);
    }

    /// <summary>Sends the attributes. The speeds include the effects of buffs; the other attributes do not.</summary>
    public void Tell(Player player, bool isFirst = false)
    {
        var message = new S2CPlayerSyncAttrs { init = isFirst ? 1u : 0 };
        var values = player.Attributes.Ids.ToDictionary(id => id, id => player.Attributes[id]);
        values[Attributes.SpeedScale] = (long)MathF.Round(player.SpeedScale * Attributes.Whole);
        values[Attributes.FinalSpeed] = Ground.SpeedToWire(player.Speed);
        values[Attributes.AttackSpeedRaise] = (long)MathF.Round(AttackSpeedRaiseOf(player) * Attributes.Whole);
        message.attr_elm.AddRange(values.Select(value => Attributes.ToWire(value.Key, value.Value)));
        player.Send(message);
    }

    /// <summary>How fast the unit's skills play, on the client's curve; 1 without a bonus.</summary>
    public float AttackSpeedOf(Unit unit)
    {
        var raise = AttackSpeedRaiseOf(unit);
        if (raise == 0)
            return 1;

        var speed = PlainAttackSpeed * (1 + raise);
        return speed * _tables.Float("GAME_CF_SPEED1") / (speed + _tables.Float("GAME_CF_SPEED2"));
    }

    private static float AttackSpeedRaiseOf(Unit unit) =>
        (float)unit.Attributes[Attributes.AttackSpeedRaise] / Attributes.Whole + unit.ShareOf(BuffRow.AttackSpeed);

    private Attributes WorkOut(Player player)
    {
        var vocation = _tables.Vocations[player.Vocation];
        var attributes = new Attributes();
        attributes.Add(vocation.Attributes);
        attributes.Add(vocation.AttributesPerLevel, player.Level - 1);
        Adding?.Invoke(player, attributes);
        attributes[Attributes.BattlePower] = (long)attributes.Ids.Sum(id => attributes[id] * _worth.GetValueOrDefault(id));
        return attributes;
    }
}
