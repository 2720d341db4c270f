using System.Globalization;

namespace Kiln;

/// <summary>A sheet of a workbook: cells by row and column, both counted from 1.</summary>
public sealed class Worksheet(string name)
{
    /// <summary>A cell with a text, a number, a truth value or nothing.</summary>
    public sealed class Cell
    {
        public object? Value { get; set; }

        public string Text => Convert.ToString(Value, CultureInfo.InvariantCulture) ?? "";
    }

    private readonly Dictionary<(int Row, int Column), Cell> _cells = [];

    public string Name { get; } = name;

    /// <summary>0 for an empty sheet.</summary>
    public int LastRow => Used.Select(cell => cell.Row).DefaultIfEmpty().Max();

    public int LastColumn => Used.Select(cell => cell.Column).DefaultIfEmpty().Max();

    public Cell this[int row, int column]
    {
        get
        {
            if (!_cells.TryGetValue((row, column), out var cell))
                _cells.Add((row, column), cell = new Cell());
            return cell;
        }
    }

    /// <summary>Cells with a value, row by row.</summary>
    public IEnumerable<(int Row, int Column, object Value)> Used =>
        from cell in _cells
        where cell.Value.Value != null
        orderby cell.Key
        select (cell.Key.Row, cell.Key.Column, cell.Value.Value!);
}
