using System.Globalization;

namespace Kiln.Sample.Server;

/// <summary>A row of a table. An empty cell reads as 0 or as an empty list; an unknown column throws.</summary>
public sealed class TableRow(Dictionary<string, int> columns, string[] cells)
{
    public string Text(string column) => cells[columns[column]];

    public long Number(string column) => NumberOf(Text(column));

    /// <summary>An id, a level or another number that is unsigned in the protocol.</summary>
    public uint Id(string column) => (uint)Number(column);

    public bool Flag(string column) => Number(column) != 0;

    public float Float(string column) => FloatOf(Text(column));

    /// <summary>Reads a cell in hundredths of a unit, or in percent.</summary>
    public float Hundredths(string column) => Float(column) / 100;

    /// <summary>Reads a cell in milliseconds.</summary>
    public float Thousandths(string column) => Float(column) / 1000;

    /// <summary>Reads a cell like [a,b].</summary>
    public string[] Texts(string column) => Split(Text(column));

    public float[] Floats(string column) => [.. Split(Text(column)).Select(FloatOf)];

    /// <summary>Reads a cell like [1,2,3].</summary>
    public uint[] Ids(string column) => [.. Split(Text(column)).Select(item => (uint)NumberOf(item))];

    /// <summary>Reads a cell like [{talk,1},{kill,2001,3}].</summary>
    public string[][] Groups(string column) =>
        [.. Text(column).Split('{').Skip(1).Select(group => Split(group[..group.IndexOf('}')]))];

    /// <summary>Reads a cell like [{1,2},{3,4}].</summary>
    public (uint Id, long Value)[] Pairs(string column) => [.. Groups(column).Select(pair => ((uint)NumberOf(pair[0]), NumberOf(pair[1])))];

    public static long NumberOf(string text) => text.Length == 0 ? 0 : long.Parse(text, CultureInfo.InvariantCulture);

    private static float FloatOf(string text) => text.Length == 0 ? 0 : float.Parse(text, CultureInfo.InvariantCulture);

    private static string[] Split(string list) => list.Split(['[', ']', ','], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
