namespace Kiln.Sample.Server;

/// <summary>Reads from the tables what a role gets as a reward.</summary>
[Service]
public sealed class Rewards(TableFile tables)
{
    private readonly ILookup<uint, TableRow> _rows = tables.Rows("reward").ToLookup(row => row.Id("cid"));

    /// <summary>Leaves out parts for other vocations.</summary>
    public Gift[] For(Player player, params IEnumerable<uint> rewards) =>
    [
        .. rewards.SelectMany(id => _rows[id])
            .Where(row => row.Id("race") == 0 || row.Id("race") == player.Vocation)
            .Select(row => new Gift(row.Id("gid"), row.Number("num"), row.Flag("is_bind"))),
    ];
}
