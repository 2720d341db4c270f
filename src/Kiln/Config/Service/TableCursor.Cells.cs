using System.Numerics;

namespace zr;

/// <remarks>
/// Cells of the current row by column name. A missing column is logged at every read and counts as an empty cell;
/// an empty or malformed cell gives the fallback. The strict reads throw for a malformed cell and name it.
/// </remarks>
public sealed partial class TableCursor
{
    /// <summary>The text in the player's language, if the column is listed for translation.</summary>
    public string Text(string column)
    {
        var ordinal = GetOrdinal(column);
        return ordinal < 0 ? MissingText(column) : TextHelper.GetTranslateText(_table, column, GetString(ordinal));
    }

    /// <summary>The UTF-8 bytes of the text, never translated; null for a missing column.</summary>
    public byte[]? Bytes(string column)
    {
        var ordinal = GetOrdinal(column);
        if (ordinal >= 0)
            return GetBytes(ordinal);
        MissingText(column);
        return null;
    }

    /// <summary>The low 32 bits of a number cell, so that -1 gives the largest number.</summary>
    public uint RawUint(string column)
    {
        var ordinal = GetOrdinal(column);
        if (ordinal >= 0)
            return unchecked((uint)GetInt32(ordinal));
        GameDebug.LogError($"DBSqliteTableResource.GetReaderUint can not get ordinal: {column} ({_table})");
        return 0;
    }

    public float RawFloat(string column)
    {
        var ordinal = GetOrdinal(column);
        if (ordinal >= 0)
            return GetFloat(ordinal);
        GameDebug.LogError($"GetReaderFloat read field: {column} error ({_table})");
        return 0;
    }

    public uint Uint(string column, uint fallback = 0)
    {
        if (!TryInteger(column, out var value, out var text))
            return DBTextResource.ParseUI_s(text, fallback);
        return value is >= 0 and <= uint.MaxValue ? (uint)value : fallback;
    }

    public int Int(string column, int fallback = 0)
    {
        if (!TryInteger(column, out var value, out var text))
            return DBTextResource.ParseI_s(text, fallback);
        return value is >= int.MinValue and <= int.MaxValue ? (int)value : fallback;
    }

    public ushort Ushort(string column, ushort fallback = 0) => DBTextResource.ParseUS_s(Text(column), fallback);

    public byte Byte(string column, byte fallback = 0) => DBTextResource.ParseBT_s(Text(column), fallback);

    public float Float(string column, float fallback = 0) => DBTextResource.ParseF_s(Text(column), fallback);

    /// <summary>True if the cell is 1, or if it is empty or malformed and the fallback is 1.</summary>
    public bool Flag(string column, uint fallback = 0) => Uint(column, fallback) == 1;

    /// <summary>True unless the cell is empty or "0".</summary>
    public bool IsSet(string column) => Text(column) is not ("" or "0");

    /// <summary>Reads a cell such as [1,2,3].</summary>
    public List<uint> Uints(string column) => DBTextResource.ParseArrayUint(Text(column), ",", true);

    /// <summary>Reads a cell such as [a,b].</summary>
    public List<string> Texts(string column) => DBTextResource.ParseArrayString(Text(column));

    /// <summary>Reads a cell such as [{1,2},{3,4}].</summary>
    public List<List<uint>> Groups(string column) => DBTextResource.ParseArrayUintUint(Text(column));

    /// <summary>Reads a cell such as [{1,2},{3,4}] as keys with their values; throws if a key repeats.</summary>
    public Dictionary<uint, uint> Pairs(string column) => Strict(column, DBTextResource.ParseDictionaryUintUint);

    /// <summary>Attributes with their values, as [{1,100},{2,50}].</summary>
    public List<DBTextResource.DBAttrItem> Attributes(string column) => DBTextResource.ParseDBAttrItems(Text(column));

    /// <summary>Goods with their numbers, as [{12,3}].</summary>
    public List<DBTextResource.DBGoodsItem> GoodsItems(string column) => DBTextResource.ParseDBGoodsItem(Text(column));

    public Vector2 Vector2(string column) => DBTextResource.ParseVector2(Text(column));

    public Vector3 Vector3(string column) => DBTextResource.ParseVector3(Text(column));

    public byte StrictByte(string column) => Strict(column, DBTextResource.ParseBT);

    public ushort StrictUshort(string column) => Strict(column, DBTextResource.ParseUS);

    public float StrictFloat(string column) => Strict(column, DBTextResource.ParseF);

    public long StrictLong(string column) => Strict(column, DBTextResource.ParseL);

    /// <summary>Reads a member's exact name or its number; throws for an empty cell.</summary>
    public T StrictEnum<T>(string column) where T : struct, Enum => Strict(column, Enum.Parse<T>);

    private T Strict<T>(string column, Func<string, T> parse)
    {
        var text = Text(column);
        try
        {
            return parse(text);
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            throw new FormatException($"{_table}, row {GetName(0)} {GetString(0)}, column {column}: {e.Message}", e);
        }
    }

    /// <summary>Avoids creating a text for numbers that are stored as integers.</summary>
    private bool TryInteger(string column, out long value, out string text)
    {
        value = 0;
        text = "";
        var ordinal = GetOrdinal(column);
        if (ordinal < 0)
        {
            MissingText(column);
            return false;
        }
        if (StoredType(ordinal) == SQLitePCL.raw.SQLITE_INTEGER)
        {
            value = _reader.GetInt64(ordinal);
            return true;
        }
        text = GetString(ordinal);
        return false;
    }

    private string MissingText(string column)
    {
        GameDebug.LogError($"DBSqliteTableResource.GetReaderString can not get ordinal: {column} ({_table})");
        return "";
    }
}
