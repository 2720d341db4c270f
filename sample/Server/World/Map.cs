using System.Numerics;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>A running copy of a place, with the units on it.</summary>
public sealed class Map(InstanceRow instance, uint line, Stage stage)
{
    /// <summary>In a larger crowd the players take turns, since updating views is most of a tick's work.</summary>
    private const int ViewsPerTick = 100;

    private readonly Dictionary<uint, Unit> _byUuid = [];
    private readonly List<Unit> _units = [];
    private readonly List<Player> _players = [];
    private readonly View _view = new();
    private readonly RecordWriter _writer = new();
    private readonly Notes _notes = new();
    private int _lastViewer;

    public InstanceRow Instance { get; } = instance;

    /// <summary>Counts from 1; 0 for a private copy.</summary>
    public uint Line { get; } = line;

    public Stage Stage { get; } = stage;

    public WalkGrid Grid => Stage.Grid;

    public IReadOnlyList<Unit> Units => _units;

    public IReadOnlyList<Player> Players => _players;

    public Unit? Find(uint uuid) => _byUuid.GetValueOrDefault(uuid);

    /// <summary>Units in no particular order. Read the list at once: the map uses it again.</summary>
    public List<Unit> Around(Vector2 point, float radius) => _view.Within(point, radius);

    /// <summary>A feature's own data about this copy of the map.</summary>
    public T Note<T>() where T : class, new() => _notes.Get<T>();

    /// <summary>A player sees his surroundings at once. Others see a new unit when their own view is updated.</summary>
    public void Add(Unit unit)
    {
        (unit.Map, unit.IsPresent) = (this, true);
        _byUuid.Add(unit.Uuid, unit);
        _units.Add(unit);
        _view.Add(unit);
        if (unit is not Player player)
            return;

        _players.Add(player);
        _view.Refresh(player);
    }

    public void Remove(Unit unit)
    {
        if (!_byUuid.Remove(unit.Uuid))
            return;

        unit.IsPresent = false;
        unit.Place(unit.Position);
        _units.Remove(unit);
        _view.Remove(unit);
        if (unit is Player player)
            _players.Remove(player);
    }

    /// <summary>Moves all units, and updates what players see.</summary>
    internal void Advance(long now)
    {
        foreach (var unit in _units)
        {
            unit.Reckon(now);
            _view.Move(unit);
        }
        for (var i = Math.Min(_players.Count, ViewsPerTick); i > 0; i--)
        {
            _lastViewer = (_lastViewer + 1) % _players.Count;
            _view.Refresh(_players[_lastViewer]);
        }
    }

    /// <summary>Encodes a message once for many receivers; valid until the next call.</summary>
    internal ReadOnlySpan<byte> Encode(IRecord message)
    {
        _writer.Truncate(0);
        message.Write(_writer);
        return _writer.Written;
    }
}
