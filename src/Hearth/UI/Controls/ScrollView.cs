using System.Numerics;

namespace Hearth;

/// <summary>Shows part of a larger content, which the player can drag.</summary>
public partial class ScrollView : UiBehaviour, IBeginDragHandler, IDragHandler, IEndDragHandler, ILayoutController, ICanvasElement
{
    private RectTransform? _viewport;
    private Scrollbar? _horizontalScrollbar;
    private Scrollbar? _verticalScrollbar;
    private (Rect Content, Rect Viewport)? _reported;
    private bool _isFollowingBars;

    [Stored] public RectTransform? Content { get; set; }

    /// <summary>The visible area; null = the scroll view's own rectangle.</summary>
    [Stored]
    public RectTransform Viewport
    {
        get => _viewport.IsAlive() ? _viewport : Rect;
        set => _viewport = value;
    }

    [Stored] public bool Horizontal { get; set; } = true;

    [Stored] public bool Vertical { get; set; } = true;

    /// <summary>Whether the content glides on after a drag.</summary>
    [Stored] public bool Inertia { get; set; } = true;

    /// <summary>Whether the content can be dragged past its ends, and then returns.</summary>
    [Stored] public bool Elastic { get; set; } = true;

    [Stored]
    public Scrollbar? HorizontalScrollbar
    {
        get => _horizontalScrollbar;
        set => Connect(ref _horizontalScrollbar, value, FollowHorizontalBar);
    }

    [Stored]
    public Scrollbar? VerticalScrollbar
    {
        get => _verticalScrollbar;
        set => Connect(ref _verticalScrollbar, value, FollowVerticalBar);
    }

    /// <summary>Whether scroll bars are hidden while there is nothing to scroll.</summary>
    [Stored] public bool HidesBars { get; set; }

    /// <summary>Raised with the normalised position when content or viewport has changed; at most once per frame.</summary>
    [Stored] public UiEvent<Vector2> Changed { get; private set; } = new();

    /// <summary>Scroll position: 0 = left or bottom, 1 = right or top, and beyond that while dragged past an end.
    /// Setting it moves the content at once.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalPosition, VerticalPosition);
        set
        {
            HorizontalPosition = value.X;
            VerticalPosition = value.Y;
        }
    }

    public float HorizontalPosition
    {
        get => GetPosition(0);
        set => SetPosition(0, value);
    }

    public float VerticalPosition
    {
        get => GetPosition(1);
        set => SetPosition(1, value);
    }

    /// <summary>The content's rectangle, in the viewport's coordinates.</summary>
    private Rect ContentBox
    {
        get
        {
            var content = Content!;
            var rect = content.Rect;
            if (content.Transform.Parent == Viewport.Transform)
            {
                var (at, scale) = (content.Transform.LocalPosition, content.Transform.LocalScale);
                return new Rect(at.X + rect.X * scale.X, at.Y + rect.Y * scale.Y, rect.Width * scale.X, rect.Height * scale.Y);
            }
            var viewport = Viewport.Transform;
            var min = viewport.PointToLocal(content.Transform.PointToWorld(new Vector3(rect.Min, 0)));
            var max = viewport.PointToLocal(content.Transform.PointToWorld(new Vector3(rect.Max, 0)));
            return Hearth.Rect.FromMinMax(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
        }
    }

    /// <summary>Updates the horizontal scroll bar to the content's size and position.</summary>
    public void LayoutHorizontally() => ShowBar(_horizontalScrollbar, 0);

    public void LayoutVertically() => ShowBar(_verticalScrollbar, 1);

    protected internal override void OnLateUpdate()
    {
        if (!Content.IsAlive())
            return;
        Advance(Application.Clock.UnscaledDelta);
        var now = (ContentBox, Viewport.Rect);
        if (_reported == now)
            return;
        _reported = now;
        LayoutHorizontally();
        LayoutVertically();
        Changed.Invoke(NormalizedPosition);
    }

    protected internal override void OnDisabled() => StopMovement();

    private float GetPosition(int axis)
    {
        if (!Content.IsAlive())
            return axis;
        var (view, box) = (Viewport.Rect, ContentBox);
        var hidden = box.Size[axis] - view.Size[axis];
        return hidden <= SmallestMove ? axis : (view.Min[axis] - box.Min[axis]) / hidden;
    }

    private void SetPosition(int axis, float value)
    {
        if (!Content.IsAlive())
            return;
        var (view, box) = (Viewport.Rect, ContentBox);
        var hidden = box.Size[axis] - view.Size[axis];
        if (hidden > SmallestMove)
            MoveContent(axis, view.Min[axis] - value * hidden - box.Min[axis]);
    }

    private void MoveContent(int axis, float distance)
    {
        if (MathF.Abs(distance) < SmallestMove)
            return;
        var position = Content!.AnchoredPosition;
        position[axis] += distance;
        Content.AnchoredPosition = position;
    }

    private void ShowBar(Scrollbar? bar, int axis)
    {
        if (!bar.IsAlive() || !Content.IsAlive())
            return;
        var whole = ContentBox.Size[axis];
        _isFollowingBars = true;
        bar.Size = whole <= 0 ? 1 : Viewport.Rect.Size[axis] / whole;
        bar.Value = GetPosition(axis);
        _isFollowingBars = false;
        if (HidesBars)
            bar.SceneObject.SetActive(bar.Size < 1);
    }

    private void Connect(ref Scrollbar? field, Scrollbar? bar, Action<float> follow)
    {
        field?.Changed.Remove(follow);
        field = bar;
        if (SceneObject.IsInScene)
            bar?.Changed.Add(follow);
    }

    protected internal override void OnCreated()
    {
        // A copied scroll view refers to its bars but does not listen to them yet.
        Connect(ref _horizontalScrollbar, _horizontalScrollbar, FollowHorizontalBar);
        Connect(ref _verticalScrollbar, _verticalScrollbar, FollowVerticalBar);
    }

    private void FollowHorizontalBar(float value)
    {
        if (!_isFollowingBars)
            HorizontalPosition = value;
    }

    private void FollowVerticalBar(float value)
    {
        if (!_isFollowingBars)
            VerticalPosition = value;
    }
}
