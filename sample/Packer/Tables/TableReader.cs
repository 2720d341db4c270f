/*
 * Builds one table from its CSV files, as text cells under typed columns. Read goes through the
 * files in the given order: the first to bring a header sets the columns, and the headers are
 * matched to them by name, so a later file may order its columns differently. Mistakes in single
 * rows go into the caller's list and reading goes on, while a PackMistake ends only the file that
 * threw it. The known keys are shared by all files of one Read, so a key must be unique across
 * them.
 */
namespace Packer.Tables;

/// <summary>Reads a table from its files, and collects every mistake with its place.</summary>
public sealed class TableReader(ContentFolder content, List<string> mistakes)
{
    private readonly Dictionary<string, string> _keys = [];

    /// <param name="files">The declaring file first; see <see cref="CsvFile"/>.</param>
    public Table Read(string name, IReadOnlyList<string> files)
    {
        // A reader serves several tables in turn, and the keys of the one before must not count as
        // duplicates here.
        _keys.Clear();
        var table = new Table(name, [], []);
        foreach (var file in files)
        {
            try
            {
                ReadFile(table, file, isDeclaration: table.Columns.Count == 0);
            }
            catch (PackMistake mistake)
            {
                mistakes.Add($"{content.PlaceOf(file)}: {mistake.Message}");
            }
        }
        return table;
    }

    private void ReadFile(Table table, string file, bool isDeclaration)
    {
        var rows = CsvFile.Read(file);
        if (rows.Count == 0)
            throw new PackMistake("the header is missing");

        var header = rows[0].Cells;
        if (isDeclaration)
            table.Columns.AddRange(header.Select(Column.Parse));

        // Holds, for each cell of a row in this file, its index in the table: columns Id and Name
        // under the header "Name,Id" give 1, 0.
        var columns = header.Select(cell => FindColumn(table, cell)).ToArray();
        if (columns.Distinct().Count() < columns.Length)
            throw new PackMistake("the header names a column twice");

        foreach (var row in rows.Skip(1))
            AddRow(table, columns, row, $"{content.PlaceOf(file)}:{row.Line}");
    }

    private static int FindColumn(Table table, string header)
    {
        var name = header.Split(':')[0].Trim();
        return table.IndexOf(name) ?? throw new PackMistake($"{table.Name} has no column '{name}'");
    }

    private void AddRow(Table table, int[] columns, CsvFile.Row row, string place)
    {
        if (row.Cells.Count != columns.Length)
        {
            mistakes.Add($"{place}: {row.Cells.Count} cells, but the header names {columns.Length} columns");
            return;
        }

        // A column that this file does not name keeps an empty text, never null.
        var cells = new string[table.Columns.Count];
        Array.Fill(cells, "");
        for (var i = 0; i < columns.Length; i++)
        {
            var column = table.Columns[columns[i]];
            cells[columns[i]] = row.Cells[i];
            if (CellCheck.Mistake(column.Type, row.Cells[i]) is { } expected)
                mistakes.Add($"{place}, column {column.Name}: '{row.Cells[i]}' is not {expected}");
        }

        CheckKey(table, cells, place);
        // The row is kept even when its cells or key were reported.
        table.Rows.Add(new TableRow(place, cells));
    }

    private void CheckKey(Table table, string[] cells, string place)
    {
        var parts = table.Columns.Zip(cells).Where(cell => cell.First.IsKey).ToList();
        if (parts.Count == 0)
            return;

        // Beside other keys, an empty text may stand for everything without a name.
        var missing = parts.Find(part => part.Second == "" && (parts.Count == 1 || part.First.Type != ColumnType.Text)).First;
        // Key cells "3" and "north" give "3, north". TryAdd keeps the first place of a key, so
        // later duplicates all point to that one.
        var key = string.Join(", ", parts.Select(part => part.Second));
        if (missing is not null)
            mistakes.Add($"{place}, column {missing.Name}: the key is empty");
        else if (!_keys.TryAdd(key, place))
            mistakes.Add($"{place}, column {string.Join(", ", parts.Select(part => part.First.Name))}: '{key}' is already at {_keys[key]}");
    }
}
