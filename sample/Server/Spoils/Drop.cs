using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Something that a beaten beast has left, until it is picked up or forgotten.</summary>
/// <param name="record">As clients get it.</param>
internal sealed class Drop(PkgDropGive record, uint kind)
{
    /// <summary>The kinds: clients spread the first round its point, and lay the second exactly there.</summary>
    public const uint Spread = 1, Exact = 2;

    public PkgDropGive Record { get; } = record;

    public uint Kind { get; } = kind;

    public Vector2 Position => Record.pos!.ToPoint();

    /// <summary>It stays its owner's, who takes it by a channel.</summary>
    public bool IsChip => Record.name is not null;

    /// <summary>The players whose clients show it.</summary>
    public HashSet<Player> Watchers { get; } = [];
}
