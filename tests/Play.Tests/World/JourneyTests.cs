using System.Numerics;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Play.Tests.World;

/// <summary>What a player meets while he is led somewhere.</summary>
public sealed class JourneyTests
{
    private const uint Village = 1001, Lake = 1002, Shardlands = 1003;

    private static TargetPathManager Paths => TargetPathManager.Instance;

    /// <summary>Past a statue, through the lookout, and past the foot of a ladder.</summary>
    [Theory]
    [InlineData(Village, 10.9f, 14.8f, 4.2f, 18.6f)]
    [InlineData(Lake, 8, 32, 8, 41)]
    [InlineData(Shardlands, 26, 39.2f, 33, 39.2f)]
    public void A_journey_goes_on_past_whatever_stops_the_player(uint map, float x, float z, float goalX, float goalZ)
    {
        using var game = EnterAt(map, x, z);
        var goal = InstanceHelper.ClampInWalkableRange(PhysicsHelp.GetPosition(goalX, goalZ), 1);
        Paths.GoToConstPosition(goal);
        game.Step(0.2f);
        game.StepUntil(() => !Paths.IsNavigating, "arrives", within: 15);
        Places.AssertAt(goal, game.Player, within: 0.3f);
    }

    [Fact]
    public void Who_picks_tea_on_his_way_is_led_no_more()
    {
        using var game = EnterAt(Village, -20, 22);
        Paths.GoToConstPosition(InstanceHelper.ClampInWalkableRange(PhysicsHelp.GetPosition(-27, 28), 3));
        game.StepUntil(() => game.Find("UseButton") != null, "comes by the bush", within: 5);
        game.Click("UseButton");
        game.StepUntil(() => game.Player.IsInInteraction(), "picks", within: 1);
        var place = game.Player.Position;
        game.Step(4);
        Assert.Equal((true, false, place), (game.Player.IsIdle(), Paths.IsNavigating, game.Player.Position));
    }

    private static WorldGame EnterAt(uint map, float x, float z)
    {
        var game = WorldGame.Enter(new() { Prepare = (master, player) => master.Put(player, map, new Vector2(x, z)) });
        game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        game.Step(1);
        return game;
    }
}
