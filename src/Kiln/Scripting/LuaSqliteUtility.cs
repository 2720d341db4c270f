using Hearth;

namespace zr;

/// <summary>Gives scripts the rows of the configuration tables, as Lua tables keyed by column name.</summary>
[ScriptVisible]
public static class LuaSqliteUtility
{
    /// <summary>Takes database, table and statement. Returns the first row, or an empty table if there is none.</summary>
    public static int GetFirstRow(LuaStack lua)
    {
        using var rows = new Rows(lua);
        if (rows.Next())
            rows.Push(lua);
        else
            lua.NewTable();
        return 1;
    }

    /// <summary>Takes database, table and statement. Returns a list of all rows.</summary>
    public static int GetAllRows(LuaStack lua)
    {
        using var rows = new Rows(lua);
        lua.NewTable();
        for (var i = 1; rows.Next(); i++)
        {
            rows.Push(lua);
            lua.SetElement(i);
        }

        return 1;
    }

    /// <summary>One query and the columns of its result, which are cached for tables that are read whole.</summary>
    private sealed class Rows : IDisposable
    {
        private readonly string _table;
        private readonly TableCursor? _cursor;
        private readonly List<DBManager.ColumnInfo> _columns = [];

        public Rows(LuaStack lua)
        {
            _table = lua.Text(2);
            var statement = lua.Text(3);
            _cursor = DBManager.Instance.ExecuteSqliteQueryToReader(lua.Text(1), _table, statement, 0);
            if (_cursor is { HasRows: true })
                _columns = DBManager.Instance.ColumnsOf(_table, statement, _cursor);
        }

        public bool Next() => _cursor?.Read() ?? false;

        public void Push(LuaStack lua)
        {
            lua.NewTable(0, _columns.Count);
            for (var i = 0; i < _columns.Count; i++)
            {
                var (name, type) = (_columns[i].name, _columns[i].type);
                if (type == typeof(string))
                    lua.Push(TextHelper.GetTranslateText(_table, name, _cursor!.GetString(i)));
                else if (type.IsValueType)
                    lua.Push(_cursor!.GetDouble(i));
                else
                    continue;
                lua.SetField(name);
            }
        }

        public void Dispose() => _cursor?.Dispose();
    }
}
