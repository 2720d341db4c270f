using System.Numerics;

namespace Hearth;

/// <summary>Turns the mouse wheel into a pinch, for games that zoom with two fingers.</summary>
/// <remarks>The two fingers are above the screen's upper edge, where they touch no control.</remarks>
public sealed partial class Input
{
    private const int LeftPinchFinger = 100;
    private const int RightPinchFinger = 101;

    /// <summary>Pixels between the fingers when they come down.</summary>
    private const float PinchSpread = 400;

    /// <summary>Factor by which the spread changes in one frame.</summary>
    private const float PinchFactor = 1.05f;

    private const float PinchFramesPerNotch = 2;

    /// <summary>Frames that the fingers rest before they lift, so that a gradual zoom can finish.</summary>
    private const int PinchRestFrames = 10;

    private readonly List<UiHit> _belowPointer = [];
    private float _pinchSpread;

    /// <summary>Frames that the fingers still have to move; positive = apart.</summary>
    private float _pinchFrames;

    private int _pinchRest;

    /// <summary>Whether the wheel also pinches, while the pointer is off the interface and no finger is down.</summary>
    public bool WheelPinches { get; set; }

    private bool IsPinching => IndexOf(LeftPinchFinger) >= 0;

    private void ApplyPinch()
    {
        // A real finger takes over at once, so that it does not count as a third.
        if (_touches.Count > (IsPinching ? 2 : 0))
        {
            _touches.RemoveAll(static touch => touch.FingerId is LeftPinchFinger or RightPinchFinger);
            _pinchFrames = 0;
            return;
        }

        if (WheelPinches && _wheel != 0 && !IsPointerOverInterface())
            _pinchFrames += _wheel / WheelNotch * PinchFramesPerNotch;

        var moves = Math.Abs(_pinchFrames) >= 1;
        if (IsPinching)
            ContinuePinch(moves);
        else if (moves)
            BeginPinch();
    }

    private void BeginPinch()
    {
        _pinchSpread = PinchSpread;
        _touches.Add(new Touch(LeftPinchFinger, TouchPhase.Began, PinchPlace(-1), Vector2.Zero));
        _touches.Add(new Touch(RightPinchFinger, TouchPhase.Began, PinchPlace(1), Vector2.Zero));
    }

    private void ContinuePinch(bool moves)
    {
        if (moves)
        {
            _pinchSpread = _pinchFrames > 0 ? _pinchSpread * PinchFactor : _pinchSpread / PinchFactor;
            _pinchFrames -= Math.Sign(_pinchFrames);
            _pinchRest = PinchRestFrames;
        }

        var phase = _pinchRest-- > 0 ? TouchPhase.Moved : TouchPhase.Cancelled;
        Change(IndexOf(LeftPinchFinger), phase, PinchPlace(-1));
        Change(IndexOf(RightPinchFinger), phase, PinchPlace(1));
    }

    private Vector2 PinchPlace(int side) => new((Application.Screen.Width + side * _pinchSpread) / 2, Application.Screen.Height * 2);

    private bool IsPointerOverInterface()
    {
        UiRaycast.FindAll(PointerPosition, _belowPointer);
        var isOver = _belowPointer.Count > 0;
        _belowPointer.Clear();
        return isOver;
    }
}
