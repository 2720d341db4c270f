using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr.ui;

/// <summary>The joystick that walks the player: it jumps to a finger in the lower left quarter of the screen.</summary>
/// <remarks>Its bounds are pixels used as local units, so its parent's origin must be the screen's lower left corner.</remarks>
[ScriptVisible]
public class UIJoystick : Behaviour
{
    public const int NoFinger = -1;

    /// <summary>Seconds before a finger steers, so that a tap does not move the player.</summary>
    private const float SteerDelay = 0.1f;

    /// <summary>Frames after the first in which a finger is down before it steers: at a low frame rate, one passes during a tap.</summary>
    private const int SteerFrames = 2;

    private const float SlidePixels = 10;

    /// <summary>Null for the interface's camera.</summary>
    [Stored] public Camera? m_UICamera;

    /// <summary>Must be square. A child named "Background" takes its place.</summary>
    [Stored] public Image? m_BackImage;

    /// <summary>A child named "Thumb" takes its place.</summary>
    [Stored] public Image? m_Thumb;

    [Stored] public float TouchFingerAlhpa = 1;
    [Stored] public float TouchReleaseAlhpa = 0.6f;

    private float _radius;
    private Vector3 _home;
    private int _finger = NoFinger;
    private float _fingerTime;
    private int _fingerFrames;
    private bool _isShown;
    private Vector2 _startTouch;

    /// <summary>Direction of the thumb, with a length of at most 1; x points right and y up.</summary>
    public Vector2 position { get; private set; }

    /// <summary>A finger is down that does not control the joystick.</summary>
    public bool IsFingerDown => Application.Input.Touches.Count > (_finger == NoFinger ? 0 : 1);

    private static Vector2 ScreenSize => new(Application.Screen.Width, Application.Screen.Height);

    public int GetCurUsingJoyStickFingerId() => _isShown ? _finger : NoFinger;

    public bool InTouchRange(Vector2 point) => point.X <= ScreenSize.X / 2 && point.Y <= ScreenSize.Y / 2;

    /// <summary>Whether the finger has clearly moved since it came down.</summary>
    public bool IsPassUseJoyStickSlide(float x, float y) => _startTouch.X > 0 && Vector2.Distance(_startTouch, new Vector2(x, y)) >= SlidePixels;

    /// <summary>Moves the thumb towards the point, but not beyond the rim, and returns its offset.</summary>
    public Vector2 ShowThumb(Vector2 point)
    {
        var offset = ToLocal(Transform, point);
        if (offset.Length() > _radius)
            offset = Vectors.Normalize(offset) * _radius;
        m_Thumb?.Transform.LocalPosition = new Vector3(offset, 0);
        return offset;
    }

    public virtual void ResetJoystick()
    {
        Transform.LocalPosition = _home;
        (_isShown, _startTouch) = (false, Vector2.Zero);
        Release(Vector3.Zero);
    }

    public virtual void ShowJoystick(Vector2 point)
    {
        if (_isShown)
            return;
        _isShown = true;
        Tint(TouchFingerAlhpa);
        Transform.LocalPosition = WithinBounds(ToLocal(Transform.Parent, point));
    }

    /// <summary>Releases the finger and dims the joystick.</summary>
    protected void Release(Vector3 thumbPlace)
    {
        (position, _finger, _fingerTime) = (Vector2.Zero, NoFinger, 0);
        m_Thumb?.Transform.LocalPosition = thumbPlace;
        Tint(TouchReleaseAlhpa);
    }

    protected void Tint(float alpha)
    {
        m_BackImage?.Color = Color.White with { A = alpha };
        m_Thumb?.Color = m_Thumb.Color with { A = alpha };
    }

    protected override void OnStart()
    {
        var home = GetComponent<JoystickInfo>()?.m_InitPos ?? Transform.LocalPosition;
        Transform.LocalPosition = _home = WithinBounds(new Vector2(home.X, home.Y));

        if ((m_Thumb = Transform.Find("Thumb")?.GetComponent<Image>() ?? m_Thumb) == null)
        {
            GameDebug.LogError("[UIJoystick]m_Thumb is null");
            return;
        }

        if ((m_BackImage = Transform.Find("Background")?.GetComponent<Image>() ?? m_BackImage) == null)
        {
            GameDebug.LogError("[UIJoystick]m_BackImage is null");
            return;
        }

        var disc = m_BackImage.Transform.Rect!.Rect;
        if (disc.Width != disc.Height)
            GameDebug.LogError("[UIJoytick]BackImage size is not square");
        _radius = disc.Width / 2;
    }

    /// <summary>A joystick hidden with its window would otherwise continue to steer.</summary>
    protected override void OnDisabled()
    {
        if (_finger != NoFinger)
            ResetJoystick();
    }

    protected override void OnUpdate()
    {
        if (!m_UICamera.IsAlive())
        {
            m_UICamera = UIMainCtrl.MainCam;
            return;
        }

        var touches = Application.Input.Touches;
        if (touches.Count == 0)
            ResetJoystick();

        position = Vector2.Zero;
        for (var i = 0; i < touches.Count; i++)
        {
            if ((_finger == NoFinger || touches[i].FingerId == _finger) && Handle(touches[i]))
                return;
        }
    }

    private static Vector3 WithinBounds(Vector2 place) =>
        new(Vector2.Clamp(place, ScreenSize * new Vector2(0.06f, 0.1f), ScreenSize * new Vector2(0.25f, 0.3f)), 0);

    /// <summary>Whether the touch belongs to the joystick.</summary>
    private bool Handle(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
            return Take(touch);
        if (touch.Phase == TouchPhase.Moved && IsPassUseJoyStickSlide(touch.Position.X, touch.Position.Y))
            ClientEventMgr.Fire(ClientEvent.CE_USE_JOY_STICK);
        if (_finger == NoFinger)
            return false;

        if (touch.IsOver)
            ResetJoystick();
        else if (++_fingerFrames >= SteerFrames && Application.Clock.Time - _fingerTime >= SteerDelay && _radius > 0)
            position = ShowThumb(touch.Position) / _radius;
        return true;
    }

    private bool Take(Touch touch)
    {
        if (UIInputEvent.TouchedUI(touch.FingerId) || !InTouchRange(touch.Position))
            return false;

        (_startTouch, _finger, _fingerTime, _fingerFrames) = (touch.Position, touch.FingerId, Application.Clock.Time, 0);
        ShowJoystick(touch.Position);
        if (Game.Instance.GetLocalPlayer() != null)
            ClientEventMgr.Fire(ClientEvent.CE_PLAYERCONTROLED);
        return true;
    }

    private Vector2 ToLocal(Transform? space, Vector2 point)
    {
        var world = m_UICamera.IsAlive() ? m_UICamera.ScreenToWorld(new Vector3(point, m_UICamera.Near)) : new Vector3(point, 0);
        var local = space?.PointToLocal(world) ?? world;
        return new Vector2(local.X, local.Y);
    }
}

/// <summary>A joystick that lights up but stays in place; the camera can always use its finger too.</summary>
[ScriptVisible]
public class UIMainmapJoystick : UIJoystick
{
    public override void ShowJoystick(Vector2 point) => Tint(1);

    public override void ResetJoystick() => Release(-Vector3.UnitZ);
}
