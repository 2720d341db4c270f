namespace Kiln.Sample.Server;

/// <summary>What only the server knows about a kind of beast.</summary>
/// <param name="NoticeRadius">It goes for whoever comes so near; 0 for one that only hits back.</param>
/// <param name="SecondsAway">Until a beaten one comes back on a field map.</param>
public sealed record BeastRow(uint Experience, float NoticeRadius, float SecondsAway)
{
    /// <summary>For a kind without a row.</summary>
    public static BeastRow Usual { get; } = new(0, 0, 10);

    public static BeastRow Read(TableRow row) => new(row.Id("exp"), row.Float("notice"), row.Float("away"));
}
