using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Something that a beaten beast left behind, until it is picked up or forgotten.</summary>
/// <param name="record">The drop as clients receive it.</param>
internal sealed class Drop(PkgDropGive record, uint kind)
{
    /// <summary>Clients spread drops of the first kind around their point, and put those of the second exactly there.</summary>
    public const uint Spread = 1, Exact = 2;

    public PkgDropGive Record { get; } = record;

    public uint Kind { get; } = kind;

    public Vector2 Position => Record.pos!.ToPoint();

    /// <summary>Nobody but its owner can ever take a chip, and he has to draw it for some seconds.</summary>
    public bool IsChip => Record.name is not null;

    /// <summary>The players whose clients show the drop.</summary>
    public HashSet<Player> Watchers { get; } = [];
}
