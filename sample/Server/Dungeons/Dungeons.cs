/*
 * Runs the course of a visit, whose state is a Visit note on the map. Begin fills it when a map
 * opens, kills of the current phase's beasts move it from phase to phase, and End settles it after
 * the last phase, when time runs out or when all visitors have fallen. End stores a result for
 * each visitor and rewards a win; WatchTime later sends the visitors back to the field. Maps whose
 * instance has no phases are opened the same way, but their players are told nothing.
 */
using System.Text.RegularExpressions;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Leads a visit to an instance through its phases, to a win or a loss, and out again.</summary>
/// <remarks>A visit is lost when its time is over, or when all its players are dead and may not revive.</remarks>
[Service]
public sealed partial class Dungeons
{
    private const uint Lost = 0, Won = 1;

    /// <summary>The mark for a win without a revival. Each revival costs 1, down to a mark of 1.</summary>
    private const uint BestMark = 3;

    private readonly ILookup<uint, TableRow> _phases;
    private readonly Players _players;
    private readonly Travel _travel;
    private readonly Beasts _beasts;
    private readonly Rewards _rewards;
    private readonly Post _post;
    private readonly Tasks _tasks;
    private readonly GameClock _clock;

    public Dungeons(
        Maps maps, Players players, Travel travel, Beasts beasts, Life life, Rewards rewards, Post post, Tasks tasks, TableFile file, GameClock clock)
    {
        (_players, _travel, _beasts, _rewards, _post, _tasks, _clock) = (players, travel, beasts, rewards, post, tasks, clock);
        // Sorted before grouping, since a lookup keeps the order within each group and the
        // position in Visit.Phases stands for the phase. An id without rows gives an empty group.
        _phases = file.Rows("instance_phase").OrderBy(row => row.Id("phase")).ToLookup(row => row.Id("id"));
        maps.Opened += Begin;
        maps.Ticked += WatchTime;
        travel.Arrived += TellAll;
        // The departure of the last player who was still standing can decide the visit for those
        // who remain.
        travel.LeftBehind += EndIfAllFell;
        travel.Departed += player =>
        {
            // Reads player.Map, so it relies on that still being the map he is leaving.
            if (HasFallenForGood(player))
                player.Map!.Note<Visit>().Lost.Add(player.Uuid);
        };
        life.Killed += (victim, _) => OnKilled(victim);
        life.Revived += TellRevivals;
    }

    /// <summary>Whether the player is on a visit to the instance that is not decided yet.</summary>
    public static bool IsInside(Player player, InstanceRow instance) =>
        player.Map is { } map && map.Instance == instance && map.Note<Visit>().IsUnderWay;

    /// <summary>Spawns the beasts of a node that waits to be called: once per copy of a map, and not before their phase.</summary>
    public void Call(Player player, uint nodeId)
    {
        if (player is not { IsPresent: true, Map: { } map }
            || map.Stage.Nodes.FirstOrDefault(node => node is { BringsBeasts: true, SpawnsDirectly: false } && node.Id == nodeId) is not { } called)
        {
            return;
        }

        var visit = map.Note<Visit>();
        // Phase counts from 1, so Skip leaves the later phases: during phase 1, a node that phase
        // 2 asks for is not due yet. A node that no phase asks for is due until the visit ends.
        var isDue = visit.Ended is null && !visit.Phases.Skip((int)visit.Phase).Any(later => later.Contains(called));
        // Add comes second, so a call that came too early is not recorded and can be repeated. It
        // returns false for a node that was already called.
        if (isDue && map.Note<CalledNodes>().Add(nodeId))
            _beasts.Spawn(map, called);
    }

    /// <summary>The nodes whose beasts a phase asks for: those in its target, such as {kill,[1,2]}, or all if the target has no list.</summary>
    private static LevelNode[] TargetsOf(TableRow phase, Stage stage)
    {
        // Each run of digits in the cell counts as a node id, wherever it stands.
        var ids = Number().Matches(phase.Text("target")).Select(number => TableRow.NumberOf(number.Value)).ToList();
        return [.. stage.Nodes.Where(node => node.BringsBeasts && (ids.Count == 0 || ids.Contains(node.Id)))];
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();

    private static bool HasFallenForGood(Player player) => !player.IsAlive && !Life.MayGetUp(player);

    private static void TellPhase(Player player, Visit visit) =>
        player.ShowSelf(new S2CDungeonPhase { phase = visit.Phase, time = (ulong)visit.PhaseBegan });

    private static void TellProgress(Player player, Visit visit) => player.ShowSelf(new S2CDungeonPhaseProgress { count = visit.Beaten });

    private static void TellRevivals(Player player)
    {
        // Nothing is sent for an instance whose Revivals is 0.
        if (player.Map!.Instance.Revivals is > 0 and var most)
            player.ShowSelf(new S2CDungeonReviveTimes { times = most - Life.RevivalsOf(player) });
    }

    private static void TellResult(Player player, Visit visit)
    {
        // There is no result before End. One who was disconnected then gets his through TellAll,
        // if he arrives on this map again.
        if (!player.IsPresent || !visit.Results.TryGetValue(player.Uuid, out var result))
            return;
        player.ShowSelf(new S2CDungeonMark { mark = result.mark });
        player.ShowSelf(result);
    }

    private static void TellAll(Player player)
    {
        var (instance, visit) = (player.Map!.Instance, player.Map.Note<Visit>());
        if (visit.Phases.Length == 0)
            return;

        // In milliseconds, with 0 for no limit: a start at 5000 and 60 seconds allowed give 65000.
        var end = instance.SecondsAllowed == 0 ? 0 : visit.Began + instance.SecondsAllowed * 1000L;
        player.ShowSelf(new S2CDungeonStartTime { time = (ulong)visit.Began, end_time = (ulong)end });
        TellRevivals(player);
        TellPhase(player, visit);
        TellProgress(player, visit);
        TellResult(player, visit);
    }

    private void Begin(Map map)
    {
        var visit = map.Note<Visit>();
        visit.Phases = [.. _phases[map.Instance.Id].Select(phase => TargetsOf(phase, map.Stage))];
        visit.Began = visit.PhaseBegan = _clock.Now;
    }

    private void OnKilled(Unit victim)
    {
        if (victim.Map is not { } map || map.Note<Visit>() is not { IsUnderWay: true } visit)
            return;

        // Beasts without a node, or from a node outside the current phase, do not count.
        if (victim is Beast { Node: { } node } && visit.Targets.Contains(node))
            CountBeaten(map, visit);
        else if (victim is Player)
            EndIfAllFell(map);
    }

    private void EndIfAllFell(Map map)
    {
        // TrueForAll also holds for an empty list, so a visit that everybody has left is lost too.
        var visit = map.Note<Visit>();
        if (visit.IsUnderWay && VisitorsOf(map).TrueForAll(HasFallenForGood))
            End(map, visit, Lost);
    }

    private void CountBeaten(Map map, Visit visit)
    {
        visit.Beaten++;
        foreach (var player in map.Players)
            TellProgress(player, visit);
        // Compares with the beasts of all the target nodes together: nodes of 3 and 2 beasts
        // complete the phase at the fifth kill.
        if (visit.Beaten < visit.Targets.Sum(node => _beasts.CountOf(node)))
            return;

        // Phase counts from 1, so it equals the length in the last phase. Otherwise the next phase
        // begins with its count back at 0.
        if (visit.Phase == visit.Phases.Length)
        {
            End(map, visit, Won);
            return;
        }

        (visit.Phase, visit.Beaten, visit.PhaseBegan) = (visit.Phase + 1, 0, _clock.Now);
        foreach (var player in map.Players)
            TellPhase(player, visit);
    }

    private void WatchTime(Map map)
    {
        var (instance, visit) = (map.Instance, map.Note<Visit>());
        // In with a negative number gives a moment in the past, so this holds once the allowed
        // seconds have gone by since the start.
        if (visit.IsUnderWay && instance.SecondsAllowed > 0 && visit.Began <= _clock.In(-instance.SecondsAllowed))
            End(map, visit, Lost);
        else if (visit.Ended <= _clock.In(-instance.SecondsAfterResult))
            VisitorsOf(map).ForEach(_travel.ReturnToField);
    }

    private void End(Map map, Visit visit, uint outcome)
    {
        // Set before the rest: from now on Call brings no more beasts, and the wait before the
        // return begins.
        visit.Ended = _clock.Now;
        // Copied to a list, because Remove changes the units that are being walked through.
        foreach (var beast in map.Units.Where(unit => unit is Beast { IsAlive: true }).ToList())
            map.Remove(beast);

        foreach (var player in VisitorsOf(map))
        {
            // Reward fills in this same object, so the stored result also holds the mark and the
            // gifts. It must run before TellResult sends them.
            var result = visit.Results[player.Uuid] =
                new S2CDungeonResult { result = outcome, start_time = (ulong)visit.Began, end_time = (ulong)_clock.Now };
            if (outcome == Won)
                Reward(player, result);
            TellResult(player, visit);
        }
    }

    /// <summary>Rewards that do not fit into the bag are sent by mail.</summary>
    private void Reward(Player player, S2CDungeonResult result)
    {
        var instance = player.Map!.Instance;
        // No revival gives 3, one gives 2, and two or more give 1. Min also keeps the unsigned
        // subtraction from wrapping round.
        result.mark = BestMark - Math.Min(Life.RevivalsOf(player), BestMark - 1);
        if (result.mark == BestMark)
            _players.Tell(News.OfCleanWin(player, instance));
        var gifts = _rewards.For(player, instance.Rewards);
        // This copy is for the client's display; the goods themselves are handed over by the next
        // call.
        result.rewards.AddRange(gifts.Select(gift => new PkgGoodsGidnum { gid = gift.Goods, num = (ulong)gift.Count }));
        _post.GiveOrSend(player, gifts);
        _tasks.CountWin(player, instance.Id, _post.GiveOrSend);
    }

    /// <summary>Includes disconnected players.</summary>
    private List<Player> VisitorsOf(Map map) => [.. _players.All.Where(player => player.Map == map)];

    /// <summary>
    /// Kept as a note on the map, so each copy of a map has its own set.
    /// </summary>
    private sealed class CalledNodes : HashSet<uint>;
}
