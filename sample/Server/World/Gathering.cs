using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Things on a map that players gather while a bar fills. Most give goods a few times, and grow back later.</summary>
[Service]
public sealed class Gathering
{
    /// <summary>Tolerance for the client, in units and seconds.</summary>
    private const float ReachSlack = 2, TimeSlack = 0.5f;

    private readonly TableFile _tables;
    private readonly Belongings _belongings;
    private readonly GameLoop _loop;
    private readonly GameClock _clock;

    public Gathering(Maps maps, Travel travel, Belongings belongings, TableFile tables, GameLoop loop, GameClock clock)
    {
        (_tables, _belongings, _loop, _clock) = (tables, belongings, loop, clock);
        maps.Opened += Plant;
        travel.Arrived += ShowAll;
        travel.Departed += player => player.Note<Bar>().Thing = null;
    }

    public void Start(Player player, uint id)
    {
        var (bar, thing) = (player.Note<Bar>(), InReach(player, id));
        (bar.Thing, bar.FullAt) = (thing, _clock.In((thing?.Seconds ?? 0) - TimeSlack));
        if (thing is null)
            player.ShowSelf(new S2CNwarBarReadFail { bar_id = id });
    }

    public static void Abort(Player player) => player.Note<Bar>().Thing = null;

    public void Finish(Player player, uint id)
    {
        var bar = player.Note<Bar>();
        var thing = InReach(player, id);
        if (thing is not null && bar.Thing == thing && bar.FullAt > _clock.Now)
        {
            // A slow line may have held back his start, so the rest of the time passes here.
            _loop.After((bar.FullAt - _clock.Now) / 1000f, () =>
            {
                if (bar.Thing == thing)
                    Finish(player, id);
            });
            return;
        }

        var hasWaited = thing is not null && (thing.Seconds == 0 || bar.Thing == thing);
        bar.Thing = null;
        if (hasWaited && _belongings.Give(player, thing!.Gifts))
        {
            UseUp(player, thing);
            return;
        }

        if (hasWaited)
            player.SendError(ErrorCode.ERR_BAG_FULL);
        player.ShowSelf(new S2CNwarBarReadFail { bar_id = id });
    }

    private void Plant(Map map)
    {
        foreach (var node in map.Stage.All(LevelNode.Collection).Where(node => node.SpawnsDirectly))
        {
            if (_tables.Find("data_collection", "id", node.Row) is { } row)
                map.Note<Things>().Add(node.Id, new Thing(node, row, _tables.Find("rule_collection", "id", node.Row)));
        }
    }

    /// <summary>A client creates all things of the level by itself, so it must also be told which are gone.</summary>
    private static void ShowAll(Player player)
    {
        var there = new S2CNwarBarAppear();
        foreach (var thing in player.Map!.Note<Things>().Values)
        {
            if (thing.IsUsedUp)
                player.ShowSelf(new S2CNwarBarDisappear { bar_id = thing.Node.Id });
            else
                there.poss.Add(thing.ToWire());
        }

        if (there.poss.Count > 0)
            player.ShowSelf(there);
    }

    private static Thing? InReach(Player player, uint id) =>
        player.CanAct && player.Map!.Note<Things>().GetValueOrDefault(id) is { IsUsedUp: false } thing
        && player.Position.DistanceTo(thing.Node.Position) <= thing.Reach + ReachSlack ? thing : null;

    private void UseUp(Player player, Thing thing)
    {
        var map = player.Map!;
        thing.Taken++;
        player.Show(new S2CNwarBarReadFinish { bar_id = thing.Node.Id, col_times = thing.Taken, uuid = player.Uuid });
        if (!thing.IsUsedUp)
            return;

        foreach (var other in map.Players)
            other.ShowSelf(new S2CNwarBarDisappear { bar_id = thing.Node.Id });
        if (thing.SecondsToGrow > 0)
            _loop.After(thing.SecondsToGrow, () => GrowAgain(map, thing));
    }

    private static void GrowAgain(Map map, Thing thing)
    {
        thing.Taken = 0;
        foreach (var player in map.Players)
            player.ShowSelf(new S2CNwarBarAppear { poss = { thing.ToWire() } });
    }

    private sealed class Things : Dictionary<uint, Thing>;

    /// <param name="harvest">If null, the thing can be gathered once and gives nothing.</param>
    private sealed class Thing(LevelNode node, TableRow row, TableRow? harvest)
    {
        private readonly uint _times = harvest?.Id("times") ?? 1;

        public LevelNode Node { get; } = node;

        public float Seconds { get; } = row.Float("collect_time");

        public float Reach { get; } = row.Hundredths("radius");

        public Gift[] Gifts { get; } = [.. (harvest?.Pairs("goods") ?? []).Select(pair => new Gift(pair.Id, pair.Value))];

        public float SecondsToGrow { get; } = harvest?.Float("grows") ?? 0;

        public uint Taken { get; set; }

        public bool IsUsedUp => Taken >= _times;

        public PkgNwarBarPos ToWire() =>
            new() { bar_id = Node.Id, type = Node.Row, max_col_times = _times, col_times = Taken, pos = Node.Position.ToWire() };
    }

    /// <summary>What a player is gathering, and when the bar can be full.</summary>
    private sealed class Bar
    {
        public Thing? Thing { get; set; }

        public long FullAt { get; set; }
    }
}
