/*
 * Sends keys, drags, wheel turns and clicks to a running game and checks how the player and the
 * camera answer. Each test enters a world of its own, often has the server put the player at a
 * chosen spot, gives the input and lets time pass. Walking is measured by AssertWalks against the
 * axes of the camera, and conversations by the window that opens. The last tests cover cameras
 * that refuse to be turned, which the display tells the player with StaysText.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using VirtualCamEx;
using zr;

namespace Kiln.Play.Tests.World;

/// <summary>Walking, tapping people, turning and zooming with the sample's own tables, scenes and display.</summary>
public sealed class PlayerInputTests
{
    private const string StaysText = "The view cannot be turned here.";

    /// <summary>
    /// Screen point where the wheel is turned and the turning drags begin. The drag that works the
    /// joystick begins at (200, 150) instead.
    /// </summary>
    private static readonly Vector2 _sky = new(700, 480);

    private static Transform Lens => Game.Instance.MainCamera!.Transform;

    [Fact]
    public void Keys_joystick_and_click_walk_as_seen_by_the_camera_even_after_it_was_turned_and_zoomed()
    {
        using var game = WorldGame.Enter();
        game.Step(1);
        var (start, yaw, distance) = (game.Player.Position, Lens.EulerAngles.Y, Vector3.Distance(Lens.Position, game.Player.Position));

        game.Drag(_sky, _sky + new Vector2(200, 0));
        game.Wheel(_sky, 3);
        game.Step(1);
        game.Shot("turned");
        // The difference is brought into 0 to 360, so a turn across north counts correctly: from
        // 350 to 40 gives (-310 + 360) % 360 = 50. A turn of 50 the other way gives 310 and fails.
        Assert.InRange((Lens.EulerAngles.Y - yaw + 360) % 360, 30, 90);
        Assert.InRange(distance - Vector3.Distance(Lens.Position, game.Player.Position), 1, 4);
        // Compared exactly, since neither the drag nor the wheel may move the player.
        Assert.Equal(start, game.Player.Position);
        Assert.False(game.Sees(StaysText));

        // The camera's axes are read after the turn, so a walk that still followed the old view
        // would miss the allowed angle.
        AssertWalks(game, Lens.Right, () => game.Press(KeyCode.D, 0.5f));
        AssertWalks(game, Lens.Forward, () => game.Press(KeyCode.Up, 0.5f));
        AssertWalks(game, -Lens.Right, () => game.Drag(new Vector2(200, 150), new Vector2(40, 150), 0.7f));
        AssertWalks(game, Lens.Right, () => game.Click(game.Player.Position + Lens.Right * 2));
    }

    [Fact]
    public void A_person_in_the_joysticks_quarter_can_be_tapped()
    {
        using var game = WorldGame.Enter();
        var maro = NpcManager.Instance.GetNpcByNpcId(1)!.Position;
        game.OnServer((master, player) => master.Put(player, 1001, new Vector2(maro.X + 3, maro.Z)));
        game.Step(2);
        var point = game.ScreenPointOf(maro + Vector3.UnitY / 2);
        // Makes sure that the tap really lands where the joystick listens; anywhere else the test
        // would prove nothing.
        Assert.True(GameInput.Instance.Joystick!.InTouchRange(point));

        game.Click(point);

        game.StepUntil(() => game.Find("UINpcDialogWindow/ByeButton") != null, "talks to Maro", within: 5);
    }

    [Theory]
    [InlineData("TextLabel")]
    [InlineData("Mark")]
    public void A_click_on_the_name_or_mark_over_a_person_reaches_the_person(string part)
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SkipToTask(player, 102) });
        var maro = NpcManager.Instance.GetNpcByNpcId(1)!;
        game.OnServer((master, player) => master.Put(player, 1001, new Vector2(maro.Position.X + 3, maro.Position.Z - 4)));
        game.Step(2);
        var head = game.ScreenPointOf(maro.Position + new Vector3(0, maro.Height, 0));
        // Others may carry a name or mark too, so the graphic nearest to this person's head on the
        // screen is taken. If none is shown, MinBy throws and the test fails here.
        var target = WorldGame.Shown<Graphic>().Where(graphic => graphic.Name == part && graphic.GetComponentInParent<Canvas>()!.Root.Name == "UIHudActorWindow")
            .Select(graphic => game.ScreenPointOf(graphic.SceneObject)).MinBy(point => Vector2.Distance(point, head));
        game.Shot("over-a-person");

        game.Click(target);

        game.StepUntil(() => Story.Newcomer.IsInDialog, "talks to Maro", within: 8);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Whoever_turns_back_on_the_way_to_a_person_is_not_spoken_to_when_he_passes_by_later(bool usesKeys)
    {
        using var game = WorldGame.Enter();
        var (maro, start) = (NpcManager.Instance.GetNpcByNpcId(1)!, game.Player.Position);
        maro.OnClicked();
        game.Step(0.5f);
        Assert.True(game.Player.IsWalking());
        // The errand is broken off in one of two ways, by a key or by a new journey back to the
        // start.
        if (usesKeys)
            game.Press(KeyCode.S, 0.5f);
        else
            TargetPathManager.Instance.GoToConstPosition(start);
        game.Step(1);

        game.OnServer((master, player) => master.Put(player, 1001, new Vector2(maro.Position.X + 1.5f, maro.Position.Z)));
        game.Step(0.5f);
        // The player has to be in reach of the person; otherwise the missing window could be put
        // down to the distance.
        Assert.True(maro.IsTouching);
        Assert.Null(game.Find("UINpcDialogWindow"));
    }

    [Fact]
    public void Under_the_fixed_rig_a_held_finger_leads_the_player_and_nothing_turns()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.Put(player, 1002) });
        game.Step(1);
        var rotation = Lens.Rotation;

        // The finger moves sideways, yet the walk expected is forward: the player goes after the
        // place of the finger and not along its stroke.
        AssertWalks(game, Lens.Forward, () => game.Drag(new Vector2(610, 385), new Vector2(650, 385), 1.5f));

        Assert.True(game.Sees(StaysText));
        Assert.False(CameraCtrlMgr.Instance.IsFreeType());
        Assert.True(Rotations.Near(rotation, Lens.Rotation));

        // The rig does not stop at solids, so wherever the player can stand, the camera must be above all of them.
        var offset = Lens.Position - game.Player.Position;
        // Samples a grid from -100 to 98 in steps of 2 on both axes and keeps the points with
        // walkable ground within 0.5. Because the rig keeps its offset, adding it to a place gives
        // the camera's position for a player standing there.
        var places = from x in Enumerable.Range(-50, 100)
                     from z in Enumerable.Range(-50, 100)
                     let place = PhysicsHelp.GetPosition(2 * x, 2 * z)
                     where ZNavMesh.SamplePosition(place, out _, 0.5f, 0)
                     select place + offset;
        Assert.All(places, lens => Assert.True(lens.Y > PhysicsHelp.GetHeight(lens.X, lens.Z) + 0.3f));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lookout_takes_over_the_camera_and_the_free_camera_goes_on_from_there(bool arrivesInOtherShape)
    {
        const uint brick = 3124, walkingKiln = 7101;
        using var game = WorldGame.Enter();
        if (arrivesInOtherShape)
        {
            // The other shape is taken on before the journey, and the assertion after it makes
            // sure that it lasts through the change of map.
            game.OnServer((_, player) =>
            {
                game.Server.Get<Sample.Server.Belongings>().Give(player, new Sample.Server.Gift(brick, 1));
                game.Server.Get<Sample.Server.Buffs>().Give(player, walkingKiln, 30, player);
            });
            game.Step(2);
        }
        game.GoTo(1003);
        game.Step(1);
        Assert.Equal(arrivesInOtherShape, game.Player.IsShapeShift);
        var lookout = WorldGame.Shown<VirtualCamExCameraTrigger>().Single();

        game.OnServer((_, player) => game.Server.Get<Sample.Server.Movement>().Teleport(player, new Vector2(lookout.Transform.Position.X, lookout.Transform.Position.Z)));
        game.Step(2);
        game.Shot("lookout");
        Assert.True(Rotations.Near(lookout.VirtualCamCamera!.Transform.Rotation, Lens.Rotation));
        // Under the lookout's camera the view hangs at a fixed offset from the player, here
        // checked to within 0.05.
        Assert.Equal(0, Vector3.Distance(game.Player.Position + lookout.VirtualCamCamera.Offset, Lens.Position), 0.05f);
        // The notice must be absent before the drag, so that its appearance afterwards is owed to
        // the drag.
        Assert.False(game.Sees(StaysText));
        game.Drag(_sky, _sky + new Vector2(200, 0));
        game.Step(0.5f);
        game.Shot("lookout-dragged");
        Assert.True(game.Sees(StaysText));

        // The offset is noted under the lookout and compared after leaving it. The free camera may
        // differ by half a unit at most, so a jump back to its earlier view would show.
        var offset = Lens.Position - game.Player.Position;
        game.GoTo(1003, tag: 300);
        game.Step(1);
        Assert.False(Game.Instance.CameraControl!.IsInVCCtrl());
        Assert.InRange(Vector3.Distance(offset, Lens.Position - game.Player.Position), 0, 0.5f);
    }

    /// <summary>
    /// Drops the height, so that the tilt of the camera does not count: (0, -0.6, 0.8) becomes (0,
    /// 0, 1). The direction must not be vertical, for nothing would be left to normalize.
    /// </summary>
    private static Vector3 Flat(Vector3 direction) => Vector3.Normalize(direction with { Y = 0 });

    /// <summary>
    /// The caller's direction is worked out before the hands move, so it belongs to the view at the
    /// start. The player has to get further than 1 and stay within 25 degrees of it, both seen from
    /// above.
    /// </summary>
    private static void AssertWalks(WorldGame game, Vector3 direction, Action hands)
    {
        var start = game.Player.Position;
        hands();
        game.Step(1);
        var way = game.Player.Position - start;
        Assert.True(way.Length() > 1 && Vectors.Angle(Flat(direction), Flat(way)) < 25, $"went {way} in place of {direction}");
    }
}
