/*
 * Holds the sheets of a workbook as ExcelTable copies of their text, so edits made here do not
 * reach the Workbook they came from.
 */
using Kiln;

namespace ExcelLibrary;

/// <summary>A workbook as an editing view shows it.</summary>
public class Excel
{
    public List<ExcelTable> Tables = [];

    public Excel()
    {
    }

    public Excel(Workbook wb)
    {
        foreach (var sheet in wb.Sheets)
            Tables.Add(new ExcelTable(sheet, this));
    }

    public void AddTable(string name) => Tables.Add(new ExcelTable(this) { TableName = name });

    public void ShowLog()
    {
        foreach (var table in Tables)
            table.ShowLog();
    }
}
