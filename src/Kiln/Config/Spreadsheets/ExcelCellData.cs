using Kiln;

namespace ExcelExtension;

/// <summary>A cell with the type of its column.</summary>
public class ExcelCellData(string type, Worksheet.Cell cell)
{
    private const string TextType = "STRING";

    public string Type => type.Length > 0 ? type : TextType;

    /// <summary>An empty cell gives an empty text or 0.</summary>
    public object? Value
    {
        get => cell.Value ?? (Type == TextType ? "" : 0);
        set => cell.Value = value;
    }
}
