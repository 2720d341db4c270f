/*
 * Moves a target, the pointer or a wall, steps the program frame by frame and checks where the
 * main camera ends up and which events it raised. StartRig gives the plain following camera;
 * StartFreeCamera builds on it and adds the one that the player turns and zooms. The later tests
 * hand the camera between the free camera, scripted turns, areas and films, and PutArea prepares
 * the virtual camera for that. Movement is eased, so a test steps long enough to let it settle, or
 * stops midway on purpose.
 */
using System.Numerics;
using Hearth;
using VirtualCamEx;
using zr;

namespace Kiln.Tests.Presentation;

/// <summary>The cameras that follow the player, and how they take over from each other.</summary>
public sealed class CameraRigTests : CameraTest
{
    /// <summary>
    /// The middle of a screen of 1280 x 720.
    /// </summary>
    private static readonly Vector2 _middle = new(640, 360);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_rig_eases_to_a_new_distance_and_keeps_following(bool catchesUp)
    {
        StartRig();
        (Rig.FollowDistance, Rig.NeedFollowInterpolation) = (6, catchesUp);
        // The jump is checked after a single frame, since Step(0) still runs one. With
        // interpolation the camera lags behind x = 4; without it, it is already there.
        Rig.Target!.Position = new Vector3(5, 0, 0);
        Step(0);
        Assert.Equal(catchesUp, Place.X < 4);

        Step(3);
        // Once the camera has caught up, a further jump is followed within one frame, even with
        // interpolation on.
        Rig.Target.Position = new Vector3(8, 0, 0);
        Step(0);
        // The camera sits six units behind the target's raised point, measured along its own view.
        AssertNear(new Vector3(8, 1, 0) - Lens.Transform.Forward * 6, Place);
    }

    [Fact]
    public void Force_focus_closes_in_at_the_starting_height_and_keeps_facing_its_object()
    {
        // The height is set before the rig starts, because the rig must keep this 7 and not the
        // height of its target.
        Lens.Transform.Position = new Vector3(0, 7, -7);
        StartRig();
        (Rig.Mode, Rig.FollowDistance, Rig.ForceForwardObject) = (CameraControl.EMode.CM_FOLLOW_FORCE_FOCUS, 4, new SceneObject("Focus"));
        Step(4);
        // One unit to the right of the camera, so the expected view is exactly along x.
        Rig.ForceForwardObject.Transform.Position = Place + Vector3.UnitX;
        Step(0);

        Assert.Equal(7, Place.Y);
        AssertNear(Vector3.UnitX, Lens.Transform.Forward);
    }

    /// <summary>
    /// A press of 0.3 seconds counts as a tap and one of 1.1 does not. With the free camera, a slip
    /// of 5 pixels is still a tap, but 200 pixels are a turn.
    /// </summary>
    [Theory]
    [InlineData(false, 0.3f, 0, 1)]
    [InlineData(false, 1.1f, 0, 0)]
    [InlineData(true, 0.3f, 5, 1)]
    [InlineData(true, 0.3f, 200, 0)]
    public void A_short_tap_reports_the_ground_but_a_long_press_or_a_turn_of_the_camera_does_not(bool isFree, float seconds, float way, int reports)
    {
        // Centred at -1 and 2 high, so the ground's surface lies at height 0.
        PutBox(new Vector3(0, -1, 0), new Vector3(99, 2, 99), Layers.Collision);
        if (isFree)
            StartFreeCamera();
        else
            StartRig();
        var events = Record(ClientEvent.CE_CLICKCOLLISION_INFO);

        Drag(_middle, _middle + new Vector2(way, 0), seconds);

        Assert.Equal(reports, events.Count);
    }

    [Fact]
    public void A_wall_is_reported_when_it_comes_between_and_when_it_is_gone()
    {
        StartRig();
        var events = Record(ClientEvent.CE_COVER_STATE_CHANGE);
        // Spans x from 8 to 12, between the target at z = 0 and the camera behind it.
        PutBox(new Vector3(10, 0, -3), new Vector3(4, 20, 1), Layers.Wall);
        // Free at 5, covered at 10 and 11, free at 20. The step from 10 to 11 changes nothing and
        // must not be reported again.
        foreach (var x in new[] { 5, 10, 11, 20 })
        {
            Rig.Target!.Position = new Vector3(x, 0, 0);
            Step(0.2f);
        }

        Assert.Equal([true, false], events.Select(report => report!.arg));
    }

    [Fact]
    public void A_curve_shake_waits_for_its_delay_and_obeys_the_option_and_a_shake_without_strength_does_nothing()
    {
        StartRig();
        var rest = Place;
        var shake = new SceneObject("Effect").AddComponent<CameraCurveShake>();
        (shake.Curve, shake.ShakePower, shake.ShakeLength, shake.Delay, shake.ShakeAuto) =
            (new Curve(new CurveKey(0, 0), new CurveKey(0.5f, 1)), 2, 2, 1, true);

        shake.StartShake();
        // A strength of 0 must neither move the camera nor disturb the shake that is waiting.
        Rig.SimpleShake(0, 1);
        Step(0.9f);
        AssertNear(rest, Place);
        // Now 2.4 seconds have passed, 1.4 of them after the delay. The curve is beyond its last
        // key and stays at 1, which the power of 2 turns into 2 units along x.
        Step(1.5f);
        AssertNear(rest + new Vector3(2, 0, 0), Place);
        // At 3.4 seconds the delay of 1 and the length of 2 are over, so the offset is gone.
        Step(1);
        AssertNear(rest, Place);

        // The component is switched off together with the option, so that enabling it again would
        // start the automatic shake if the option did not forbid it.
        GlobalSettings.Instance.CameraShake = shake.Enabled = false;
        shake.Enabled = true;
        Assert.False(Rig.IsShaking());
    }

    [Fact]
    public void A_shake_does_not_add_up_from_frame_to_frame()
    {
        var shake = new CurveShake
        {
            TargetTrans = Lens.Transform,
            Type = CurveShake.ShakeType.Horizontal,
            Curve = new Curve(new CurveKey(0, 1), new CurveKey(1, 1)),
            ShakePower = 1,
            ShakeLength = 1,
        };
        var rest = Place;
        shake.StartShake(null);
        // No rig moves the camera back between frames. If the last offset were not taken off
        // first, the second frame would already stand at 2. Ten frames last a third of a second,
        // well within the shake.
        for (var frame = 0; frame < 10; frame++)
        {
            Step(0);
            shake.Update(Place);
            AssertNear(rest + Vector3.UnitX, Place);
        }
    }

    [Theory]
    [InlineData(false, 1, 2)]
    [InlineData(false, 0.5f, 1)]
    [InlineData(true, 1, 2)]
    public void A_push_moves_the_camera_there_and_back_while_input_is_off(bool isFree, float move, float stay)
    {
        if (isFree)
            StartFreeCamera();
        else
            StartRig();
        var (rest, there) = (Place, Place + new Vector3(1, 0, 0));

        Rig.CameraForthBack(there, Rotations.FromEuler(new Vector3(30, 60, 0)), move, stay);
        // Ends three quarters into the stay: with 1 and 2 that is second 2.5, before the way back
        // begins at 3.
        Step(move + stay * 0.75f);
        AssertNear(there, Place);
        AssertLooks(30, 60);
        Assert.False(GameInput.Instance.GetEnableInput());

        // Enough for the rest of the stay and the way back, after which input must be on again.
        Step(2);
        AssertNear(rest, Place);
        AssertLooks(30, 0);
        Assert.True(GameInput.Instance.GetEnableInput());
    }

    [Fact]
    public void The_free_camera_turns_with_a_drag_and_zooms_with_the_wheel_within_its_limits()
    {
        Application.Input.WheelPinches = true;
        var free = StartFreeCamera();
        free.FollowDistanceUpdateSpeed = 1;

        // From a yaw of 0, 112.5 pixels turn the camera by 90 degrees. The 300 pixels of height
        // run into the upper limit of 85.
        Drag(_middle, _middle + new Vector2(112.5f, -300));
        AssertLooks(85, 90);

        // One notch forward moves closer and one back moves away again. Twenty notches stop at the
        // nearest distance, about 3.
        foreach (var (notches, least, most) in new[] { (1, 7.5f, 8f), (-1, 8.9f, 9.1f), (20, 3, 3.1f) })
        {
            Application.Input.InjectWheel(notches);
            Step(2);
            // Measured from the target's raised point, which is what the camera circles, not from
            // the target itself.
            Assert.InRange(Vector3.Distance(Vector3.UnitY, Place), least, most);
        }
    }

    [Fact]
    public void Lifting_a_finger_from_the_stick_is_no_pinch()
    {
        var free = StartFreeCamera();
        var distance = free.RuntimeInputData.NewCameraFollowDis;
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
        {
            // The first finger lifts 200 pixels further right. Its gap to the second shrinks from
            // about 599 to 428 pixels in that frame, which must not be taken for a pinch.
            Application.Input.InjectTouch(0, phase, new Vector2(phase == TouchPhase.Began ? 100 : 300, 100));
            if (phase == TouchPhase.Began)
                Application.Input.InjectTouch(1, phase, _middle);
            Step(0);
        }
        Assert.Equal(distance, free.RuntimeInputData.NewCameraFollowDis);
    }

    [Fact]
    public void The_free_camera_stops_at_a_wall_and_keeps_its_lens_above_a_slope()
    {
        // A level view puts the camera straight behind the target, so the expected places differ
        // only in z.
        Lens.Transform.Rotation = Quaternion.Identity;
        StartFreeCamera();
        // Reaches from z = -5 to -4, so the camera has to stop at -4.
        var wall = PutBox(new Vector3(0, 0, -4.5f), new Vector3(99, 99, 1), Layers.Collision);
        Step(0.2f);
        AssertNear(new Vector3(0, 1, -4), Place);

        // Inside a house, the camera still sees the player. Behind a thin wall it would not, so it stays in front of the wall.
        foreach (var (thickness, away) in new[] { (9, 2.5f), (1, 0.5f) })
        {
            (wall.Transform.Position, wall.Size) = (new Vector3(0, 0, -0.5f - thickness / 2f), new Vector3(99, 99, thickness));
            Step(0.2f);
            AssertNear(new Vector3(0, 1, -away), Place);
        }
        wall.Size = new Vector3(99, 99, 1);

        wall.Transform.SetPose(new Vector3(0, -0.5f, 0), Rotations.FromEuler(new Vector3(-75, 0, 0)));
        Step(0.2f);
        // The middle of the picture's lower edge on the near plane, which is the part that would
        // cut into the slope first.
        var lowerEdge = Lens.ViewportToWorld(new Vector3(0.5f, 0, Lens.Near));
        Assert.InRange(Place.Z, -8, -1);
        Assert.True(lowerEdge.Y > PhysicsHelp.GetHeight(lowerEdge.X, lowerEdge.Z));
    }

    [Fact]
    public void A_scripted_turn_borrows_the_camera_from_the_free_one_and_a_cut_scene_returns_it_unchanged()
    {
        var free = StartFreeCamera();
        Rig.Rotation = Rotations.FromEuler(new Vector3(10, 90, 0));
        // The scripted rotation switches the free camera off until the turn is done.
        Assert.False(free.Enabled);
        Step(4);
        Assert.True(free.Enabled);

        Rig.Stop3DControl();
        // Dragging while control is stopped must leave no trace: afterwards the view is still the
        // one from the scripted turn.
        Drag(_middle, _middle + new Vector2(100, 0));
        Rig.Reset3DContronl();
        Step(1);
        AssertLooks(10, 90);
    }

    [Theory]
    [InlineData("player moved")]
    [InlineData("player destroyed")]
    [InlineData("area switched off")]
    public void An_area_takes_over_from_the_free_camera_until_the_player_is_no_longer_in_it(string end)
    {
        var (view, area) = PutArea();
        var free = StartFreeCamera();
        // Both the current and the wanted distance are set, so the camera does not ease from one
        // to the other during the test.
        var chosen = free.RuntimeInputData.CurCameraFollowDis = free.RuntimeInputData.NewCameraFollowDis = free.MaxCameraFollowDis;
        var player = Rig.Target!;
        player.SceneObject.AddComponent<Body>();
        // This is the collider, so the "player destroyed" case removes only what the area detects,
        // while the target itself stays.
        var body = player.SceneObject.AddComponent<SphereCollider>();

        player.Position = area.Transform.Position;
        Step(1);
        // After one second the area has taken control, but the blend to its view is still running.
        Assert.True(free.IsInFreezeState() && Place != view.Transform.Position);
        Step(5);
        AssertNear(view.Transform.Position, Place);

        if (end == "player moved")
            player.Position = Vector3.Zero;
        else if (end == "player destroyed")
            EngineObject.DestroyNow(body);
        else
            area.SceneObject.SetActive(false);
        Step(0.4f);
        Assert.False(Rig.IsInVCCtrl() || free.IsInFreezeState());
        Assert.Equal("FreeCtrlCam", Lens.GetComponent<CameraBrain>()!.ActiveCamera!.Name);
        var distance = Vector3.Distance(free.GetTargetPosWithOffset(), Place);
        // A player who walked away must get the chosen distance back in full. In the other cases
        // he still stands in place, and anything from the least distance up is accepted.
        Assert.InRange(distance, end == "player moved" ? chosen - 0.01f : free.MinCameraFollowDis, chosen + 0.01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_leaves_an_area_during_a_film_or_the_blend_after_it_gets_his_own_view_back(bool leavesBeforeItsEnd)
    {
        var (_, area) = PutArea();
        var free = StartFreeCamera();
        // The place before the area takes over, to which the camera must return in the end.
        var (player, own) = (Rig.Target!, Place);
        player.SceneObject.AddComponent<Body>();
        player.SceneObject.AddComponent<SphereCollider>();
        player.Position = area.Transform.Position;
        Step(5);

        var film = new SceneObject("Film").AddComponent<VirtualCamera>();
        film.Transform.Position = new Vector3(0, 40, 0);
        film.SceneObject.AddComponent<VirtualCamVCActivePriority>();
        // Without a blend the film takes over at once; the time is set to 2 below, so that its end
        // can be interrupted.
        Lens.GetComponent<CameraBrain>()!.BlendTime = 0;
        Rig.Stop3DControl();
        Step(1);
        AssertNear(film.Transform.Position, Place);

        if (leavesBeforeItsEnd)
            player.Position = Vector3.Zero;
        // Leaving the area during the film must not pull the camera away from it.
        Step(0.5f);
        AssertNear(film.Transform.Position, Place);
        EngineObject.DestroyNow(film.SceneObject);
        Lens.GetComponent<CameraBrain>()!.BlendTime = 2;
        Rig.Reset3DContronl();
        Step(0.2f);
        // In one case the player leaves only now, 0.2 seconds into the blend of 2. In the other he
        // is already here and nothing changes.
        player.Position = Vector3.Zero;
        Step(3);
        AssertNear(own, Place);
    }

    /// <summary>An area to the right of the player, with a view of its own.</summary>
    private (VirtualCamera View, BoxCollider Area) PutArea()
    {
        Lens.SceneObject.AddComponent<CameraBrain>();
        var view = new SceneObject("View").AddComponent<VirtualCamera>();
        (view.Priority, view.Transform.Position) = (0, new Vector3(20, 5, -5));
        // Covers x from 18 to 22, so the player at the origin starts outside it.
        var area = PutBox(new Vector3(20, 0, 0), new Vector3(4), Layers.Default);
        area.IsTrigger = true;
        area.SceneObject.AddComponent<VirtualCamExCameraTrigger>().VirtualCamCamera = view;
        return (view, area);
    }

    [Fact]
    public void The_fit_to_the_safe_area_comes_back_when_the_last_reset_is_gone()
    {
        // 960 of 1280 pixels, which makes a viewport width of 0.75.
        Application.Screen.SafeArea = new Rect(0, 0, 960, 720);
        var other = new SceneObject("Other").AddComponent<Camera>();
        Lens.SceneObject.AddComponent<CameraScale>();
        other.SceneObject.AddComponent<CameraScale>();
        AddReset(other);
        SceneObject[] resets = [AddReset(Lens), AddReset(Lens)];

        // Closing the first window leaves one reset, so the width stays 1; only the second brings
        // 0.75 back. The other camera keeps its own reset and stays at 1 throughout.
        foreach (var (window, width) in resets.Zip([1, 0.75f]))
        {
            window.SetActive(false);
            Step(0.2f);
            Assert.Equal(width, Lens.Viewport.Width, 0.001f);
            Assert.Equal(1, other.Viewport.Width);
        }

        static SceneObject AddReset(Camera camera)
        {
            var window = new SceneObject("Window");
            // Inactive while the component is added, so that it does not take effect before its
            // camera is set.
            window.SetActive(false);
            window.AddComponent<CameraScaleReset>().mCamera = camera;
            window.SetActive(true);
            return window;
        }
    }
}
