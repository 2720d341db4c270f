/*
 * Multiplies the scale remembered at creation by factors for the screen's aspect, in the first
 * late update, and then calls OnAutoSize.
 */
using System.Numerics;
using Hearth;

/// <summary>Scales its object once for a screen that is not 16:9, then removes itself.</summary>
[ScriptVisible]
public class AutoScale : Behaviour
{
    public enum ScaleMode { BASE_WIDTH, BASE_HEIGHT, STRETCH }

    public delegate void AutoSizeDelegate();

    [Stored] public ScaleMode m_ScaleMode;
    public AutoSizeDelegate? OnAutoSize;

    private Vector3 _initialScale;

    protected override void OnCreated() => _initialScale = Transform.LocalScale;

    protected override void OnLateUpdate()
    {
        // Comes before the 16:9 test so that the component is also removed there, where neither
        // scaling nor the callback happens.
        Destroy(this);
        if (Application.Screen.Width * 9 == Application.Screen.Height * 16)
            return;
        Transform.LocalScale = _initialScale * new Vector3(Factors(CanvasFit.ScreenAspect / CanvasFit.ReferenceAspect), 1);
        OnAutoSize?.Invoke();
    }

    /// <summary>
    /// A wideness of 1.25 gives (1.25, 1) for STRETCH, 0.8 on both axes for BASE_HEIGHT and no
    /// change for BASE_WIDTH.
    /// </summary>
    private Vector2 Factors(float wideness) => m_ScaleMode switch
    {
        ScaleMode.STRETCH => wideness < 1 ? new Vector2(1, 1 / wideness) : new Vector2(wideness, 1),
        ScaleMode.BASE_HEIGHT when wideness > 1 => new Vector2(1 / wideness),
        ScaleMode.BASE_WIDTH when wideness <= 1 => new Vector2(wideness),
        _ => Vector2.One,
    };
}
