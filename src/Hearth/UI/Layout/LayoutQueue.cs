namespace Hearth;

/// <summary>Rebuilds outdated layouts: widths first, then heights.</summary>
internal sealed class LayoutQueue
{
    /// <summary>Most rounds per frame for layouts that depend on each other; the rest wait for the next frame.</summary>
    private const int MostRounds = 8;

    private readonly List<RectTransform> _waiting = [];
    private readonly List<RectTransform> _round = [];

    /// <summary>If true, size changes of a layout's own children are ignored.</summary>
    private bool _isWriting;

    /// <summary>Marks a layout as outdated, because an object's requested size or arrangement has changed.</summary>
    public void Mark(RectTransform rect)
    {
        if (!rect.IsLaidOut && rect.LayoutParent is null)
            return;
        var root = rect;
        while (root.LayoutParent is { } parent)
            root = parent;
        if (root.WaitsForLayout)
            return;
        root.WaitsForLayout = true;
        _waiting.Add(root);
    }

    public void OnResized(RectTransform rect)
    {
        if (!_isWriting || rect.LayoutParent is null)
            Mark(rect);
    }

    /// <summary>Game callbacks may change sizes in the middle of a layout; such changes are not ignored.</summary>
    public bool BeginCallbacks()
    {
        var was = _isWriting;
        _isWriting = false;
        return was;
    }

    public void EndCallbacks(bool wasWriting) => _isWriting = wasWriting;

    public void RebuildWaiting()
    {
        for (var i = 0; i < MostRounds && _waiting.Count > 0; i++)
        {
            _round.AddRange(_waiting);
            _waiting.Clear();
            foreach (var root in _round)
            {
                root.WaitsForLayout = false;
                if (root.IsAlive() && root.SceneObject.ActiveInHierarchy)
                    Rebuild(root);
            }
            _round.Clear();
        }
    }

    /// <summary>Lays out one object and the groups below it at once, down to the first object without a group.</summary>
    public void Rebuild(RectTransform root)
    {
        var was = _isWriting;
        _isWriting = true;
        for (var axis = 0; axis < 2; axis++)
        {
            Measure(root, axis);
            Arrange(root, axis);
        }
        _isWriting = was;
    }

    /// <summary>Measures from the leaves up, because a group's size depends on its children, which may fit their own content.</summary>
    private static void Measure(RectTransform rect, int axis)
    {
        if (rect.Group is { } group)
        {
            for (var i = 0; i < rect.Transform.ChildCount; i++)
                if (ActiveChild(rect, i) is { } child)
                    Measure(child, axis);
            Guard.Run(axis == 0 ? static g => g.MeasureHorizontally() : static g => g.MeasureVertically(), group);
        }
        if (rect.Fitter is { } fitter)
            Run(fitter, axis);
    }

    /// <summary>Arranges from the root down: a group places its children before they place theirs.</summary>
    private static void Arrange(RectTransform rect, int axis)
    {
        if (rect.Group is not { } group)
            return;
        Run(group, axis);
        for (var i = 0; i < rect.Transform.ChildCount; i++)
            if (ActiveChild(rect, i) is { } child)
                Arrange(child, axis);
    }

    /// <summary>Gives a child by index if it is active. Loops go by index, since callbacks may move children.</summary>
    private static RectTransform? ActiveChild(RectTransform rect, int index) =>
        rect.Transform.GetChild(index) is { Rect: { } child, SceneObject.ActiveSelf: true } ? child : null;

    private static void Run(ILayoutController controller, int axis) =>
        Guard.Run(axis == 0 ? static c => c.LayoutHorizontally() : static c => c.LayoutVertically(), controller);
}
