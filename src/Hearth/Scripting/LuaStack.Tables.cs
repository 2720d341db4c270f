using static Hearth.LuaNative;

namespace Hearth;

public readonly unsafe partial struct LuaStack
{
    /// <summary>Pushes a new table with room for list elements and named fields.</summary>
    public void NewTable(int elements = 0, int fields = 0) => lua_createtable(_state, elements, fields);

    /// <summary>Pops the top value into a field of the table below it, or of another one.</summary>
    public void SetField(string name, int table = -2)
    {
        var position = Absolute(table);
        Push(name);
        lua_rotate(_state, -2, 1);
        lua_rawset(_state, position);
    }

    /// <summary>Pops the top value into an element of the table below it, or of another one; lists start at 1.</summary>
    public void SetElement(long index, int table = -2) => lua_rawseti(_state, table, index);

    /// <summary>Pushes a field of a table.</summary>
    public LuaKind GetField(int table, string name)
    {
        var position = Absolute(table);
        Push(name);
        return lua_rawget(_state, position);
    }

    /// <summary>Pushes an element of a table.</summary>
    public LuaKind GetElement(int table, long index) => lua_rawgeti(_state, table, index);

    /// <summary>Number of list elements in a table.</summary>
    public int Length(int table) => checked((int)lua_rawlen(_state, table));

    /// <summary>Replaces the key on top with its value in a table.</summary>
    internal LuaKind GetRaw(int table) => lua_rawget(_state, table);

    internal void PushGlobals() => GetElement(Registry, GlobalNames);

    internal void SetMetatable() => lua_setmetatable(_state, -2);

    /// <summary>Removes the value below the top.</summary>
    internal void RemoveBelow()
    {
        lua_rotate(_state, -2, 1);
        Pop();
    }

    private int Absolute(int index) => index < 0 && index > Registry ? Count + index + 1 : index;
}
