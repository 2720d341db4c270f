/*
 * Turns a chosen item into a target position for the scroll view's content and lets a SpringPanel
 * move it there. Recenter picks the active item nearest the middle, while the CenterOn methods
 * take an index or a transform. They do nothing until OnStart has found the scroll view. Enabling
 * or disabling the widget stops the spring and returns the content to its start.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Springs a scroll view until one of its items is in the middle.</summary>
[ScriptVisible]
public class UICenterOnChild : Behaviour, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerClickHandler
{
    public delegate void OnCenterCallback(SceneObject? centeredObject);

    [Stored] public float springStrength = 8;
    public SpringPanel.OnFinished? onFinished;
    public OnCenterCallback? onCenter;

    private ScrollView? _scroll;

    public SceneObject? centeredObject { get; private set; }

    public void Recenter()
    {
        if (_scroll?.Content?.Transform is not { ChildCount: > 0 } content)
            return;
        var centre = _scroll.Viewport.WorldCentre();
        // Without an active child MinBy gives null, and CenterOn then reports that nothing is
        // centred.
        CenterOn(Enumerable.Range(0, content.ChildCount).Select(content.GetChild)
            .Where(child => child.SceneObject.ActiveInHierarchy)
            .MinBy(child => Vector3.DistanceSquared(child.Rect?.WorldCentre() ?? child.Position, centre)));
    }

    public void CenterOn(int index)
    {
        if (_scroll?.Content?.Transform is { } content && index >= 0 && index < content.ChildCount)
            CenterOn(content.GetChild(index));
    }

    public void CenterOn(Transform? target)
    {
        if (_scroll is null)
            return;

        centeredObject = null;
        if (target.IsAlive() && _scroll.Content?.Transform is { } content)
        {
            centeredObject = target.SceneObject;
            // Both points are taken in the content's local space, so its present scroll position
            // cancels out.
            var offset = content.PointToLocal(target.Position) - content.PointToLocal(_scroll.Viewport.WorldCentre());
            // Shifts the measured point from the pivot to the item's centre: width 100 with pivot
            // 0 adds 50 to the offset.
            if (target.Rect is { } rect)
                offset -= new Vector3(rect.SizeDelta * (rect.Pivot - new Vector2(0.5f)), 0);
            offset = new Vector3(_scroll.Horizontal ? offset.X : 0, _scroll.Vertical ? offset.Y : 0, 0);
            // The callback is handed over now, so changing the field later does not affect a
            // spring already started.
            SpringPanel.Begin(content.SceneObject, content.LocalPosition - offset, springStrength).onFinished = onFinished;
        }

        // Runs as soon as the target is chosen; onFinished is the one that waits for arrival.
        onCenter?.Invoke(centeredObject);
    }

    public void OnScrollPosChange(Vector2 position) { }

    public virtual void OnBeginDrag(PointerEvent pointer) { }

    public virtual void OnDrag(PointerEvent pointer) { }

    public virtual void OnEndDrag(PointerEvent pointer) { }

    public virtual void OnPointerClick(PointerEvent pointer) { }

    protected override void OnStart()
    {
        _scroll = this.RequireScrollView();
        _scroll?.Changed.Add(OnScrollPosChange);
    }

    protected override void OnEnabled() => Rewind();

    protected override void OnDisabled() => Rewind();

    private void Rewind()
    {
        if (_scroll?.Content is not { } content || !content.IsAlive())
            return;
        // The order matters: Stop jumps to the spring's target, so the reset must follow it, and a
        // running spring would pull the content away again.
        SpringPanel.Stop(content.SceneObject);
        content.AnchoredPosition = Vector2.Zero;
    }
}
