namespace Hearth;

/// <summary>Keeps one Lua value alive for C#. Each holder has its own handle and disposes only that.</summary>
public abstract class LuaHandle : IDisposable, IEquatable<LuaHandle>
{
    private readonly int _reference;

    /// <summary>Address of the value, which is unique while the value lives.</summary>
    private readonly nint _address;
    private bool _disposed;

    /// <summary>Creates a handle for the value at an index of the stack.</summary>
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

    /// <summary>False once the handle is disposed or its state has ended.</summary>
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

    /// <summary>Two handles are equal while both are alive and hold the same Lua value.</summary>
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
