namespace Kiln.Sample.Server;

/// <summary>How long a player is still known as quarrelsome; only time in the game counts.</summary>
public sealed record Quarrel(int SecondsLeft)
{
    public Quarrel() : this(0)
    {
    }
}
