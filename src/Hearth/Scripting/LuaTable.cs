namespace Hearth;

/// <summary>A Lua table in C# hands. A disposed one is empty.</summary>
public sealed class LuaTable : LuaHandle
{
    /// <summary>The field converted to the type; none when it is missing or, for a function, when it holds something else.</summary>
    public T? Get<T>(string key) => throw new NotImplementedException();

    public void Set(string key, object? value) => throw new NotImplementedException();

    public LuaTable Duplicate() => throw new NotImplementedException();
}
