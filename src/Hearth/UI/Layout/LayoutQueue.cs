namespace Hearth;

/// <summary>Knows which layouts are out of date and rebuilds them: widths first, then heights.</summary>
internal sealed class LayoutQueue
{
    /// <summary>Rounds in one frame for layouts that depend on each other; what is left waits for the next.</summary>
    private const int MostRounds = 8;

    private readonly List<RectTransform> _waiting = [];
    private readonly List<RectTransform> _round = [];

    /// <summary>If true, size changes of a layout's own children are ignored.</summary>
    private bool _isWriting;

    /// <summary>The object or its content asks for another size, or has to be arranged anew.</summary>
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

    /// <summary>Callbacks of the game may write sizes in the middle of a layout; those are news.</summary>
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

    /// <summary>Lays out one object and all groups below it, at once.</summary>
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

    /// <summary>From the leaves up: a group's size follows from those of its children, which may fit their own content.</summary>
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

    /// <summary>From the root down: a group places its children before they place theirs.</summary>
    private static void Arrange(RectTransform rect, int axis)
    {
        if (rect.Group is not { } group)
            return;
        Run(group, axis);
        for (var i = 0; i < rect.Transform.ChildCount; i++)
            if (ActiveChild(rect, i) is { } child)
                Arrange(child, axis);
    }

    /// <summary>Children are walked by index, since callbacks may move them.</summary>
    private static RectTransform? ActiveChild(RectTransform rect, int index) =>
        rect.Transform.GetChild(index) is { Rect: { } child, SceneObject.ActiveSelf: true } ? child : null;

    private static void Run(ILayoutController controller, int axis) =>
        Guard.Run(axis == 0 ? static c => c.LayoutHorizontally() : static c => c.LayoutVertically(), controller);
}
