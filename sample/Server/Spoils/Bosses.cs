using Net;

namespace Kiln.Sample.Server;

/// <summary>Reports whether the bosses of field maps are alive, when beaten ones return, and who owns each kill.</summary>
/// <remarks>Each line has its own bosses. Players hear of those on their own line, and on the first line of other maps.</remarks>
[Service]
public sealed class Bosses
{
    private const uint Beaten = 0, Alive = 1;
    private const int KillsRemembered = 5;

    private readonly List<(uint Id, uint Instance, ActorRow Actor)> _kinds = [];
    private readonly Maps _maps;
    private readonly Players _players;
    private readonly GameClock _clock;

    public Bosses(Maps maps, Beasts beasts, Life life, Travel travel, Players players, TableFile file, Tables tables, GameClock clock)
    {
        (_maps, _players, _clock) = (maps, players, clock);
        var kinds = file.ById("data_special_mon", "id", row =>
            (Type: row.Text("type"), Instance: tables.Instances[row.Id("dungeon")], Actor: tables.Actors[row.Id("actor")]));
        foreach (var (id, kind) in kinds)
        {
            if (kind is { Type: "boss", Instance.IsField: true })
                _kinds.Add((id, kind.Instance.Id, kind.Actor));
        }

        beasts.Spawned += OnSpawned;
        life.Killed += (victim, _) => OnKilled(victim);
        maps.Ticked += map => map.Note<Lairs>().ForEach(TellNewOwners);
        travel.Arrived += TellNewcomer;
    }

    /// <summary>The owners of a kill: all victors. For a boss, only the one who hurt it most, listed first, and his team mates among them.</summary>
    public static List<Player> OwnersOf(Beast beast)
    {
        var victors = beast.Victors.OrderByDescending(player => beast.Attackers[player]).ToList();
        return beast.IsBoss && victors is [var best, ..]
            ? victors.FindAll(player => player == best || (best.Brief.team_id != 0 && player.Brief.team_id == best.Brief.team_id))
            : victors;
    }

    public static uint KillsOwnedBy(Player player) => player.State<OwnedKills>().Count;

    /// <summary>On a map that nobody has visited yet, the boss is alive.</summary>
    public IEnumerable<PkgBossInfo> For(Player player) => _kinds.Select(kind =>
        _maps.All.FirstOrDefault(map => map.Instance.Id == kind.Instance && Concerns(map, player))?.Note<Lairs>()
            .Find(lair => lair.Record.id == kind.Id)?.Record
        ?? new PkgBossInfo { id = kind.Id, state = Alive, lv = kind.Actor.Level });

    private static bool Concerns(Map map, Player player) => player.Map?.Instance == map.Instance ? player.Map == map : map.Line == Travel.FirstLine;

    private static void TellNewcomer(Player newcomer)
    {
        foreach (var lair in newcomer.Map!.Note<Lairs>().Where(lair => lair.Owners.Count > 0))
            newcomer.Send(MarksOf(lair));
    }

    /// <summary>Sent at each change, to all on the map: even a player who walked off must lose the mark.</summary>
    private static void TellNewOwners(Lair lair)
    {
        var boss = lair.Boss;
        var owners = boss.IsAlive ? OwnersOf(boss) : [];
        if (owners.SequenceEqual(lair.Owners))
            return;

        lair.Owners = owners;
        var message = MarksOf(lair);
        foreach (var player in boss.Map!.Players)
            player.Send(message);
    }

    /// <summary>The owners of a boss, as clients mark them.</summary>
    private static S2CBossAffilis MarksOf(Lair lair)
    {
        var message = new S2CBossAffilis { boss = lair.Boss.Uuid, team_id = lair.Owners.FirstOrDefault()?.Brief.team_id ?? 0 };
        message.uuids.AddRange(lair.Owners.Select(owner => owner.Uuid));
        return message;
    }

    private void OnSpawned(Beast beast)
    {
        var map = beast.Map!;
        if (beast.Node is null || _kinds.Find(kind => kind.Instance == map.Instance.Id && kind.Actor == beast.Actor) is not { Id: not 0 and var id })
            return;

        var lairs = map.Note<Lairs>();
        if (lairs.Find(lair => lair.Record.id == id) is not { } known)
        {
            lairs.Add(new Lair(new PkgBossInfo { id = id, state = Alive, lv = beast.Actor.Level }) { Boss = beast });
            return;
        }

        (known.Boss, known.Record.state, known.Record.refresh_time) = (beast, Alive, 0);
        Announce(known, News.OfBossIsBack(beast.Actor));
    }

    private void OnKilled(Unit victim)
    {
        if (victim.Map?.Note<Lairs>().Find(lair => lair.Boss == victim) is not { Record: var record } lair)
            return;

        (record.state, record.pos) = (Beaten, victim.Position.ToWire());
        record.refresh_time = (uint)MathF.Ceiling(lair.Boss.Habits.SecondsAway) + (uint)_clock.Seconds;
        var owners = OwnersOf(lair.Boss);
        if (owners.Count > 0)
            Credit(record, owners);
        Announce(lair, owners is [var best, ..] ? News.OfBeatenBoss(best, lair.Boss.Actor) : null);
    }

    private void Credit(PkgBossInfo record, List<Player> owners)
    {
        var best = owners[0].Brief;
        var kill = new PkgBossKiller { time = (uint)_clock.Seconds, name = best.name, team_id = best.team_id, rid = best.rid, gender = best.gender };
        foreach (var owner in owners)
        {
            kill.aff_names.Add(owner.Brief.name ?? []);
            owner.State<OwnedKills>().Count++;
            owner.SaveState<OwnedKills>();
        }

        record.killers.Add(kill);
        if (record.killers.Count > KillsRemembered)
            record.killers.RemoveAt(0);
    }

    private void Announce(Lair lair, S2CTalkEvtNotice? news)
    {
        foreach (var player in _players.All.Where(player => player.IsPresent && Concerns(lair.Boss.Map!, player)))
        {
            player.Send(new S2CBossInfo { mons = { lair.Record } });
            if (news is not null)
                player.Send(news);
        }
    }

    /// <summary>A boss on one line, through all its lives.</summary>
    private sealed class Lair(PkgBossInfo record)
    {
        public PkgBossInfo Record { get; } = record;

        public required Beast Boss { get; set; }

        /// <summary>The owners that clients were last sent.</summary>
        public List<Player> Owners { get; set; } = [];
    }

    private sealed class Lairs : List<Lair>;

    private sealed class OwnedKills
    {
        public uint Count { get; set; }
    }
}
