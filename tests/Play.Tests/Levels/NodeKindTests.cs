/*
 * Tries level-graph actions and conditions in a running game and checks both the status they
 * return and the effect they have. xUnit makes a new instance for each test, so a test starts with
 * its own WorldGame and an empty _events, and Dispose ends that game. Within a test the tables of
 * cases run in order in the same game, so a case can build on what earlier ones left behind.
 * ListenTo has to come before the action under test, since it is what writes fired events into
 * _events as text.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Loom.Runtime;
using zr;
using zr.ui.wui;
using static zr.ClientEvent;

namespace Kiln.Play.Tests.Levels;

/// <summary>Actions and conditions of level graphs, each tried in the running game.</summary>
public sealed class NodeKindTests : IDisposable
{
    /// <summary>
    /// Ids of two persons, a cut-scene, two instances, a skill and a thing for the server to spawn.
    /// They are uint, hence the casts where an action's field is an int.
    /// </summary>
    private const uint Wenna = 2, Pim = 8, RoleShow = 1, Slipmere = 1002, Shardlands = 1003, Blow = 1101, PracticePot = 2000;

    private readonly WorldGame _game = WorldGame.Enter(new() { Prepare = (master, player) => master.SetLevel(player, 6) });

    /// <summary>Events that were fired, as "event: values".</summary>
    private readonly List<string> _events = [];

    /// <summary>
    /// Read anew at each use, so a check after a jump looks at the current rig and not at one kept
    /// from the scene before.
    /// </summary>
    private static CameraControl Rig => Game.Instance.CameraControl!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_action_has_its_effect()
    {
        // An event that is not listed here leaves no trace in _events, so the empty strings in the
        // table only speak for these seven.
        ListenTo(CE_OPEN_VIRTUAL_CAMERA_TRIGGER, CE_SHOW_TEX_AND_JUMP_SCENE, CE_ENTER_SPEAK_ASIDE_AREA, CE_SCENE_OBJECT_PLAY_ANIMATION,
            CE_PLAY_SCREEN_FADE_IN, CE_ENTER_OR_EXIT_MIRROR_SCENE, SHOW_AUTO_BATTLE_GET_EXP);
        // Because of this entry, the "fall" that fires an event for object 8 is expected to fire
        // none for object 9.
        CustomDataMgr.Instance.AddSceneObjectData(CustomDataType.SceneObjectPlayedAnimation, 9, false);
        (IAction Action, string Events)[] cases =
        [
            (new OpenVirtualCameraTriggerAction { TriggerNodeName = "Gate", TaskId = 105 }, "CE_OPEN_VIRTUAL_CAMERA_TRIGGER: Gate 105"),
            (new OpenVirtualCameraTriggerAction { TaskId = 105 }, ""),
            (new ShowTexAndJumpScene { AuctionID = 3, SceneId = Slipmere }, "CE_SHOW_TEX_AND_JUMP_SCENE: 3 1002"),
            (new SpeakAsideAction { Id = 4 }, "CE_ENTER_SPEAK_ASIDE_AREA: 4"),
            (new PlaySceneObjectAnimationAction { Id = 8, AnimationName = "fall" }, "CE_SCENE_OBJECT_PLAY_ANIMATION: 8 fall"),
            (new PlaySceneObjectAnimationAction { Id = 9, AnimationName = "fall" }, ""),
            (new PlaySceneObjectAnimationAction { Id = 8 }, ""),
            (new ExitMirrorSceneAction { Id = 2, ScreenFadeInColor = "#000000" },
                "CE_PLAY_SCREEN_FADE_IN: #000000, CE_ENTER_OR_EXIT_MIRROR_SCENE: 2 False"),
            (new SetIsShowAutoFightingGotExpAction(), "SHOW_AUTO_BATTLE_GET_EXP: False 0"),
            (new TranMusicAction { IsTranIn = true }, ""),
            (new TestAction(), ""),
        ];
        foreach (var (action, events) in cases)
        {
            // Without this, the events of the case before would be joined to those of this one.
            _events.Clear();
            // The tuple is evaluated from left to right, so Execute runs before _events is read,
            // and the events must have been fired by the time it returns. Several are joined in
            // the order of firing, as with the fade and the mirror scene of ExitMirrorSceneAction.
            Assert.Equal((NodeStatus.SUCCESS, events), (action.Execute(), string.Join(", ", _events)));
        }

        var (rules, music) = (PKModeManagerEx.Instance, MainGame.CoreObject!.GetComponent<AudioSource>()!);
        // Taken before the first action turns the music down to 0, as the second has to bring it
        // back to at least this value.
        var loudness = music.Volume;
        SceneHelp.TryGetSceneResByInstanceInfo(DBInstance.Instance!.GetInstanceInfo(Slipmere)!, out var lake);
        _game.OnServer((master, player) => master.Spawn(player, PracticePot, 1, 1));
        (IAction Action, Func<bool> HasEffect)[] doers =
        [
            (new TranMusicAction { IsTranIn = true, ResPath = "fight" }, () => music.Volume == 0),
            (new TranMusicAction(), () => music.Volume >= loudness),
            (new BGMAction { IsPause = true }, () => !music.IsPlaying),
            (new BGMAction(), () => music.IsPlaying),
            (new KillBGMAction(), () => music.Clip == null),
            (new EnterPKAreaAction(), () => rules.IsInPKArea),
            (new ExitPKAreaAction(), () => !rules.IsInPKArea),
            (new EnterSafeAreaAction(), () => rules.IsInSafeArea),
            (new ExitSafeAreaAction(), () => !rules.IsInSafeArea),
            (new SetIsFirstNavigatingJumpToSceneAction { isFirst = false }, () => !new IsFirstNavigatingJumpToSceneCondition().Check()),
            (new LocalPlayerPlaySkillAction { SkillId = Blow }, () => _game.Player.IsAttacking()),
            (new RemoveNpcAction { RemovedNpcId = (int)Pim }, () => Person(Pim) == null && NpcHelper.RemovedNpcByAction((int)Pim)),
            (new NpcCreateAction { NpcId = Pim, CreateAnim = "relax" }, () => Person(Pim) is { ShouldNotBeCull: true } pim && pim.IsPlaying("relax")),
            (new TriggerNpcTouchAction { TriggeredNpcId = (int)Wenna }, () => _game.Sees("Everything looks better in celadon")),
            (new OpenSysWindowAction { WinName = "UISettingMainWindow" }, () => IsOpen("UISettingMainWindow")),
            (new OpenWorldMapWindowAction { SceneId = Slipmere }, () => IsOpen("UIWorldMapWindow")),
            (new PreloadSceneAction { Id = Slipmere }, () => KilnEngine.ResourceLoader.Instance!.GetEditorAssetCache().get_from_cache(lake) != null),
            (new JumpToSceneAction { SceneId = Slipmere }, () => IsPlayingIn(Slipmere)),

            // Only the fixed rig of the lake obeys these two actions.
            (new SetCameraFOVAction { FOV = 33 }, () => Game.Instance.MainCamera!.FieldOfView < 34),
            (new SetCameraFollowDistanceAction { followDistance = 5 }, () => Vector3.Distance(Rig.Transform.Position, _game.Player.Position) < 7),
            (new TransferAction { InstanceId = Shardlands }, () => IsPlayingIn(Shardlands)),
            (new LoadScenePartAction { scenePartIdx = [.. Enumerable.Range(0, 100)] }, () =>
                WorldGame.Shown<QuadTreeSpaceCube>().All(cube => cube.IsShow)),
        ];
        // The order of the table matters, since each effect must still be missing when its turn
        // comes. ExitPKAreaAction needs EnterPKAreaAction before it, BGMAction needs the pause,
        // NpcCreateAction needs Pim removed, and the lake has to be preloaded before the jump
        // there.
        foreach (var (action, hasEffect) in doers)
        {
            // If the effect were there already, the wait below would succeed without the action
            // having done anything.
            Assert.False(hasEffect(), $"{action} has nothing to do");
            Assert.Equal(NodeStatus.SUCCESS, action.Execute());
            // SUCCESS comes back at once, while fades, windows and jumps may take many frames to
            // show, so the game is stepped until the effect is seen.
            _game.StepUntil(hasEffect, $"sees what {action} does", within: 20);
        }

        // Failure is reported as a status and not thrown: person 98 is not created.
        Assert.Equal(NodeStatus.FAIL, new NpcCreateAction { NpcId = 98 }.Execute());

        // The sample has no window for gathering herbs.
        ListenTo(NOTICE_UISCENE_SHOW_WIN);
        // Both errors are announced before the actions that cause them: the window belongs to
        // HerbCollectAction, the empty animation name to PlayerClimbAction.
        _game.ExpectErrors("UIHerbCollectWindow", "AnimationName is null string");
        new HerbCollectAction().Execute();
        // Contains is enough here, because _events may still hold events of earlier actions, whose
        // subscriptions go on.
        Assert.Contains("NOTICE_UISCENE_SHOW_WIN: UIHerbCollectWindow", _events);
        Assert.Equal(NodeStatus.SUCCESS, new PlayerClimbAction().Execute());
        // The climb returns SUCCESS although it logs an error. That error must be the latest one,
        // so nothing that logs may be put between the two lines.
        Assert.Contains("AnimationName is null string", _game.Errors[^1]);
    }

    [Fact]
    public void A_cut_scene_leaves_the_player_where_the_graph_says_and_sends_him_on()
    {
        ListenTo(CE_PLAY_TIME_LINE_AUCTION_DONE);
        var well = zr.Dungeon.LevelObjectHelper.GetTagPosition(101);
        new PreloadTimelineAction { TimelineId = RoleShow }.Execute();
        // Loading must still be going on right after Execute, which shows that the action does not
        // block until it is done.
        Assert.True(TimelineManager.Instance.IsPreloading());
        _game.StepUntil(() => !TimelineManager.Instance.IsPreloading(), "has loaded it");

        new PlayTimelineAction { TimelineId = RoleShow, LocalPlayerPosWhenFinished = well }.Execute();
        // The event must not come when the scene starts, only when it ends.
        Assert.Empty(_events);
        _game.StepUntil(() => _events.Count == 1, "sees its end");
        // Adds the player's distance from the well on the client to that on the server, so both
        // must agree with the graph: 0.3 and 0.1 pass, 0.3 and 0.3 do not. The server's position
        // has no height, so only X and Z are compared there.
        Assert.InRange(Vector3.Distance(well, _game.Player.Position) + Vector2.Distance(new(well.X, well.Z), _game.ServerPlayer.Position), 0, 0.5f);

        // The sample has no opening cut-scene, so the player counts as having seen it.
        _game.ExpectErrors("Opening timeline have played");
        new PlayTimelineAction { TimelineId = GameConstHelper.GetUint("GAME_OPENING_TIMELINE_ID"), EnterInstanceIdWhenFinished = Slipmere }.Execute();
        // No frame is stepped in between, so a cut-scene that is skipped reports its end at once,
        // and the player is still sent on to Slipmere.
        Assert.Equal(2, _events.Count);
        _game.StepUntilInPlay(Slipmere);
    }

    [Fact]
    public void A_person_enters_with_an_animation_and_nobody_else_triggers_that_persons_volume()
    {
        // Pim has to be gone first, so that the person seen below is the one the action creates.
        NpcManager.Instance.DestroyNpc(Person(Pim));
        _game.Step();
        NpcHelper.MakeNpcDefine(Pim)!.CollisionCheck = true;
        new NpcCreateAction { NpcId = Pim, CreateAnim = "relax" }.Execute();
        _game.StepUntil(() => Person(Pim)!.IsPlaying("relax"), "enters");
        // The entrance animation plays only for a while, after which Pim must fall back to "idle"
        // without another action.
        _game.StepUntil(() => Person(Pim)!.IsPlaying("idle"), "rests", within: 8);

        var volumes = zr.Dungeon.ColliderObjectManager.Instance;
        var shape = new Tessel.ShapeInfo { IsTrigger = true, SphereRadius = 3 };
        (int, uint, Actor)[] cases =
            [(91, Pim, _game.Player), (92, Wenna, Person(Pim)!), (93, 0u, Person(Pim)!), (94, Pim, Person(Pim)!)];
        // Each case is a volume's id, the person it is meant for and the one it is put around.
        // Volume 91 is Pim's but surrounds the player, 92 is Wenna's but surrounds Pim, and 93
        // names person 0. Only 94 has Pim inside Pim's own volume.
        foreach (var (id, person, around) in cases)
        {
            volumes.CreateColliderObject(new Tessel.Collider
            {
                Id = id,
                TriggerNpcId = person,
                Shape = shape,
                Position = around.Position,
                Rotation = Quaternion.Identity,
                Scale = Vector3.One,
            });
        }
        // The volumes need some frames to notice who is inside them.
        _game.Step(0.5f);
        // The whole list is compared, so one of the other three volumes being triggered as well
        // would fail the test.
        Assert.Equal([94], volumes.mTriggeredColliderObjectIds);
    }

    [Fact]
    public void Each_condition_gives_the_right_answer()
    {
        // Puts a module straight into package.loaded, where Lua's require finds it without a file.
        // Its Check and Execute both return the number given as Args, so each case below chooses
        // what the script answers.
        LuaScriptMgr.Instance.DoString(
            "package.loaded['Loom.Answer'] = { New = function(number) local function tell() return tonumber(number) end return { Check = tell, Execute = tell } end }", "test");
        var touched = new ColliderEventCondition { EventType = ColliderEventType.STAY | ColliderEventType.EXIT };
        // The exit happens before the loop calls Init, so Init must not forget it. The object
        // stands in the table twice: the first Check uses the exit up, and the second finds
        // nothing.
        touched.OnExit(new SceneObject("LocalPlayer"));
        // Also in the table twice, as its answer changes from true to false between two calls of
        // Check, even with Init before each.
        var counted = new TestCondition { HP = 32 };
        (ICondition Condition, bool Holds)[] cases =
        [
            (new IsInstancePhaseCondition { Phase = 1 }, true),
            (new IsInstancePhaseCondition { Phase = 2 }, false),
            (new MainTaskIsPassedCondition { TaskId = 101 }, false),
            (new TaskIsInStateCondition { TaskId = 101, State = GameConst.QUEST_STATE_DOING }, true),
            (new TaskIsInStateCondition { TaskId = 101, State = GameConst.QUEST_STATE_UNACCEPT }, false),
            (new TaskIsInStateCondition { TaskId = 102 }, false),
            (new ColliderCondition(), false),
            (touched, true),
            (touched, false),
            (counted, true),
            (counted, false),
            (new TestCondition(), true),
            (new LuaHotfixCondition { ClassName = "Answer", Args = "1" }, true),
            (new LuaHotfixCondition { ClassName = "Answer", Args = "2" }, false),
        ];
        foreach (var (condition, holds) in cases)
        {
            condition.Init();
            // The condition stands on both sides only so that a failure names the case.
            Assert.Equal((condition, holds), (condition, condition.Check()));
        }

        // The script's number becomes the status: 2 is read as SUCCESS and 257 as RUNNING.
        foreach (var (answer, status) in new[] { ("2", NodeStatus.SUCCESS), ("257", NodeStatus.RUNNING) })
        {
            var action = new LuaHotfixAction { ClassName = "Answer", Args = answer };
            action.Init();
            Assert.Equal(status, action.Execute());
            action.Destroy();
            // After Destroy the script is no longer asked, and Execute gives NONE instead of the
            // earlier status.
            Assert.Equal(NodeStatus.NONE, action.Execute());
        }

        var graph = LoomManager.Instance.GetNodeGroup("tsl1001")!;
        var start = graph.CreateStartNode();
        start.AddCondition(new ColliderCondition { Action = new TestAction() });
        start.Active = true;
        _game.Click(new Vector2(640, 500));
        // The node is expected to have left its graph after the click, so it is looked up by its
        // Id.
        Assert.False(graph.HasStartNode(start.Id));
    }

    /// <summary>
    /// Looks the person up each time and gives null for somebody who is not there, which is how the
    /// checks notice a removal.
    /// </summary>
    private static NpcPlayer? Person(uint id) => NpcManager.Instance.GetNpcByNpcId(id);

    private static bool IsOpen(string window) => UIManager.Instance.GetWindow(window) != null;

    /// <summary>
    /// The scene's number alone is not enough: the player must also be in play, so a jump that is
    /// still under way does not count.
    /// </summary>
    private bool IsPlayingIn(uint instance) => _game.IsInPlay && SceneHelp.Instance.CurSceneID == instance;

    /// <summary>
    /// Calls add up, and an event named twice would be written down twice.
    /// </summary>
    private void ListenTo(params ClientEvent[] events)
    {
        foreach (var id in events)
        {
            // Arguments come in three shapes: a list of values, an object with a Value, or a
            // single arg. The first that fits is joined with blanks, as in
            // "CE_SHOW_TEX_AND_JUMP_SCENE: 3 1002". An event without arguments gives its name, a
            // colon and a blank.
            ClientEventMgr.Instance.SubscribeClientEvent(id, args =>
                _events.Add($"{id}: {string.Join(' ', (args as CEventEventParamArgs)?.Values ?? (args as CEventObjectArgs)?.Value ?? [args?.arg])}"));
        }
    }
}
