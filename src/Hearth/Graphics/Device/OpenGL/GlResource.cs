namespace Hearth;

/// <summary>Memory on the device, freed when its owner is destroyed or, at the latest, garbage collected.</summary>
internal abstract class GlResource(GlDevice device) : IDisposable
{
    ~GlResource() => Release();

    public GlDevice Device => device;

    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }

    /// <summary>Puts all its names into the device's trash. The garbage collector calls this on another thread.</summary>
    protected abstract void Release();
}
