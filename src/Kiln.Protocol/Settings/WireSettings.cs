namespace Kiln.Protocol;

/// <summary>How the game-server connections work. Key and mixing constant must be equal at both ends.</summary>
public sealed class WireSettings
{
    /// <summary>First scramble key of both directions: 8 ASCII characters.</summary>
    public string ScrambleKey { get; set; } = "";

    /// <summary>Number that goes into every update of a scramble key.</summary>
    public uint MixingConstant { get; set; }

    /// <summary>Milliseconds until an attempt to connect counts as failed.</summary>
    public int ConnectTimeout { get; set; } = 10_000;

    /// <summary>Milliseconds until a peer that takes no more data counts as gone.</summary>
    public int SendTimeout { get; set; } = 3_000;

    /// <summary>Bytes that may wait for a slow peer before it counts as gone.</summary>
    public int SendBacklog { get; set; } = 4 << 20;
}
