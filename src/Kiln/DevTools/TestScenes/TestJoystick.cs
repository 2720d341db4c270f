/*
 * Turns a touch into a direction. In each frame OnUpdate picks a finger if none is held, Follow
 * moves the thumb after it within the background, and the result is scaled into position.
 * ResetJoystick lets go of the finger, centres the thumb and gives it its released alpha, unless
 * ForceToShow keeps it visible. The sizes are measured once in OnStart, so the background must
 * have its size by then.
 */
using System.Numerics;
using Hearth;

/// <summary>A simple joystick for test scenes, which follows the first finger in the left part of the screen.</summary>
public class TestJoystick : Behaviour
{
    private const int NoFinger = -1;
    private const float ShareOfScreen = 0.4f, ThumbDepth = -1;

    private Vector2 _halfSizeInverse;

    /// <summary>How far the thumb can move from the middle.</summary>
    private Vector2 _reach;
    private int _finger = NoFinger;
    private bool _isShown, _isForcedToShow;

    [Stored] public Camera? mUICamera;

    /// <summary>If not set, the children "Background" and "Thumb" are used.</summary>
    [Stored] public Image? mBackground, mThumb;
    [Stored] public float TouchFingerAlhpa = 1, TouchReleaseAlhpa;

    /// <summary>About -1 to 1 on each axis.</summary>
    public Vector2 position { get; private set; }

    public bool IsFingerDown => _finger != NoFinger;

    /// <summary>Shows the joystick until it has been used.</summary>
    public void ForceToShow()
    {
        // Finds the parts itself, so it also works before OnStart.
        FindParts();
        SetAlpha(TouchFingerAlhpa);
        _isForcedToShow = true;
    }

    public virtual void ResetJoystick()
    {
        (position, _finger) = (Vector2.Zero, NoFinger);
        PlaceThumb(Vector2.Zero);
        // A forced joystick stays visible until Follow has handled a touch in the left part.
        if (_isForcedToShow)
            return;
        SetAlpha(TouchReleaseAlhpa);
        _isShown = false;
    }

    public virtual void ShowJoystick(Vector2 screenPosition)
    {
        if (_isShown)
            return;
        _isShown = true;
        SetAlpha(TouchFingerAlhpa);
    }

    protected override void OnStart()
    {
        FindParts();
        if (mThumb == null || mBackground == null)
        {
            Log.Error(mThumb == null ? "Joystick error, no thumb." : "Joystick error, no backgrund.");
            return;
        }

        var size = mBackground.Rect.Rect.Size;
        // The thumb's scale serves as its size. With a background 200 wide and a scale of 50, the
        // reach is 75 and the factor is 2 / 200 = 0.01, so position ends at 0.75.
        _reach = (size - mThumb.Transform.LocalScale.AsVector2()) / 2;
        _halfSizeInverse = new Vector2(2) / size;
    }

    protected override void OnUpdate()
    {
        if (!mUICamera.IsAlive())
            return;

        var touches = Application.Input.Touches;
        if (touches.Count == 0)
            ResetJoystick();
        else if (!IsFingerDown)
            _finger = touches[0].FingerId;

        var thumb = Vector2.Zero;
        for (var i = 0; i < touches.Count; i++)
        {
            if (touches[i].FingerId == _finger)
                thumb = Follow(touches[i], mUICamera);
        }

        position = thumb * _halfSizeInverse;
    }

    /// <returns>The thumb's new place.</returns>
    private Vector2 Follow(Touch touch, Camera camera)
    {
        // On a screen 1000 wide, a touch beyond 400 lets go of the finger; the next update may
        // take it up again.
        if (touch.Position.X > Application.Screen.Width * ShareOfScreen)
        {
            ResetJoystick();
            return Vector2.Zero;
        }

        _isForcedToShow = false;
        ShowJoystick(touch.Position);
        var local = Transform.PointToLocal(camera.ScreenToWorld(new Vector3(touch.Position, camera.Near)));
        // Each axis is limited by itself, so the thumb moves in a box and not in a circle.
        var thumb = Vector2.Clamp(local.AsVector2(), -_reach, _reach);
        PlaceThumb(thumb);
        // The thumb's place is already taken, so position still holds the last offset for this
        // frame.
        if (touch.IsOver)
            ResetJoystick();
        return thumb;
    }

    private void FindParts()
    {
        mThumb ??= Transform.Find("Thumb")?.GetComponent<Image>();
        mBackground ??= Transform.Find("Background")?.GetComponent<Image>();
    }

    private void PlaceThumb(Vector2 place) => mThumb?.Transform.LocalPosition = new Vector3(place, ThumbDepth);

    private void SetAlpha(float alpha) => mThumb?.Color = mThumb.Color with { A = alpha };
}
