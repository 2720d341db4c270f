namespace Kiln.Sample.Server;

/// <summary>A buff on a unit.</summary>
public sealed class Buff(BuffRow row)
{
    public BuffRow Row { get; } = row;

    /// <summary>The unit that gave the last layer.</summary>
    public required Unit Giver { get; set; }

    public uint Layers { get; set; }

    public long Ends { get; set; }

    /// <summary>When the buff heals or burns next.</summary>
    public long NextPulse { get; set; }

    /// <summary>The damage that the buff can still absorb.</summary>
    public long Shield { get; set; }
}
