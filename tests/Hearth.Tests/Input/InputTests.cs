/*
 * Feeds raw events into the engine's input through the Inject methods and checks what a game would
 * read from it. The tests inject first, then call App.Step and read afterwards, because touches,
 * key changes and axes are those of the frame just stepped. Frames turns several frames into one
 * line of text, so that a whole sequence is compared at once.
 */
using System.Numerics;

namespace Hearth.Tests.Inputs;

/// <summary>Touches, pointer, keys and axes in each frame.</summary>
public sealed class InputTests : EngineTest
{
    private static Input Input => Application.Input;

    [Fact]
    public void A_press_and_release_within_one_frame_take_two()
    {
        Input.InjectPointer(new Vector2(10, 20), true);
        Input.InjectPointer(new Vector2(12, 20), false);
        // A change between down and up waits for a frame of its own, so neither press is lost: the
        // three events fill three frames, and the fourth shows the finger at rest.
        Input.InjectPointer(new Vector2(12, 20), true);

        Assert.Equal("Began (10, 20) down held|Ended (12, 20) up|Began (12, 20) down held|Stationary (12, 20) held", Frames(4));
    }

    [Fact]
    public void Control_adds_a_finger_on_the_other_side_of_the_screen()
    {
        Input.InjectKey(KeyCode.Control, true);
        Input.InjectPointer(new Vector2(100, 100), true);
        App.Step(0.1f);
        Input.InjectPointer(new Vector2(110, 90));
        App.Step(0.1f);
        // The second finger mirrors the first through the middle of a 1280 by 720 screen: 1280 -
        // 110 = 1170, 720 - 90 = 630, and its movement has the opposite signs.
        Assert.Equal(
            [new Touch(0, TouchPhase.Moved, new(110, 90), new(10, -10)), new Touch(1, TouchPhase.Moved, new(1170, 630), new(-10, 10))],
            Input.Touches);

        Input.InjectPointer(new Vector2(110, 90), false);
        App.Step(0.1f);
        Assert.Equal([TouchPhase.Ended, TouchPhase.Ended], Input.Touches.Select(touch => touch.Phase));
        App.Step(0.1f);
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void Losing_the_focus_cancels_touches_and_releases_keys()
    {
        Input.InjectTouch(3, TouchPhase.Began, new Vector2(5, 5));
        Input.InjectKey(KeyCode.W, true);
        App.Step(0.1f);
        Assert.Equal((true, true, 1f), (Input.KeyWentDown(KeyCode.W), Input.KeyIsHeld(KeyCode.W), Input.Axis("Vertical")));

        Input.InjectFocusLost();
        App.Step(0.1f);
        // The cancelled touch still shows for this frame, and the key reports going up although no
        // release was injected.
        Assert.Equal(TouchPhase.Cancelled, Assert.Single(Input.Touches).Phase);
        Assert.Equal((true, false, 0f), (Input.KeyWentUp(KeyCode.W), Input.KeyIsHeld(KeyCode.W), Input.Axis("Vertical")));
    }

    [Fact]
    public void Axes_follow_keys_wheel_and_injected_values()
    {
        Input.InjectKey(KeyCode.Left, true);
        Input.InjectKey(KeyCode.D, true);
        Input.InjectWheel(2);
        Input.InjectAxis("Vertical", -0.5f);
        App.Step(0.1f);
        // Left and D cancel each other out, and a wheel turn of 2 reads as 0.2.
        Assert.Equal((0f, -0.5f, 0.2f), (Input.Axis("Horizontal"), Input.Axis("Vertical"), Input.Axis("Mouse ScrollWheel")));

        Input.InjectKey(KeyCode.D, false);
        App.Step(0.1f);
        // The wheel lasts for one frame, whereas Left is still held and now acts alone.
        Assert.Equal((-1f, 0f), (Input.Axis("Horizontal"), Input.Axis("Mouse ScrollWheel")));
    }

    /// <summary>
    /// Within a frame the touches come first, then down, held and up, so the expected text must
    /// keep that order.
    /// </summary>
    private string Frames(int count)
    {
        var frames = new List<string>();
        for (var i = 0; i < count; i++)
        {
            App.Step(0.1f);
            var words = Input.Touches.Select(touch => $"{touch.Phase} ({touch.Position.X}, {touch.Position.Y})").ToList();
            if (Input.PointerWentDown)
                words.Add("down");
            if (Input.PointerIsHeld)
                words.Add("held");
            if (Input.PointerWentUp)
                words.Add("up");
            frames.Add(string.Join(' ', words));
        }
        return string.Join('|', frames);
    }
}
