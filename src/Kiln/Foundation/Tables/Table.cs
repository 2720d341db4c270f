using Hearth;

namespace csv;

/// <summary>A small table in memory, read from a text whose cells are separated by backticks.</summary>
public class Table
{
    private const char Separator = '`';

    private readonly List<Dictionary<string, string>> _rows = [];
    private readonly HashSet<string> _keys = [];

    public int Count => _rows.Count;

    /// <summary>Reads a header line and rows; the first cell of a row is its key.</summary>
    /// <returns>1 if a row was dropped because of a repeated key, else 0.</returns>
    public int InitFromString(string data)
    {
        var lineEnd = data.Contains("\r\n") ? "\r\n" : data.Contains('\n') ? "\n" : "\r";
        var lines = data.Split(lineEnd);
        if (lines.Length < 2)
            throw new FormatException("the table has no line break after its header");

        var fields = Array.ConvertAll(lines[0].Split(Separator), field => field.Trim());
        var conflict = 0;
        foreach (var line in lines.Skip(1).Where(line => line.Length > 0))
        {
            if (!AddRow(fields, line.Split(Separator)))
                conflict = 1;
        }

        return conflict;
    }

    public string Select(int row, string field)
    {
        if (row >= Count)
            return "";
        if (_rows[row].TryGetValue(field, out var cell))
            return cell;

        Log.Error($"Column[{field}] don't exist");
        return "";
    }

    public string Select(int row, string field, string default_value) =>
        row < Count && _rows[row].TryGetValue(field, out var cell) ? cell : default_value;

    public void Clear()
    {
        _rows.Clear();
        _keys.Clear();
    }

    private bool AddRow(string[] fields, string[] cells)
    {
        if (!_keys.Add(cells[0]))
        {
            Log.Error($"csv Error conflict key[{cells[0]}]");
            return false;
        }

        var row = new Dictionary<string, string>(fields.Length);
        for (var i = 0; i < fields.Length; i++)
            row.Add(fields[i], i < cells.Length ? cells[i] : "");
        _rows.Add(row);
        return true;
    }
}
