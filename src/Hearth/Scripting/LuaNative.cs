/*
 * Binds Lua's C interface, through which LuaEnv and LuaStack do their work. Each call takes a
 * state, and values travel over that state's stack: callers push operands, call a function that
 * consumes them, then read the results by index. Failures come back as return codes, which the
 * callers turn into a LuaException. The first group of imports makes a normal transition to native
 * code, the last group skips it, and lua_gc picks between two signatures of one export.
 */
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>The C functions of Lua 5.4 that the host uses, taken from KeraLua's native library.</summary>
/// <remarks>Called directly, since KeraLua's own class copies every text through an array. None of these functions may
/// raise a Lua error here, because its jump would cross C# frames; so tables are accessed without metamethods.
/// Functions marked to skip the transition neither allocate nor call back.</remarks>
internal static unsafe partial class LuaNative
{
    private const string Library = "lua54";

    /// <summary>
    /// This is a pseudo-index, not a stack position, so LuaStack.Absolute leaves it unchanged.
    /// Bound values lie just beyond it: the first is at -1001001.
    /// </summary>
    public const int Registry = -1001000;
    /// <summary>
    /// With this count lua_pcallk keeps whatever the function returned, so ReadResults must count:
    /// a function at 3 and a top of 5 afterwards mean 3 results.
    /// </summary>
    public const int MultipleResults = -1;

    /// <summary>Index of the table of global names in the registry.</summary>
    public const int GlobalNames = 2;

    /// <summary>Index at which a C function finds the first value bound to it.</summary>
    public const int FirstUpvalue = Registry - 1;

    private static readonly bool _takesListsFromStack = OperatingSystem.IsMacOS() && RuntimeInformation.ProcessArchitecture == Architecture.Arm64;

    /// <summary>Calls lua_gc, whose last argument belongs to a variable list. Apple's processors expect those on the
    /// stack, which begins after eight arguments.</summary>
    public static int lua_gc(nint state, int what, int argument) => _takesListsFromStack
        ? lua_gc_on_stack(state, what, 0, 0, 0, 0, 0, 0, argument)
        : lua_gc_in_registers(state, what, argument);

    [LibraryImport(Library)] public static partial nint luaL_newstate();
    [LibraryImport(Library)] public static partial void luaL_openlibs(nint state);
    [LibraryImport(Library)] public static partial void lua_close(nint state);
    [LibraryImport(Library)] public static partial int lua_checkstack(nint state, int count);
    /// <summary>
    /// Pushes the compiled function and returns 0, or pushes a message and returns another code.
    /// The name must end in a zero byte, and a null mode accepts both text and compiled chunks.
    /// </summary>
    [LibraryImport(Library)] public static partial int luaL_loadbufferx(nint state, byte* chunk, nint size, byte* name, byte* mode);
    /// <summary>
    /// The handler is a stack position that must stay below the function. For 2 arguments and a top
    /// of 3, LuaStack.Call moves the handler to 1 and the function to 2. On failure one message
    /// replaces the function and its arguments.
    /// </summary>
    [LibraryImport(Library)]
    public static partial int lua_pcallk(nint state, int arguments, int results, int handler, nint context, nint continuation);
    [LibraryImport(Library)] public static partial void luaL_traceback(nint state, nint about, byte* message, int level);

    [LibraryImport(Library)] public static partial void lua_createtable(nint state, int list, int fields);
    /// <summary>
    /// The block is not cleared, so NewObject writes 0 before it attaches the metatable.
    /// </summary>
    [LibraryImport(Library)] public static partial void* lua_newuserdatauv(nint state, nint size, int values);
    /// <summary>
    /// Pops the given count of values and binds them to the function; Enter reads its number back
    /// from there.
    /// </summary>
    [LibraryImport(Library)] public static partial void lua_pushcclosure(nint state, delegate* unmanaged[Cdecl]<nint, int> function, int values);
    [LibraryImport(Library)] public static partial byte* lua_pushlstring(nint state, byte* text, nint length);
    /// <summary>
    /// Turns a number on the stack into a text in place, which can allocate. The pointer holds only
    /// while the value stays on the stack.
    /// </summary>
    [LibraryImport(Library)] public static partial byte* lua_tolstring(nint state, int index, nint* length);
    [LibraryImport(Library)] public static partial void lua_rawset(nint state, int table);
    [LibraryImport(Library)] public static partial void lua_rawseti(nint state, int table, long key);
    [LibraryImport(Library)] public static partial int lua_setmetatable(nint state, int index);
    [LibraryImport(Library)] public static partial int luaL_ref(nint state, int table);
    [LibraryImport(Library)] public static partial void luaL_unref(nint state, int table, int reference);

    [LibraryImport(Library, EntryPoint = nameof(lua_gc))]
    private static partial int lua_gc_in_registers(nint state, int what, int argument);
    /// <summary>
    /// The state, the option and six unused values fill eight registers, so the argument comes
    /// ninth and lands on the stack. Each filler is needed for that.
    /// </summary>
    [LibraryImport(Library, EntryPoint = nameof(lua_gc))]
    private static partial int lua_gc_on_stack(
        nint state, int what, nint unused2, nint unused3, nint unused4, nint unused5, nint unused6, nint unused7, int argument);

    /// <summary>
    /// Garbage collection in .NET must wait while such a call runs, so only short functions that
    /// cannot reach Enter belong in this group.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition] public static partial int lua_gettop(nint state);
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_settop(nint state, int index);
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_pushvalue(nint state, int index);
    /// <summary>
    /// A count of 1 moves the top value down to the index, so a, b, c from index 1 becomes c, a, b;
    /// -1 undoes it.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_rotate(nint state, int index, int count);
    [LibraryImport(Library), SuppressGCTransition] public static partial LuaKind lua_type(nint state, int index);
    [LibraryImport(Library), SuppressGCTransition] public static partial int lua_isinteger(nint state, int index);
    /// <summary>
    /// Gives 0 and clears the flag when there is no exact integer, as for 2.5; LuaStack.Integer
    /// then truncates the double to 2.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition] public static partial long lua_tointegerx(nint state, int index, int* isNumber);
    [LibraryImport(Library), SuppressGCTransition] public static partial double lua_tonumberx(nint state, int index, int* isNumber);
    [LibraryImport(Library), SuppressGCTransition] public static partial int lua_toboolean(nint state, int index);
    [LibraryImport(Library), SuppressGCTransition] public static partial void* lua_touserdata(nint state, int index);
    [LibraryImport(Library), SuppressGCTransition] public static partial nint lua_topointer(nint state, int index);
    [LibraryImport(Library), SuppressGCTransition] public static partial ulong lua_rawlen(nint state, int index);
    [LibraryImport(Library), SuppressGCTransition] public static partial LuaKind lua_rawget(nint state, int table);
    [LibraryImport(Library), SuppressGCTransition] public static partial LuaKind lua_rawgeti(nint state, int table, long key);
    /// <summary>
    /// The push functions do not check for room, so longer sequences need LuaStack.Reserve first.
    /// </summary>
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_pushnil(nint state);
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_pushboolean(nint state, int value);
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_pushinteger(nint state, long value);
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_pushnumber(nint state, double value);
    [LibraryImport(Library), SuppressGCTransition] public static partial void lua_pushlightuserdata(nint state, nint value);
}

/// <summary>Type of a Lua value.</summary>
public enum LuaKind
{
    /// <summary>
    /// The numbers must match those lua_type returns. None means an index past the top, and
    /// IsNothing relies on it sorting below Nil.
    /// </summary>
    None = -1,
    Nil = 0,
    Boolean = 1,
    /// <summary>
    /// A bare pointer from lua_pushlightuserdata, unlike Object, which is a block that Lua
    /// allocates and collects.
    /// </summary>
    Mark = 2,
    Number = 3,
    Text = 4,
    Table = 5,
    Function = 6,
    Object = 7,
    Thread = 8,
}
