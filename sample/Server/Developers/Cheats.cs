/*
 * Gives a player goods, money, speed or free cooldowns on request. Goods and money go straight to
 * Belongings. Speed and cooldowns are kept in a Granted note on the player, which the two handlers
 * attached in the constructor read when attributes are added up and when a blow is echoed.
 */
using zr;

namespace Kiln.Sample.Server;

/// <summary>Lets commands give a role what it has not earned. Speed and free cooldowns last until the role leaves the game.</summary>
[Service]
public sealed class Cheats
{
    public const uint SlowestPercent = 10, FastestPercent = 1000;

    private const uint UsualPercent = 100;
    private const long Fortune = 1_000_000;
    private const uint WeaponPlace = 1, CoatPlace = 2;

    private readonly Dictionary<uint, TableRow> _goods;
    private readonly Belongings _belongings;
    private readonly Equipment _equipment;
    private readonly Strength _strength;

    public Cheats(Belongings belongings, Equipment equipment, Strength strength, Blows blows, TableFile file, GameLoop loop)
    {
        (_belongings, _equipment, _strength) = (belongings, equipment, strength);
        _goods = file.ById("data_goods", "id", row => row);
        // The cast to long keeps percentages below 100 from wrapping round: 50 gives -50 and takes
        // away half of Whole, 150 adds half of it, and the default of 100 adds nothing.
        strength.Adding += (player, attributes) =>
            attributes[Attributes.SpeedScale] += ((long)player.Note<Granted>().SpeedPercent - UsualPercent) * Attributes.Whole / UsualPercent;
        blows.Echoing += cast =>
        {
            // Runs after the echo, which starts the client's cooldown.
            if (cast is { Caster: Player player, Skill.Cooldown: > 0 } && player.Note<Granted>().HasNoCooldowns)
                loop.After(0, () => Casts.ClearCooldowns(player));
        };
    }

    public static void IgnoreCooldowns(Player player)
    {
        // The flag covers later casts, and the call after it clears the cooldowns that are already
        // running.
        player.Note<Granted>().HasNoCooldowns = true;
        Casts.ClearCooldowns(player);
    }

    public void SetSpeed(Player player, uint percent)
    {
        // Stored before the refresh, so that the Adding handler finds the new value. The range is
        // checked by the caller; 100 brings back the usual speed.
        player.Note<Granted>().SpeedPercent = percent;
        _strength.Refresh(player);
    }

    public void MakeRich(Player player) =>
        _belongings.Give(player, [.. _goods.Keys.Where(_belongings.IsMoney).Select(money => new Gift(money, Fortune))]);

    /// <returns>An error code, or 0.</returns>
    public ushort Give(Player player, uint goods, uint count)
    {
        if (!_goods.ContainsKey(goods))
            return ErrorCode.ERR_BAD_REQUEST;
        return _belongings.Give(player, new Gift(goods, count)) ? (ushort)0 : ErrorCode.ERR_BAG_FULL;
    }

    /// <inheritdoc cref="Give"/>
    public ushort GiveEquipment(Player player, uint goods, uint count)
    {
        // The client's built-in commands request the best weapon and coat by these numbers.
        goods = goods switch
        {
            1000905 or 10000905 => BestFor(player, WeaponPlace),
            1000906 or 10000906 => BestFor(player, CoatPlace),
            _ => goods,
        };
        return _equipment.PlaceOf(goods) == 0 ? ErrorCode.ERR_BAD_REQUEST : Give(player, goods, count);
    }

    /// <summary>
    /// Among the rows for that place that suit the player, where vocation 0 suits everybody, the
    /// highest color_type wins, and the first one met if several are equal. The result is 0 if
    /// nothing fits.
    /// </summary>
    private uint BestFor(Player player, uint place) => _goods.Values
        .Where(row => row.Id("equip_pos") == place && (row.Id("vocation") == 0 || row.Id("vocation") == player.Vocation))
        .MaxBy(row => row.Id("color_type"))?.Id("id") ?? 0;

    private sealed class Granted
    {
        public uint SpeedPercent { get; set; } = UsualPercent;

        public bool HasNoCooldowns { get; set; }
    }
}
