using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Hearth.LuaNative;

namespace Hearth;

public sealed unsafe partial class LuaEnv
{
    /// <summary>Marks a failed C# function; scripts cannot create such a value.</summary>
    private const nint Failed = 1;

    private static readonly byte[] _hostCode = ReadHostCode();

    internal HostFunctions Host { get; private set; }

    /// <summary>References to the functions of the host's Lua code.</summary>
    internal readonly record struct HostFunctions(int Guard, int NewMetatable, int NewPairs, int Explain, int Index, int Keys);

    internal static LuaEnv From(nint state) => (LuaEnv)GCHandle.FromIntPtr(Home(state)).Target!;

    /// <summary>Gives a C# function the number by which Lua calls it.</summary>
    internal int Number(ScriptFunction function)
    {
        _functions.Add(function);
        return _functions.Count - 1;
    }

    /// <summary>Receives all calls from Lua to C#. It must not throw: it returns results, or the failure mark and a text.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    internal static int Enter(nint state)
    {
        var env = From(state);
        var caller = env._current;
        env._current = state;
        env._callsFromLua++;
        var lua = new LuaStack(env, state);
        try
        {
            return env._functions[(int)lua_tointegerx(state, FirstUpvalue, null)](lua);
        }
        catch (Exception failure)
        {
            var cause = failure is TargetInvocationException { InnerException: { } inner } ? inner : failure;
            lua_settop(state, 0);
            lua_pushlightuserdata(state, Failed);
            lua.Push(cause is LuaException ? cause.Message : "c# exception:" + cause.Message);
            return 2;
        }
        finally
        {
            env._callsFromLua--;
            env._current = caller;
        }
    }

    private void RunHostCode()
    {
        var lua = Stack;
        lua.Load(_hostCode, "Host.lua");
        lua_pushlightuserdata(_main, Failed);
        lua.PushUnguarded(FindModule);
        lua.PushUnguarded(WarnOfMissing);
        lua.Call(3, 6);
        var keys = lua.TakeReference();
        var index = lua.TakeReference();
        var explain = lua.TakeReference();
        var pairs = lua.TakeReference();
        var metatable = lua.TakeReference();
        Host = new HostFunctions(lua.TakeReference(), metatable, pairs, explain, index, keys);
    }

    /// <summary>Loads a module for "require"; returns nothing for an unknown one.</summary>
    private int FindModule(LuaStack lua)
    {
        var name = lua.Text(1);
        if (ModuleLoader?.Invoke(name) is not { } chunk)
            return 0;

        lua.Load(chunk, name);
        return 1;
    }

    /// <summary>Tells of a member that a class lacks: once, since scripts may ask on purpose, and get nil.</summary>
    private static int WarnOfMissing(LuaStack lua)
    {
        var (value, name, place) = (lua.Object(1), lua.Text(2), lua.Text(3));
        Log.Warning($"{place}: {(value as Type ?? value?.GetType())?.Name} has no member {name} for scripts");
        return 0;
    }

    /// <summary>The pointer that Lua stores in front of each state, even for coroutines.</summary>
    private static ref nint Home(nint state) => ref *((nint*)state - 1);

    private static byte[] ReadHostCode()
    {
        using var file = typeof(LuaEnv).Assembly.GetManifestResourceStream("Host.lua")!;
        var code = new byte[file.Length];
        file.ReadExactly(code);
        return code;
    }
}
