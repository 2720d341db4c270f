namespace Hearth;

/// <summary>A corner between cells, on the outline of a region.</summary>
/// <param name="Storey">The lowest floor number around it, which distinguishes places above each other.</param>
internal readonly record struct CellCorner(int X, int Z, int Storey);

/// <summary>Traces the outline of each region along the cells' edges and removes needless corners.</summary>
/// <remarks>The line between two regions is simplified in the same way from both sides, so that neighbours fit together.</remarks>
internal sealed class RegionOutlines
{
    /// <summary>Most cells by which an outline may stray from the region's edge.</summary>
    private const float LargestError = 1;

    /// <summary>One step along an outline, with the region on its other side.</summary>
    private readonly record struct Step(CellCorner To, int Beyond);

    private readonly FloorField _floors;
    private readonly int[] _regions;
    private readonly Dictionary<CellCorner, Step>[] _steps;

    public RegionOutlines(FloorField floors, FloorRegions regions)
    {
        (_floors, _regions) = (floors, regions.Of);
        _steps = new Dictionary<CellCorner, Step>[regions.Count];
        for (var i = 0; i < _steps.Length; i++)
            _steps[i] = [];
        for (var floor = 0; floor < floors.Count; floor++)
        {
            if (_regions[floor] == FloorField.None)
                continue;
            for (var side = 0; side < FloorField.Sides.Length; side++)
                AddStep(floor, side);
        }
    }

    /// <summary>The corners of a region, clockwise.</summary>
    public List<CellCorner> Outline(int region)
    {
        var steps = _steps[region];
        var first = FindFork(steps);
        var outline = new List<CellCorner>();
        var line = new List<CellCorner> { first };
        var at = first;
        do
        {
            var step = steps[at];
            line.Add(step.To);
            at = step.To;
            if (at != first && steps[at].Beyond == step.Beyond)
                continue;
            AddSimplified(line, outline);
            line.Clear();
            line.Add(at);
        }
        while (at != first);
        return outline;
    }

    private void AddStep(int floor, int side)
    {
        var neighbour = _floors.LinkOf(floor, side);
        var beyond = neighbour == FloorField.None ? FloorField.None : _regions[neighbour];
        if (beyond != _regions[floor])
            _steps[_regions[floor]].Add(CornerOf(floor, side), new Step(CornerOf(floor, (side + 1) % 4), beyond));
    }

    /// <summary>The corner at which a side's edge starts, clockwise: the west side starts in the south-west.</summary>
    private CellCorner CornerOf(int floor, int side)
    {
        var (x, z) = _floors.CellOf(floor);
        var before = (side + 3) % 4;
        return new CellCorner(
            x + (side is FloorField.East or FloorField.South ? 1 : 0),
            z + (side is FloorField.North or FloorField.East ? 1 : 0),
            LowestAround(floor, side, before));
    }

    /// <summary>The lowest of the linked floors around a corner.</summary>
    private int LowestAround(int floor, int side, int otherSide)
    {
        var lowest = floor;
        foreach (var (first, second) in (ReadOnlySpan<(int, int)>)[(side, otherSide), (otherSide, side)])
        {
            // Goes round the corner as far as links lead, at most three steps.
            var at = floor;
            foreach (var step in (ReadOnlySpan<int>)[first, second, (first + 2) % 4])
            {
                at = _floors.LinkOf(at, step);
                if (at == FloorField.None)
                    break;
                lowest = Math.Min(lowest, at);
            }
        }
        return lowest;
    }

    /// <summary>A corner where the neighbouring region changes. If it never does, always the same corner.</summary>
    private static CellCorner FindFork(Dictionary<CellCorner, Step> steps)
    {
        foreach (var step in steps.Values)
        {
            if (steps[step.To].Beyond != step.Beyond)
                return step.To;
        }
        return steps.Keys.MinBy(corner => (corner.X + corner.Z, corner.X));
    }

    /// <summary>Adds a line without its last corner, which starts the next line.</summary>
    private static void AddSimplified(List<CellCorner> line, List<CellCorner> outline)
    {
        var (first, last) = (line[0], line[^1]);
        if (first == last)
        {
            // A closed line is split at a far corner, so that both ends of the parts stay.
            var turn = line.IndexOf(line.MaxBy(corner => (corner.X + corner.Z, corner.X)));
            AddSimplified(line[..(turn + 1)], outline);
            AddSimplified(line[turn..], outline);
            return;
        }
        var isBackwards = (first.X, first.Z).CompareTo((last.X, last.Z)) > 0;
        if (isBackwards)
            line.Reverse();
        var kept = new List<CellCorner> { line[0] };
        Simplify(line, 0, line.Count - 1, kept);
        kept.Add(line[^1]);
        if (isBackwards)
            kept.Reverse();
        outline.AddRange(kept[..^1]);
    }

    /// <summary>Keeps the corner farthest from the straight line, if it is too far off, then repeats this on both sides of it.</summary>
    private static void Simplify(List<CellCorner> line, int first, int last, List<CellCorner> kept)
    {
        var (farthest, error) = (-1, LargestError);
        for (var i = first + 1; i < last; i++)
        {
            var distance = Distance(line[i], line[first], line[last]);
            if (distance > error)
                (farthest, error) = (i, distance);
        }
        if (farthest < 0)
            return;
        Simplify(line, first, farthest, kept);
        kept.Add(line[farthest]);
        Simplify(line, farthest, last, kept);
    }

    private static float Distance(CellCorner corner, CellCorner from, CellCorner to)
    {
        var (wayX, wayZ) = ((float)(to.X - from.X), (float)(to.Z - from.Z));
        var (x, z) = ((float)(corner.X - from.X), (float)(corner.Z - from.Z));
        var part = Math.Clamp((x * wayX + z * wayZ) / MathF.Max(wayX * wayX + wayZ * wayZ, 1), 0f, 1f);
        return MathF.Sqrt((x - wayX * part) * (x - wayX * part) + (z - wayZ * part) * (z - wayZ * part));
    }
}
