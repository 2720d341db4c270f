/*
 * Pins down the order in which component callbacks run through a small tree of recorders. The
 * constructor builds the tree under a switched-off top, so nothing has been noted when a test
 * begins. A test then switches objects or components, steps the frame, and compares the text from
 * TakeNotes with one exact string. Taking the notes also empties them, so a comparison covers just
 * what happened since the previous one.
 */
namespace Hearth.Tests.Objects;

/// <summary>When components are created, enabled, started and updated.</summary>
public class CallbackTests : EngineTest
{
    private readonly Recorder _top;
    private readonly Recorder _child;

    public CallbackTests()
    {
        var top = new SceneObject("top");
        // Has to come before the recorders are added. On an active object they would be created
        // and enabled at once, and the tests could no longer watch that happen.
        top.SetActive(false);
        _top = Recorder.Add(top, Notes);
        _child = Recorder.Add(new SceneObject("child", top.Transform), Notes);
    }

    [Fact]
    public void A_tree_is_created_before_its_first_part_is_enabled()
    {
        Assert.Equal("", TakeNotes());
        _top.SceneObject.SetActive(true);
        Assert.Equal("top:created child:created top:enabled child:enabled", TakeNotes());

        App.Step(0.02f);
        Assert.Equal("top:start child:start top:update child:update top:late child:late", TakeNotes());

        _top.SceneObject.SetActive(false);
        // The step leaves no note while the tree is off, and switching on again repeats neither
        // created nor start.
        App.Step(0.02f);
        _top.SceneObject.SetActive(true);
        Assert.Equal("top:disabled child:disabled top:enabled child:enabled", TakeNotes());
    }

    [Fact]
    public void A_created_callback_may_switch_off_what_was_to_follow()
    {
        _top.On("created", () => _child.SceneObject.SetActive(false));
        _top.SceneObject.SetActive(true);
        // The child was off when its turn came, so even its created callback is held back until
        // its first activation below.
        Assert.Equal("top:created top:enabled", TakeNotes());

        _child.SceneObject.SetActive(true);
        Assert.Equal("child:created child:enabled", TakeNotes());
    }

    [Fact]
    public void Enabled_and_disabled_stay_in_pairs_when_callbacks_switch_back()
    {
        _top.SceneObject.SetActive(true);
        TakeNotes();
        // Switches the object on while it is still being switched off. The child hears of neither
        // change and remains usable.
        _top.On("disabled", () => _top.SceneObject.SetActive(true));
        _top.SceneObject.SetActive(false);
        Assert.Equal("top:disabled top:enabled", TakeNotes());
        Assert.True(_child.IsUsable);
    }

    [Fact]
    public void A_component_switched_on_by_its_created_callback_is_enabled_after_all_are_created()
    {
        _top.Enabled = false;
        _top.On("created", () => _top.Enabled = true);
        _top.SceneObject.SetActive(true);
        Assert.Equal("top:created child:created top:enabled child:enabled", TakeNotes());
    }

    [Fact]
    public void A_component_disabled_right_after_it_was_added_does_not_start()
    {
        _top.SceneObject.SetActive(true);
        // The start is owed, not lost: it comes in the first step after the component is enabled
        // again, ahead of the updates.
        _child.Enabled = false;
        TakeNotes();
        App.Step(0.02f);
        Assert.DoesNotContain("child", TakeNotes());

        _child.Enabled = true;
        App.Step(0.02f);
        Assert.Equal("child:enabled child:start top:update child:update top:late child:late", TakeNotes());
    }

    [Fact]
    public void What_is_made_during_the_updates_starts_before_the_late_callbacks_and_updates_in_the_next_frame()
    {
        _top.SceneObject.SetActive(true);
        _child.SceneObject.SetActive(false);
        // The child wakes after the update pass has begun, so in this frame it gets its start and
        // late callbacks but no update.
        _top.On("update", () => _child.SceneObject.SetActive(true));
        TakeNotes();
        App.Step(0.02f);
        Assert.Equal("top:start top:update child:enabled child:start top:late child:late", TakeNotes());
        App.Step(0.02f);
        Assert.Equal("top:update child:update top:late child:late", TakeNotes());
    }

    [Fact]
    public void A_component_that_goes_before_its_turn_is_skipped()
    {
        _top.SceneObject.SetActive(true);
        App.Step(0.02f);
        TakeNotes();
        // Switched off in the top's update, the child misses its own update. Switched on during
        // the late pass, it is enabled but gets no late callback in that pass.
        _top.On("update", () => _child.Enabled = false).On("late", () => _child.Enabled = true);
        App.Step(0.02f);
        Assert.Equal("top:update child:disabled top:late child:enabled", TakeNotes());
    }

    [Fact]
    public void A_failing_callback_is_logged_and_stops_nothing()
    {
        _top.On("created", () => throw new InvalidOperationException("broken part"));
        _top.SceneObject.SetActive(true);
        Assert.Equal("top:created child:created top:enabled child:enabled", TakeNotes());
        Assert.Contains("broken part", Assert.Single(TakeErrors()));
    }

    [LateOrder(-100)]
    private sealed class CameraRig : Recorder;

    [LateOrder(100)]
    private sealed class NamePlate : Recorder;

    [Fact]
    public void Late_callbacks_run_by_the_order_of_their_classes()
    {
        var item = new SceneObject("item");
        Notes.Clear();
        // Added in the reverse of the expected order, so the result can only come from the
        // attributes. Recorder has none and runs between -100 and 100.
        foreach (var type in new[] { typeof(NamePlate), typeof(Recorder), typeof(CameraRig) })
        {
            var part = (Recorder)item.AddComponent(type);
            part.Label = type.Name;
            part.On("late", () => Notes.Add(type.Name));
        }
        App.Step(0.02f);
        Assert.Equal("CameraRig Recorder NamePlate", TakeNotes());
    }
}
