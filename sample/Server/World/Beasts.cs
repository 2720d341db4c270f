using System.Numerics;

namespace Kiln.Sample.Server;

/// <summary>Spawns the beasts of a level, removes beaten ones, and respawns them on field maps.</summary>
[Service]
public sealed class Beasts
{
    /// <summary>Clients recognise beasts by this range of numbers.</summary>
    private const uint FirstUuid = 10_000, LastUuid = 899_999;

    /// <summary>Long enough for the last messages about a beast to reach those who saw it.</summary>
    private const float SecondsAsCorpse = 2;

    private readonly Dictionary<uint, BeastRow> _habits;
    private readonly Dictionary<uint, (uint Actor, uint Count)> _groups;
    private readonly Tables _tables;
    private readonly GameLoop _loop;
    private readonly GameClock _clock;
    private readonly Dice _dice;
    private readonly ILogger<Beasts> _log;
    private uint _lastUuid = LastUuid;

    public Beasts(Maps maps, Life life, TableFile file, Tables tables, GameLoop loop, GameClock clock, Dice dice, ILogger<Beasts> log)
    {
        (_tables, _loop, _clock, _dice, _log) = (tables, loop, clock, dice, log);
        _habits = file.ById("rule_beast", "id", BeastRow.Read);
        _groups = file.ById("data_monster", "id", row => (row.Id("actor"), row.Id("num")));
        maps.Opened += Fill;
        life.Killed += (victim, _) => ClearAway(victim);
    }

    /// <summary>Raised when a new beast is on its map.</summary>
    public event Action<Beast>? Spawned;

    /// <summary>Spawns the beast or the group of a level's node.</summary>
    public void Spawn(Map map, LevelNode node)
    {
        for (var i = 0; i < CountOf(node); i++)
            SpawnOne(map, node);
    }

    /// <summary>How many beasts a node spawns; none if the tables don't know them.</summary>
    public uint CountOf(LevelNode node) => BroughtBy(node) is var (actor, count) && _tables.Actors.ContainsKey(actor) ? count : 0;

    /// <summary>A beast without a node does not respawn.</summary>
    public Beast Spawn(Map map, uint actorId, Vector2 home, LevelNode? node = null)
    {
        var actor = _tables.Actors[actorId];
        var beast = new Beast(NextUuid(map), actor, _habits.GetValueOrDefault(actorId, BeastRow.Usual), node, _clock) { Home = home };
        beast.Attributes.Add(actor.Attributes);
        beast.Health = beast.MostHealth;
        beast.Place(home);
        map.Add(beast);
        Spawned?.Invoke(beast);
        return beast;
    }

    private void Fill(Map map)
    {
        foreach (var node in map.Stage.Nodes.Where(node => node.BringsBeasts))
        {
            if (CountOf(node) == 0)
                _log.LogError("{Kind} {Id} of map {Map} brings nobody: its ExcelId is {Row}", node.Kind, node.Id, map.Instance.Id, node.Row);
            else if (node.SpawnsDirectly)
                Spawn(map, node);
        }
    }

    private (uint Actor, uint Count) BroughtBy(LevelNode node) =>
        node.Kind == LevelNode.BeastGroup ? _groups.GetValueOrDefault(node.Row) : (node.Row, 1);

    private void SpawnOne(Map map, LevelNode node)
    {
        var home = node.Kind == LevelNode.BeastGroup ? map.Grid.AnyAround(node.Position, node.SpawnRadius, _dice) : node.Position;
        Spawn(map, BroughtBy(node).Actor, home, node);
    }

    private void ClearAway(Unit victim)
    {
        if (victim is not Beast { Map: { } map } beast)
            return;

        _loop.After(SecondsAsCorpse, () => map.Remove(beast));
        if (map.Instance.IsField && beast.Node is { } node)
            _loop.After(beast.Habits.SecondsAway, () => SpawnOne(map, node));
    }

    /// <summary>Never the number of a beast just beaten: clients keep its corpse under that number.</summary>
    private uint NextUuid(Map map)
    {
        do
            _lastUuid = _lastUuid == LastUuid ? FirstUuid : _lastUuid + 1;
        while (map.Find(_lastUuid) is not null);
        return _lastUuid;
    }
}
