namespace Hearth;

/// <summary>Components that get one kind of per-frame callback, in the order in which they were enabled.</summary>
/// <remarks>A step visits the components listed when it began: newcomers wait for the next frame, and those removed
/// before their turn are skipped. Removed components leave gaps, which are closed many at a time.</remarks>
internal sealed class CallbackList(Callback callback)
{
    /// <summary>Gaps are closed once more than one place in this many is a gap.</summary>
    private const int PlacesPerGap = 4;

    private readonly List<Component?> _components = [];
    private int _gaps;
    private int _count;

    public void Add(Component component)
    {
        component.PlaceOf(callback) = _components.Count;
        _components.Add(component);
    }

    public void Remove(Component component)
    {
        _components[component.PlaceOf(callback)] = null;
        _gaps++;
    }

    public void BeginStep()
    {
        if (_gaps > _components.Count / PlacesPerGap)
            CloseGaps();
        _count = _components.Count;
    }

    public void Run()
    {
        for (var i = 0; i < _count; i++)
        {
            if (i + Prefetch.Lead < _count)
                Prefetch.Of(_components[i + Prefetch.Lead]);
            _components[i]?.Call(callback);
        }
    }

    private void CloseGaps()
    {
        var kept = 0;
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is not { } component)
                continue;
            component.PlaceOf(callback) = kept;
            _components[kept++] = component;
        }
        _components.RemoveRange(kept, _components.Count - kept);
        _gaps = 0;
    }
}
