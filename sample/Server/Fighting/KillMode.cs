namespace Kiln.Sample.Server;

/// <summary>Which other players somebody is willing to strike.</summary>
public enum KillMode : uint
{
    Peace = 1,

    /// <summary>All but his team.</summary>
    Friendly,
    Killer,
    Defend,

    /// <summary>All of another side.</summary>
    Attack,

    /// <summary>All from another server.</summary>
    Server,
}

/// <summary>How a brief tells the mode.</summary>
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
