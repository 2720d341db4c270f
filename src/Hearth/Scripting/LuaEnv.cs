namespace Hearth;

/// <summary>One Lua state on the main thread, with the classes that scripts may reach.</summary>
public sealed class LuaEnv : IDisposable
{
    public LuaTable Global => throw new NotImplementedException();

    /// <summary>Kilobytes that the state holds.</summary>
    public int Memroy => throw new NotImplementedException();

    /// <summary>Gives "require" the bytes of a module, or none.</summary>
    public Func<string, byte[]?>? ModuleLoader { get; set; }

    public object?[] DoString(string text, string chunkName) => throw new NotImplementedException();

    public object?[] DoBytes(byte[] chunk, string chunkName) => throw new NotImplementedException();

    /// <summary>The call stack of a state, this one's main thread or a coroutine.</summary>
    public static string Traceback(nint state) => throw new NotImplementedException();

    public void CollectGarbage() => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
