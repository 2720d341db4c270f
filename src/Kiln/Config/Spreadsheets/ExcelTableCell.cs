namespace ExcelLibrary;

/// <summary>How an editing view shows a cell.</summary>
public enum ExcelTableCellType
{
    None = 0,
    TextField = 1,
    Label = 2,
    Popup = 3,
    Button = 4,
    Hide = 5,
}

/// <summary>One cell of a sheet.</summary>
public class ExcelTableCell(int row, int column)
{
    public int RowIndex = row;
    public int ColumnIndex = column;
    public string Value = "";

    /// <summary>Choices that the cell offers.</summary>
    public List<string> ValueSelected = [];

    public float width = 100;
    public ExcelTableCellType Type = ExcelTableCellType.TextField;
}
