namespace Hearth;

/// <summary>Components that get one kind of per-frame callback, in the order in which they were enabled.</summary>
/// <remarks>A step visits the components listed when it began: newcomers wait for the next frame, and those removed
/// before their turn are skipped. Others keep their places until the next step.</remarks>
internal sealed class CallbackList(Callback callback)
{
    private const int NoGap = int.MaxValue;

    private readonly List<Component?> _components = [];
    private int _firstGap = NoGap;
    private int _count;

    public void Add(Component component)
    {
        component.PlaceOf(callback) = _components.Count;
        _components.Add(component);
    }

    public void Remove(Component component)
    {
        _components[component.PlaceOf(callback)] = null;
        _firstGap = Math.Min(_firstGap, component.PlaceOf(callback));
    }

    public void BeginStep()
    {
        if (_firstGap != NoGap)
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
        var kept = _firstGap;
        for (var i = kept; i < _components.Count; i++)
        {
            if (_components[i] is not { } component)
                continue;
            component.PlaceOf(callback) = kept;
            _components[kept++] = component;
        }
        _components.RemoveRange(kept, _components.Count - kept);
        _firstGap = NoGap;
    }
}
