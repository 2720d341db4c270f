namespace Packer.Tables;

/// <summary>One column, as the typed header declares it.</summary>
public sealed record Column(string Name, ColumnType Type, bool IsKey, bool IsIndexed)
{
    /// <summary>The column's type in the database, which readers go by.</summary>
    public string SqlType => Type switch
    {
        ColumnType.Int or ColumnType.Flag => "INT",
        ColumnType.Long => "BIGINT",
        ColumnType.Float => "FLOAT",
        _ => "TEXT",
    };

    /// <summary>Reads "id:int:key".</summary>
    public static Column Parse(string header)
    {
        var parts = header.Trim().Split(':');
        var mark = parts.Length > 2 ? parts[2] : "";
        if (parts.Length is < 2 or > 3 || !IsName(parts[0]) || mark is not ("" or "key" or "index")
            || !Enum.TryParse<ColumnType>(parts[1], ignoreCase: true, out var type))
            throw new PackMistake($"column '{header}' is not declared as name:type or name:type:key");

        return new Column(parts[0], type, mark == "key", mark == "index");
    }

    /// <summary>Checks a name. Names go into SQL statements unchanged, between brackets.</summary>
    public static bool IsName(string text) =>
        text.Length > 0 && !char.IsAsciiDigit(text[0]) && text.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-');
}

/// <summary>One row of a table.</summary>
/// <param name="Place">File and line, for mistakes.</param>
/// <param name="Cells">One for each column of the table.</param>
public sealed record TableRow(string Place, string[] Cells);

/// <summary>A table with the rows of all its files.</summary>
public sealed record Table(string Name, List<Column> Columns, List<TableRow> Rows)
{
    /// <summary>Where the cells of a column are in each row; null if there is no such column.</summary>
    public int? IndexOf(string column) => Columns.FindIndex(known => known.Name == column) is var index and >= 0 ? index : null;
}
