/*
 * Turns touches into the free camera's angles and wanted distance. Each update picks one gesture,
 * a pinch or a drag, and leaves out the finger that holds the joystick. The gestures don't move
 * the camera themselves: they write to RuntimeInputData, and once they change an angle or the
 * wanted distance they call YieldToPlayer. A drag relies on its Began phase to set the point from
 * which the first move is measured.
 */
using System.Numerics;
using Hearth;

public partial class Camera3DControl
{
    private const float PinchEase = 0.3f;

    private bool _touchBeganOnInterface;
    private float _lastSpread;

    protected override void OnUpdate()
    {
        var touches = Application.Input.Touches;
        var stickFinger = Camera3DHelper.GetCurUsingJoyStickFingerId();
        var holdsStick = stickFinger != zr.ui.UIJoystick.NoFinger;
        // With the joystick held, the other of two fingers still drags, so a player can steer and
        // look around together.
        if (touches.Count == 2 && !holdsStick)
            Pinch(touches[0], touches[1]);
        else if (touches.Count == 2)
            Drag(touches[1].FingerId != stickFinger ? touches[1] : touches[0]);
        else if (touches.Count == 1 && !holdsStick)
            Drag(touches[0]);
        else
            _touchBeganOnInterface = false;
    }

    /// <summary>The distance changes smoothly only while two fingers are down.</summary>
    private void Pinch(Touch first, Touch second)
    {
        // A finger that has just come down or gone up does not pinch, whatever the last spread was.
        var spread = Vector2.Distance(first.Position, second.Position);
        var change = IsHeld(first) && IsHeld(second) ? spread - _lastSpread : 0;
        // Stored even when the change was ignored, so that the next frame measures from the
        // present spread.
        _lastSpread = spread;

        ref var data = ref RuntimeInputData;
        // Covers 30 % of the gap each frame: 8 with a goal of 10 becomes 8.6.
        data.CurCameraFollowDis = Numbers.Lerp(data.CurCameraFollowDis, data.NewCameraFollowDis, PinchEase);
        if (change == 0)
            return;

        // Fingers moving apart bring the camera closer. Only the direction counts, and the step
        // starts at the current distance, so steps do not pile up.
        data.NewCameraFollowDis = ClampDistance(data.CurCameraFollowDis - Math.Sign(change) * FollowDistanceUpdateSpeed);
        YieldToPlayer();
    }

    private static bool IsHeld(Touch finger) => finger.Phase is TouchPhase.Moved or TouchPhase.Stationary;

    internal float ClampDistance(float distance) => Math.Max(MinCameraFollowDis, Math.Min(distance, MaxCameraFollowDis));

    private void Drag(Touch touch)
    {
        switch (touch.Phase)
        {
            // A press that begins on the interface turns nothing until it ends, even if the finger
            // slides off.
            case TouchPhase.Began when Camera3DHelper.CheckUITouch():
                ForgetPress();
                _touchBeganOnInterface = true;
                break;
            case TouchPhase.Began:
                RuntimeInputData.LastPressPos = RuntimeInputData.StartPressPos = new Vector3(touch.Position, 0);
                break;
            case TouchPhase.Moved when !_touchBeganOnInterface:
                RuntimeInputData.CurPressTime += Application.Clock.Delta;
                Turn(new Vector3(touch.Position, 0));
                break;
            case TouchPhase.Ended or TouchPhase.Cancelled:
                ForgetPress();
                break;
        }
    }

    private void Turn(Vector3 finger)
    {
        ref var data = ref RuntimeInputData;
        var way = finger - data.LastPressPos;
        if (way == Vector3.Zero)
            return;

        data.CurCameraAngle_Y = Camera3DHelper.ClampAngle(data.CurCameraAngle_Y + way.X * RotateBaseSpeed, -360, 360);
        if (!IsYRotateFreeze)
        {
            // Moving up by 10 at a speed of 0.2 lowers the angle by 2, or raises it by 2 when
            // reversed.
            var up = IsVerticalReverse ? -way.Y : way.Y;
            data.CurCameraAngle_X = Camera3DHelper.ClampAngle(data.CurCameraAngle_X - up * RotateBaseSpeed, MinYRotate, MaxYRotate);
        }

        data.LastPressPos = finger;
        YieldToPlayer();
    }

    private void ForgetPress()
    {
        RuntimeInputData.LastPressPos = RuntimeInputData.StartPressPos = Vector3.Zero;
        RuntimeInputData.CurPressTime = 0;
        _touchBeganOnInterface = false;
    }

    /// <summary>
    /// Ends an automatic transition and a curve shake, so that neither competes with the player's
    /// fingers; a simple shake runs on.
    /// </summary>
    private void YieldToPlayer()
    {
        if (IsUsingAutoTrans())
            ChangeState(E_CameraStateChangeEvent.E_CommonCtrl);
        if (CheckIsShaking())
            CameraControl!.StopShaking();
    }
}
