/*
 * Packs a copy of the sample world's tables and reads them back through the client's readers, so
 * that a mismatch between a CSV file, the packer and a reader fails a test. The order is fixed:
 * copy, then pack, then load, because Load reads the packed archive and not the CSV files. The
 * column test also fills empty tables between copying and packing.
 */
using Packer.Tables;

namespace Sample.Tests.Tables;

/// <summary>The sample world's tables as the game reads them.</summary>
public sealed class SampleTablesTests : TableTest
{
    [Fact]
    public void Every_row_is_read_without_an_error_line()
    {
        CopySample();
        Assert.True(Pack(), LogText);
        Load();
        EveryRow.Read();
    }

    [Fact]
    public void Every_reader_knows_its_rows()
    {
        CopySample();
        Assert.True(Pack(), LogText);
        Load();
        // Instances get the numbers of their types from the scripts.
        LuaScriptMgr.Instance.DoString("function InstanceHelper_ConvertWarType() return 18, 18 end", "test");
        foreach (var question in KnownRows.Questions)
            Assert.Equal($"{question.Text}: {question.Expected}", $"{question.Text}: {question.Ask()}");
    }

    [Fact]
    public void Tables_have_all_columns_that_their_readers_need()
    {
        CopySample();
        AddRowsToEmptyTables();
        Assert.True(Pack(), LogText);
        Load();
        Assert.NotEqual(0, EveryRow.Read());

        // ToList takes the matches out before Errors is cleared; a lazy query would run after the
        // clearing and find nothing.
        var missing = Errors.Where(error => error.Contains("can not get ordinal") || error.Contains("read field")).ToList();
        Errors.Clear();
        Assert.Empty(missing);
    }

    /// <summary>A reader asks for its columns only if there is a row.</summary>
    private void AddRowsToEmptyTables()
    {
        foreach (var table in Directory.GetFiles(SourcePath("tables"), "*.csv", SearchOption.AllDirectories).GroupBy(TableOf))
        {
            // The header counts as a row, so a table is empty when none of its files has more than
            // one row.
            if (table.Any(file => CsvFile.Read(file).Count > 1))
                continue;

            var columns = CsvFile.Read(table.Single())[0].Cells.ConvertAll(Column.Parse);
            // The added file's header has bare names, because the types stand in the declaring
            // file.
            Write($"tables/{table.Key}.test.csv",
                $"{string.Join(',', columns.Select(column => column.Name))}\n{string.Join(',', columns.Select(Fill))}\n");
        }
    }

    private static string TableOf(string file) => Path.GetFileName(file).Split('.')[0];

    /// <summary>
    /// The cell has to parse as its column's type; groups are quoted because they contain commas.
    /// </summary>
    private static string Fill(Column column) => column.Type switch
    {
        ColumnType.List or ColumnType.Texts or ColumnType.Floats => "[1]",
        ColumnType.Groups => "\"[{1,1,1,1}]\"",
        _ => "1",
    };
}
