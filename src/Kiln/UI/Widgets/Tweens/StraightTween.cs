using Hearth;

namespace zr.ui.wui;

/// <summary>Base of the tweens that lead their object straight from one value to another.</summary>
public abstract class StraightTween<T> : UITweener
{
    [Stored] public T from = default!;
    [Stored] public T to = default!;

    /// <summary>What the object has at this moment.</summary>
    public abstract T value { get; set; }

    public void SetCurrentValueToStart() => value = from;

    public void SetCurrentValueToEnd() => value = to;

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;
}
