/*
 * Checks the workbook code by round trip: cells are written to an xlsx file in Folder, saved, and
 * read back through ExcelData, which finds records by id, or through ExcelHelper, whose tables are
 * addressed by row and column. One test swaps parts inside the zip by hand to feed the reader
 * shared, formatted and boolean cells. Logged refusals are counted in Errors, which like Folder is
 * inherited from GameTest.
 */
using System.IO.Compression;
using System.Text;
using ExcelExtension;
using ExcelLibrary;

namespace Kiln.Tests.Config;

/// <summary>Reading and writing workbooks.</summary>
public class SpreadsheetTests : GameTest
{
    [Fact]
    public void Records_are_read_changed_and_saved()
    {
        var book = new Workbook();
        var sheet = book.AddSheet("goods");
        // The first cell says what a row is: KEY names the columns and VALUE marks a record, while
        // the "note" row is passed over. The four VALUE rows leave two records, 7 and 9, because
        // one has no id and the last repeats 7, whose first row wins.
        object?[][] rows =
        [
            ["KEY", "id", "name", "price", "name"],
            ["TYPE", "INT", null, "FLOAT"],
            ["VALUE", 7, " Jug & \"lid\" ", 2.5],
            ["note", 8, "not a record"],
            ["VALUE", 9, null, null],
            ["VALUE", "", "without an id"],
            ["VALUE", 7, "again"],
        ];
        for (var row = 0; row < rows.Length; row++)
        {
            // Rows differ in length, so short ones leave their last cells unset. Sheet indexes
            // start at 1, hence the added ones.
            for (var column = 0; column < rows[row].Length; column++)
                sheet[row + 1, column + 1].Value = rows[row][column];
        }
        var path = Path.Combine(Folder, "goods.xlsx");
        book.Save(path);

        var goods = new ExcelData(path, "goods", "id");
        Assert.Equal((" Jug & \"lid\" ", 2.5f, 2), (goods.GetStringValue(7, "name"), goods.GetFloatValue(7, "price"), goods.Data.Count));
        Assert.Equal(("", 0), (goods.GetValue(9, "name"), goods.GetValue(9, "price")));
        Assert.Equal(3, Errors.Count(error => error.Contains("配置表goods,id重复！")));

        goods.AddValue(30);
        goods.SetValue(30, "name", "Bowl");
        goods.SaveAs(path);
        Assert.Equal("Bowl", new ExcelData(path, "goods", "id").GetStringValue(30, "name"));
        // The id is still taken after saving, so adding it twice to the same object throws.
        Assert.Throws<ArgumentException>(() => goods.AddValue(30));
    }

    [Fact]
    public void Tables_grow_with_their_cells_and_survive_saving()
    {
        var path = Path.Combine(Folder, "new.xlsx");
        var book = ExcelHelper.CreateExcel(path);
        // Column 28 is AB in a sheet, past the single-letter columns.
        book.Tables[0].SetValue(2, 28, "far");
        book.AddTable("second");
        ExcelHelper.SaveExcel(book, path);

        var table = ExcelHelper.LoadExcel(path)!.Tables[0];
        // Tuple items are evaluated from left to right, so the row count is still 2 when it is
        // read. The last item then reads row 3, which grows the table to the 3 rows expected
        // below.
        Assert.Equal(("sheet", 2, 28, "far", ""),
            (table.TableName, table.NumberOfRows, table.NumberOfColumns, table.GetValue(2, 28), table.GetValue(3, 1)));
        Assert.Equal(3, table.NumberOfRows);
    }

    [Fact]
    public void Shared_and_formatted_texts_of_other_programs_are_read()
    {
        var path = Path.Combine(Folder, "shared.xlsx");
        ExcelHelper.CreateExcel(path);
        using (var archive = ZipFile.Open(path, ZipArchiveMode.Update))
        {
            const string Main = "xmlns=\"http://schemas.openxmlformats.org/spreadsheetml/2006/main\"";
            // A zip may hold two entries of the same name, so the old sheet has to go before the
            // new one is added.
            archive.GetEntry("xl/worksheets/sheet1.xml")!.Delete();
            Add(archive, "xl/worksheets/sheet1.xml",
                $"<worksheet {Main}><sheetData><row r='1'><c r='B1' t='s'><v>1</v></c><c r='C1' t='b'><v>1</v></c></row></sheetData></worksheet>");
            // Cell B1 refers to index 1, the second entry: its runs "Kil" and "n" are joined, and
            // the phonetic text in rPh is left out.
            Add(archive, "xl/sharedStrings.xml",
                $"<sst {Main}><si><t>no</t></si><si><r><t>Kil</t></r><r><t>n</t></r><rPh><t>aid</t></rPh></si></sst>");
        }
        var table = ExcelHelper.LoadExcel(path)!.Tables[0];
        Assert.Equal(("Kiln", "True"), (table.GetValue(1, 2), table.GetValue(1, 3)));
    }

    [Fact]
    public void Files_that_are_not_workbooks_are_refused()
    {
        var path = Path.Combine(Folder, "text.xlsx");
        Assert.Null(ExcelHelper.LoadExcel(path));
        Assert.Throws<FileNotFoundException>(() => new ExcelData(path, "a", "id"));
        File.WriteAllText(path, "text");
        Assert.Null(ExcelHelper.LoadExcel(path));
        // Assert.Throws wants the exact type, so an existing but unreadable file must not give
        // FileNotFoundException, which derives from IOException.
        Assert.Throws<IOException>(() => new ExcelData(path, "a", "id"));
        Assert.Equal(2, Errors.Count);
    }

    private static void Add(ZipArchive archive, string part, string text)
    {
        using var stream = archive.CreateEntry(part).Open();
        stream.Write(Encoding.UTF8.GetBytes(text));
    }
}
