namespace Hearth;

/// <summary>Memory on the device. It is given back when its owner is destroyed, or else when the owner is collected.</summary>
internal abstract class GlResource(GlDevice device) : IDisposable
{
    ~GlResource() => Release();

    public GlDevice Device => device;

    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }

    /// <summary>Puts all names into the device's trash, from any thread.</summary>
    protected abstract void Release();
}
