using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Scales its object.</summary>
[ScriptVisible]
public class TweenScale : UITweener
{
    [Stored] public Vector3 from = Vector3.One;
    [Stored] public Vector3 to = Vector3.One;

    public Vector3 value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    public Vector3 scale
    {
        get => value;
        set => this.value = value;
    }

    public static TweenScale Begin(SceneObject go, float duration, Vector3 scale)
    {
        var tween = Begin<TweenScale>(go, duration);
        (tween.from, tween.to) = (tween.value, scale);
        return EndAtOnce(tween);
    }

    public void SetCurrentValueToStart() => value = from;

    public void SetCurrentValueToEnd() => value = to;

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = from * (1 - factor) + to * factor;
}
