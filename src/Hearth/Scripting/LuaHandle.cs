namespace Hearth;

/// <summary>Keeps one Lua value alive for C#; each holder has a handle of its own and disposes only that.</summary>
public abstract class LuaHandle : IDisposable, IEquatable<LuaHandle>
{
    private readonly int _reference;

    /// <summary>Where the value lies, which tells it from all others as long as it lives.</summary>
    private readonly nint _address;
    private bool _disposed;

    /// <summary>Holds the value at that place of the stack.</summary>
    internal LuaHandle(LuaStack lua, int index)
    {
        Env = lua.Env;
        Env.FreeReleased();
        lua.Reserve(2);
        _address = lua.Address(index);
        lua.PushCopy(index);
        _reference = lua.TakeReference();
    }

    ~LuaHandle() => Env?.ReleaseLater(_reference);

    /// <summary>False once it is disposed or its state has ended.</summary>
    public bool IsAlive => !_disposed && !Env.IsClosed;

    internal LuaEnv Env { get; }

    public void Dispose()
    {
        if (_disposed)
            return;

        if (!Env.IsClosed)
            Env.Stack.DropReference(_reference);
        _disposed = true;
        GC.SuppressFinalize(this);
    }

    /// <summary>Two handles are equal when they hold the same Lua value.</summary>
    public bool Equals(LuaHandle? other) =>
        ReferenceEquals(this, other)
        || other != null && IsAlive && other.IsAlive && Env == other.Env && _address == other._address;

    public override bool Equals(object? other) => Equals(other as LuaHandle);

    public override int GetHashCode() => _address.GetHashCode();

    public override string ToString() => $"{GetType().Name} {_address:x}";

    internal void Push(LuaStack lua)
    {
        if (IsAlive)
            lua.PushReference(_reference);
        else
            lua.PushNil();
    }
}
