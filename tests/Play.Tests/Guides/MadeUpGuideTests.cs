/*
 * Plays guides that exist only in the test, to reach step kinds and conditions beyond the
 * sample's. Most tests enter a world, hang a knob into the main display with AddKnob and start a
 * one-step guide on it with Play, which enters guide and step in the client's tables. They then
 * move, click or destroy the knob and look at the step, the masks and the copy that the guide
 * window makes. The tests of conditions do without Play and ask the condition or the guide table
 * directly.
 */
using System.Numerics;
using Guide;
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;
using static Kiln.Play.Tests.Guides.Pupil;
using static zr.GuideData.GuideTrigger;

namespace Kiln.Play.Tests.Guides;

/// <summary>Kinds of step that the sample does not use, on a control that the test puts into the main display.</summary>
public sealed class MadeUpGuideTests
{
    /// <summary>
    /// Must agree with the parent and the name that AddKnob uses, since triggers and conditions
    /// find the knob by this path.
    /// </summary>
    private const string Path = "UIMainmapWindow:Display/Knob";

    /// <summary>
    /// Raised before use, so the first guide of a test is 101. Guides in one test thus never share
    /// an id, and a finished one cannot pass for the next.
    /// </summary>
    private uint _lastGuide = 100;

    [Fact]
    public void A_forcible_step_follows_its_target_calls_its_listeners_once_and_gives_a_hidden_one_five_seconds()
    {
        using var game = WorldGame.Enter();
        var knob = AddKnob<Button>();
        // The counter sits on the parent, outside the knob that gets copied. A click that reached
        // the listener through both the knob and its copy would therefore add up to 2 here.
        var counter = knob.Transform.Parent!.SceneObject.AddComponent<Counter>();
        knob.Clicked.Listeners.Add(new StoredListener { Target = counter, Method = nameof(Counter.Count) });
        var step = Play(game, ETriggerType.CLICK_WIDGET, isForcible: true, step =>
            (step.HideWidget, step.DisplayType) = ("Knob", EDisplayType.Model));
        // HideWidget names the knob, so its own graphic is fully transparent while the copy stands
        // in for it. The alpha must be back at 1 once the step gives up or ends.
        Assert.Equal(0, knob.TargetGraphic!.Color.A);

        (knob.Rect.AnchoredPosition, knob.Transform.LocalScale) = (new Vector2(150, 120), new Vector3(1.5f));
        game.Step(1);
        game.Shot("guide-model");
        var (target, copy) = (OnScreen(knob.SceneObject), OnScreen(GuideWindow.CurrentGuideObject!.CopyObj!));
        // Comparing two opposite corners covers place and size at once: the copy must have
        // followed both the move and the scaling by 1.5.
        Assert.True(Vector2.Distance(target.Min, copy.Min) + Vector2.Distance(target.Max, copy.Max) < 1);
        Assert.True(OnScreen(game.Find("GuideModel")!).XMax <= target.Center.X + 1);

        // Far off the screen. The checks at 4.5 and 5.5 seconds enclose the five-second limit: the
        // mask still stands at the first and is gone at the second.
        knob.Rect.AnchoredPosition = new Vector2(5000, 0);
        game.Step(4.5f);
        Assert.NotNull(game.Find("EventMask"));
        game.Step(1);
        Assert.Null(game.Find("EventMask"));
        Assert.Equal(1, knob.TargetGraphic.Color.A);

        // Giving up has not finished the step, so a click on the knob, now back in view, still
        // counts.
        knob.Rect.AnchoredPosition = Vector2.Zero;
        game.Step(0.5f);
        game.Click(game.ScreenPointOf(knob.SceneObject));
        game.Step(0.5f);
        Assert.Equal((1, true, 1f), (counter.Clicks, step.IsFinished, knob.TargetGraphic.Color.A));
    }

    [Fact]
    public void Countdowns_do_what_the_player_has_not_done()
    {
        using var game = WorldGame.Enter();
        var knob = AddKnob<Toggle>();
        (ETriggerType Kind, bool IsForcible, bool Switches)[] cases =
        [
            (ETriggerType.CLICK_WIDGET, false, true), (ETriggerType.CLICK_WIDGET, true, true),
            (ETriggerType.CLICK_MASK, false, false), (ETriggerType.USE_JOYSTICK, true, false),
        ];
        foreach (var (kind, isForcible, switches) in cases)
        {
            // Each case needs the toggle off. The first case leaves it on, so without this line
            // the second would switch it off and read false instead of true.
            knob.IsOn = false;
            var step = Play(game, kind, isForcible, step => step.CountDown = 1);
            Assert.False(step.IsFinished);
            game.Step(1.5f);
            // The kind stands on both sides only so that a failure names its case. The toggle
            // switches for the widget clicks alone; the other two kinds finish without touching
            // it.
            Assert.Equal((kind, true, switches), (kind, Manager.IsGuideFinish(step.GuideId), knob.IsOn));
            // Null only if both masks are gone, whichever of them the step used.
            Assert.Null(game.Find("CSMask") ?? game.Find("EventMask"));
        }
    }

    [Fact]
    public void A_forcible_step_takes_over_from_a_free_one_which_then_comes_back()
    {
        using var game = WorldGame.Enter();
        var knob = AddKnob<Button>();
        var ended = new List<uint>();
        var free = Play(game, ETriggerType.CLICK_WIDGET, isForcible: false, step => step.IsPause = true);
        Assert.False(game.IsInPlay);

        var forcible = Play(game, ETriggerType.USE_JOYSTICK, isForcible: true, onEnd: ended.Add);
        Assert.Same(forcible, Manager.PlayingGuideStep);
        Assert.True(game.IsInPlay);
        // The knob is the target of the free step, which is set aside at this moment. The click
        // must not finish it, as the later checks on the free step show; the drag is what ends the
        // forcible one.
        game.Click(game.ScreenPointOf(knob.SceneObject));
        game.Drag(new Vector2(136, 136), new Vector2(180, 180));
        game.Step(0.5f);
        Assert.Equal([forcible.GuideId], ended);
        Assert.Same(free, Manager.PlayingGuideStep);

        // Without its target the free step stops unfinished, and the pause it had brought on must
        // end with it.
        EngineObject.DestroyNow(knob.SceneObject);
        game.Step(0.5f);
        Assert.True(game.IsInPlay && !free.IsFinished && !Manager.IsPlayingGuideStep);
    }

    [Fact]
    public void Conditions_look_twice_match_what_a_widget_shows_and_unfold_a_button_for_a_forcible_step()
    {
        using var game = WorldGame.Enter();
        // The knob turns into a text widget. Its image is destroyed at once, so the clause that
        // asks for an image has none to match, while the text comes from the same key as the
        // clause that holds.
        var label = AddKnob<Button>().SceneObject;
        EngineObject.DestroyNow(label.GetComponent<Image>());
        label.AddComponent<Label>().Text = zr.TextHelper.GetConstText("GUIDE_TAP");
        var (free, forcible) = (new Step(100, 1, false), new Step(100, 1, true));
        (string Clause, bool Holds)[] cases =
            [("", true), (":Text:GUIDE_TAP", true), (":Text:GUIDE_SKIP", false),
                (":Text", false), (":Image:Disc", false), (":GoodsNameText:1001", false)];
        foreach (var (clause, holds) in cases)
        {
            // A new condition for each clause, because a condition remembers that it has been
            // asked before.
            var shown = Guide.Condition.Factory.CreateCondition(ECondtionType.WIDGET_IS_SHOW, Path + clause)!;
            // The tuple is evaluated from left to right, so these are the first and the second
            // look. The first is false even for a clause that holds.
            Assert.Equal((clause, false, holds), (clause, shown.IsAchieve(free), shown.IsAchieve(free)));
        }

        var settings = Guide.Condition.Factory.CreateCondition(ECondtionType.SYSBTN_IS_SHOW, "12")!;
        game.Click("LBRect/FoldButton");
        // One condition is asked by the free step, then by the forcible one, then by the free one
        // again. It holds only at the third time, after the forcible step has asked and a second
        // has passed.
        foreach (var step in new[] { free, forcible })
        {
            game.Step(1);
            Assert.False(settings.IsAchieve(step));
        }
        game.Step(1);
        Assert.True(settings.IsAchieve(free));
    }

    [Fact]
    public void Each_start_condition_holds_from_its_moment_on()
    {
        const uint strike = 104, pot = 2000, kiln = 2001, roleShow = 1, soul = 3001;
        using var game = WorldGame.Enter(new() { Prepare = (master, role) => master.SkipToTask(role, strike, accept: true) });
        // Gives the kiln an opening cut-scene, so that arriving there is not yet enough for the
        // last case.
        DBInstance.Instance!.GetInstanceInfo(kiln)!.mStartTimeline = roleShow;
        (GuideData.GuideTrigger Kind, uint Param, Action NotYet, Action Moment)[] cases =
        [
            (TRIGER_CAN_SUBMIT, strike, () => BeatPots(2), () => BeatPots(1)),
            (TRIGER_TASK_FINISH, strike, () => { }, () => game.OnServer((master, role) => master.SkipToTask(role, strike + 1))),
            (TRIGER_ADD_SOUL, soul, () =>
                game.OnServer((_, role) => game.Server.Get<Sample.Server.Belongings>().Give(role, new Sample.Server.Gift(soul, 1))),
                () => game.Receive(new Net.S2CGoodsList { type = GameConst.BAG_TYPE_SOUL, goods = { new() { oid = 900, gid = soul, num = 1 } } })),
            (TRIGER_ENTER_INSTANCE, kiln, () => game.GoTo(kiln), () => TimelineManager.Instance.Play(roleShow, null)),
        ];
        var table = DBManager.Instance.GetDB<DBGuide>()!;
        // The order of the cases matters. The first ends with three pots beaten, which leaves task
        // 104 ready to submit but not finished. That is just the state in which the second must
        // not hold yet, so its own preparation is empty; moving on to task 105 then finishes 104.
        foreach (var (kind, param, notYet, moment) in cases)
        {
            var guide = new GuideData { Id = ++_lastGuide, TriggerType = kind, TriggerParams = [param] };
            // Only listed, not started: GetActiveGuides has to pick it out by its trigger.
            table.GuideList.Add(guide);
            notYet();
            game.Step(0.5f);
            Assert.False(table.GetActiveGuides().Contains(guide), $"{kind} holds too soon");
            moment();
            game.StepUntil(() => table.GetActiveGuides().Contains(guide), $"meets {kind}");
        }

        void BeatPots(int count) => game.OnServer((master, role) =>
        {
            for (var i = 0; i < count; i++)
                master.Kill(master.Spawn(role, pot, 1, 1), role);
        });
    }

    [Fact]
    public void A_picture_or_a_text_waits_for_any_click_and_a_cut_scene_may_follow()
    {
        const uint roleShow = 1;
        using var game = WorldGame.Enter();
        AddKnob<Button>();
        foreach (var (display, part) in new[] { (EDisplayType.Picture, "UIGuideWindow/Picture"), (EDisplayType.Text, "UIGuideWindow/GuideModel") })
        {
            var step = Play(game, ETriggerType.CLICK_MASK, isForcible: true, step => step.DisplayType = display);
            // Set after Play, which stores a new GuideData under this id, and before the click
            // that ends the step. The text comes last, so its cut-scene has no further guide to
            // get in the way of.
            DBManager.Instance.GetDB<DBGuide>()!.Guides[step.GuideId].TimelineWhenFinish = display == EDisplayType.Text ? roleShow : 0;
            game.Step(1);
            game.Shot($"guide-{display}");
            // Both displays show their part of the window, but the description is to be read only
            // with the text.
            Assert.Equal((true, display == EDisplayType.Text), (game.Find(part) is not null, game.Sees("Turn the knob")));
            game.Click(new Vector2(900, 500));
            game.StepUntil(() => step.IsFinished && game.Find(part) is null, $"ends the {display}", within: 1);
        }
        game.StepUntil(() => Manager.IsTimelineFinish(roleShow), "has seen the cut-scene");
    }

    [Fact]
    public void A_copy_loads_its_model_shows_what_was_fading_and_loses_its_glitter()
    {
        using var game = WorldGame.Enter();
        var knob = AddKnob<Button>().SceneObject;
        SceneObject Part(string name, SceneObject parent) => new SceneObject(name, parent.Transform).AddComponent<RawImage>().SceneObject;
        Part("Model", knob).AddComponent<TargetModelInfo>()
            .SetModelInfo("Assets/Res/L_Map/Templates/Embers.template", "", default, Vector3.One, default);
        var fading = Part("Fading", knob);
        // Stands for a widget caught in the middle of a fade. The copy must show it at full alpha
        // and have no tween that could change that.
        fading.AddComponent<TweenAlpha>().value = 0.2f;
        Part("Glitter", fading).AddComponent<WUIFrameAnimation>();

        Play(game, ETriggerType.CLICK_WIDGET, isForcible: true);
        var copy = GuideWindow.CurrentGuideObject!.CopyTrans!;
        game.StepUntil(() => copy.Find("Model")!.ChildCount == 1, "loads the copy's model", within: 1);
        Assert.Equal((1, 0, null),
            (copy.Find("Fading")!.GetComponent<RawImage>()!.Color.A, copy.Find("Fading")!.ChildCount, copy.GetComponentInChildren<TweenAlpha>()));
        // The glitter is taken from the copy alone; the knob itself keeps its child.
        Assert.Equal(1, fading.Transform.ChildCount);
    }

    private static T AddKnob<T>() where T : Selectable
    {
        // Needs a world already entered, since the parent is looked up in the open main window.
        var knob = new SceneObject("Knob", Manager.GetWidgetByPath("UIMainmapWindow:Display")!.Transform) { Layer = Layers.UI };
        knob.AddComponent<Image>().Rect.SizeDelta = new Vector2(80, 60);
        knob.Transform.Rect!.AnchoredPosition = new Vector2(0, 100);
        return knob.AddComponent<T>();
    }

    /// <summary>Starts a guide of one step.</summary>
    private Step Play(WorldGame game, ETriggerType kind, bool isForcible,
        Action<Step>? change = null, GuideManager.WaitGuideFinishDelegate? onEnd = null)
    {
        var step = new Step(
            ++_lastGuide, 1, isForcible)
        { IconDesc = "Turn the knob.", TargetTrigger = Guide.Trigger.Factory.CreateTrigger(kind, Path) };
        step.TargetTrigger!.Parent = step;
        // Runs before the step is registered and started, so a change such as CountDown = 1 is
        // there from its first moment.
        change?.Invoke(step);
        // StartGuide goes by the id alone, so both tables must know the guide and its step before
        // that call.
        DBManager.Instance.GetDB<DBGuide>()!.Guides[step.GuideId] = new GuideData { Id = step.GuideId };
        DBManager.Instance.GetDB<DBGuideStep>()!.AddGuideStep(step);
        Manager.StartGuide(step.GuideId, onEnd);
        game.StepUntil(() => Manager.PlayingGuideStep == step, "starts the step", within: 1);
        return step;
    }

    private sealed class Counter : Behaviour
    {
        public int Clicks { get; private set; }

        public void Count() => Clicks++;
    }
}
