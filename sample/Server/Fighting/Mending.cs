namespace Kiln.Sample.Server;

/// <summary>Keeps the fallen from being stuck at a foe: each fall makes them stronger for a while, and who has no tea gets some.</summary>
[Service]
public sealed class Mending
{
    /// <summary>A row of the buff table, with a layer for each fall.</summary>
    public const uint GoldenSeams = 20;

    private const float SecondsToHold = 240;

    /// <summary>Rows of the goods table.</summary>
    private const uint WarmTea = 1001, HotTea = 1002;

    private const int Cups = 3;

    private readonly Buffs _buffs;
    private readonly Belongings _belongings;

    public Mending(Life life, Buffs buffs, Belongings belongings)
    {
        (_buffs, _belongings) = (buffs, belongings);
        life.Revived += Help;
    }

    private void Help(Player player)
    {
        _buffs.Give(player, GoldenSeams, SecondsToHold, player);
        if (_belongings.Count(player, WarmTea) + _belongings.Count(player, HotTea) == 0)
            _belongings.Give(player, new Gift(WarmTea, Cups));
    }
}
