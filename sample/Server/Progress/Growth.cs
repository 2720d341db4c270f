/*
 * Turns experience into levels and stores both with the role. Add carries experience over level
 * boundaries and passes the result to Set, which saves it, tells the client and, on a new level
 * only, renews what depends on the level before raising LevelChanged. Kills reach Add through
 * Reward.
 */
using Net;

namespace Kiln.Sample.Server;

/// <summary>Experience and levels.</summary>
[Service]
public sealed class Growth
{
    /// <summary>Marks experience from a kill, for the client.</summary>
    private const uint FromKill = 1;

    private readonly Dictionary<uint, long> _toFill;
    private readonly Strength _strength;
    private readonly Life _life;

    public Growth(Strength strength, Life life, TableFile tables)
    {
        (_strength, _life) = (strength, life);
        _toFill = tables.ById("data_lv_exp", "lv", row => row.Number("exp"));
        life.Killed += (victim, _) => Reward(victim);
    }

    public event Action<Player>? LevelChanged;

    /// <summary>
    /// Holds only while the table numbers its levels from 1 without gaps.
    /// </summary>
    public uint HighestLevel => (uint)_toFill.Count;

    public static S2CPlayerLvExp Standing(Player player, uint reason = 0) =>
        new() { level = player.Level, exp = player.State<S2CPlayerLvExp>().exp, reason = reason };

    public void Add(Player player, long experience, uint reason = 0)
    {
        // If levels 1 and 2 need 100 and 200, then 350 gained at an empty level 1 ends at level 3
        // with 50. At the highest level the rest is cut to a full bar.
        var (level, left) = (player.Level, (long)player.State<S2CPlayerLvExp>().exp + experience);
        for (; level < HighestLevel && left >= _toFill[level]; level++)
            left -= _toFill[level];
        Set(player, level, Math.Min(left, _toFill[level]), reason);
    }

    /// <summary>A new level brings new attributes, and full health and energy.</summary>
    public void Set(Player player, uint level, long experience = 0, uint reason = 0)
    {
        var isNewLevel = level != player.Level;
        player.Brief.level = level;
        player.State<S2CPlayerLvExp>().exp = (ulong)experience;
        player.SaveState<S2CPlayerLvExp>();
        player.Send(Standing(player, reason));
        if (!isNewLevel)
            return;

        _strength.Refresh(player);
        _life.SetHealth(player, player.MostHealth);
        Life.SetEnergy(player, player.MostEnergy);
        player.BriefChanged();
        LevelChanged?.Invoke(player);
    }

    private void Reward(Unit victim)
    {
        if (victim is not Beast { Habits.Experience: > 0 } beast)
            return;

        // Each victor gets the full amount; it is not divided.
        foreach (var player in beast.Victors)
            Add(player, beast.Habits.Experience, FromKill);
    }
}
