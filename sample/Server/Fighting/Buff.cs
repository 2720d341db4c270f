namespace Kiln.Sample.Server;

/// <summary>A buff that a unit carries.</summary>
public sealed class Buff(BuffRow row)
{
    public BuffRow Row { get; } = row;

    /// <summary>Who gave the last layer.</summary>
    public required Unit Giver { get; set; }

    public uint Layers { get; set; }

    public long Ends { get; set; }

    /// <summary>When it heals or burns next.</summary>
    public long NextPulse { get; set; }

    /// <summary>The damage that it can still soak up.</summary>
    public long Shield { get; set; }
}
