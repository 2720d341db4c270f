/*
 * Compares the client's cost per frame among walking players and beasts with the bare engine's
 * cost, and the cost of a large crowd with that of a small one. Measure plays recorded messages
 * through Crowd, while the live rounds run the server alongside. KeepWalking runs before each
 * server frame, outside the measured time, and ExpectWalkers makes sure that the crowd was really
 * moving.
 */
using System.Numerics;
using Kiln.Sample.Server;
using Net;

namespace Kiln.Bench;

/// <summary>Measures the real client among the sample server's players and beasts, who all walk about in view.</summary>
internal sealed class WorldCrowdBench : BenchGroup
{
    private const int Few = 50, Many = 200;
    private const int WarmUpRounds = 12, Rounds = 20;

    /// <summary>The crowd keeps within this distance of its middle.</summary>
    private const float Radius = 6;

    private readonly Random _dice = new(1);

    public override void Run()
    {
        var engine = new EngineBench().CrowdMilliseconds();
        using var crowd = new Crowd(Many);
        // The small crowd comes first, because Gather only adds units and cannot send any away.
        var few = Measure(crowd, Few);
        var many = Measure(crowd, Many);
        var live = Enumerable.Range(0, Rounds).Min(_ => crowd.Round(() => KeepWalking(crowd)).Milliseconds);
        ExpectWalkers(Many);
        var workload = $"{Many} players and {Many} beasts walk in view; poses, plates and culling count, but no draw list";
        TimeAtMost(4, live, "ms a frame", workload);
        AtMost(3.2, many.Milliseconds / engine, "times the engine's frame with 400 actors",
            $"{many.Milliseconds:0.00} ms against {engine:0.00}; the same from recorded messages");
        // From 50 to 200 is four times the units, so cost that grows in step gives 4; the limit
        // leaves a quarter more.
        AtMost(5, many.Milliseconds / few.Milliseconds, "times the time", "four times the units");
        AtMost(4096, many.Bytes, "bytes allocated a frame", "in that crowd, with its messages");
    }

    private static void ExpectWalkers(int count)
    {
        var seen = Crowd.Seen.Count(actor => actor.IsWalking());
        // For 200 players and 200 beasts, at least 360 of the 400 units must be seen walking.
        if (seen < 2 * count * 0.9)
            throw new InvalidOperationException($"only {seen} of {2 * count} units are seen walking");
    }

    /// <summary>The client's cost per frame in the best of several rounds.</summary>
    private (double Milliseconds, long Bytes) Measure(Crowd crowd, int count)
    {
        crowd.Gather(count);
        // The list runs all 32 rounds before the first 12 are dropped. The best time and the
        // fewest bytes are then picked separately and may come from different rounds.
        var rounds = Enumerable.Range(0, WarmUpRounds + Rounds).Select(_ => crowd.RecordedRound(() => KeepWalking(crowd))).ToList()[WarmUpRounds..];
        ExpectWalkers(count);
        return (rounds.Min(round => round.Milliseconds), rounds.Min(round => round.Bytes));
    }

    /// <summary>Sets players and beasts walking again as soon as they stand still.</summary>
    private void KeepWalking(Crowd crowd)
    {
        var grid = crowd.Game.ServerPlayer.Map!.Grid;
        foreach (var player in crowd.Players)
        {
            if (player is { IsOnMap: true, IsWalking: false } && GoalFrom(player.Position, crowd.Middle, grid) is { } goal)
                player.WalkTo(goal);
        }

        crowd.Game.Lockstep.Do(() =>
        {
            foreach (var beast in crowd.Beasts)
            {
                if (beast.IsWalking || GoalFrom(beast.Position, crowd.Middle, grid) is not { } goal)
                    continue;
                // The walk lasts distance / speed: 6 units at speed 3 take 2 seconds. It has to
                // begin before the message below is made from the beast's movement.
                beast.Walk(beast.Position.DirectionTo(goal), beast.Speed, beast.Position.DistanceTo(goal) / beast.Speed);
                beast.Show(new S2CNwarMove { move = beast.Movement() });
            }
        });
    }

    /// <summary>
    /// Tries one random place per call. A goal no more than 3 units away, or one without a free
    /// line to it, gives null, and the unit gets another try before the next frame.
    /// </summary>
    private Vector2? GoalFrom(Vector2 place, Vector2 middle, WalkGrid grid) =>
        grid.AnyAround(middle, Radius, _dice) is var goal && goal.DistanceTo(place) > Radius / 2 && grid.IsLineFree(place, goal) ? goal : null;
}
