namespace Kiln.Protocol;

/// <summary>What both ends of a game-server connection must agree on.</summary>
public sealed class WireSettings
{
    /// <summary>First key of both directions: 8 ASCII characters.</summary>
    public string ScrambleKey { get; set; } = "";

    /// <summary>Enters every update of a scramble key.</summary>
    public uint MixingConstant { get; set; }
}
