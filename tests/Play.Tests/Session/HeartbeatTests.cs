using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Play.Tests.Session;

/// <summary>Heartbeats in the game, on a slow line.</summary>
public sealed class HeartbeatTests
{
    private const float Interval = 10, Delay = 2;

    [Theory]
    [InlineData("goes back to his roles")]
    [InlineData("loses the main connection")]
    public void Nobody_waits_for_heartbeats_of_a_map_that_the_player_has_left(string leaving)
    {
        using var game = WorldGame.Enter();
        var beats = 0;
        Game.Instance.On<S2CAccHeartMwar>(_ => beats++);
        game.StepUntil(() => beats > 0, "gets an answer");

        // The next one falls due while the player's figure still stands on the map, but its connection is closed.
        game.Step(Interval - Delay - 0.5f);
        game.SlowDown(() => Delay);
        if (leaving == "loses the main connection")
            game.CutLink();
        else
            Game.Instance.ChangeRole();
        game.Step(12);
        Assert.DoesNotContain(game.Errors, line => line.Contains("cross server"));
    }
}
