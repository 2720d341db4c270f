using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Creates the drops that <c>rule_drop</c> lists for beaten beasts, and gives each to the first player who may have it.</summary>
[Service]
public sealed class Drops
{
    /// <summary>Drops that a role may pick up in a day; experience and chips do not count.</summary>
    public const int MostADay = 1000;

    /// <summary>Reasons for a refusal. Clients remove drops that are gone, and keep asking for those that are not theirs yet.</summary>
    private const uint Gone = 1, Limit = 2, NotYet = 3;

    /// <summary>Wide, since clients spread drops themselves and pick them up from as far away as they can attack.</summary>
    private const float Reach = 40;

    /// <summary>A boss's drops lie in a ring around its tombstone.</summary>
    private const float RingRadius = 4.5f;

    /// <summary>The best quality of goods.</summary>
    private const uint Ember = 4;

    private readonly ILookup<uint, TableRow> _rules;
    private readonly Dictionary<uint, uint> _goodsTypes;

    /// <summary>Names of the goods whose finding is announced to everybody.</summary>
    private readonly Dictionary<uint, string> _rareGoods;

    private readonly Tables _tables;
    private readonly Belongings _belongings;
    private readonly Players _players;
    private readonly GameLoop _loop;
    private readonly GameClock _clock;

    /// <summary>Separate dice, so that a new row of drops does not change every fight.</summary>
    private readonly Dice _dice = new();

    private uint _lastId;

    public Drops(
        Life life, Travel travel, Belongings belongings, Players players, TableFile file, Tables tables, GameLoop loop, GameClock clock)
    {
        (_tables, _belongings, _players, _loop, _clock) = (tables, belongings, players, loop, clock);
        _rules = file.Rows("rule_drop").ToLookup(row => row.Id("actor"));
        _goodsTypes = file.ById("data_goods", "id", row => row.Id("main_type"));
        _rareGoods = file.Rows("data_goods").Where(row => row.Id("color_type") == Ember).ToDictionary(row => row.Id("id"), row => row.Text("name"));
        life.Killed += (victim, _) => Scatter(victim);
        travel.Arrived += ShowOwn;
    }

    public void Pick(Player player, uint id)
    {
        if (!player.IsPresent)
            return;

        var lying = player.Map!.Note<Lying>();
        if (!lying.TryGetValue(id, out var drop))
            Refuse(player, id, Gone);
        else if (!MayTake(player, drop))
            Refuse(player, id, NotYet);
        else if (Counts(drop) && FoundToday(player).Count >= MostADay)
            Refuse(player, id, Limit);
        else if (_belongings.GiveQuietly(player, [new Gift(drop.Record.gid, drop.Record.num)]))
            TakeAway(player, drop, lying);
        else
            player.SendError(zr.ErrorCode.ERR_BAG_FULL);
    }

    /// <summary>For developers: scatters drops around the player, for him alone.</summary>
    public void Strew(Player player, int count)
    {
        var rules = _rules.SelectMany(rules => rules)
            .Where(rule => !rule.Flag("is_chip") && _goodsTypes[rule.Id("goods")] != Belongings.ExperienceType).ToList();
        var drops = Enumerable.Range(0, count).Select(nth => Make(player, rules[nth % rules.Count], player, 0)).ToList();
        drops.ForEach(drop => Lay(player.Map!, drop, [player]));
        Show(player, drops);
    }

    /// <summary>The player's count for today.</summary>
    public Finds FoundToday(Player player)
    {
        var finds = player.State<Finds>();
        var today = _clock.Today;
        if (finds.Day != today)
            (finds.Day, finds.Count) = (today, 0);
        return finds;
    }

    private static bool Counts(Drop drop) => !drop.IsChip && drop.Record.type != Belongings.ExperienceType;

    private static void Refuse(Player player, uint id, uint reason) => player.ShowSelf(new S2CNwarPickFail { oid = id, reason = reason });

    /// <summary>The ring begins on the side that the boss faced, where its foe stands.</summary>
    private static Vector2 OnRing(Beast boss, float direction) =>
        boss.Map!.Grid.FreeNear(boss.Position + Ground.Heading(boss.Direction + direction) * RingRadius, RingRadius) ?? boss.Position;

    /// <summary>A client forgets all drops when it changes maps or reconnects, so the player's own are shown again.</summary>
    private static void ShowOwn(Player player)
    {
        var lying = player.Map!.Note<Lying>().Values;
        foreach (var drop in lying)
            drop.Watchers.Remove(player);
        Show(player, lying.Where(drop => drop.Record.owner_uuids.Contains(player.Uuid)));
    }

    private static void Show(Player player, IEnumerable<Drop> drops)
    {
        foreach (var kind in drops.GroupBy(drop => drop.Kind))
        {
            var message = new S2CNwarDrop { drop_type = kind.Key };
            foreach (var drop in kind)
            {
                drop.Watchers.Add(player);
                message.drops.Add(drop.Record);
            }
            player.ShowSelf(message);
        }
    }

    private void Scatter(Unit victim)
    {
        if (victim is not Beast { Map: { } map } beast || Bosses.OwnersOf(beast) is not [var first, ..] owners)
            return;

        var rules = _rules[beast.Actor.Id].Where(rule => _dice.NextSingle() < rule.Hundredths("chance")).ToList();
        var drops = rules.Select((rule, nth) => Make(beast, rule, first, MathF.Tau * nth / rules.Count)).ToList();
        foreach (var drop in drops)
            Lay(map, drop, drop.IsChip ? [first] : owners);

        // Clients request all experience that they are shown, so only its owners see it.
        foreach (var player in beast.Watchers.Union(owners))
            Show(player, drops.Where(drop => drop.Record.type != Belongings.ExperienceType || owners.Contains(player)));
    }

    private void Lay(Map map, Drop drop, IEnumerable<Player> owners)
    {
        drop.Record.owner_uuids.AddRange(owners.Select(owner => owner.Uuid));
        map.Note<Lying>().Add(drop.Record.oid, drop);
        _loop.After(_tables.Float("GAME_MWAR_PICK_DISAPPEAR"), () => map.Note<Lying>().Remove(drop.Record.oid));
    }

    private Drop Make(Unit source, TableRow rule, Player owner, float direction)
    {
        var (goods, boss) = (rule.Id("goods"), source is Beast { IsBoss: true } beast ? beast : null);
        var record = new PkgDropGive
        {
            oid = ++_lastId,
            type = _goodsTypes[goods],
            gid = goods,
            num = rule.Id("count"),
            time = (uint)_clock.Seconds,
            pos = (boss is null ? source.Position : OnRing(boss, direction)).ToWire(),
            name = rule.Flag("is_chip") ? owner.Brief.name : null,
        };
        return new Drop(record, boss is null ? Drop.Spread : Drop.Exact);
    }

    private bool MayTake(Player player, Drop drop)
    {
        if (!player.IsAlive || player.Position.DistanceTo(drop.Position) > Reach)
            return false;

        var isOwner = drop.Record.owner_uuids.Contains(player.Uuid);
        return drop.IsChip
            ? isOwner && Chips.HasDrawn(player, drop.Record.oid)
            : isOwner || _clock.Seconds - drop.Record.time >= _tables.Id("GAME_MWAR_PICK_EXCLUSIVE");
    }

    private void TakeAway(Player picker, Drop drop, Lying lying)
    {
        lying.Remove(drop.Record.oid);
        if (Counts(drop))
        {
            FoundToday(picker).Count++;
            picker.SaveState<Finds>();
        }

        if (_rareGoods.TryGetValue(drop.Record.gid, out var name))
            _players.Tell(News.OfRareFind(picker, name));
        var picked = new S2CNwarPick { uuid = picker.Uuid, oid = drop.Record.oid, drop_type = drop.Kind };
        foreach (var watcher in drop.Watchers.Where(watcher => watcher.Map == picker.Map))
            watcher.ShowSelf(picked);
    }

    /// <summary>How many drops a role has picked up on one day of the clock.</summary>
    public sealed class Finds
    {
        public long Day { get; set; }

        public int Count { get; set; }
    }

    private sealed class Lying : Dictionary<uint, Drop>;
}
