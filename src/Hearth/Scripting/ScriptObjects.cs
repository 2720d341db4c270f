using static Hearth.LuaNative;

namespace Hearth;

/// <summary>The C# objects that scripts hold. Each is one and the same Lua value as long as a script has it.</summary>
internal sealed class ScriptObjects
{
    private readonly Dictionary<object, int> _places = new(ReferenceEqualityComparer.Instance);
    private readonly List<Entry> _entries = [];
    private readonly Stack<int> _free = [];
    private readonly int _values;

    public ScriptObjects(LuaStack lua)
    {
        // Weak, so that it finds the Lua value of an object without keeping it.
        lua.NewTable();
        lua.NewTable();
        lua.Push("v");
        lua.SetField("__mode");
        lua.SetMetatable();
        _values = lua.TakeReference();
    }

    /// <summary>An object and how many Lua values it has: one, and dropped ones that Lua has yet to release.</summary>
    private record struct Entry(object? Value, int Uses);

    public int Count => _places.Count;

    public void Push(LuaStack lua, object value)
    {
        if (_places.TryGetValue(value, out var place) && PushKnown(lua, place))
            return;

        var metatable = lua.Env.MetatableOf(value);
        place = Keep(value);
        lua.NewObject(place);
        lua.PushReference(metatable);
        lua.SetMetatable();
        lua.PushReference(_values);
        lua.PushCopy(-2);
        lua.SetElement(place);
        lua.Pop();
    }

    public object? Get(int place) => place >= 0 ? _entries[place].Value : null;

    /// <summary>Lua has dropped one of the object's values.</summary>
    public void Release(int place)
    {
        var (value, uses) = _entries[place];
        if (uses > 1)
        {
            _entries[place] = new Entry(value, uses - 1);
            return;
        }

        _places.Remove(value!);
        _entries[place] = default;
        _free.Push(place);
    }

    private bool PushKnown(LuaStack lua, int place)
    {
        lua.PushReference(_values);
        if (lua.GetElement(-1, place) == LuaKind.Object)
        {
            lua.RemoveBelow();
            return true;
        }

        lua.Pop(2);
        return false;
    }

    private int Keep(object value)
    {
        if (!_places.TryGetValue(value, out var place))
        {
            if (!_free.TryPop(out place))
            {
                place = _entries.Count;
                _entries.Add(default);
            }

            _places[value] = place;
        }

        _entries[place] = new Entry(value, _entries[place].Uses + 1);
        return place;
    }
}
