namespace Hearth;

/// <summary>The C# objects that scripts hold. Each is one and the same Lua value as long as a script has it.</summary>
/// <remarks>
/// Which ones Lua has dropped is seen once after each of its collections: a finalizer for every value would make Lua
/// keep them much longer, and with them the objects.
/// </remarks>
internal sealed class ScriptObjects
{
    /// <summary>Each Lua value has a number of its own, which is never used again.</summary>
    private readonly Dictionary<long, object> _objects = [];
    private readonly Dictionary<object, long> _numbers = new(ReferenceEqualityComparer.Instance);

    /// <summary>The Lua values by number, held weakly.</summary>
    private readonly int _values;
    private readonly int _sentinelTable;
    private long _lastNumber;
    private bool _collected;

    public ScriptObjects(LuaStack lua)
    {
        lua.NewTable();
        lua.NewTable();
        lua.Push("v");
        lua.SetField("__mode");
        lua.SetMetatable();
        _values = lua.TakeReference();

        lua.NewTable();
        lua.PushUnguarded(OnCollected);
        lua.SetField("__gc");
        _sentinelTable = lua.TakeReference();
        OnCollected(lua);
    }

    public int Count => _objects.Count;

    public void Push(LuaStack lua, object value)
    {
        if (_collected)
            DropCollected(lua);
        if (_numbers.TryGetValue(value, out var known) && PushKnown(lua, known))
            return;

        var metatable = lua.Env.MetatableOf(value);
        var number = ++_lastNumber;
        lua.NewObject(number, metatable);
        lua.PushReference(_values);
        lua.PushCopy(-2);
        lua.SetElement(number);
        lua.Pop();
        _objects[number] = value;
        _numbers[value] = number;
    }

    /// <summary>None for a value that a script's finalizer has kept beyond its end.</summary>
    public object? Get(long number) => _objects.GetValueOrDefault(number);

    /// <summary>Lets go of the objects whose Lua values are gone.</summary>
    public void DropCollected(LuaStack lua)
    {
        _collected = false;
        lua.PushReference(_values);
        foreach (var (number, value) in _objects)
        {
            if (lua.GetElement(-1, number) == LuaKind.Nil)
            {
                _objects.Remove(number);
                if (_numbers.GetValueOrDefault(value) == number)
                    _numbers.Remove(value);
            }

            lua.Pop();
        }

        lua.Pop();
    }

    private bool PushKnown(LuaStack lua, long number)
    {
        lua.PushReference(_values);
        if (lua.GetElement(-1, number) == LuaKind.Object)
        {
            lua.RemoveBelow();
            return true;
        }

        lua.Pop(2);
        return false;
    }

    /// <summary>Finalizer of a value that nobody holds: Lua calls it at the end of each collection.</summary>
    private int OnCollected(LuaStack lua)
    {
        _collected = true;
        if (!lua.Env.IsClosed)
        {
            lua.NewObject(0, _sentinelTable);
            lua.Pop();
        }

        return 0;
    }
}
