/*
 * Injects raw keys, axes and touches and checks what the game's input layer makes of them. Step
 * carries them through: it advances the application, then the timers, then GameInput, whose
 * position and scale the tests read. Touch injects one finger and runs such a frame, while a
 * direct call to InjectTouch leaves the event waiting so that two fingers can act in the same
 * frame.
 */
using System.Numerics;
using Hearth;
using zr;
using zr.ui;

namespace Kiln.Tests.Presentation;

/// <summary>Keys and fingers become steps, zoom and repeated presses.</summary>
public sealed class MovementInputTests : GameTest
{
    private static Input Input => Application.Input;

    [Theory]
    [InlineData(false, false, -1, 0)]
    [InlineData(true, false, 0, -1)]
    [InlineData(false, true, 1, 0)]
    public void A_key_gives_a_full_step_with_flipped_signs_until_the_axes_are_turned(bool swaps, bool flips, float x, float y)
    {
        // An axis of 0.2 already counts as a full step. Unturned, it gives x = -1; swapping moves
        // the -1 to y, and flipping makes it 1.
        GameInput.Instance.TurnInput(swaps, flips, flips);
        Input.InjectAxis("Horizontal", 0.2f);
        Step();

        Assert.Equal(new Vector2(x, y), GameInput.Instance.Position);
    }

    [Fact]
    public void The_joystick_takes_one_finger_in_the_lower_left_quarter_and_then_yields_to_the_keys()
    {
        var stick = PutJoystick();
        // One pixel to the right of the limit: 641 is refused, while 640 is accepted for the next
        // finger.
        Touch(0, TouchPhase.Began, 641, 100);
        Assert.Equal(-1, stick.GetCurUsingJoyStickFingerId());

        Touch(1, TouchPhase.Began, 640, 100);
        Touch(1, TouchPhase.Moved, 320, 900);
        Assert.Equal((1, new Vector3(320, 100, 0), Vector2.Zero),
            (stick.GetCurUsingJoyStickFingerId(), stick.Transform.LocalPosition, stick.position));
        Step(frames: 4);
        // The finger is straight above the stick, so the direction is purely vertical, and its
        // sign is flipped as it is for keys.
        Assert.True(Vector2.Distance(-Vector2.UnitY, GameInput.Instance.Position) < 0.001f && GameInput.Instance.IsFingerDown);

        // The key goes down while the finger still steers, and takes over in the frame in which
        // the finger is lifted.
        Input.InjectKey(KeyCode.A, true);
        Touch(1, TouchPhase.Ended, 320, 900);
        Assert.Equal((Vector2.UnitX, new Vector3(100, 100, 0)), (GameInput.Instance.Position, stick.Transform.LocalPosition));
    }

    [Fact]
    public void A_tap_does_not_steer_even_if_a_frame_takes_as_long()
    {
        const float SlowFrame = 0.1f;
        var stick = PutJoystick();
        Touch(1, TouchPhase.Began, 320, 300);
        // Advances the application alone. One long frame must not turn a tap into steering, so the
        // stick moves only after a second one.
        App.Step(SlowFrame);
        Assert.Equal(Vector2.Zero, stick.position);
        App.Step(SlowFrame);
        Assert.NotEqual(Vector2.Zero, stick.position);
    }

    [Fact]
    public void Fingers_moving_in_opposite_directions_change_the_scale_and_those_moving_the_same_way_do_not()
    {
        Input.InjectTouch(0, TouchPhase.Began, new Vector2(100, 0));
        Touch(1, TouchPhase.Began, 200, 0);
        Input.InjectTouch(0, TouchPhase.Moved, new Vector2(75, 0));
        Touch(1, TouchPhase.Moved, 225, 0);
        // The distance grows from 200 - 100 = 100 to 225 - 75 = 150, hence 1.5.
        Assert.Equal(1.5f, GameInput.Instance.HandScale);

        // Finger 0 now goes right, as finger 1 did before. The distance shrinks to 75, yet the
        // scale is back at 1.
        Touch(0, TouchPhase.Moved, 150, 0);
        Assert.Equal(1, GameInput.Instance.HandScale);
    }

    [Fact]
    public void A_held_press_repeats_slowly_then_fast_and_only_one_callback_gets_its_end()
    {
        var press = new SceneObject("Plus").AddComponent<ComTouchPress>();
        var (presses, repeats) = (new List<object>(), 0);
        press.Init(presses.Add, null);
        press.onPressCallBack += _ => repeats++;

        press.OnPointerDown(new PointerEvent());
        Step(frames: 14);
        Assert.InRange(repeats, 2, 3);
        Step(frames: 15);
        press.OnPointerUp(new PointerEvent());
        Step(frames: 15);

        Assert.InRange(repeats, 8, 20);
        // The callback given to Init gets a true per repeat and one false at the release; the
        // event gets the repeats alone. A repeat after the release would put a true behind the
        // false and fail here.
        Assert.Equal([.. Enumerable.Repeat(true, repeats), false], presses);
    }

    /// <summary>The joystick's camera shows one unit of the world as one pixel.</summary>
    private static UIJoystick PutJoystick()
    {
        var stick = new SceneObject("Stick").AddComponent<UIJoystick>();
        stick.Transform.LocalPosition = new Vector3(100, 100, 0);
        foreach (var name in new[] { "Background", "Thumb" })
            new SceneObject(name, stick.Transform).AddComponent<Image>().Transform.Rect!.SizeDelta = new Vector2(100);

        // Half the height is 360 and the centre is (640, 360), so the origin of the world is the
        // lower left corner of the screen.
        var camera = stick.m_UICamera = new SceneObject("Camera").AddComponent<Camera>();
        (camera.Orthographic, camera.OrthographicSize, camera.Transform.Position) = (true, 360, new Vector3(640, 360, -1));
        return GameInput.Instance.Joystick = stick;
    }

    private void Touch(int finger, TouchPhase phase, float x, float y)
    {
        Input.InjectTouch(finger, phase, new Vector2(x, y));
        Step();
    }

    /// <summary>
    /// The timers and GameInput are updated by hand after the application, so that they work on the
    /// frame just begun.
    /// </summary>
    private void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Step(1f / 30);
            Utils.TimerManager.GetInstance().Update();
            GameInput.Instance.Update();
        }
    }
}
