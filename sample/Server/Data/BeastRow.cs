namespace Kiln.Sample.Server;

/// <summary>What only the server knows about a kind of beast.</summary>
/// <param name="NoticeRadius">How near the beast notices players; 0 if it only hits back.</param>
/// <param name="SecondsAway">Time until a beaten beast returns on a field map.</param>
public sealed record BeastRow(uint Experience, float NoticeRadius, float SecondsAway)
{
    /// <summary>The values for a kind without a row.</summary>
    public static BeastRow Usual { get; } = new(0, 0, 10);

    public static BeastRow Read(TableRow row) => new(row.Id("exp"), row.Float("notice"), row.Float("away"));
}
