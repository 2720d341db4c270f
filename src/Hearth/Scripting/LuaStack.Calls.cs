using System.Text;
using static Hearth.LuaNative;

namespace Hearth;

public readonly unsafe partial struct LuaStack
{
    internal nint Address(int index) => lua_topointer(_state, index);

    /// <summary>Pops the top value and stores it under a number, until <see cref="DropReference"/>.</summary>
    internal int TakeReference() => luaL_ref(_state, Registry);

    internal void DropReference(int reference) => luaL_unref(_state, Registry, reference);

    internal LuaKind PushReference(int reference) => lua_rawgeti(_state, Registry, reference);

    /// <summary>Pushes a chunk as a function. The chunk may be text or compiled.</summary>
    internal void Load(ReadOnlySpan<byte> chunk, string name)
    {
        // After "@", Lua treats the name as a file's and shows it unchanged.
        fixed (byte* start = chunk, title = Encoding.UTF8.GetBytes("@" + name + "\0"))
        {
            if (luaL_loadbufferx(_state, start, chunk.Length, title, null) == 0)
                return;
        }

        var message = Text(-1);
        Pop();
        throw new LuaException(message);
    }

    /// <summary>Pushes a C# function that returns failures as a mark and a text.</summary>
    internal void PushUnguarded(ScriptFunction function)
    {
        lua_pushinteger(_state, Env.Number(function));
        lua_pushcclosure(_state, &LuaEnv.Enter, 1);
    }

    /// <summary>Pushes a C# function that raises failures as Lua errors.</summary>
    internal void PushGuarded(ScriptFunction function)
    {
        PushReference(Env.Host.Guard);
        PushUnguarded(function);
        Call(1, 1);
    }

    /// <summary>Calls the function below its arguments, and replaces both by the results.</summary>
    internal void Call(int arguments, int results)
    {
        var function = Count - arguments;
        PushReference(Env.Host.Explain);
        lua_rotate(_state, function, 1);
        var failure = lua_pcallk(_state, arguments, results, function, 0, 0);
        lua_rotate(_state, function, -1);
        Pop();
        if (failure == 0)
            return;

        var message = Text(-1);
        Pop();
        throw new LuaException(message);
    }

    /// <summary>Calls the function below its arguments and pops all results, each converted to the type at its place.</summary>
    internal object?[] CallForResults(int arguments, ReadOnlySpan<Type> types)
    {
        var first = Count - arguments;
        try
        {
            Call(arguments, MultipleResults);
            return ReadResults(first, types);
        }
        finally
        {
            lua_settop(_state, first - 1);
            Env.FreeWhenClosed();
        }
    }

    private object?[] ReadResults(int first, ReadOnlySpan<Type> types)
    {
        var count = Count - first + 1;
        if (count == 0)
            return [];

        var results = new object?[count];
        for (var i = 0; i < count; i++)
            results[i] = i < types.Length ? LuaConversion.To(types[i]).Read(this, first + i) : Value(first + i);
        return results;
    }
}
