namespace Hearth;

/// <summary>The places where actors can stand, with links to the neighbours on all four sides.</summary>
/// <remarks>Floors are numbered by rows, so that west and south neighbours come first.</remarks>
internal sealed class FloorField
{
    public const int None = -1;

    /// <summary>Steps along x and z to each side; the opposite side is two places further.</summary>
    public static readonly (int X, int Z)[] Sides = [(-1, 0), (0, 1), (1, 0), (0, -1)];

    public const int West = 0;
    public const int North = 1;
    public const int East = 2;
    public const int South = 3;

    /// <param name="Ceiling">Height at which the free space above ends.</param>
    private readonly record struct Floor(int X, int Z, float Height, float Ceiling);

    private readonly List<Floor> _floors = [];
    private readonly int[] _firstOfColumn;
    private readonly int[] _links;
    private readonly SolidField _solids;
    private readonly NavMeshSettings _settings;

    public FloorField(SolidField solids, NavMeshSettings settings)
    {
        (_solids, _settings) = (solids, settings);
        _firstOfColumn = new int[solids.Width * solids.Depth + 1];
        for (var z = 0; z < solids.Depth; z++)
        {
            for (var x = 0; x < solids.Width; x++)
            {
                _firstOfColumn[z * solids.Width + x] = _floors.Count;
                AddFloors(x, z);
            }
        }
        _firstOfColumn[^1] = _floors.Count;
        _links = new int[_floors.Count * Sides.Length];
        for (var floor = 0; floor < _floors.Count; floor++)
        {
            for (var side = 0; side < Sides.Length; side++)
                _links[floor * Sides.Length + side] = FindLink(floor, side);
        }
        Areas = new int[_floors.Count];
    }

    public int Count => _floors.Count;

    /// <summary>Area of each floor, or <see cref="None"/> if it is not part of the mesh.</summary>
    public int[] Areas { get; }

    public (int X, int Z) CellOf(int floor) => (_floors[floor].X, _floors[floor].Z);

    public float HeightOf(int floor) => _floors[floor].Height;

    /// <summary>The floor reached by a step to one side, or <see cref="None"/>.</summary>
    public int LinkOf(int floor, int side) => _links[floor * Sides.Length + side];

    /// <summary>Removes floors that are closer to a border than the agent's radius.</summary>
    public void Shrink()
    {
        // Distances are in half cells; a diagonal step counts as one and a half cells.
        var distances = new int[Count];
        for (var floor = 0; floor < Count; floor++)
            distances[floor] = HasAllLinks(floor) ? int.MaxValue / 2 : 0;
        for (var floor = 0; floor < Count; floor++)
            Spread(distances, floor, West, South);
        for (var floor = Count - 1; floor >= 0; floor--)
            Spread(distances, floor, East, North);
        var least = _settings.AgentRadius / _settings.CellSize * 2;
        for (var floor = 0; floor < Count; floor++)
        {
            if (distances[floor] < least)
                Areas[floor] = None;
        }
    }

    public void Mark(IEnumerable<NavMeshVolume> volumes)
    {
        foreach (var volume in volumes)
        {
            for (var floor = 0; floor < Count; floor++)
            {
                var (x, z) = CellOf(floor);
                if (Areas[floor] != None && volume.Contains(_solids.PlaceOf(x + 0.5f, z + 0.5f, HeightOf(floor))))
                    Areas[floor] = volume.Area;
            }
        }
    }

    private bool HasAllLinks(int floor) =>
        LinkOf(floor, West) != None && LinkOf(floor, North) != None &&
        LinkOf(floor, East) != None && LinkOf(floor, South) != None;

    private void Spread(int[] distances, int floor, int alongX, int alongZ)
    {
        var beside = LinkOf(floor, alongX);
        var below = LinkOf(floor, alongZ);
        var nearest = distances[floor];
        if (beside != None)
            nearest = Math.Min(nearest, distances[beside] + 2);
        if (below != None)
        {
            nearest = Math.Min(nearest, distances[below] + 2);
            foreach (var side in (ReadOnlySpan<int>)[West, East])
            {
                var corner = LinkOf(below, side);
                if (corner != None)
                    nearest = Math.Min(nearest, distances[corner] + 3);
            }
        }
        distances[floor] = nearest;
    }

    private void AddFloors(int x, int z)
    {
        var pieces = _solids.ColumnAt(x, z);
        for (var i = 0; i < pieces.Count; i++)
        {
            var ceiling = i + 1 < pieces.Count ? pieces[i + 1].Bottom : float.PositiveInfinity;
            var top = pieces[i].Top;
            if (pieces[i].IsFloor && ceiling - top >= _settings.AgentHeight && !_solids.IsInside(x, z, top))
                _floors.Add(new Floor(x, z, top, ceiling));
        }
    }

    private int FindLink(int floor, int side)
    {
        var from = _floors[floor];
        var (x, z) = (from.X + Sides[side].X, from.Z + Sides[side].Z);
        if (x < 0 || z < 0 || x >= _solids.Width || z >= _solids.Depth)
            return None;
        var column = z * _solids.Width + x;
        for (var other = _firstOfColumn[column]; other < _firstOfColumn[column + 1]; other++)
        {
            var to = _floors[other];
            var room = MathF.Min(from.Ceiling, to.Ceiling) - MathF.Max(from.Height, to.Height);
            if (MathF.Abs(to.Height - from.Height) <= _settings.StepHeight && room >= _settings.AgentHeight)
                return other;
        }
        return None;
    }
}
