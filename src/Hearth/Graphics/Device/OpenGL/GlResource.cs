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

    /// <summary>Puts the names of all its device objects into the trash. Also called on the garbage collector's thread.</summary>
    protected abstract void Release();
}
