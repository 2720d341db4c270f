using Hearth;
using Kiln;

namespace ExcelLibrary;

/// <summary>Loads and saves workbooks as grids of text.</summary>
public static class ExcelHelper
{
    /// <summary>Does nothing: workbooks are read one by one, with <see cref="LoadExcel"/>.</summary>
    public static void Load()
    {
    }

    /// <summary>Does nothing, like <see cref="Load"/>.</summary>
    public static void ReadInfo()
    {
    }

    /// <summary>Null for a file that cannot be read, which is logged.</summary>
    public static Excel? LoadExcel(string path)
    {
        if (!File.Exists(path))
        {
            GameDebug.LogError($"File {path} didn't exist.");
            return null;
        }
        try
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            return new Excel(Workbook.Read(file));
        }
        catch (UnauthorizedAccessException)
        {
            GameDebug.LogError($"File {path} can't read.");
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            GameDebug.LogError(e.ToString());
        }
        return null;
    }

    /// <summary>Writes a new workbook with one empty sheet.</summary>
    public static Excel CreateExcel(string path)
    {
        var package = new Workbook();
        package.AddSheet("sheet");
        var excel = new Excel(package);
        SaveExcel(excel, path);
        return excel;
    }

    public static void SaveExcel(Excel xls, string path)
    {
        var package = new Workbook();
        foreach (var table in xls.Tables)
        {
            var sheet = package.AddSheet(table.TableName);
            for (var row = 1; row <= table.NumberOfRows; row++)
            {
                for (var column = 1; column <= table.NumberOfColumns; column++)
                    sheet[row, column].Value = table.GetValue(row, column);
            }
        }
        package.Save(path);
    }

    public static string PathForDocumentsFile(string filename) => Path.Join(Application.Folders.Data, filename);
}
