/*
 * Walks a role into the trigger volumes of the open maps, or moves its task on at the server, and
 * checks what the map's graph then does. PutBeside sets the role down near a volume, from where a
 * key press or a walk command leads it in. Places are read from the client's objects, while the
 * role is moved on the server, which knows only the ground plane: its Y is the client's Z.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.Dungeon;

namespace Kiln.Play.Tests.Levels;

/// <summary>The graphs of the open maps, set off by walking about.</summary>
public sealed class FieldEventTests
{
    private const uint Slipmere = 1002, Shardlands = 1003, BeforeBridge = 301, Moths = 303;

    /// <summary>
    /// Judged by whether the player can walk to the tag behind the bridge, not by how many planks
    /// are visible.
    /// </summary>
    private static bool BridgeIsOpen => InstanceHelper.CanWalkTo(LevelObjectHelper.GetTagPosition(Moths));

    [Fact]
    public void The_ferry_rows_across_and_the_lookout_shows_the_landmark_once()
    {
        using var game = WorldGame.Enter(new() { GraphicLevel = 3 });
        PutBeside(game, volume: 1, new Vector2(0, -3));
        game.Shot("event-1-ferry");
        game.Press(KeyCode.W, 0.7f);
        game.StepUntilInPlay(Slipmere);

        // Volume ids belong to a map: 1 was the ferry before and is the lookout here.
        var lookout = VolumePlace(1);
        PutBeside(game, volume: 1, new Vector2(0, -5));
        var camera = Game.Instance.MainCamera!.Transform;
        game.Press(KeyCode.W, 0.8f);
        game.StepUntil(() => game.Sees("The Old Ewer"), "reads the tip");
        game.Step(2);
        game.Shot("event-2-landmark");
        // The role started 5 short of the lookout, so a camera beyond it has left the player to
        // show the landmark. Later it must be back on the near side.
        Assert.True(camera.Position.Z > lookout.Z);

        game.Step(5);
        game.Shot("event-3-shower");
        Assert.True(camera.Position.Z < lookout.Z);
        // The volume is spent, so asking for it again yields nothing and the scene cannot play
        // twice.
        Assert.Null(ColliderObjectManager.Instance.CreateColliderObject(1));
    }

    [Fact]
    public void The_ember_smokes_as_soon_as_it_lies_in_the_Great_Kiln()
    {
        const int Smoke = 2, Fire = 3;
        using var game = WorldGame.Enter(new() { GraphicLevel = 3, Prepare = (master, player) => master.SkipToTask(player, 115, accept: true) });
        game.Step(1);
        Assert.False(IsShown(Smoke));
        // Counts the interaction straight on the server, so the role need not walk to the kiln.
        game.OnServer((_, player) => game.Server.Get<Sample.Server.Tasks>().Count(player, Sample.Server.TaskStep.Interact, 16));
        game.StepUntil(() => IsShown(Smoke), "sees smoke", within: 1);
        Assert.False(IsShown(Fire));
        game.Step(8);
        game.Shot("event-0-smoke");
    }

    [Fact]
    public void The_bridge_gets_its_planks_one_by_one_opens_for_good_and_the_ladder_leads_up_and_down()
    {
        using var game = WorldGame.Enter(new() { GraphicLevel = 3, Prepare = (master, player) => master.SkipToTask(player, 110, accept: true) });
        game.GoTo(Shardlands, BeforeBridge);
        game.Step(1);
        // Each pass checks the state before it adds a plank: 0, 1 and 2 planks with the bridge
        // shut. The third count, at the end of the last pass, opens it.
        for (var planks = 0; planks < 3; planks++)
        {
            Assert.Equal((false, planks), (BridgeIsOpen, new[] { 11, 12, 13 }.Count(IsShown)));
            game.Shot($"event-4-bridge-{planks}");
            game.OnServer((_, player) => game.Server.Get<Sample.Server.Tasks>().Count(player, Sample.Server.TaskStep.Interact, 14));
            game.Step(0.5f);
        }
        Assert.True(BridgeIsOpen && IsShown(13));
        game.Shot("event-4-bridge-mended");
        // Moves on from the bridge's task before the new login, so the open bridge has to come
        // from the stored removal of door 1 and not from the count of planks.
        game.OnServer((master, player) => master.SkipToTask(player, 111));

        game.LogOutAndIn();
        Assert.True(CustomDataMgr.Instance.IsExistSceneObjectId(CustomDataType.SceneRemovedDoors, 1));
        Assert.True(BridgeIsOpen);

        game.OnServer((_, player) => Sample.Server.GameMaster.Empty(player.Map!));
        PutBeside(game, volume: 1, new Vector2(0, -3));
        game.Shot("event-5-ladder");
        Assert.True(game.Player.mRideCtrl!.IsRiding());
        // Volumes 1 and 2 are the two ends of the ladder: up, down and up again, which shows that
        // neither end is used up by a climb.
        foreach (var (from, to) in new[] { (1, 2), (2, 1), (1, 2) })
        {
            // The middle of a volume may lie off the walkable ground, so the goal is drawn to a
            // walkable point near it.
            game.Player.MoveCtrl!.TryWalkToAlong(InstanceHelper.ClampInWalkableRange(VolumePlace(from), 1));
            game.StepUntil(() => game.Player.ActorMachine!.IsClimbing, "climbs", within: 5);
            game.Step(1.5f);
            game.Shot($"event-6-climb-{from}");
            game.StepUntil(() => !game.Player.ActorMachine!.IsClimbing, "arrives", within: 5);
            game.Step(2);
            game.Shot($"event-7-arrived-{from}");
            Assert.False(game.Player.ActorMachine!.IsClimbing);
            Assert.Equal(VolumePlace(to).Y, game.Player.Position.Y, 0.3f);
            // Client and server must agree on the place after the climb, or the next walk would
            // start from two different points.
            Assert.Equal(game.Player.Position.Z, game.ServerPlayer.Position.Y, 0.02f);
        }
    }

    /// <summary>From below and from above, where he sees it from the side, and while he is led past its foot.</summary>
    [Theory]
    [InlineData(29.5f, 35, false)]
    [InlineData(28, 45, false)]
    [InlineData(26, 39.2f, true)]
    public void A_click_on_the_ladder_leads_to_it_and_on_to_it(float x, float z, bool isPassing)
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.Put(player, Shardlands, new Vector2(x, z)) });
        game.OnServer((_, player) => Sample.Server.GameMaster.Empty(player.Map!));
        game.Step(2);
        // Both are read before the click, as the height is needed later to measure the climb.
        var (height, foot) = (game.Player.Position.Y, VolumePlace(1));
        if (isPassing)
        {
            // The goal lies 4 beyond the foot along X. Waiting until he is past it makes the click
            // interrupt a walk that leads away from the ladder.
            TargetPathManager.Instance.GoToConstPosition(foot + 4 * Vector3.UnitX);
            game.StepUntil(() => game.Player.Position.X > foot.X, "passes the foot", within: 3);
        }

        // A point 5.5 above the foot and a little behind it, so the click lands on the ladder and
        // not on the ground.
        game.Click(foot + new Vector3(0, 5.5f, 1.95f));
        game.StepUntil(() => game.Player.ActorMachine!.IsClimbing, "climbs", within: 5);
        game.StepUntil(() => !game.Player.ActorMachine!.IsClimbing, "arrives", within: 5);
        game.Step(1);
        // The absolute difference serves both directions, up from below and down from above. It
        // must be exactly 5, with no tolerance.
        Assert.Equal((false, 5), (game.Player.ActorMachine!.IsClimbing, MathF.Abs(game.Player.Position.Y - height)));
    }

    /// <summary>
    /// Active in the hierarchy, so a thing under a hidden parent counts as hidden too. The thing
    /// must exist, or this throws.
    /// </summary>
    private static bool IsShown(int thing) => OrdinaryObjectManager.Instance.GetOrdinaryObject(thing)!.transform.SceneObject.ActiveInHierarchy;

    private static Vector3 VolumePlace(int id) => ColliderObjectManager.Instance.GetColliderObject(id)!.transform.Position;

    private static void PutBeside(WorldGame game, int volume, Vector2 way)
    {
        var place = VolumePlace(volume);
        // The way is added on the ground plane, so (0, -3) means 3 less in Z.
        game.OnServer((master, player) => master.Put(player, SceneHelp.Instance.CurSceneID, new Vector2(place.X, place.Z) + way));
        game.Step(2);
    }
}
