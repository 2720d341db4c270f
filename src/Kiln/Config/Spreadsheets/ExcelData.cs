/*
 * Gives access to a configuration sheet by record id and property name. The constructor finds the
 * KEY row that contains the id column, then the TYPE row, and indexes each VALUE row through
 * ReadRecord. The records wrap the cells of the sheet instead of copying them, so SetValue and
 * AddValue change the workbook that SaveAs writes. Getters return null, 0 or an empty text for
 * what is missing.
 */
using System.Globalization;
using Kiln;

namespace ExcelExtension;

/// <summary>A configuration sheet: typed values by id and property.</summary>
/// <remarks>
/// The first cell of a row says what it is: KEY names the properties, TYPE their types, VALUE marks a record.
/// </remarks>
public class ExcelData
{
    private readonly Workbook _workbook;
    private readonly Worksheet _sheet;
    private readonly Dictionary<int, Dictionary<string, ExcelCellData>> _records = [];
    /// <summary>
    /// Stays -1 if no KEY row contains the id name; then there are no records, and AddValue throws.
    /// </summary>
    private readonly int _idRow = -1;
    private readonly int _idColumn = -1;
    private readonly int _typeRow = -1;

    /// <exception cref="IOException">The file does not exist or cannot be read.</exception>
    public ExcelData(string filePath, string sheetName, string idName) : this(Open(filePath), sheetName, idName)
    {
    }

    public ExcelData(Workbook package, string sheetName, string idName)
    {
        _workbook = package;
        _sheet = package.Sheets.Find(sheet => sheet.Name == sheetName)
            ?? throw new ArgumentException($"There is no sheet {sheetName}.", nameof(sheetName));

        var lastColumn = _sheet.LastColumn;
        var columns = Enumerable.Range(1, lastColumn).ToList();
        // Groups the row numbers by the text in column 1. A marker that does not occur gives an
        // empty group, so the loops below need no check.
        var rows = Enumerable.Range(1, _sheet.LastRow).ToLookup(row => _sheet[row, 1].Text);
        foreach (var row in rows["KEY"])
        {
            _idColumn = columns.Find(column => _sheet[row, column].Text == idName);
            // Columns count from 1, so the 0 that Find returns for no match cannot be a real
            // column. The next KEY row is tried then.
            if (_idColumn == 0)
                continue;
            _idRow = row;
            break;
        }
        // Without a TYPE row this is -1, and ExcelCellData treats the cells as text.
        _typeRow = rows["TYPE"].FirstOrDefault(-1);
        if (_idRow < 0)
            return;

        foreach (var row in rows["VALUE"])
        {
            // VALUE rows with an empty id are skipped. The number 1001 and the text "1001" give
            // the same id; a text that is no number throws and ends the constructor.
            if (_sheet[row, _idColumn].Value is { } id and not "")
                ReadRecord(row, Convert.ToInt32(id, CultureInfo.InvariantCulture), lastColumn);
        }
    }

    public Dictionary<int, Dictionary<string, ExcelCellData>> Data => _records;

    public Workbook Package => _workbook;

    /// <summary>Null for an unknown id or property.</summary>
    public object? GetValue(int id, string property) => Find(id, property)?.Value;

    /// <summary>
    /// Goes through the text of the value, so a cell with 3.0 gives 3, but one with 2.5 is no
    /// integer and gives 0.
    /// </summary>
    public int GetIntValue(int id, string property) =>
        int.TryParse(GetStringValue(id, property), CultureInfo.InvariantCulture, out var value) ? value : 0;

    public float GetFloatValue(int id, string property) =>
        float.TryParse(GetStringValue(id, property), CultureInfo.InvariantCulture, out var value) ? value : 0;

    public string GetStringValue(int id, string property) =>
        Convert.ToString(GetValue(id, property), CultureInfo.InvariantCulture) ?? "";

    /// <summary>Does nothing for an unknown id or property.</summary>
    public void SetValue(int id, string property, object? value)
    {
        // Writing to the id property changes the cell only; the record stays under its old id in
        // _records.
        if (Find(id, property) is { } cell)
            cell.Value = value;
    }

    /// <summary>Adds a record that holds only its id.</summary>
    public void AddValue(int id)
    {
        if (_idRow < 0 || _records.ContainsKey(id))
            throw new ArgumentException($"{_sheet.Name} already has id {id}, or has no ids at all.", nameof(id));

        var row = _sheet.LastRow + 1;
        // The marker makes the row count as a record when the saved sheet is read again.
        _sheet[row, 1].Value = "VALUE";
        _sheet[row, _idColumn].Value = id;
        ReadRecord(row, id, _sheet.LastColumn);
    }

    public void SaveAs(string filePath) => _workbook.Save(filePath);

    private static Workbook Open(string path)
    {
        if (!File.Exists(path))
            throw new FileNotFoundException($"File {path} didn't exist.");
        try
        {
            // Sharing for reading and writing lets the file be opened while another program has it
            // open for editing.
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            return Workbook.Read(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            throw new IOException($"File {path} can't read.", e);
        }
    }

    /// <param name="lastColumn">Handed in, because the sheet searches all its cells for it.</param>
    private void ReadRecord(int row, int id, int lastColumn)
    {
        var record = new Dictionary<string, ExcelCellData>();
        // The first record with an id wins; a repeated one is logged and left out, but its row
        // stays in the sheet.
        if (!_records.TryAdd(id, record))
        {
            LogRepeated();
            return;
        }

        // Column 1 holds the row's marker, so properties start at 2.
        for (var column = 2; column <= lastColumn; column++)
        {
            var property = _sheet[_idRow, column].Text;
            var type = _typeRow < 0 ? "" : _sheet[_typeRow, column].Text;
            // Columns without a name in the KEY row are ignored. If a name occurs twice, the first
            // column is kept.
            if (property.Length > 0 && !record.TryAdd(property, new ExcelCellData(type, _sheet[row, column])))
                LogRepeated();
        }
    }

    private void LogRepeated() => GameDebug.LogError($"配置表{_sheet.Name},id重复！");

    private ExcelCellData? Find(int id, string property) => _records.GetValueOrDefault(id)?.GetValueOrDefault(property);
}
