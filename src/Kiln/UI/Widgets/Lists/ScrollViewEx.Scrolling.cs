using System.Numerics;
using zr.ui.wui;

/// <summary>Scrolling, during which whole lines of objects move from one end to the other; and sliding the list in and out.</summary>
public partial class ScrollViewEx
{
    /// <summary>Called when the list has slid in.</summary>
    public Action? AnimActiveFinished;

    /// <summary>Called when the list has slid out.</summary>
    public Action? AnimDeActiveFinished;

    /// <summary>Seconds for sliding in or out.</summary>
    private const float SlideTime = 0.5f;

    private Vector3 _contentStart;
    private float _lastDistance;

    /// <summary>Null until the enabled list first slides.</summary>
    private bool? _isIn;

    /// <summary>Scrolls an entry to the beginning of the view, as far as the list allows.</summary>
    public void ScrollToItem(int index)
    {
        if (_span.CellSize == Vector2.Zero || _dataCount <= 0)
            return;
        index = Math.Clamp(index, 0, _dataCount - 1);
        _lastTarget = index;
        var fitting = (int)MathF.Floor(_span.ViewLength / _span.CellLength);
        if (index < fitting && !_scrollsExactly)
            index = 0;
        var line = index / PerLine;
        if (line > _span.Lines - fitting && fitting < _span.Lines)
            line = _span.Lines - fitting;
        var longest = Math.Max(0, _span.Hidden);
        ScrollTo(index == _dataCount - 1 ? longest : Math.Min(_span.CellLength * line, longest));
    }

    /// <summary>Scrolls back to the position from before the list was last built.</summary>
    public void ScrollToOldPos() => ScrollTo(_span.IsVertical ? _oldPosition.Y : -_oldPosition.X);

    /// <summary>Slides the list in.</summary>
    public void AnimActive() => Slide(true, 1.5f, 0.5f);

    /// <summary>Slides the list out; it no longer scrolls then.</summary>
    public void AnimDeActive() => Slide(false, 0.5f, -0.5f);

    protected override void OnEnabled() => _isIn = null;

    protected override void OnDestroyed() => StopAllRoutines();

    private void ScrollTo(float distance)
    {
        if (_content is null)
            return;
        _view!.StopMovement();
        _content.AnchoredPosition = _span.IsVertical ? new Vector2(0, distance) : new Vector2(-distance, 0);
        Follow(distance);
    }

    private void OnScrolled(Vector2 position)
    {
        if (_span.Hidden > 0)
            Follow(_span.Hidden * (_span.IsVertical ? 1 - position.Y : position.X));
    }

    private void Follow(float distance)
    {
        if (_cells.Count == 0)
            return;
        _span.Look(distance);
        if (_span.FirstSeen > _span.Last || _span.LastSeen < _span.First)
        {
            Jump();
        }
        else if (distance < _lastDistance)
        {
            while (_span.FirstSeen < _span.First)
                MoveLine(_span.Last--, --_span.First);
        }
        else
        {
            while (_span.Last < _span.LastSeen)
                MoveLine(_span.First++, ++_span.Last);
        }
        _lastDistance = distance;
    }

    /// <summary>None of the current lines is visible any more, so the lines in between are skipped.</summary>
    private void Jump()
    {
        var held = _span.Last - _span.First + 1;
        var to = Math.Clamp(_span.FirstSeen, 0, Math.Max(_span.Lines - held, 0));
        // At the end of the list, some lines may already be in place.
        var moved = Math.Min(Math.Abs(to - _span.First), held);
        for (var i = 0; i < moved; i++)
        {
            if (to > _span.First)
                MoveLine(_span.First + i, to + held - moved + i);
            else
                MoveLine(_span.Last - i, to + moved - 1 - i);
        }
        (_span.First, _span.Last) = (to, to + held - 1);
    }

    private void MoveLine(int from, int to)
    {
        for (var i = 0; i < PerLine; i++)
        {
            // Each object moved back becomes the first sibling, so the line starts with its last one.
            var place = to < from ? PerLine - 1 - i : i;
            if (!_cells.Remove(from * PerLine + place, out var cell))
                continue;
            var index = to * PerLine + place;
            _cells[index] = cell;
            cell.AnchoredPosition = _span.PlaceOf(index, PerLine);
            if (_ordersSiblings)
                cell.Transform.SiblingIndex = to < from ? 0 : int.MaxValue;
            Refresh(cell, index);
        }
    }

    /// <param name="comesIn">Whether the list is visible afterwards.</param>
    /// <param name="from">Start position, in lengths of the content.</param>
    /// <param name="to">End position, in lengths of the content.</param>
    private void Slide(bool comesIn, float from, float to)
    {
        if (_isIn == comesIn || _content is null || _view is null)
            return;
        _isIn = comesIn;
        _view.Enabled = false;
        var tween = _content.SceneObject.GetOrAddComponent<TweenPosition>();
        var length = _span.LengthOf(_content.Rect.Size);
        var way = _span.IsVertical ? new Vector3(0, length, 0) : new Vector3(length, 0, 0);
        (tween.duration, tween.from, tween.to) = (SlideTime, _contentStart + way * from, _contentStart + way * to);
        tween.onFinished = _ =>
        {
            _view.Enabled = comesIn;
            (comesIn ? AnimActiveFinished : AnimDeActiveFinished)?.Invoke();
        };
        tween.ResetToBeginning();
        tween.PlayForward();
    }
}
