using System.Text;

namespace Packer.Tables;

/// <summary>Reads one CSV source of a table.</summary>
/// <remarks>
/// Conventions of the files below sample/Content/tables (sub-folders are free, for order only):
/// <list type="bullet">
/// <item>"const_text.csv" declares the table const_text. Its first line names every column with its type:
/// id:text:key,text:text. Types are those of <see cref="ColumnType"/>; ":key" marks the columns that together
/// identify a row, ":index" marks others that rows are looked up by.</item>
/// <item>"const_text.login.csv" adds rows to it for one feature. Its first line names just the columns that it
/// fills, in any order and without types. All others stay empty, and readers use their defaults.</item>
/// <item>One row is one record. A cell with a comma, a quote or a line break stands in double quotes, and a quote inside
/// it is doubled: "[1,2,3]". Lists are [1,2,3], lists of groups [{1,2},{3,4}], vectors [1.5,0,-2].</item>
/// <item>Blank lines and lines that begin with # are skipped.</item>
/// </list>
/// </remarks>
public static class CsvFile
{
    /// <summary>One record with the line it starts on.</summary>
    public readonly record struct Row(int Line, List<string> Cells);

    public static List<Row> Read(string path) => Parse(File.ReadAllText(path));

    public static List<Row> Parse(string text)
    {
        var rows = new List<Row>();
        var at = text.StartsWith('\uFEFF') ? 1 : 0;
        var line = 1;
        while (at < text.Length)
        {
            var start = line;
            var isComment = text[at] == '#';
            List<string> cells;
            try
            {
                cells = ReadRecord(text, ref at, ref line, isComment);
            }
            catch (FormatException e)
            {
                throw new PackMistake($"line {start}: {e.Message}");
            }
            if (!isComment && (cells.Count > 1 || cells[0].Length > 0))
                rows.Add(new Row(start, cells));
        }
        return rows;
    }

    private static List<string> ReadRecord(string text, ref int at, ref int line, bool isComment)
    {
        var cells = new List<string>();
        var cell = new StringBuilder();
        var quoted = false;
        for (; at < text.Length; at++)
        {
            var c = text[at];
            if (c == '\n')
                line++;

            if (quoted)
            {
                if (c != '"')
                    cell.Append(c);
                else if (at + 1 < text.Length && text[at + 1] == '"')
                    cell.Append(text[++at]);
                else
                    quoted = false;
            }
            else if (c == '\n')
            {
                at++;
                break;
            }
            else if (c == '"' && cell.Length == 0 && !isComment)
                quoted = true;
            else if (c == ',')
            {
                cells.Add(cell.ToString());
                cell.Clear();
            }
            else if (c != '\r')
                cell.Append(c);
        }
        if (quoted)
            throw new FormatException("a quote is never closed");
        cells.Add(cell.ToString());
        return cells;
    }
}
