namespace Hearth;

/// <summary>A Lua function held by C#. A disposed one does nothing.</summary>
public sealed class LuaFunction : LuaHandle
{
    internal LuaFunction(LuaStack lua, int index) : base(lua, index) { }

    /// <summary>Calls the function; a script error throws a <see cref="LuaException"/>.</summary>
    /// <returns>Exactly the values that Lua returned.</returns>
    public object?[] Call(params ReadOnlySpan<object?> arguments) => Call(arguments, []);

    /// <summary>Calls the function and converts each result to the type at its place.</summary>
    public object?[] Call(ReadOnlySpan<object?> arguments, ReadOnlySpan<Type> resultTypes)
    {
        if (!IsAlive)
            return [];

        var lua = Env.Stack;
        lua.Reserve(arguments.Length + 4);
        Push(lua);
        foreach (var argument in arguments)
            lua.Push(argument);
        return lua.CallForResults(arguments.Length, resultTypes);
    }
}
