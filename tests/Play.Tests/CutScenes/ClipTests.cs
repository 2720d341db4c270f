/*
 * Plays clips and track bindings in a running client and checks what they leave behind in the
 * world, on the clock and in the stage's bindings. Stage returns an inactive director, so a test
 * can still add children, references and tracks before it starts the cut-scene through a made-up
 * table row. Clips and tracks find their targets by object name, reference key or guid, so the
 * strings in a test have to agree with each other. Where models load in the background, the test
 * waits with StepUntil and not for a fixed time.
 */
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;

namespace Kiln.Play.Tests.CutScenes;

/// <summary>The game's own clips and bindings, most of which the sample's cut-scenes do not use.</summary>
public sealed class ClipTests : CutSceneTest
{
    [Fact]
    public void Slow_moments_ask_for_one_button_and_end_with_a_press_or_with_the_cut_scene()
    {
        // The first clip keeps its default time scale, which the first assertion shows to be 0.3;
        // the second clip starts at 0.3 s and sets 0.1.
        Stage("Slow", Clips((0, new SlowDownTimeScaleLeftBtnAsset()), (0.3f, new SlowDownTimeScaleRightBtnAsset { Timescale = 0.1f })));
        Play("Slow", "show_ui=1");
        Assert.Equal((0.3f, true, false), Asked());
        World.Click("CutSceneLeftButton");
        Assert.Equal((1, false, false), Asked());
        World.Step(0.4f);
        Assert.Equal((0.1f, false, true), Asked());
        // Nobody presses the right button here, so Stop itself has to restore the scale to 1 and
        // remove the button.
        Timelines.Stop();
        Assert.Equal((1, false, false), Asked());

        (float, bool, bool) Asked() =>
            (Application.Clock.Scale, World.Find("CutSceneLeftButton") is not null, World.Find("CutSceneRightButton") is not null);
    }

    [Fact]
    public void The_player_is_turned_and_moved_on_the_server_too()
    {
        var place = PhysicsHelp.GetPosition(World.Player.Position.X, World.Player.Position.Z + 8);
        Stage("Move", Clips(
            (0.1f, new SetLocalPlayerPosPlayableAsset { Pos = place }),
            (0.1f, new SetLocalPlayerRotationPlayableAsset { Rotation = Rotations.About(Vector3.UnitY, 90) })));
        Play("Move");
        StepUntilOver();
        Assert.InRange(Vector3.Distance(place, World.Player.Position), 0, 0.1f);
        // The server keeps the ground plane in X and Y, so its Y is compared with the client's Z.
        Assert.Equal(place.Z, World.ServerPlayer.Position.Y, 0.1f);
        // A turn of 90 degrees about the Y axis takes forward from +Z to +X, hence an X of 1.
        Assert.Equal(1, World.Player.Trans!.Forward.X, 0.01f);
    }

    [Fact]
    public void Models_are_added_dressed_and_animated()
    {
        // These Lua globals supply the mercenary's id and the avatar to change into, here the
        // player's own, because no real transfer is under way.
        LuaScriptMgr.Instance.DoString("""
            function GetCurTimelineMercenaryActorId() return 2102 end
            function TransferMgr_GetTransferAvatarProperty() return zr.Game.Instance:GetLocalPlayer().mAvatarCtrl:GetLatestAvatartProperty() end
            """, "test");
        var stage = Stage("Models", Clips(
            (0, new MolingCommonShowAsset { ModelParentRef = "stand", AnimName = "create" }),
            (0, new ChangeTransferAvatarPlayableAsset()),
            (0, new PlayAnimationPlayableAsset { ParentSceneObjectName = "Cast", SceneObjectName = "role_after", AnimationName = "action_1" })));
        // Models take time to load, and the one second that Stage gives could be over before they
        // appear.
        stage.Timeline!.Length = 60;
        var stand = new SceneObject("Stand", stage.Transform);
        stage.References = [new("stand", stand)];
        var role = Figure("role_after", new SceneObject("Cast", stage.Transform));
        var second = Figure("Play_2", stage.SceneObject);
        // The added track has the name of the second figure, which is to wear the avatar passed as
        // avatarPropertydouble.
        stage.Timeline.Tracks = [.. stage.Tracks, new AnimationTrack { Name = "Play_2", Group = "Play" }];
        // Dressing shows as a change of mesh, so the undressed one is remembered first.
        var bare = BodyOf(role);

        Timelines.Play(Row("Models", "show_double_player=1"), avatarPropertydouble: World.Player.mAvatarCtrl!.GetLatestAvatartProperty());
        Assert.Equal("action_1", role.GetComponent<Animator>()!.CurrentClip!.Name);
        World.StepUntil(() => BodyOf(role) != bare && BodyOf(second) != bare, "sees them dressed");
        // The stand has no Animator until the mercenary is loaded, hence the null checks.
        World.StepUntil(() => stand.GetComponentInChildren<Animator>()?.CurrentClip?.Name == "create", "sees the mercenary");
        Assert.Equal(Layers.UIPreview, stand.GetComponentInChildren<SkinnedRenderer>()!.SceneObject.Layer);
        World.StepUntil(() => stand.GetComponentInChildren<Animator>()!.CurrentClip!.Name == "idle", "sees it rest");

        // Inactive children must be included, because the first call comes while the stage is
        // still switched off.
        static Mesh? BodyOf(SceneObject model) => model.GetComponentInChildren<SkinnedRenderer>(includeInactive: true)!.SharedMesh;
    }

    [Fact]
    public void The_wedding_gets_the_known_partner_and_a_working_skip_button()
    {
        // The second job is 0, so only the left partner is known: Mate_L gets replaced and Mate_R
        // stays.
        LuaScriptMgr.Instance.DoString(
            "function WeddingMgr_GetCoupleJobs() return 2, 0 end function WeddingMgr_GetCoupleGender() return 1, 2 end", "test");
        // The order matters, as the assertions read tracks 0 and 2 by index. Both are called
        // Mate_L and must end up bound to the same partner.
        var stage = Stage(
            "Chapel", new AnimationTrack { Name = "Mate_L", Group = "Mate" }, new AnimationTrack { Name = "Mate_R", Group = "Mate" },
            new ActivationTrack { Name = "Mate_L", Group = "Mate", Clips = [new(0)] });
        stage.Timeline!.Length = 60;
        var (left, right) = (new SceneObject("Mate_L", stage.Transform), new SceneObject("Mate_R", stage.Transform));
        var skip = new SceneObject("SkipButton", new SceneObject("Canvas", new SceneObject("UI", stage.Transform).Transform).Transform)
            .AddComponent<Button>();

        Play("Chapel", "behavior_script=WeddingChapelTimelineBehaviour", "show_skip_btn=1");
        // The partner takes the place of the old object, which dies, and inherits its name and
        // parent.
        World.StepUntil(() => !left.IsAlive(), "sees the partner come");
        var partner = stage.GetBinding(stage.Tracks[0])!;
        Assert.Equal(("Mate_L", stage.Transform), (partner.Name, partner.Transform.Parent));
        Assert.Same(partner, stage.GetBinding(stage.Tracks[2]));
        Assert.NotNull(partner.GetComponentInChildren<SkinnedRenderer>());
        Assert.True(right.ActiveSelf);
        skip.Clicked.Invoke();
        Assert.Equal(["Chapel"], Notes);
    }

    [Fact]
    public void Tracks_get_the_camera_and_the_first_object_registered_for_them()
    {
        var (first, second) = (Registered(), Registered());
        var stage = Stage(
            "Bound", new ActivationTrack { Name = "door" }, new ActivationTrack { Name = "/", Clips = [new(0)] },
            new AnimationTrack { Group = "Cameras" }, new AudioTrack());
        stage.SceneObject.AddComponent<TimelineRef>().list = [new() { trackName = "door", guid = "g" }, new() { trackName = "/", guid = "unknown" }];
        GlobalSettings.Instance.SFXMute = true;
        Play("Bound");
        World.Step(0.1f);
        // In track order: "door" gets the first of two objects with guid "g", "/" has a guid
        // nobody registered, the Cameras group gets the main camera, and the audio track has no
        // binding.
        Assert.Equal([first, null, Game.Instance.MainCamera!.SceneObject, null], stage.Tracks.Select(stage.GetBinding));
        // The door track has no clips, so it keeps its object switched off, while the second door
        // is left alone.
        Assert.Equal((false, true, true), (first.ActiveSelf, second.ActiveSelf, stage.GetComponent<AudioSource>()!.Mute));

        EngineObject.DestroyNow(second);
        Assert.Null(TimelineRefManager.Instance.GetSceneObjectByGUID("g"));

        static SceneObject Registered()
        {
            var door = new SceneObject("Door");
            // The object is off while the guid is set, so the component becomes active only when
            // it already has its guid.
            door.SetActive(false);
            door.AddComponent<TimelineRefSceneObject>().guid = "g";
            door.SetActive(true);
            return door;
        }
    }

    private static SceneObject Figure(string name, SceneObject parent)
    {
        var figure = ResourceLoader.Instance!.LoadTemplate("Assets/Res/L_Avatar/Warden_m.template")!;
        figure.Name = name;
        figure.Transform.SetParent(parent.Transform);
        return figure;
    }
}
