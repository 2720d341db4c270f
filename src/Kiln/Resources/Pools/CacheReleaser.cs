namespace zr;

/// <summary>Passes every object that a pool drops to the handlers that can destroy it.</summary>
public sealed class CacheReleaser
{
    public delegate void ReleaseCacheHandle(object obj);

    private ReleaseCacheHandle? _handlers;

    public void register_release(ReleaseCacheHandle? handler) => _handlers += handler;

    public void un_register_release(ReleaseCacheHandle? handler) => _handlers -= handler;

    public void release(object obj) => _handlers?.Invoke(obj);

    public void release(List<object> objects) => objects.ForEach(release);
}
