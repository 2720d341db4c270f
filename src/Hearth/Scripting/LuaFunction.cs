namespace Hearth;

/// <summary>A Lua function in C# hands. A disposed one does nothing.</summary>
public sealed class LuaFunction : LuaHandle
{
    /// <summary>Calls it; a script error comes as a <see cref="LuaException"/>.</summary>
    /// <returns>Exactly the values that Lua returned.</returns>
    public object?[] Call(params object?[] arguments) => throw new NotImplementedException();

    /// <summary>The same with each result converted to the type at its place.</summary>
    public object?[] Call(object?[] arguments, Type[] resultTypes) => throw new NotImplementedException();

    public LuaFunction Duplicate() => throw new NotImplementedException();
}
