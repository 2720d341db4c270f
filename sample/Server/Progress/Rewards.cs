namespace Kiln.Sample.Server;

/// <summary>Reads what a reward of the tables is worth to a role.</summary>
[Service]
public sealed class Rewards(TableFile tables)
{
    private const uint Experience = 10001;

    private readonly ILookup<uint, TableRow> _rows = tables.Rows("reward").ToLookup(row => row.Id("cid"));

    /// <summary>The parts that are for his vocation, grown with his level where they do.</summary>
    public Gift[] For(Player player, params IEnumerable<uint> rewards) =>
    [
        .. rewards.SelectMany(id => _rows[id])
            .Where(row => row.Id("race") == 0 || row.Id("race") == player.Vocation)
            .Select(row => new Gift(row.Id("gid"), (long)(row.Number("num") * FactorOf(row, player.Level)), row.Flag("is_bind"))),
    ];

    private double FactorOf(TableRow reward, uint level) => reward.Flag("is_lv_eff")
        ? tables.Find("lv_efficiency", "Lv", level)?.Float(reward.Id("gid") == Experience ? "exp" : "coin") ?? 1
        : 1;
}
