using System.Numerics;
using System.Text;
using Kiln;

namespace ExcelLibrary;

/// <summary>One sheet of a workbook; rows and columns count from 1.</summary>
public class ExcelTable
{
    private readonly Dictionary<(int Row, int Column), ExcelTableCell> _cells = [];

    public string TableName = "";
    public int NumberOfRows;
    public int NumberOfColumns;

    /// <summary>The sheet's place in an editing view.</summary>
    public Vector2 Position;

    public Excel Parent;

    public ExcelTable(Excel parent) => Parent = parent;

    public ExcelTable(Worksheet sheet, Excel parent) : this(parent)
    {
        TableName = sheet.Name;
        foreach (var (row, column, _) in sheet.Used)
            SetValue(row, column, sheet[row, column].Text);
    }

    /// <summary>Creates a missing cell with an empty text.</summary>
    public string GetValue(int row, int column) => (GetCell(row, column) ?? SetValue(row, column, "")).Value;

    /// <summary>Enlarges the table if the cell lies outside it.</summary>
    public ExcelTableCell SetValue(int row, int column, string value)
    {
        NumberOfRows = Math.Max(NumberOfRows, row);
        NumberOfColumns = Math.Max(NumberOfColumns, column);
        if (!_cells.TryGetValue((row, column), out var cell))
            _cells.Add((row, column), cell = new ExcelTableCell(row, column));
        cell.Value = value;
        return cell;
    }

    public ExcelTableCell? GetCell(int row, int column) => _cells.GetValueOrDefault((row, column));

    public void SetCellTypeRow(int rowIndex, ExcelTableCellType type)
    {
        foreach (var cell in _cells.Values.Where(cell => cell.RowIndex == rowIndex))
            cell.Type = type;
    }

    /// <param name="values">Choices that the cells offer; null keeps the existing ones.</param>
    public void SetCellTypeColumn(int columnIndex, ExcelTableCellType type, List<string>? values = null)
    {
        foreach (var cell in _cells.Values.Where(cell => cell.ColumnIndex == columnIndex))
        {
            cell.Type = type;
            cell.ValueSelected = values ?? cell.ValueSelected;
        }
    }

    public void ShowLog()
    {
        var text = new StringBuilder();
        for (var row = 1; row <= NumberOfRows; row++)
        {
            for (var column = 1; column <= NumberOfColumns; column++)
                text.Append(GetValue(row, column)).Append(' ');
            text.Append('\n');
        }
        GameDebug.Log(text.ToString());
    }
}
