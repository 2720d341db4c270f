using System.Buffers;
using System.Text;
using static Hearth.LuaNative;

namespace Hearth;

/// <summary>A C# function that works on the Lua stack itself.</summary>
/// <returns>The number of results, which are the last values pushed.</returns>
public delegate int ScriptFunction(LuaStack lua);

/// <summary>The stack on which C# and Lua exchange values: arguments start at 1, and results are pushed after them.</summary>
/// <remarks>Negative indices count from the top. Tables are accessed without their metatables.</remarks>
public readonly unsafe partial struct LuaStack
{
    private const int ShortText = 512;

    private readonly nint _state;

    internal LuaStack(LuaEnv env, nint state)
    {
        Env = env;
        _state = state;
    }

    internal LuaEnv Env { get; }

    public int Count => lua_gettop(_state);

    public LuaKind Kind(int index) => lua_type(_state, index);

    /// <summary>Whether a value is nil or missing.</summary>
    public bool IsNothing(int index) => Kind(index) <= LuaKind.Nil;

    /// <summary>Whether a value is a number that Lua stores as an integer.</summary>
    public bool IsInteger(int index) => lua_isinteger(_state, index) != 0;

    /// <summary>True for everything except false and nil.</summary>
    public bool Truth(int index) => lua_toboolean(_state, index) != 0;

    /// <summary>The integer part of a number, or of a text with a number; 0 for anything else.</summary>
    public long Integer(int index)
    {
        int whole;
        var value = lua_tointegerx(_state, index, &whole);
        return whole != 0 ? value : (long)Number(index);
    }

    public double Number(int index) => lua_tonumberx(_state, index, null);

    /// <summary>The bytes of a text, valid while it is on the stack; empty for anything else.</summary>
    public ReadOnlySpan<byte> Bytes(int index)
    {
        if (Kind(index) != LuaKind.Text)
            return default;

        nint length;
        var text = lua_tolstring(_state, index, &length);
        return new ReadOnlySpan<byte>(text, checked((int)length));
    }

    /// <summary>A text, or a number in Lua's own notation; empty for anything else.</summary>
    public string Text(int index)
    {
        if (Kind(index) != LuaKind.Number)
            return Encoding.UTF8.GetString(Bytes(index));

        // Lua would convert the number itself to a text, so it gets a copy.
        lua_pushvalue(_state, index);
        lua_tolstring(_state, -1, null);
        var text = Encoding.UTF8.GetString(Bytes(-1));
        Pop();
        return text;
    }

    public void PushNil() => lua_pushnil(_state);

    public void Push(bool value) => lua_pushboolean(_state, value ? 1 : 0);

    public void Push(long value) => lua_pushinteger(_state, value);

    /// <summary>Pushes a number; without a fraction it becomes an integer, so that an id reads "3" and not "3.0".</summary>
    public void Push(double value)
    {
        if (IsWhole(value))
            lua_pushinteger(_state, (long)value);
        else
            lua_pushnumber(_state, value);
    }

    /// <summary>Whether a number has no fraction and fits into 64 bits.</summary>
    internal static bool IsWhole(double value) => value is >= long.MinValue and < -(double)long.MinValue && value == (long)value;

    public void Push(ReadOnlySpan<byte> bytes)
    {
        fixed (byte* start = bytes)
            lua_pushlstring(_state, start, bytes.Length);
    }

    public void Push(string? text)
    {
        if (text == null)
        {
            PushNil();
            return;
        }

        var size = Encoding.UTF8.GetMaxByteCount(text.Length);
        var rented = size > ShortText ? ArrayPool<byte>.Shared.Rent(size) : null;
        var buffer = rented ?? stackalloc byte[ShortText];
        Push(buffer[..Encoding.UTF8.GetBytes(text, buffer)]);
        if (rented != null)
            ArrayPool<byte>.Shared.Return(rented);
    }

    /// <summary>Pushes a copy of a value on this stack.</summary>
    public void PushCopy(int index) => lua_pushvalue(_state, index);

    public void Pop(int count = 1) => lua_settop(_state, -count - 1);

    /// <summary>Makes room for this many more values; a function starts with room for 20.</summary>
    public void Reserve(int count)
    {
        if (lua_checkstack(_state, count) == 0)
            throw new LuaException("too many values for the Lua stack");
    }
}
