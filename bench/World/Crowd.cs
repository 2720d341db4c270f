using System.Diagnostics;
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;
using Task = System.Threading.Tasks.Task;

namespace Kiln.Bench;

/// <summary>Runs the real client with the sample server's players and beasts in view, and measures the client's share of each frame.</summary>
internal sealed class Crowd : IDisposable
{
    public const int FramesInRound = 90;

    /// <summary>A second of the game, in which all players and beasts have their turn. The best one counts, since others may use the machine meanwhile.</summary>
    private const int FramesInSecond = 30;

    /// <summary>Frames of a recording that are played before the clock starts: the server's work has emptied the processor's caches.</summary>
    private const int FramesToRefill = 10;

    /// <summary>The server accepts only some connections between two of its steps, and a step of the game waits for all.</summary>
    private const int MostAtOnce = 50;

    private const uint Clodling = 2001;

    /// <summary>Distance from the player to the crowd's middle.</summary>
    private const float Ahead = 7;

    /// <param name="most">Highest number of players, and also of beasts.</param>
    public Crowd(int most)
    {
        Game = WorldGame.Enter(new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null });
        QualitySetting.MaxPlayerHigh = QualitySetting.MaxPlayerProcessHigh = 2 * most;
        QualitySetting.MaxPlayerCount = 2 * most;
        var middle = Game.Player.Position + Vectors.Normalize(zr.Game.Instance.MainCamera!.Transform.Forward with { Y = 0 }) * Ahead;
        Middle = new Vector2(middle.X, middle.Z);
    }

    public WorldGame Game { get; }

    public Vector2 Middle { get; }

    public List<ScriptedPlayer> Players { get; } = [];

    public List<Beast> Beasts { get; } = [];

    /// <summary>The other players and the beasts that the client shows.</summary>
    public static IEnumerable<Actor> Seen =>
        ActorManager.Instance!.ActorSet.Values.Where(actor => actor is RemotePlayer or Monster && actor.IsResLoaded && actor.mVisibleCtrl!.IsVisible);

    /// <summary>Lets scripted players of all kinds enter the game's server.</summary>
    public static List<ScriptedPlayer> Enter(WorldGame game, string name, IEnumerable<int> numbers)
    {
        var players = new List<ScriptedPlayer>();
        foreach (var group in numbers.Chunk(MostAtOnce))
        {
            var entering = Task.WhenAll(group.Select(i => Task.Run(() => game.Server.EnterScripted($"{name} {i}", (uint)i % 3 + 1, (uint)i % 2 + 1))));
            game.StepUntil(() => entering.IsCompleted, "lets the crowd in");
            players.AddRange(entering.Result);
        }

        return players;
    }

    public void Dispose()
    {
        Players.ForEach(player => player.Dispose());
        Game.Dispose();
    }

    /// <summary>Adds players and beasts until there are this many of each.</summary>
    public void Gather(int count)
    {
        Players.AddRange(Enter(Game, "walker", Enumerable.Range(Players.Count, count - Players.Count)));

        // Real clients have their own heaps; here, copies of every message would fill the measured one.
        Players.ForEach(player => player.IgnoreTheRest());
        Game.OnServer((master, player) =>
        {
            while (Beasts.Count < count)
                Beasts.Add(master.Spawn(player, Clodling, Middle.X - player.Position.X, Middle.Y - player.Position.Y));
        });
    }

    /// <summary>The client's average cost per frame in one round.</summary>
    /// <param name="beforeFrame">Runs before each frame and is not measured.</param>
    public (double Milliseconds, long Bytes) Round(Action beforeFrame)
    {
        var (time, bytes) = (TimeSpan.Zero, 0L);
        for (var frame = 0; frame < FramesInRound; frame++)
        {
            UpdatePlayers();
            beforeFrame();
            Game.Lockstep.Step(WorldGame.Frame, () =>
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

    /// <summary>The client's cost per frame with recorded messages, in the best second. The server runs all its frames first.</summary>
    /// <remarks>Then no server disturbs the measured frames, just as none does in the figure of the bare engine.</remarks>
    public (double Milliseconds, long Bytes) RecordedRound(Action beforeServerFrame)
    {
        Tape[] tapes = [new(NetClient.BaseClient), new(NetClient.CrossClient)];
        for (var frame = 0; frame < FramesToRefill + FramesInRound; frame++)
        {
            UpdatePlayers();
            beforeServerFrame();
            Game.Lockstep.Step(WorldGame.Frame);
            Array.ForEach(tapes, tape => tape.RecordFrame());
        }

        var cost = (0.0, 0L);
        Game.Lockstep.Do(() => cost = Play(tapes));
        Application.Assets.FinishLoads();
        return cost;
    }

    private void UpdatePlayers()
    {
        var now = Game.Server.Get<GameClock>().Now;
        Players.ForEach(player => player.Update(now));
    }

    private static (double Milliseconds, long Bytes) Play(Tape[] tapes)
    {
        PlayFrames(tapes, FramesToRefill);
        var (best, before) = (double.MaxValue, GC.GetAllocatedBytesForCurrentThread());
        for (var frame = 0; frame < FramesInRound; frame += FramesInSecond)
        {
            var start = Stopwatch.GetTimestamp();
            PlayFrames(tapes, FramesInSecond);
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds / FramesInSecond);
        }

        return (best, (GC.GetAllocatedBytesForCurrentThread() - before) / FramesInRound);
    }

    private static void PlayFrames(Tape[] tapes, int count)
    {
        for (var frame = 0; frame < count; frame++)
        {
            Array.ForEach(tapes, tape => tape.PlayFrame());
            Application.Current.Step(WorldGame.Frame);
        }
    }
}
