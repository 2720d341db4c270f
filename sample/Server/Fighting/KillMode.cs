namespace Kiln.Sample.Server;

/// <summary>Which other players a player is willing to attack.</summary>
public enum KillMode : uint
{
    Peace = 1,

    /// <summary>Everybody but the player's own team.</summary>
    Friendly,
    Killer,
    Defend,

    /// <summary>Everybody of another side.</summary>
    Attack,

    /// <summary>Everybody from another server.</summary>
    Server,
}

/// <summary>Turns a kill mode into the bits of a brief.</summary>
public static class KillModes
{
    public static ulong ToBits(this KillMode mode) => mode switch
    {
        KillMode.Friendly => 0x01,
        KillMode.Killer => 0x02,
        KillMode.Defend => 0x04,
        KillMode.Attack => 0x20,
        KillMode.Server => 0x40,
        _ => 0,
    };
}
