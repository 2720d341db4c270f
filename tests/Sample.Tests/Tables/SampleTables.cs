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
        var files = content.Files.Where(file => file.StartsWith("tables/", StringComparison.Ordinal) && file.EndsWith(".csv", StringComparison.Ordinal));
        _tables = new TableSources(repository, files.Select(content.FullPath)).ReadAll().ToDictionary(table => table.Name);
    }

    public IEnumerable<string> Names => _tables.Keys;

    public List<string[]> Rows(string table) => _tables[table].Rows;

    /// <summary>The cells of one column.</summary>
    public IEnumerable<string> Cells(string table, string column)
    {
        var index = _tables[table].Columns.FindIndex(known => known.Name == column);
        Assert.True(index >= 0, $"{table} has no column {column}");
        return _tables[table].Rows.Select(row => row[index]);
    }
}
