namespace Hearth;

/// <summary>The C# objects that scripts hold. Each is one and the same Lua value as long as a script has it.</summary>
/// <remarks>
/// Which ones Lua has dropped is seen once after each of its collections: a finalizer for every value would make Lua
/// keep them much longer, and with them the objects.
/// </remarks>
internal sealed class ScriptObjects
{
    /// <summary>A number's low half is its slot; the high half counts the slot's uses, so that no number comes twice.</summary>
    private const long NextUse = 1L << 32;

    /// <summary>Rough C# memory held by a batch of objects. Lua sees only its own few bytes and, unless told, lets tens
    /// of thousands pile up between collections.</summary>
    private const int BatchSize = 64, BatchKilobytes = 16;

    /// <summary>Slots are used again, which keeps this list and Lua's from growing. Lua counts from 1.</summary>
    private readonly List<(long Number, object? Value)> _slots = [default];

    /// <summary>Without vectors and other structures: scripts get them by the thousand, and each is a copy of its own.</summary>
    private readonly Dictionary<object, int> _slotOf = new(ReferenceEqualityComparer.Instance);

    /// <summary>The Lua values by slot, held weakly.</summary>
    private readonly int _values;
    private readonly int _sentinelTable;

    /// <summary>No slot below it is free.</summary>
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

        // The value first: while it is made, Lua may collect, and finalizers may come here.
        ref var number = ref lua.NewObject(lua.Env.MetatableOf(value));
        var slot = TakeSlot(value);
        number = _slots[slot].Number;
        lua.PushReference(_values);
        lua.PushCopy(-2);
        lua.SetElement(slot);
        lua.Pop();
    }

    /// <summary>None for a value that a script's finalizer has kept beyond its end.</summary>
    public object? Get(long number) =>
        (uint)number < _slots.Count && _slots[(int)number] is var slot && slot.Number == number ? slot.Value : null;

    /// <summary>Lets go of the objects whose Lua values are gone.</summary>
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

    /// <summary>Finalizer of a value that nobody holds: Lua calls it at the end of each collection.</summary>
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
