using Net;

namespace Kiln.Sample.Server;

/// <summary>The progress of one visit to an instance. Times are those of the game clock.</summary>
internal sealed class Visit
{
    /// <summary>The nodes whose beasts must be beaten, for each phase; empty on a map without phases.</summary>
    public LevelNode[][] Phases { get; set; } = [];

    /// <summary>Counts from 1.</summary>
    public uint Phase { get; set; } = 1;

    /// <summary>Beasts beaten in this phase.</summary>
    public uint Beaten { get; set; }

    public long Began { get; set; }

    public long PhaseBegan { get; set; }

    /// <summary>Null while the visit is undecided.</summary>
    public long? Ended { get; set; }

    /// <summary>Players who left when they had fallen for good. They cannot join this visit again, or going out would mend them for free.</summary>
    public HashSet<uint> Lost { get; } = [];

    /// <summary>Results by player, to be sent again to a player who was disconnected.</summary>
    public Dictionary<uint, S2CDungeonResult> Results { get; } = [];

    public bool IsUnderWay => Phases.Length > 0 && Ended is null;

    public LevelNode[] Targets => Phases[Phase - 1];
}
