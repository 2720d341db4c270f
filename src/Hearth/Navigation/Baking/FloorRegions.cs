namespace Hearth;

/// <summary>Divides the floors into regions that have no holes and never overlap themselves.</summary>
/// <remarks>A region has at most one run of floors in each row. It continues with a run of the next row if the two
/// are linked over their whole common width.</remarks>
internal sealed class FloorRegions
{
    /// <param name="Below">The first region that the run touches in the previous row.</param>
    /// <param name="Links">Number of floors that link it to that region.</param>
    private record struct Run(int Row, int First, int Last, int Below, int Links);

    private readonly FloorField _floors;
    private readonly int _tile;
    private readonly List<Run> _row = [];
    private readonly List<int> _regionsOfRow = [];

    /// <summary>The latest run of each region.</summary>
    private readonly List<Run> _newest = [];

    /// <param name="tile">Side of a tile in cells; no region extends beyond its tile.</param>
    public FloorRegions(FloorField floors, int tile)
    {
        (_floors, _tile) = (floors, tile);
        Of = new int[floors.Count];
        Array.Fill(Of, FloorField.None);
        for (var begin = 0; begin < floors.Count;)
        {
            var row = floors.CellOf(begin).Z;
            var end = begin;
            while (end < floors.Count && floors.CellOf(end).Z == row)
                end++;
            AddRow(row, begin, end);
            begin = end;
        }
    }

    /// <summary>Region of each floor, or <see cref="FloorField.None"/>.</summary>
    public int[] Of { get; }

    public int Count => _newest.Count;

    private void AddRow(int row, int begin, int end)
    {
        _row.Clear();
        _regionsOfRow.Clear();
        // Until the row is complete, its floors have the numbers of their runs.
        for (var floor = begin; floor < end; floor++)
        {
            if (_floors.Areas[floor] != FloorField.None)
                AddFloor(row, floor);
        }
        foreach (var run in _row)
            _regionsOfRow.Add(RegionFor(run));
        for (var floor = begin; floor < end; floor++)
        {
            if (Of[floor] != FloorField.None)
                Of[floor] = _regionsOfRow[Of[floor]];
        }
    }

    private void AddFloor(int row, int floor)
    {
        var x = _floors.CellOf(floor).X;
        var west = _floors.LinkOf(floor, FloorField.West);
        if (IsSamePart(floor, west))
        {
            Of[floor] = Of[west];
        }
        else
        {
            Of[floor] = _row.Count;
            _row.Add(new Run(row, x, x, FloorField.None, 0));
        }
        var run = _row[Of[floor]] with { Last = x };
        var south = _floors.LinkOf(floor, FloorField.South);
        if (IsSamePart(floor, south))
        {
            if (run.Below == FloorField.None)
                run.Below = Of[south];
            if (run.Below == Of[south])
                run.Links++;
        }
        _row[Of[floor]] = run;
    }

    private int RegionFor(Run run)
    {
        if (run.Below != FloorField.None)
        {
            var last = _newest[run.Below];
            var common = Math.Min(run.Last, last.Last) - Math.Max(run.First, last.First) + 1;
            if (last.Row < run.Row && common == run.Links)
            {
                _newest[run.Below] = run;
                return run.Below;
            }
        }
        _newest.Add(run);
        return _newest.Count - 1;
    }

    private bool IsSamePart(int floor, int other)
    {
        if (other == FloorField.None || _floors.Areas[other] != _floors.Areas[floor])
            return false;
        var ((x, z), (otherX, otherZ)) = (_floors.CellOf(floor), _floors.CellOf(other));
        return x / _tile == otherX / _tile && z / _tile == otherZ / _tile;
    }
}
