using System.Text;
using static Hearth.LuaNative;

namespace Hearth;

public readonly unsafe partial struct LuaStack
{
    internal nint Address(int index) => lua_topointer(_state, index);

    /// <summary>Takes the value on top away and keeps it under a number until that is dropped.</summary>
    internal int TakeReference() => luaL_ref(_state, Registry);

    internal void DropReference(int reference) => luaL_unref(_state, Registry, reference);

    internal LuaKind PushReference(int reference) => lua_rawgeti(_state, Registry, reference);

    /// <summary>Pushes a chunk, a text or a compiled one, as a function.</summary>
    internal void Load(ReadOnlySpan<byte> chunk, string name)
    {
        // Behind "@" Lua takes the name for a file and shows it plainly.
        fixed (byte* start = chunk, title = Encoding.UTF8.GetBytes("@" + name + "\0"))
        {
            if (luaL_loadbufferx(_state, start, chunk.Length, title, null) == 0)
                return;
        }

        var message = Text(-1);
        Pop();
        throw new LuaException(message);
    }

    /// <summary>Pushes a C# function whose failures come back as a mark and a text.</summary>
    internal void PushUnguarded(ScriptFunction function)
    {
        lua_pushinteger(_state, Env.Number(function));
        lua_pushcclosure(_state, &LuaEnv.Enter, 1);
    }

    /// <summary>Pushes a C# function whose failures are Lua errors.</summary>
    internal void PushGuarded(ScriptFunction function)
    {
        PushReference(Env.Host.Guard);
        PushUnguarded(function);
        Call(1, 1);
    }

    /// <summary>Calls the function that stands below its arguments; its results take their place.</summary>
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

    /// <summary>The same, taking all results from the stack, each as the type at its place.</summary>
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
