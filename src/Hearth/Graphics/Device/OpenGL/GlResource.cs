namespace Hearth;

/// <summary>Memory on the device. It is freed when its owner is destroyed, or at the latest when the garbage collector finds it.</summary>
internal abstract class GlResource(GlDevice device) : IDisposable
{
    ~GlResource() => Release();

    public GlDevice Device => device;

    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }

    /// <summary>Puts all its names into the device's trash. The collector calls it on another thread.</summary>
    protected abstract void Release();
}
