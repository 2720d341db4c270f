using Hearth;
using zr;
using zr.ui;

/// <summary>Finds the free camera's target and camera, and calculates angles in degrees.</summary>
public static class Camera3DHelper
{
    /// <summary>The camera's target in a scene without a player.</summary>
    public static SceneObject? FindTargetActor() => SceneObject.Find("TestTarObj");

    public static Camera? FindCamera() => Camera.Main;

    public static bool CheckUITouch() => UIInputEvent.TouchedUI(UIInputEvent.AnyFinger);

    public static bool CheckIsUsingJoyStick() => GameInput.Instance.UseJoyStick;

    public static int GetCurUsingJoyStickFingerId() => GameInput.Instance.Joystick?.GetCurUsingJoyStickFingerId() ?? UIJoystick.NoFinger;

    public static bool IsTouchJotStickAndScreen() => Application.Input.Touches.Count == 2 && GetCurUsingJoyStickFingerId() != UIJoystick.NoFinger;

    /// <summary>An angle beyond 360 degrees, in either direction, first loses one full turn.</summary>
    public static float ClampAngle(float angle, float min, float max)
    {
        if (angle < -360)
            angle += 360;
        if (angle > 360)
            angle -= 360;
        return Math.Max(min, Math.Min(angle, max));
    }

    /// <summary>The same direction as <paramref name="to"/>, with the sign of <paramref name="from"/>.</summary>
    public static float CalAutoNewAngle(float from, float to) => (from, to) switch
    {
        ( < 0, > 0) => to - 360,
        ( >= 0, < 0) => to + 360,
        _ => to,
    };

    public static float GetCalculateAngle(float curXEulerAngle) => curXEulerAngle is > 180 and <= 360 ? curXEulerAngle - 360 : curXEulerAngle;
}
