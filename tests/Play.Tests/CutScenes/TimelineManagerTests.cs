/*
 * Plays cut-scenes in a live client with its server and checks what TimelineManager takes from the
 * game, when it returns it, and which callbacks run. Some tests use the packed scenes FirstFire
 * and KingRises by id, others use made-up stages that last a second. Notes collects the callbacks,
 * so its order shows the order in which cut-scenes ended. State compares camera and scenery before
 * and after, while Walks tries the keys and really moves the player. A new world is entered for
 * each test, so queued scenes and played flags do not carry over.
 */
using Hearth;
using Kiln.Play.Tests.Actors;
using zr;
using zr.ui.wui;
using static Kiln.Harness.WorldGame;

namespace Kiln.Play.Tests.CutScenes;

/// <summary>Cut-scenes take over the running game and give it back, however they end.</summary>
public sealed class TimelineManagerTests : CutSceneTest
{
    private const uint TallStrawHat = 12011;

    /// <summary>
    /// The pattern also fails when there is no Plume at all, so a missing one counts as a cold
    /// kiln.
    /// </summary>
    private static bool KilnBurns => SceneObject.Find("Plume") is { Transform.Position.Z: < 100 };

    [Fact]
    public void The_first_fire_takes_over_the_game_and_skipping_it_gives_everything_back()
    {
        World.Step(2);
        var (before, place) = (State(), World.Player.Position);
        Timelines.OnTimelineObjLoadFinish = seconds => Notes.Add($"{seconds} s");
        Timelines.Play(FirstFire, () => Notes.Add("over"));
        World.StepUntil(Timelines.IsDirectorPlaying, "sees it begin");
        World.Press(KeyCode.W, 1);

        var stage = Timelines.CurPlayingTimeline!.Director!;
        // Values are paired by position and each one must differ, so State may list only things
        // that this cut-scene changes.
        Assert.All(before.Zip(State()), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Equal(place, World.Player.Position);
        // The player has vocation 2 and gender 2, so of all the heroes only Hero_2-2 may be left
        // active.
        Assert.Equal("Hero_2-2", Assert.Single(stage.Transform.Find("Heroes")!.GetComponentsInChildren<Animator>()).Name);

        World.Click("SkipButton");
        Assert.Equal(before, State());
        Assert.NotNull(World.Find("ScreenFade"));
        // The length is noted once the template has loaded, and the finish callback runs although
        // the scene was skipped.
        Assert.Equal(["26 s", "over"], Notes);
        Assert.False(stage.IsAlive() || Timelines.IsPlaying());
        World.Press(KeyCode.W, 1);
        Assert.NotEqual(place, World.Player.Position);
    }

    [Fact]
    public void While_the_King_rises_nobody_walks_about_and_no_name_hangs_over_him()
    {
        // The hat is put on at the server before the map change, and the hero inside the cut-scene
        // has to wear it too.
        World.OnServer((_, player) => player.Brief.shows.Add(TallStrawHat));
        World.GoTo(2001);
        var place = World.Player.Position;
        Timelines.Play(KingRises, null);
        World.StepUntil(Timelines.IsDirectorPlaying, "sees it begin");
        World.Press(KeyCode.W, 2);
        World.Shot("king-rises");
        Assert.NotNull(CommonTool.FindChildInHierarchy(SceneObject.Find("Hero_2-2")!.Transform, "TallStrawHat(Clone)"));
        // The window with the names stays open and is only made transparent, so its alpha is what
        // goes to 0 and back to 1.
        Assert.Equal((place, 0), (World.Player.Position, UIManager.Instance.GetWindow("UIHudActorWindow")!.GetCanvasAlpha()));

        StepUntilOver();
        Assert.NotNull(World.Find("ScreenFade"));
        World.Press(KeyCode.W, 1);
        Assert.NotEqual(place, World.Player.Position);
        Assert.Equal(1, UIManager.Instance.GetWindow("UIHudActorWindow")!.GetCanvasAlpha());
    }

    [Fact]
    public void Keys_walk_only_when_question_window_and_film_are_all_over()
    {
        zr.ui.UIWidgetHelp.Instance.ShowNoticeDlg("Really?");
        World.StepUntil(() => World.Sees("Really?"), "is asked");
        Assert.False(Walks());
        World.Press(KeyCode.Escape);
        Assert.True(Walks());

        UIManager.Instance.ShowSysWindow("UIBagWindow");
        World.StepUntil(() => World.Find("UIBagWindow") is not null, "opens the bag");
        Stage("Pause");
        Play("Pause");
        StepUntilOver();
        // The bag is still open, so the end of the cut-scene alone must not free the keys.
        Assert.False(Walks());
        World.Press(KeyCode.Escape);
        Assert.True(Walks());
    }

    [Fact]
    public void A_film_that_ends_during_a_talk_does_not_bring_the_others_back_before_the_talk_is_over()
    {
        World.ShowPlayer(FirstMadeUpPlayer, World.Free(2));
        var other = World.StepUntilShown(FirstMadeUpPlayer);
        DialogManager.Instance.TriggerDialog(1012);
        // From here the talk hides the other player. The cut-scene adds a second reason, and its
        // end may remove only its own.
        World.StepUntil(() => !other.mVisibleCtrl!.IsVisible, "talks alone");
        Stage("Pause");
        Play("Pause");
        StepUntilOver();
        // Two more seconds give a mistaken reappearance time to show.
        World.Step(2);
        var names = UIManager.Instance.GetWindow("UIHudActorWindow")!.GetCanvas()!;
        Assert.False(other.mVisibleCtrl!.IsVisible || names.Enabled);

        DialogManager.Instance.FinishDialog();
        World.StepUntil(() => other.mVisibleCtrl!.IsVisible && names.Enabled, "sees the other again", within: 2);
    }

    [Fact]
    public void Handing_in_the_last_task_lights_the_first_fire_which_ends_by_itself()
    {
        const uint village = 1001, captainsPost = 106;
        World.OnServer((master, player) => master.SkipToTask(player, 115));
        World.GoTo(village, captainsPost);
        var newcomer = new Story.Newcomer(World);
        newcomer.PlayUntil(() => Story.Newcomer.MainTask is { IsDone: true });
        World.Step(2);
        Assert.False(World.Player.IsWalking(), "does not stay to see the first smoke");
        var captain = World.ScreenPointOf(SceneObject.Find("Solids/Spots/Tessera")!.Transform.Position);
        // Less than 100 apart sideways on the screen would mean that one figure stands in front of
        // the other.
        Assert.False(Math.Abs(captain.X - World.ScreenPointOf(World.Player.Position).X) < 100, "the Captain hides the hero");
        newcomer.PlayUntil(() => Story.Newcomer.IsInDialog);
        World.StepUntil(() => World.Sees("Look. Smoke."), "hears of the smoke", within: 3);
        World.Step(2);
        World.Shot("look-smoke");
        var (view, kiln) = (Game.Instance.MainCamera!.Transform, SceneObject.Find("Solids/Spots/KilnMouth")!.Transform.Position);
        // The kiln has to lie within 40 degrees of the direction in which the camera looks.
        Assert.InRange(Vectors.Angle(view.Forward, kiln - view.Position), 0, 40);

        newcomer.PlayUntil(Timelines.IsPlaying);
        // The scene lasts 26 s, so after 23 s it must still be the current one, with the village
        // kiln not yet burning.
        World.Step(23);
        Assert.False(KilnBurns);
        Assert.Equal(FirstFire, Timelines.CurPlayingTimeline?.Id);
        World.Shot("first-fire");
        StepUntilOver();
        World.Step(1);
        World.Shot("after-the-fire");
        Assert.True(TaskHelper.MainTaskIsPassed(115) && UIMainCtrl.MainCam!.Enabled && KilnBurns);
        Assert.True(World.Sees("Done: The First Fire"), "reads what the last task has brought");

        // Entering again shows that the fire follows from the passed task and is not just a
        // remnant of the cut-scene.
        World.LogOutAndIn();
        World.StepUntil(() => KilnBurns, "finds the kiln still burning");
    }

    [Fact]
    public void Cut_scenes_wait_their_turn_and_a_refused_one_gives_way()
    {
        World.ExpectErrors("Play timeline Empty error, playable asset is null!");
        Stage("First", Clips((1, new SetLocalPlayerVisiblePlayableAsset())));
        // Without a timeline this stage is refused with the expected error, but its callback must
        // run and the queue must move on.
        Stage("Empty").Timeline = null;
        Stage("Last");
        // Play makes a new row on each call, so "First" can wait in the queue twice under two ids.
        foreach (var name in new[] { "First", "Empty", "Last", "First" })
            Play(name, "camera_depth_clear=false");
        Timelines.AddFinishCallback(() => Notes.Add("all"));
        // No step has run yet: camera and input are taken within the first Play call. The cell
        // says "false", yet the camera is expected to clear depth only.
        Assert.Equal((CameraClear.DepthOnly, false), (Game.Instance.MainCamera!.Clear, EventSystem.Current is not null));

        StepUntilOver();
        Assert.Equal(["First", "Empty", "Last", "First", "all"], Notes);
        Assert.Equal((CameraClear.Sky, true), (Game.Instance.MainCamera.Clear, EventSystem.Current is not null));
        // The clip starts at 1 s, exactly where the stage ends, so this also proves that a clip at
        // the last instant still runs.
        Assert.False(World.Player.mVisibleCtrl!.IsVisible);
    }

    [Fact]
    public void The_walk_to_a_task_and_auto_fight_go_on_after_a_cut_scene()
    {
        Stage("Pause");
        World.Click(Story.Newcomer.Card);
        Play("Pause");
        World.Step(0.5f);
        Assert.False(World.Player.IsWalking());
        // The card is not clicked again; the interrupted walk has to resume by itself.
        World.StepUntil(() => Story.Newcomer.IsInDialog, "comes to the task's person");

        // Auto-fight has to be opened for this player before it can be switched on.
        SysConfigManager.Instance.OpenSys(DBSysConfig.Instance!.GetConfigById(GameConst.SYS_AUTO_FIGHT)!, false);
        World.GoTo(1002);
        // The earlier stage was part of the map just left, so a new one is needed here.
        Stage("Pause");
        InstanceManager.Instance.IsAutoFighting = true;
        Play("Pause");
        Assert.False(InstanceManager.Instance.IsAutoFighting);
        StepUntilOver();
        Assert.True(InstanceManager.Instance.IsAutoFighting);
    }

    [Fact]
    public void Cut_scenes_that_cannot_be_played_still_run_their_callbacks()
    {
        World.ExpectErrors("can not find timeline id: 77", "obj(Nowhere) is null", "L_Timeline/Missing", "can not find Director", "Director is null");
        Stage("Big");
        Timelines.Play(77, () => Notes.Add("77"));
        Play("Nowhere");
        // The stage itself is sound; the min_memory of 8192 is what keeps it from playing.
        Play("Big", "min_memory=8192");
        // The first three are refused at once, within Play. The next ones have to load first, so
        // they end only after some steps.
        Assert.False(Timelines.IsPlaying());
        // The cell replaces the default "1" of the row, so the name is loaded as a template and
        // not looked up in the scene. An empty cell does the same below.
        Play("/L_Timeline/Missing", "is_static=0");
        StepUntilOver();
        Play("/L_Timeline/Line", "is_static=");
        StepUntilOver();

        var doomed = Stage("Doomed");
        Play("Doomed");
        // The stage disappears while it plays; the callback must still run and the main camera
        // must come back.
        EngineObject.Destroy(doomed.SceneObject);
        World.Step(0.2f);
        Assert.Equal(["77", "Nowhere", "Big", "/L_Timeline/Missing", "/L_Timeline/Line", "Doomed"], Notes);
        Assert.True(UIMainCtrl.MainCam!.Enabled);
    }

    /// <summary>
    /// The column follows the role, here 2 and 2: template_2-2 fits exactly, template_2-1 is
    /// preferred to template_1-1, and that one serves when nothing else is filled. The graphics
    /// level picks the entry: 4 takes the first, 2 the second and 1 the third, or the last of a
    /// shorter list, so level 1 with [A,B] plays B.
    /// </summary>
    [Fact]
    public void The_template_depends_on_role_and_graphics_level()
    {
        (_, _, _) = (Stage("A"), Stage("B"), Stage("C"));
        (int Level, string Cell, string Played)[] cases =
            [(4, "template_1-1=[A,B,C]", "A"), (2, "template_2-1=[A,B,C]", "B"), (1, "template_2-2=[A,B]", "B"), (1, "template_2-2=[A,B,C]", "C")];
        foreach (var (level, cell, played) in cases)
        {
            QualitySetting.GraphicLevel = level;
            // No stage is called "Unused", so falling back to the row's default template by
            // mistake would not go unnoticed.
            Play("Unused", cell);
            Assert.Equal(played, Timelines.CurPlayingTimeline!.Director!.Name);
            // Without this the next case would wait in the queue behind the current one.
            Timelines.Stop();
        }
    }

    [Fact]
    public void A_cut_scene_in_a_backdrop_uses_its_camera_and_may_leave_the_loading_screen_up()
    {
        var backdrop = new SceneObject("Backdrop");
        // The backdrop's camera is recognised by this name, so the object must carry it.
        var camera = new SceneObject(UISceneManager.UIScene.UISCENE_CAMERA, backdrop.Transform).AddComponent<Camera>();
        UISceneManager.Instance.AddScene("Backdrop", backdrop);
        UISceneManager.Instance.OnRenderScene("Backdrop");
        var track = new AnimationTrack { Group = "Camera" };
        var stage = Stage("Inside", track);
        stage.Transform.SetParent(backdrop.Transform);

        Play("Inside", "ui_scene_name=Backdrop", "camera_depth_clear=1", "show_loading_after_finish=PottersRest");
        Assert.Same(camera.SceneObject, stage.GetBinding(track));
        // Only the backdrop's camera changes how it clears; the main camera is left as it was.
        Assert.Equal((CameraClear.DepthOnly, CameraClear.Sky), (camera.Clear, Game.Instance.MainCamera!.Clear));
        StepUntilOver();
        World.Step(1);
        // The backdrop camera is restored, but the loading screen named in the row still keeps the
        // player out of play.
        Assert.False(camera.Clear == CameraClear.DepthOnly || World.IsInPlay);
    }

    [Fact]
    public void The_Kings_slow_moment_can_be_answered_and_he_rises_again_on_request()
    {
        World.GoTo(2001);
        Timelines.Play(KingRises);
        World.StepUntil(() => Application.Clock.Scale < 1, "comes to the slow moment");
        World.Click("CutSceneRightButton");
        StepUntilOver();
        // The key joins map and cut-scene id: map 2001 and scene 2 give "2001_2".
        Assert.True(Timelines.IsInstanceStartTimelinePlayed("2001_2"));
        Assert.False(Timelines.IsInstanceStartTimelinePlayed("1001_2"));

        UIManager.Instance.ShowSysWindow("UISettingMainWindow");
        World.Step(1);
        Timelines.Play(KingRises);
        World.StepUntil(() => Application.Clock.Scale < 1, "comes to it again");
        // Starting the cut-scene closes the settings window that was open.
        Assert.Null(UIManager.Instance.GetWindow("UISettingMainWindow"));
        // This time the slow moment is skipped unanswered, so skipping has to reset the clock and
        // remove the button.
        World.Click("SkipButton");
        World.Step(1);
        Assert.Equal((1, false, null), (Application.Clock.Scale, Timelines.IsPlaying(), World.Find("CutSceneRightButton")));
        Assert.Equal(1, World.Find("UIMainmapWindow/Display")!.GetComponent<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void Leaving_the_map_ends_the_playing_cut_scene_and_drops_those_that_wait_or_load()
    {
        (_, _) = (Stage("Playing"), Stage("Waiting"));
        Play("Playing");
        Play("Waiting");
        Timelines.Play(FirstFire, () => Notes.Add("loading"));

        // The template is loaded, and the cut-scene waits for its scenery.
        TimelineDirector? loaded = null;
        // The callback catches the moment between loading and playing, when the template object
        // exists but its cut-scene has not begun.
        Timelines.OnTimelineObjLoadFinish = _ => loaded = SceneObject.Find("FirstFire(Clone)")!.GetComponent<TimelineDirector>();
        World.StepUntil(() => loaded is not null, "has its template");
        // The event is fired by hand, so the loaded object must be gone at once, before any real
        // map change.
        ClientEventMgr.Fire(ClientEvent.CE_START_SWITCHSCENE);
        Assert.False(loaded.IsAlive());

        World.GoTo(1002);
        // Only the scene that was playing runs its callback; the waiting and the loading one are
        // dropped without theirs.
        Assert.Equal(["Playing"], Notes);
        Assert.False(Timelines.IsPlaying());
    }

    [Fact]
    public void A_lost_link_during_a_cut_scene_gives_the_game_back_to_the_player()
    {
        Assert.True(Timelines.Preload(FirstFire, () => Notes.Add("loaded")));
        World.StepUntil(() => !Timelines.IsPreloading(), "has it loaded");
        // Preload returns true when it starts to load and false when the scene is already there.
        Assert.False(Timelines.Preload(FirstFire));
        Timelines.Play(FirstFire, () => Notes.Add("over"));
        World.Step(2);
        World.CutLink();
        StepUntilOver();
        World.StepUntilInPlay();

        var place = World.Player.Position;
        World.Press(KeyCode.W, 1);
        Assert.Equal(["loaded", "over"], Notes);
        Assert.True(UIMainCtrl.MainCam!.Enabled && place != World.Player.Position);
    }

    /// <summary>
    /// Holds W for half a second and compares positions, so a successful try leaves the player
    /// somewhere else.
    /// </summary>
    private bool Walks()
    {
        var place = World.Player.Position;
        World.Press(KeyCode.W, 0.5f);
        return place != World.Player.Position;
    }

    /// <summary>
    /// The order is fixed because callers compare two snapshots entry by entry. The camera's Z is
    /// rounded so that tiny movements do not count as a difference.
    /// </summary>
    private static object?[] State()
    {
        var camera = Game.Instance.MainCamera!;
        return
        [
            camera.CullingMask, camera.FieldOfView, MathF.Round(camera.Transform.Position.Z), camera.GetComponent<CameraBrain>() is { Enabled: true },
            Game.Instance.CameraControl!.Target, UIMainCtrl.MainCam!.Enabled, CullManager.Instance.IsEnabled,
            Application.Scenes.Active.Surroundings, SceneObject.Find("Sun"),
            SceneObject.Find("FogTransition")!.GetComponent<FogTransition>()!.Enabled,
        ];
    }
}
