using System.Buffers;
using System.Text;
using static Hearth.LuaNative;

namespace Hearth;

/// <summary>A C# function that works on the Lua stack itself.</summary>
/// <returns>How many of the values pushed last are its results.</returns>
public delegate int ScriptFunction(LuaStack lua);

/// <summary>The values that C# and Lua pass each other: arguments stand from 1 on, results are pushed behind them.</summary>
/// <remarks>Negative indices count from the top. Tables are read and written without their metatables.</remarks>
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

    /// <summary>Nil or not there at all.</summary>
    public bool IsNothing(int index) => Kind(index) <= LuaKind.Nil;

    /// <summary>A number that Lua holds as an integer.</summary>
    public bool IsInteger(int index) => lua_isinteger(_state, index) != 0;

    /// <summary>Everything but false and nil.</summary>
    public bool Truth(int index) => lua_toboolean(_state, index) != 0;

    /// <summary>The whole part of a number, or of a text that is one; 0 for anything else.</summary>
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

        // Lua turns the number into a text in its place, so it gets a copy.
        lua_pushvalue(_state, index);
        lua_tolstring(_state, -1, null);
        var text = Encoding.UTF8.GetString(Bytes(-1));
        Pop();
        return text;
    }

    public void PushNil() => lua_pushnil(_state);

    public void Push(bool value) => lua_pushboolean(_state, value ? 1 : 0);

    public void Push(long value) => lua_pushinteger(_state, value);

    /// <summary>A number without fraction goes over as an integer, so that an id reads "3" and not "3.0".</summary>
    public void Push(double value)
    {
        if (IsWhole(value))
            lua_pushinteger(_state, (long)value);
        else
            lua_pushnumber(_state, value);
    }

    /// <summary>Without fraction and within 64 bits.</summary>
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

    /// <summary>Pushes a copy of a value of this stack.</summary>
    public void PushCopy(int index) => lua_pushvalue(_state, index);

    public void Pop(int count = 1) => lua_settop(_state, -count - 1);

    /// <summary>Makes room for that many more values; a function starts with room for 20.</summary>
    public void Reserve(int count)
    {
        if (lua_checkstack(_state, count) == 0)
            throw new LuaException("too many values for the Lua stack");
    }
}
