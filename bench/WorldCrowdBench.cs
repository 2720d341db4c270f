/*
 * Compares the client's time per frame with a bare engine crowd, and with itself as the units grow
 * from 100 to 400. Measure first has Gather fill up the crowd, then runs several rounds and takes
 * the best figures. Each Round steps client and server in lockstep but times only the client's
 * step. KeepWalking sends idle units to new goals around _middle, which Run must set before the
 * first Measure.
 */
using System.Diagnostics;
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;
using Task = System.Threading.Tasks.Task;

namespace Kiln.Bench;

/// <summary>The real client among the sample server's players and beasts, who all walk about in its picture.</summary>
internal sealed class WorldCrowdBench : BenchGroup
{
    private const int Few = 50, Many = 200;
    private const int WarmUpRounds = 12, Rounds = 5, FramesInRound = 90;
    private const uint Clodling = 2001;

    /// <summary>The crowd keeps within this distance of a point so far ahead of the player.</summary>
    private const float Radius = 6, Ahead = 7;

    /// <summary>
    /// The fixed seed starts each run with the same sequence of random numbers.
    /// </summary>
    private readonly Random _dice = new(1);
    private readonly List<ScriptedPlayer> _players = [];
    private readonly List<Beast> _beasts = [];
    private Vector2 _middle;

    public override void Run()
    {
        var engine = new EngineBench().CrowdMilliseconds();
        using var game = WorldGame.Enter(new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null });
        QualitySetting.MaxPlayerHigh = QualitySetting.MaxPlayerProcessHigh = 2 * Many;
        QualitySetting.MaxPlayerCount = 2 * Many;
        // The camera's direction is flattened to the ground before it is normalised, so that its
        // tilt does not shorten the distance of 7.
        var middle = game.Player.Position + Vectors.Normalize(Game.Instance.MainCamera!.Transform.Forward with { Y = 0 }) * Ahead;
        _middle = new Vector2(middle.X, middle.Z);

        // The smaller crowd must come first, because Gather only adds units and never removes any.
        var few = Measure(game, Few);
        var many = Measure(game, Many);
        var workload = $"{Many} players and {Many} beasts walk in view; poses, plates and draw list count";
        AtMost(4, many.Milliseconds / engine, "times the engine's frame with 400 actors", $"{many.Milliseconds:0.0} ms; {workload}");
        AtMost(5, many.Milliseconds / few.Milliseconds, "times the time", "four times the units");
        AtMost(4096, many.Bytes, "bytes allocated a frame", workload + ", and so do the messages");
        _players.ForEach(player => player.Dispose());
    }

    /// <summary>The client's share of a frame, in the best of several rounds.</summary>
    private (double Milliseconds, long Bytes) Measure(WorldGame game, int count)
    {
        // The least time and the fewest bytes may come from different rounds. For 50 players and
        // 50 beasts, at least 90 of the 100 units must be loaded, visible and walking, since
        // hidden or idle ones would flatter the result.
        Gather(game, count);
        var rounds = Enumerable.Range(0, Rounds).Select(_ => Round(game)).ToList();
        var others = ActorManager.Instance!.ActorSet.Values.Where(actor => actor is RemotePlayer or Monster);
        var seen = others.Count(actor => actor.IsWalking() && actor.IsResLoaded && actor.mVisibleCtrl!.IsVisible);
        if (seen < 2 * count * 0.9)
            throw new InvalidOperationException($"only {seen} of {2 * count} units are seen walking");
        return (rounds.Min(round => round.Milliseconds), rounds.Min(round => round.Bytes));
    }

    private void Gather(WorldGame game, int count)
    {
        // Only the missing players enter: numbers 0 to 49 on the first call and 50 to 199 on the
        // second, so names do not repeat. The game keeps stepping while they log in.
        var entering = Task.WhenAll(Enumerable.Range(_players.Count, count - _players.Count)
            .Select(i => Task.Run(() => game.Server.EnterScripted($"walker {i}", (uint)i % 3 + 1, (uint)i % 2 + 1))));
        game.StepUntil(() => entering.IsCompleted, "lets the crowd in");
        _players.AddRange(entering.Result);
        game.OnServer((master, player) =>
        {
            // Spawn is given an offset from the player, hence the subtraction. All beasts start at
            // _middle, and the warm-up rounds, 1080 frames in all, let them spread out.
            while (_beasts.Count < count)
                _beasts.Add(master.Spawn(player, Clodling, _middle.X - player.Position.X, _middle.Y - player.Position.Y));
        });
        for (var i = 0; i < WarmUpRounds; i++)
            Round(game);
    }

    private (double Milliseconds, long Bytes) Round(WorldGame game)
    {
        var (time, bytes) = (TimeSpan.Zero, 0L);
        for (var frame = 0; frame < FramesInRound; frame++)
        {
            // New goals are given before the measured step and loads are finished after it, so
            // neither counts. The byte counter covers this thread alone.
            KeepWalking(game);
            game.Lockstep.Step(WorldGame.Frame, () =>
            {
                var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                Application.Current.Step(WorldGame.Frame);
                bytes += GC.GetAllocatedBytesForCurrentThread() - before;
                time += Stopwatch.GetElapsedTime(start);
            });
            Application.Assets.FinishLoads();
        }
        return (time.TotalMilliseconds / FramesInRound, bytes / FramesInRound);
    }

    /// <summary>Whoever stands sets out again at once.</summary>
    private void KeepWalking(WorldGame game)
    {
        var grid = game.ServerPlayer.Map!.Grid;
        var now = game.Server.Get<GameClock>().Now;
        foreach (var player in _players)
        {
            player.Update(now);
            // Without a usable goal the player stands for now and gets another throw of the dice
            // next frame.
            if (player is { IsOnMap: true, IsWalking: false } && GoalFrom(player.Position, grid) is { } goal)
                player.WalkTo(goal);
        }

        game.Lockstep.Do(() =>
        {
            foreach (var beast in _beasts)
            {
                if (beast.IsWalking || GoalFrom(beast.Position, grid) is not { } goal)
                    continue;
                // The walk's duration is distance over speed: 6 units at speed 3 take 2 seconds.
                // Movement is read after Walk, so that the message shows the new walk.
                beast.Walk(beast.Position.DirectionTo(goal), beast.Speed, beast.Position.DistanceTo(goal) / beast.Speed);
                beast.Show(new S2CNwarMove { move = beast.Movement() });
            }
        });
    }

    /// <summary>
    /// Makes one throw for each call. The goal counts only if it is more than 3 units away, which
    /// avoids tiny walks, and in a free straight line; otherwise the result is null.
    /// </summary>
    private Vector2? GoalFrom(Vector2 place, WalkGrid grid) =>
        grid.AnyAround(_middle, Radius, _dice) is var goal && goal.DistanceTo(place) > Radius / 2 && grid.IsLineFree(place, goal) ? goal : null;
}
