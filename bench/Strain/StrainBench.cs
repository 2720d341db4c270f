/*
 * Runs client, server and a hundred scripted players in one process for thirty minutes of game
 * time, and compares live memory near the start with that at the end. Each minute the role is put
 * on another map, where PlayUntil keeps it fighting, revives it when it dies and breaks the
 * connection at times drawn beforehand. Deaths are counted from the server's messages, as proof
 * that there was fighting. The steps here move the crowd first and then the game.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Bench;

/// <summary>Plays half an hour of solo fighting in a crowd, with a new map every minute and a connection that keeps breaking.</summary>
/// <remarks>The run fails if the role does not come back, or if an error is logged that the cuts do not explain.</remarks>
internal sealed class StrainBench : BenchGroup
{
    private const int Minutes = 30, EarlyMinutes = 5, Cuts = 100, Crowd = 100;
    private const uint Level = 8, AfterTheClodlings = 106;

    /// <summary>Maps to visit in turn, each with a tag among its beasts, or 0 for the village. Both memory counts fall on the same map.</summary>
    private static readonly (uint Instance, uint Tag)[] _round = [(1002, 202), (1003, 302), (1002, 203), (1001, 0), (1003, 303)];

    private readonly List<Stroller> _strollers = [];
    private readonly List<ScriptedPlayer> _crowd = [];
    private Queue<float> _cuts = [];
    private int _kills;

    private static float Now => Application.Clock.Time;

    public override void Run()
    {
        using var game = WorldGame.Enter(new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null, Prepare = Prepare });
        LetCrowdIn(game);
        Game.Instance.On<S2CNwarUnitDead>(_ => _kills++);

        var (start, dice, early) = (Now, new Random(1), 0L);
        // Draws the moments of the cuts from a fixed seed and sorts them, because only the head of
        // the queue is looked at. They fall within the first 1,770 of 1,800 seconds, so the last
        // cut has half a minute to recover.
        _cuts = new(Enumerable.Range(0, Cuts).Select(_ => start + dice.NextSingle() * (Minutes * 60 - 30)).Order());
        for (var minute = 1; minute <= Minutes; minute++)
        {
            // Every end is reckoned from the start, so a minute that overruns during a
            // reconnection does not push back the later ones. Minutes 5 and 30 both leave
            // remainder 0 and so share the first place in the round.
            PlayUntil(game, start + minute * 60, _round[minute % _round.Length]);
            if (minute == EarlyMinutes)
                early = LiveBytes();
        }

        var workload = $"{Minutes} minutes among {Crowd} scripted players, {Cuts - _cuts.Count} cuts; client, server and crowd in one process";
        var late = LiveBytes();
        AtLeast(100, _kills, "deaths seen", workload);
        // Relative growth: from 200 MB to 210 MB is 5 %.
        AtMost(10, 100.0 * (late - early) / early, "% more memory", $"at the end than after {EarlyMinutes} minutes");
        AtMost(400, Process.GetCurrentProcess().WorkingSet64 >> 20, "MB", $"of the whole process at the end, {late >> 20} MB of it live objects");
        _crowd.ForEach(player => player.Dispose());
    }

    private static void Prepare(GameMaster master, Sample.Server.Player player)
    {
        master.SkipToTask(player, AfterTheClodlings);
        master.SetLevel(player, Level);
        master.TeachAllSkills(player);
    }

    /// <summary>
    /// Lua goes first, so that .NET objects held only by dead Lua values can be freed by the
    /// collection that follows.
    /// </summary>
    private static long LiveBytes()
    {
        LuaScriptMgr.Instance.Lua!.CollectGarbage();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    private void LetCrowdIn(WorldGame game)
    {
        // The class needs its namespace here, because the plain name means the constant.
        _crowd.AddRange(Bench.Crowd.Enter(game, "stroller", Enumerable.Range(0, Crowd)));
        game.OnServer((master, _) =>
        {
            foreach (var player in _crowd)
            {
                // The number of strollers so far serves as the index, so the crowd is dealt out
                // over the round in turn. Each of the five entries gets 20 players, which makes 40
                // each on maps 1002 and 1003 and 20 on 1001.
                var home = game.Server.Get<Tables>().Instances[_round[_strollers.Count % _round.Length].Instance];
                master.SetLevel(game.Server.Get<Players>().Find(player.Uuid)!, Level);
                _strollers.Add(new Stroller(player, home.Id, game.Server.Get<Stages>().Of(home)!));
            }
        });
    }

    private void PlayUntil(WorldGame game, float end, (uint Instance, uint Tag) place)
    {
        game.OnServer((master, player) => master.Put(player, place.Instance, place.Tag));
        while (Now < end)
        {
            Step(game);
            // A due cut goes before everything else, and at most one thing is done per step.
            // Otherwise automatic fighting is switched on again whenever it has stopped, and a
            // dead role is revived through the same button that a player would click.
            if (_cuts.TryPeek(out var moment) && moment <= Now)
                CutAndComeBack(game);
            else if (game.IsInPlay && !game.Player.IsDead() && !InstanceManager.Instance.IsAutoFighting)
                InstanceManager.Instance.IsAutoFighting = true;
            else if (game.IsInPlay && game.Player.IsDead() && game.Find("UIReliveWindow/ReliveButton") is { } button)
                game.Click(game.ScreenPointOf(button));
        }
    }

    private void CutAndComeBack(WorldGame game)
    {
        _cuts.Dequeue();
        game.CutLink();
        // The client must first be seen reconnecting. Right after the cut it may still look as if
        // it were in play, and the second wait would then end at once.
        game.StepUntil(() => NetReconnect.Instance.IsReconnect, "notices the cut");
        game.StepUntil(() => game.IsInPlay && !NetReconnect.Instance.IsReconnect, $"is back after cut {Cuts - _cuts.Count}");
    }

    private void Step(WorldGame game)
    {
        var now = game.Server.Get<GameClock>().Now;
        foreach (var stroller in _strollers)
            stroller.Update(now);
        game.Step();
    }
}
