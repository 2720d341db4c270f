using Hearth;

namespace zr.ui.wui;

/// <summary>Base class for tweens that change a value in a straight line.</summary>
public abstract class StraightTween<T> : UITweener
{
    [Stored] public T from = default!;
    [Stored] public T to = default!;

    /// <summary>The object's current value.</summary>
    public abstract T value { get; set; }

    public void SetCurrentValueToStart() => value = from;

    public void SetCurrentValueToEnd() => value = to;

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;
}
