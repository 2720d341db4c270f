using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Grows a button a little while the pointer is on it.</summary>
[ScriptVisible]
public class UIButtonScale : Behaviour, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler, IPointerClickHandler
{
    /// <summary>None = the component's own object.</summary>
    [Stored] public Transform? tweenTarget;
    [Stored] public Vector3 hover = new(1.1f);
    [Stored] public Vector3 pressed = new(1.05f);

    /// <summary>Seconds.</summary>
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

    /// <param name="scale">None = back to the one it started with.</param>
    private void ScaleTo(Vector3? scale)
    {
        var own = TakeScale();
        TweenScale.Begin(tweenTarget!.SceneObject, duration, scale ?? own).method = UITweener.Method.EaseInOut;
    }
}
