using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;
using static Hearth.LuaNative;

namespace Hearth;

/// <summary>One Lua state on the main thread, with the classes that its scripts may use.</summary>
/// <remarks>A Lua error is a jump that would break C# frames. So C# calls Lua only by protected calls, and C# functions
/// catch all exceptions and return a mark, for which the host's Lua code raises the error.</remarks>
[ScriptHidden]
public sealed unsafe partial class LuaEnv : IDisposable
{
    private const int CollectAll = 2;
    private const int CountKilobytes = 3;

    private readonly nint _main;
    private readonly GCHandle _self;
    private readonly List<ScriptFunction> _functions = [];
    private readonly ConcurrentQueue<int> _released = new();

    /// <summary>The state that is running: the main one or a coroutine.</summary>
    private nint _current;

    /// <summary>Calls from Lua to C# that have not returned yet.</summary>
    private int _callsFromLua;
    private bool _isFreed;
    private LuaTable? _global;

    public LuaEnv(ScriptClasses? classes = null)
    {
        _main = _current = luaL_newstate();
        _self = GCHandle.Alloc(this);
        Home(_main) = GCHandle.ToIntPtr(_self);
        luaL_openlibs(_main);
        RunHostCode();
        Classes = classes ?? new ScriptClasses();
        Objects = new ScriptObjects(Stack);
        PublishClasses();
    }

    /// <summary>The table of global names.</summary>
    public LuaTable Global
    {
        get
        {
            if (_global is { IsAlive: true } || IsClosed)
                return _global!;

            var lua = Stack;
            lua.PushGlobals();
            _global = new LuaTable(lua, -1);
            lua.Pop();
            return _global;
        }
    }

    /// <summary>Memory used by the state, in kilobytes.</summary>
    public int Memroy => IsClosed ? 0 : lua_gc(_main, CountKilobytes, 0);

    /// <summary>Finds the bytes of a module for "require"; gives null for an unknown one.</summary>
    public Func<string, byte[]?>? ModuleLoader { get; set; }

    public bool IsClosed { get; private set; }

    internal LuaStack Stack => new(this, _current);

    internal ScriptClasses Classes { get; }

    internal ScriptObjects Objects { get; }

    /// <summary>Runs a chunk, as text or compiled; its name appears in error messages.</summary>
    /// <remarks>Lua does not check compiled chunks, so accept them only from the operator.</remarks>
    /// <returns>All values that the chunk returned.</returns>
    public object?[] DoBytes(ReadOnlySpan<byte> chunk, string chunkName)
    {
        if (IsClosed)
            return [];

        var lua = Stack;
        lua.Load(chunk, chunkName);
        return lua.CallForResults(0, []);
    }

    public object?[] DoString(string text, string chunkName) => DoBytes(Encoding.UTF8.GetBytes(text), chunkName);

    /// <summary>Offers a module made of C# functions to "require".</summary>
    public void AddModule(string name, IReadOnlyDictionary<string, ScriptFunction> functions)
    {
        var lua = Stack;
        lua.NewTable(0, functions.Count);
        foreach (var (key, function) in functions)
        {
            lua.PushGuarded(function);
            lua.SetField(key);
        }

        using var module = new LuaTable(lua, -1);
        lua.Pop();
        using var package = Global.Get<LuaTable>("package");
        using var loaded = package?.Get<LuaTable>("loaded");
        loaded?.Set(name, module);
    }

    /// <summary>The call stack of a state, which is the main one or a coroutine.</summary>
    public static string Traceback(nint state)
    {
        luaL_traceback(state, state, null, 0);
        var lua = new LuaStack(From(state), state);
        var text = lua.Text(-1);
        lua.Pop();
        return text;
    }

    /// <summary>The call stack of the running state.</summary>
    public string Traceback() => IsClosed ? "" : Traceback(_current);

    /// <summary>Frees values that C# has released, then collects Lua's garbage.</summary>
    public void CollectGarbage()
    {
        if (IsClosed)
            return;

        FreeReleased();
        lua_gc(_current, CollectAll, 0);
        Objects.DropCollected(Stack);
    }

    /// <summary>Ends the state; its handles become dead but harmless.</summary>
    /// <remarks>Even a script may call this: the state is freed once its last running function has returned.</remarks>
    public void Dispose()
    {
        IsClosed = true;
        FreeWhenClosed();
    }

    internal void FreeWhenClosed()
    {
        if (!IsClosed || _isFreed || _callsFromLua > 0)
            return;

        _isFreed = true;
        lua_close(_main);
        _self.Free();
    }

    /// <summary>Called by the garbage collector's thread; the main thread frees the reference later.</summary>
    internal void ReleaseLater(int reference) => _released.Enqueue(reference);

    internal void FreeReleased()
    {
        while (_released.TryDequeue(out var reference))
            Stack.DropReference(reference);
    }
}
