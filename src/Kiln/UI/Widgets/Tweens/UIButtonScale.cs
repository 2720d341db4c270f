using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Enlarges a button a little when the pointer enters or presses it.</summary>
[ScriptVisible]
public class UIButtonScale : Behaviour, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler, IPointerClickHandler
{
    /// <summary>If null, the component's own object.</summary>
    [Stored] public Transform? tweenTarget;
    [Stored] public Vector3 hover = new(1.1f);
    [Stored] public Vector3 pressed = new(1.05f);

    /// <summary>In seconds.</summary>
    [Stored] public float duration = 0.2f;

    private Vector3? _scale;

    public void OnPointerDown(PointerEvent pointer) => ScaleTo(pressed);

    public void OnPointerUp(PointerEvent pointer) => ScaleTo(null);

    public void OnPointerEnter(PointerEvent pointer) => ScaleTo(hover);

    public void OnPointerExit(PointerEvent pointer) => ScaleTo(null);

    public void OnPointerClick(PointerEvent pointer)
    {
    }

    protected override void OnStart() => TakeScale();

    private Vector3 TakeScale()
    {
        tweenTarget ??= Transform;
        return _scale ??= tweenTarget.LocalScale;
    }

    /// <param name="scale">If null, the original scale.</param>
    private void ScaleTo(Vector3? scale)
    {
        var own = TakeScale();
        TweenScale.Begin(tweenTarget!.SceneObject, duration, scale ?? own).method = UITweener.Method.EaseInOut;
    }
}
