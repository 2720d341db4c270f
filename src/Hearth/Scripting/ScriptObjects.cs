namespace Hearth;

/// <summary>The C# objects that scripts hold. Each object, unless it is a struct, has a single Lua value while any script holds it.</summary>
/// <remarks>Objects that Lua has dropped are found after each of its collections. A finalizer for every value would
/// make Lua keep the values, and so the objects, much longer.</remarks>
internal sealed class ScriptObjects
{
    /// <summary>A number's low half is its slot; the high half counts the slot's uses, so that numbers never repeat.</summary>
    private const long NextUse = 1L << 32;

    /// <summary>Rough C# memory held by a batch of objects. Lua sees only its own few bytes and, unless told, lets tens
    /// of thousands pile up between collections.</summary>
    private const int BatchSize = 64, BatchKilobytes = 16;

    /// <summary>Slots by index, starting at 1 as in Lua. They are reused, so that this list and Lua's do not grow.</summary>
    private readonly List<(long Number, object? Value)> _slots = [default];

    /// <summary>Slots by object. Leaves out structs such as vectors: scripts get thousands of them, and each is a separate copy.</summary>
    private readonly Dictionary<object, int> _slotOf = new(ReferenceEqualityComparer.Instance);

    /// <summary>The Lua values by slot, held weakly.</summary>
    private readonly int _values;
    private readonly int _sentinelTable;

    /// <summary>All slots below this one are taken.</summary>
    private int _nextSlot = 1;
    private uint _made;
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

    public void Push(LuaStack lua, object value)
    {
        if (_collected)
            DropCollected(lua);
        if (value is not ValueType && _slotOf.TryGetValue(value, out var known) && PushKnown(lua, known))
            return;

        if (++_made % BatchSize == 0)
            lua.CountTowardsCollection(BatchKilobytes);

        // The Lua value comes first: while creating it, Lua may collect garbage, and finalizers may call this method.
        ref var number = ref lua.NewObject(lua.Env.MetatableOf(value));
        var slot = TakeSlot(value);
        number = _slots[slot].Number;
        lua.PushReference(_values);
        lua.PushCopy(-2);
        lua.SetElement(slot);
        lua.Pop();
    }

    /// <summary>Finds an object; null if it was released already, although a script's finalizer still uses its Lua value.</summary>
    public object? Get(long number) =>
        (uint)number < _slots.Count && _slots[(int)number] is var slot && slot.Number == number ? slot.Value : null;

    /// <summary>Releases the objects whose Lua values were collected.</summary>
    public void DropCollected(LuaStack lua)
    {
        _collected = false;
        lua.PushReference(_values);
        for (var slot = 1; slot < _slots.Count; slot++)
        {
            if (_slots[slot].Value is not { } value)
                continue;
            if (lua.GetElement(-1, slot) == LuaKind.Nil)
                FreeSlot(slot, value);
            lua.Pop();
        }

        lua.Pop();
    }

    private int TakeSlot(object value)
    {
        while (_nextSlot < _slots.Count && _slots[_nextSlot].Value is not null)
            _nextSlot++;
        var slot = _nextSlot;
        if (slot == _slots.Count)
            _slots.Add((slot, null));

        _slots[slot] = (_slots[slot].Number + NextUse, value);
        if (value is not ValueType)
            _slotOf[value] = slot;
        return slot;
    }

    private void FreeSlot(int slot, object value)
    {
        _slots[slot] = (_slots[slot].Number, null);
        _nextSlot = Math.Min(_nextSlot, slot);
        if (value is not ValueType && _slotOf.GetValueOrDefault(value) == slot)
            _slotOf.Remove(value);
    }

    private bool PushKnown(LuaStack lua, int slot)
    {
        lua.PushReference(_values);
        if (lua.GetElement(-1, slot) == LuaKind.Object)
        {
            lua.RemoveBelow();
            return true;
        }

        lua.Pop(2);
        return false;
    }

    /// <summary>Finalizer of an unused value, which Lua calls at the end of each collection.</summary>
    private int OnCollected(LuaStack lua)
    {
        _collected = true;
        if (!lua.Env.IsClosed)
        {
            lua.NewObject(_sentinelTable);
            lua.Pop();
        }

        return 0;
    }
}
