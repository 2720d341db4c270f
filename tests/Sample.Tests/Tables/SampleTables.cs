using Packer;
using Packer.Tables;

namespace Sample.Tests.Tables;

/// <summary>The sample world's tables as the packer reads them.</summary>
internal sealed class SampleTables
{
    private readonly Dictionary<string, Table> _tables;

    public SampleTables(string repository)
    {
        var content = new ContentFolder(Path.Join(repository, "sample", "Content"));
        _tables = new TableSources(content).ReadAll().ToDictionary(table => table.Name);
    }

    /// <summary>The cells of one column.</summary>
    public IEnumerable<string> Cells(string table, string column) => Pairs(table, column, column).Select(pair => pair.Second);

    /// <summary>The cells of two columns, row by row.</summary>
    public IEnumerable<(string First, string Second)> Pairs(string table, string first, string second)
    {
        var (one, two) = (ColumnOf(table, first), ColumnOf(table, second));
        return _tables[table].Rows.Select(row => (row.Cells[one], row.Cells[two]));
    }

    /// <summary>The cells of one column, each with the cell of the first column, which names the row.</summary>
    public IEnumerable<(string Key, string Cell)> Keyed(string table, string column) => Pairs(table, _tables[table].Columns[0].Name, column);

    private int ColumnOf(string table, string column)
    {
        Assert.True(_tables[table].IndexOf(column) is >= 0, $"{table} has no column {column}");
        return _tables[table].IndexOf(column)!.Value;
    }
}
