/*
 * Checks controls that are drawn anew in every frame through `OnGui`. `Paint` puts a `Painter`
 * into the scene, and its callback, supplied by the test, issues the controls. The tests then run
 * frames with `Step`, send clicks or keys, and read the scene or the values that the callbacks
 * captured.
 */
namespace Hearth.Tests.UI;

/// <summary>The developers' controls, which are shown only in frames that request them.</summary>
public sealed class GuiTests : UiTest
{
    private static readonly GuiStyle _style = new(Color.White);

    [Fact]
    public void What_is_drawn_is_there_for_as_long_as_it_is_asked_for()
    {
        var painter = Paint(_ => { });
        Step();
        Assert.Null(SceneObject.Find("Gui"));

        painter.Draw = gui => gui.Label(new Rect(10, 20, 100, 30), "<b>plain</b>", _style);
        Step(3);
        var label = SceneObject.FindFirst<Label>()!;
        Assert.Equal(("<b>plain</b>", false), (label.Text, label.RichText));
        // The control's rectangle counts down from the top, screen points count up. On a screen
        // 720 high, 25 below the top falls within the label's 20 to 50.
        Assert.True(label.Rect.ContainsScreenPoint(new(15, 720 - 25), label.Canvas!.Camera));
        Assert.Equal(0, Allocated(() => Step()));

        painter.Enabled = false;
        Step();
        Assert.False(label.IsUsable);
    }

    [Fact]
    public void A_button_tells_of_its_click_once_and_covers_what_is_below()
    {
        var (clicks, clicksBelow) = (0, 0);
        var below = Add<Image>(Canvas, "Below", 0, 0, 1280, 720);
        below.SceneObject.AddComponent<Button>().Clicked.Add(() => clicksBelow++);
        Paint(gui =>
        {
            // The first box lets presses through to the image below, the second keeps them because
            // of `holdsPresses`.
            gui.Box(new Rect(0, 0, 400, 400), "", _style);
            gui.Box(new Rect(400, 0, 400, 400), "", _style, holdsPresses: true);
            clicks += gui.Button(new Rect(0, 0, 100, 50), "Go") ? 1 : 0;
        });
        Step();

        // Height 700 is 20 below the top, so x = 50 hits the button, 600 the holding box and 200
        // the box that lets presses through.
        Click(50, 700);
        Step(2);
        Assert.Equal((1, 0), (clicks, clicksBelow));
        Click(600, 700);
        Click(200, 700);
        Assert.Equal((1, 1), (clicks, clicksBelow));
    }

    [Fact]
    public void A_key_is_taken_once_and_only_with_its_modifier()
    {
        var taken = new List<string>();
        foreach (var name in new[] { "first", "second" })
        {
            Paint(gui =>
            {
                if (gui.TakeKey(GuiEventKind.KeyUp, KeyCode.P, KeyModifiers.Shift))
                    taken.Add(name);
            });
        }

        foreach (var holdsShift in new[] { false, true })
        {
            // Without Shift neither painter may take the key. With it the first painter takes it,
            // which leaves nothing for the second or for later frames.
            Application.Input.InjectKey(KeyCode.Shift, holdsShift);
            Application.Input.InjectKey(KeyCode.P, true);
            Application.Input.InjectKey(KeyCode.P, false);
            Step(3);
        }
        Assert.Equal(["first"], taken);
    }

    private static Painter Paint(Action<Gui> draw)
    {
        var painter = new SceneObject("Painter").AddComponent<Painter>();
        painter.Draw = draw;
        return painter;
    }

    private sealed class Painter : Behaviour
    {
        /// <summary>
        /// Null until `Paint` assigns it, so no frame may run between adding the component and that
        /// assignment.
        /// </summary>
        public Action<Gui> Draw = null!;

        protected internal override void OnGui(Gui gui) => Draw(gui);
    }
}
