namespace Hearth;

/// <summary>Keeps one Lua value alive for C#; each holder has a handle of its own and disposes only that.</summary>
public abstract class LuaHandle : IDisposable
{
    public void Dispose() => throw new NotImplementedException();
}
