using System.Numerics;
using Hearth;

namespace Kiln;

/// <summary>Lets its part of a window rise and fade in whenever the window is shown.</summary>
/// <remarks>Its object needs a canvas group; the window's own group remains free for hiding the window.</remarks>
public sealed class WindowEntrance : Behaviour
{
    /// <summary>In seconds.</summary>
    [Stored] public float Duration = 0.16f;

    /// <summary>Starting distance below the final place, in canvas units.</summary>
    [Stored] public float Rise = 12;

    private CanvasGroup? _group;
    private RectTransform? _rect;
    private Canvas? _canvas;
    private float _progress;
    private float _shift;
    private bool _wasShown;

    protected override void OnCreated()
    {
        _group = GetComponent<CanvasGroup>();
        _rect = Transform.Rect;
        _canvas = _rect?.Canvas;
    }

    /// <summary>Runs after the updates, which usually show windows, and before the frame is drawn.</summary>
    protected override void OnLateUpdate()
    {
        var isShown = _canvas is { Enabled: true };
        if (isShown && !_wasShown)
            Place(0);
        else if (isShown && _progress < 1)
            Place(Duration <= 0 ? 1 : Math.Min(1, _progress + Application.Clock.UnscaledDelta / Duration));
        _wasShown = isShown;
    }

    private void Place(float progress)
    {
        _progress = progress;
        var left = (1 - progress) * (1 - progress);
        if (_group.IsAlive())
            _group.Alpha = 1 - left;
        if (!_rect.IsAlive())
            return;
        var shift = -Rise * left;
        _rect.AnchoredPosition += new Vector2(0, shift - _shift);
        _shift = shift;
    }
}
