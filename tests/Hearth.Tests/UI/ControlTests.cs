/*
 * Drives buttons, toggles, sliders, input fields and drop-downs as a player would, and checks
 * their look, values and events. Listeners write to the shared Notes list, and TakeNotes returns
 * and clears it, so each comparison covers only what happened since the last one. Pointer input
 * comes from the helpers of the base class, while Type queues text and keys and then runs one
 * frame. A control needs an Image or a TouchArea on its object here, so that the pointer has
 * something to hit.
 */
using System.Numerics;

namespace Hearth.Tests.UI;

/// <summary>Controls: how they react to the player, and which events they raise.</summary>
public sealed class ControlTests : UiTest
{
    [Fact]
    public void A_button_shows_its_state_and_reacts_only_while_interactable()
    {
        var button = Add<Button>(Canvas, "Button", 0, 0, 50, 50);
        var image = button.SceneObject.AddComponent<Image>();
        button.Clicked.Add(() => Notes.Add("click"));
        Press(10, 10);
        Assert.Equal((button.PressedTint, new Vector2(0, -2)), (image.StateTint, button.Rect.DrawOffset));
        // Leaving with the button held takes back the pressed look but does not end the press:
        // returning and releasing inside still clicks.
        MoveTo(100, 100);
        Assert.Equal((Color.White, Vector2.Zero), (image.StateTint, button.Rect.DrawOffset));
        MoveTo(10, 10);
        Release(10, 10);
        Assert.Equal(("click", button.SceneObject), (TakeNotes(), Events.Selected));

        // Switching it off also clears the selection that the click before had made.
        button.Interactable = false;
        Click(10, 10);
        Assert.Equal(("", button.DisabledTint, null), (TakeNotes(), image.StateTint, Events.Selected));
    }

    [Fact]
    public void A_toggle_group_switches_the_others_off_first()
    {
        var group = Add<ToggleGroup>(Canvas, "Group", 0, 0, 10, 10);
        // ToArray matters: a lazy query would create new toggles each time it is read.
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var toggle = Add<Toggle>(Canvas, "T" + i, i * 50, 0, 40, 40);
            toggle.SceneObject.AddComponent<Image>();
            toggle.Group = group;
            toggle.Changed.Add(on => Notes.Add($"{toggle.Name}{(on ? '+' : '-')}"));
            return toggle;
        }).ToArray();
        toggles[0].IsOn = true;
        Click(60, 10);
        // The second click on T1 adds nothing, because the group does not let the player switch
        // the last one off.
        Click(60, 10);
        Assert.Equal("T0+ T0- T1+", TakeNotes());

        // Code may switch off what a click may not. The repeated assignment changes nothing and so
        // raises no event.
        toggles[1].IsOn = false;
        toggles[1].IsOn = false;
        Assert.Equal("T1-", TakeNotes());
        // Outside the group T2 no longer takes part, so it stays on when T0 is switched on.
        toggles[2].Group = null;
        toggles[2].IsOn = true;
        toggles[0].IsOn = true;
        Assert.Equal(("T2+ T0+", true), (TakeNotes(), toggles[2].IsOn));
        group.AllowsAllOff = true;
        Click(10, 10);
        Assert.False(toggles[0].IsOn);
    }

    [Fact]
    public void A_slider_limits_its_value_before_it_compares()
    {
        var slider = Add<Slider>(Canvas, "Slider", 0, 0, 100, 20);
        slider.SceneObject.AddComponent<TouchArea>();
        slider.Fill = Add<RectTransform>(slider, "Fill", 0, 0, 0, 0);
        slider.Changed.Add(value => Notes.Add(value.ToString("0.##")));
        (slider.MaxValue, slider.WholeNumbers) = (10, true);
        // 99 is cut to 10 and raises the only event. 12 is cut to 10 and 9.8 is rounded to 10, so
        // both equal the present value and stay silent.
        slider.Value = 99;
        slider.Value = 12;
        slider.Value = 9.8f;
        Assert.Equal("10", TakeNotes());
        // On a width of 100 with values from 0 to 10, the press at 32 gives 3.2, rounded to 3, and
        // the move to 71 gives 7. The move to 50 leaves no note. The fill ends at 7 / 10.
        Press(32, 10);
        MoveTo(50, 10);
        MoveTo(71, 10);
        Assert.Equal(("3 7", 0.7f), (TakeNotes(), slider.Fill.AnchorMax.X));
    }

    [Fact]
    public void A_value_may_come_before_its_limits_in_a_template()
    {
        var slider = SceneObject.CreateOutside("Template").AddComponent<Slider>();
        // The value is assigned while MaxValue still has its default. The clone must show 50, so
        // that earlier limit may not overwrite what was assigned.
        slider.Value = 50;
        slider.MaxValue = 100;
        Assert.Equal(50, EngineObject.Clone(slider).Value);
    }

    [Fact]
    public void Typing_goes_to_the_field_that_was_pressed()
    {
        var field = Add<InputField>(Canvas, "Field", 0, 0, 200, 30);
        field.SceneObject.AddComponent<Image>();
        field.TextLabel = Add<Label>(field, "Text", 0, 0, 200, 30);
        field.Placeholder = Add<Label>(field, "Hint", 0, 0, 200, 30);
        field.Changed.Add(text => Notes.Add(text));
        field.EditEnded.Add(text => Notes.Add($"end({text})"));
        // Nothing is focused yet, so this text reaches no field.
        Type("lost");
        Assert.Equal((true, false), (field.Placeholder.Enabled, field.IsFocused));

        Click(10, 10);
        Type("Ma", KeyCode.Backspace, "ốro");
        // Two steps left put the caret after "Mố". The "x" goes in there, Backspace removes it
        // again, and Delete takes the "r" behind the caret.
        Type(KeyCode.Left, KeyCode.Left, "x", KeyCode.Backspace, KeyCode.Delete);
        Assert.Equal("Ma M Mốro Mốxro Mốro Mốo", TakeNotes());
        Assert.Equal((false, "Mốo", true), (field.Placeholder.Enabled, field.TextLabel.Text, Application.Input.TextArea is not null));

        Application.Input.InjectKey(KeyCode.Control, true);
        // With Control held: select all, cut, paste twice. The cut notes an empty text, which is
        // why the joined notes begin with a space.
        Type(KeyCode.A, KeyCode.X, KeyCode.V, KeyCode.V);
        Application.Input.InjectKey(KeyCode.Control, false);
        // Equals the text after the two pastes, so it raises no event.
        field.Text = "MốoMốo";
        // Return ends the editing and clears the selection, so "late" in the same frame is
        // ignored.
        Type(KeyCode.Return, "late");
        Assert.Equal((" MốoMốo end(MốoMốo)", null), (TakeNotes().Replace(" Mốo ", " "), Events.Selected));

        Click(10, 10);
        // Deactivation takes the focus, and activation alone does not give it back.
        field.SceneObject.SetActive(false);
        field.SceneObject.SetActive(true);
        Assert.False(field.IsFocused);
        Click(10, 10);
        Assert.True(field.IsFocused);
    }

    [Fact]
    public void A_press_behind_a_letter_of_two_halves_never_parts_them()
    {
        var field = Add<InputField>(Canvas, "Field", 0, 0, 200, 30);
        field.SceneObject.AddComponent<Image>();
        field.TextLabel = Add<Label>(field, "Text", 0, 0, 200, 30);
        field.Text = "\U0001F3FA";
        // Measured while the text is only this one letter, which takes two chars. The click then
        // falls on its right edge, and the "x" must land behind both halves.
        var end = field.TextLabel.PreferredWidth;
        field.Text += " vase";
        Click(end, 10);
        Type("x");
        Assert.Equal("\U0001F3FAx vase", field.Text);
    }

    [Fact]
    public void What_is_typed_and_where_one_presses_keep_their_order_in_slow_frames()
    {
        var fields = new[] { 0, 100, 200 }.Select(y => Add<InputField>(Canvas, "Field", 0, y, 200, 30)).ToArray();
        foreach (var field in fields)
        {
            field.SceneObject.AddComponent<Image>();
            field.TextLabel = Add<Label>(field, "Text", 0, 0, 200, 30);
        }
        Click(10, 10);
        // Text and taps are queued before a frame runs, so one frame holds text for two fields.
        // "Flint" must go to the first although the tap on the second is already waiting, and "da"
        // must still join "Til".
        Application.Input.InjectText("Flint");
        Tap(110);
        Type("Til");
        Application.Input.InjectText("da");
        Tap(210);
        Type("Osk");
        Step(5);
        Assert.Equal(["Flint", "Tilda", "Osk"], fields.Select(field => field.Text));

        // Queues press and release without running a frame, which is what lets them pile up.
        static void Tap(float y)
        {
            Application.Input.InjectPointer(new Vector2(10, y), true);
            Application.Input.InjectPointer(new Vector2(10, y), false);
        }
    }

    [Fact]
    public void The_input_methods_unfinished_text_shows_without_being_the_text()
    {
        var field = Add<InputField>(Canvas, "Field", 0, 0, 200, 30);
        field.SceneObject.AddComponent<Image>();
        field.TextLabel = Add<Label>(field, "Text", 0, 0, 200, 30);
        field.Text = "불";
        // Far right of the text, which puts the caret at its end.
        Click(190, 10);
        Application.Input.InjectComposition("ㅂ");
        Step();
        Assert.Equal(("불ㅂ", "불"), (field.TextLabel.Text, field.Text));
        // The unfinished text is cleared before the finished letter arrives, so the letter does
        // not show twice.
        Application.Input.InjectComposition("");
        Application.Input.InjectText("붙");
        Step();
        Assert.Equal(("불붙", "불붙"), (field.TextLabel.Text, field.Text));
    }

    [Fact]
    public void A_drop_down_opens_a_list_and_closes_on_choice_or_outside_press()
    {
        var dropdown = Add<Dropdown>(Canvas, "Dropdown", 100, 300, 100, 30);
        dropdown.SceneObject.AddComponent<Image>();
        dropdown.Caption = Add<Label>(dropdown, "Caption", 0, 0, 100, 30);
        dropdown.Template = Add<RectTransform>(dropdown, "Template", 0, -100, 100, 100);
        var content = Add<RectTransform>(Add<RectTransform>(dropdown.Template, "Viewport", 0, 0, 100, 100), "Content", 0, 0, 100, 100);
        var item = Add<Toggle>(content, "Item", 0, 0, 100, 30);
        item.SceneObject.AddComponent<Image>();
        Add<Label>(item, "Label", 0, 0, 100, 30);
        // The template itself stays hidden; opening the drop-down shows a separate "Dropdown List"
        // made from it.
        dropdown.Template.SceneObject.SetActive(false);
        dropdown.SetOptions(["Ash", "Clay", "Glaze"]);
        dropdown.Changed.Add(value => Notes.Add(value.ToString()));

        Click(150, 310);
        var list = dropdown.Transform.Find("Dropdown List/Viewport/Content")!;
        Assert.Equal(["Ash", "Clay", "Glaze"], list.SceneObject.GetComponentsInChildren<Label>().Select(label => label.Text));
        Assert.NotNull(Canvas.Transform.Find("Blocker"));
        // Far from the list: closes it and removes the blocker without raising Changed.
        Click(1000, 700);
        Assert.Equal((null, null, ""), (dropdown.Transform.Find("Dropdown List"), Canvas.Transform.Find("Blocker"), TakeNotes()));

        Click(150, 310);
        Step();
        // The list hangs from the control's lower edge at 300. With rows of 30, a point 45 below
        // it lies in the second row, index 1.
        Click(150, 300 - 45);
        Assert.Equal(("1", "Clay", false), (TakeNotes(), dropdown.Caption.Text, dropdown.IsOpen));

        // At the lower edge the list moves up, so that its last entry is reachable.
        dropdown.Transform.Rect!.AnchoredPosition -= new Vector2(0, 300);
        Click(150, 10);
        Step();
        // This point is also within the drop-down itself, now at 0 to 30, so the moved list must
        // lie in front to get the click.
        Click(150, 15);
        Assert.Equal("2", TakeNotes());
    }

    /// <summary>
    /// Takes strings as text and KeyCodes as a press with its release; another type fails at the
    /// cast. The single Step at the end puts the strokes into one frame, in their order.
    /// </summary>
    private void Type(params object[] strokes)
    {
        foreach (var stroke in strokes)
        {
            if (stroke is string text)
            {
                Application.Input.InjectText(text);
                continue;
            }
            Application.Input.InjectKey((KeyCode)stroke, true);
            Application.Input.InjectKey((KeyCode)stroke, false);
        }
        Step();
    }
}
