using Net;

namespace Kiln.Sample.Server;

/// <summary>How far those in one copy of an instance have come. Moments are those of the clock.</summary>
internal sealed class Visit
{
    /// <summary>For each phase the nodes whose beasts must be beaten; none on a map that is not played in phases.</summary>
    public LevelNode[][] Phases { get; set; } = [];

    /// <summary>From 1 on.</summary>
    public uint Phase { get; set; } = 1;

    /// <summary>In this phase.</summary>
    public uint Beaten { get; set; }

    public long Began { get; set; }

    public long PhaseBegan { get; set; }

    /// <summary>None while it is undecided.</summary>
    public long? Ended { get; set; }

    /// <summary>By player, to be told again to one whose link was lost.</summary>
    public Dictionary<uint, S2CDungeonResult> Results { get; } = [];

    public bool IsUnderWay => Phases.Length > 0 && Ended is null;

    public LevelNode[] Targets => Phases[Phase - 1];
}
