namespace Hearth;

/// <summary>A Lua table held by C#. A disposed one is empty.</summary>
public sealed class LuaTable : LuaHandle
{
    internal LuaTable(LuaStack lua, int index) : base(lua, index) { }

    /// <summary>Number of list elements.</summary>
    public int Length
    {
        get
        {
            var lua = Env.Stack;
            if (!IsAlive)
                return 0;

            Push(lua);
            var length = lua.Length(-1);
            lua.Pop();
            return length;
        }
    }

    /// <summary>A field, or a list element starting at 1; the default value if it is missing or has another type.</summary>
    /// <remarks>Includes fields that the table inherits from its class.</remarks>
    public T? Get<T>(object key)
    {
        if (!IsAlive)
            return default;

        var lua = Env.Stack;
        lua.PushReference(Env.Host.Index);
        Push(lua);
        lua.Push(key);
        lua.Call(2, 1);
        var conversion = LuaConversion.To(typeof(T));
        var value = conversion.Fit(lua, -1) < LuaConversion.Never ? conversion.Read(lua, -1) : null;
        lua.Pop();
        return value == null ? default : (T)value;
    }

    public void Set(string key, object? value)
    {
        if (!IsAlive)
            return;

        var lua = Env.Stack;
        Push(lua);
        lua.Push(value);
        lua.SetField(key);
        lua.Pop();
    }

    /// <summary>All keys with their values, in no particular order.</summary>
    public List<KeyValuePair<object, object?>> ToPairs()
    {
        var pairs = new List<KeyValuePair<object, object?>>();
        if (!IsAlive)
            return pairs;

        var lua = Env.Stack;
        Push(lua);
        lua.PushReference(Env.Host.Keys);
        lua.PushCopy(-2);
        lua.Call(1, 1);
        for (var i = 1; lua.GetElement(-1, i) != LuaKind.Nil; i++)
        {
            var key = lua.Value(-1)!;
            lua.GetRaw(-3);
            pairs.Add(new(key, lua.Value(-1)));
            lua.Pop();
        }

        lua.Pop(3);
        return pairs;
    }

    /// <summary>Creates another handle of the same table, for another holder.</summary>
    public LuaTable Duplicate()
    {
        if (!IsAlive)
            return this;

        var lua = Env.Stack;
        Push(lua);
        var copy = new LuaTable(lua, -1);
        lua.Pop();
        return copy;
    }
}
