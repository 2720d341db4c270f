using static Hearth.LuaNative;

namespace Hearth;

public readonly unsafe partial struct LuaStack
{
    /// <summary>The C# object behind a Lua value, or null.</summary>
    public object? Object(int index) =>
        Kind(index) == LuaKind.Object ? Env.Objects.Get(*(long*)lua_touserdata(_state, index)) : null;

    /// <summary>Converts a value to the closest C# type; a number becomes an int, else a long, else a double.</summary>
    public object? Value(int index) => Kind(index) switch
    {
        LuaKind.Boolean => Truth(index),
        LuaKind.Number => AnyNumber(index),
        LuaKind.Text => Text(index),
        LuaKind.Table => new LuaTable(this, index),
        LuaKind.Function => new LuaFunction(this, index),
        LuaKind.Object => Object(index),
        _ => null,
    };

    /// <summary>Pushes a value in the form that scripts expect. For example, an enumeration becomes a number, and a byte array a text.</summary>
    public void Push(object? value)
    {
        switch (value)
        {
            case null: PushNil(); break;
            case string text: Push(text); break;
            case bool truth: Push(truth); break;
            case int number: Push((long)number); break;
            case uint number: Push((long)number); break;
            case long number: Push(number); break;
            case ulong bits: Push((long)bits); break;
            case float number: Push((double)number); break;
            case double number: Push(number); break;
            case decimal number: Push((double)number); break;
            case byte[] bytes: Push(bytes.AsSpan()); break;
            case LuaHandle handle: handle.Push(this); break;
            case Delegate { Target: LuaCallback callback }: callback.Function.Push(this); break;
            case Enum or byte or sbyte or short or ushort: Push(((IConvertible)value).ToInt64(null)); break;
            default: Env.Objects.Push(this, value); break;
        }
    }

    /// <summary>Pushes a new Lua value for a C# object.</summary>
    /// <returns>The place for the object's number; 0 means no object.</returns>
    internal ref long NewObject(int metatable)
    {
        ref var number = ref *(long*)lua_newuserdatauv(_state, sizeof(long), 0);
        number = 0;
        PushReference(metatable);
        SetMetatable();
        return ref number;
    }

    /// <summary>Makes Lua's collector act as if scripts had allocated this much.</summary>
    internal void CountTowardsCollection(int kilobytes)
    {
        const int Step = 5;
        lua_gc(_state, Step, kilobytes);
    }

    private object AnyNumber(int index)
    {
        if (!IsInteger(index) && !IsWhole(Number(index)))
            return Number(index);

        var whole = Integer(index);
        return whole == (int)whole ? (object)(int)whole : whole;
    }
}
