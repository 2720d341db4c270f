namespace Kiln.Sample.Server;

/// <summary>The running maps. Those with players on them tick ten times a second.</summary>
[Service]
public sealed class Maps
{
    public const float TickSeconds = 0.1f;

    private readonly List<Map> _maps = [];
    private readonly Stages _stages;
    private readonly GameClock _clock;

    public Maps(Stages stages, GameLoop loop, GameClock clock)
    {
        (_stages, _clock) = (stages, clock);
        loop.Post(() => loop.Every(TickSeconds, Tick));
    }

    /// <summary>The time to fill a new copy with what lives there.</summary>
    public event Action<Map>? Opened;

    /// <summary>After its units have moved on.</summary>
    public event Action<Map>? Ticked;

    public IReadOnlyList<Map> All => _maps;

    /// <summary>A line of a field map, which stays once it is open; none when the map cannot be read.</summary>
    public Map? Field(InstanceRow instance, uint line) => _maps.Find(map => map.Instance == instance && map.Line == line) ?? Open(instance, line);

    /// <summary>A new copy for whoever is sent there; it ends when the last of them leaves.</summary>
    public Map? OpenOwn(InstanceRow instance) => Open(instance, 0);

    internal void Close(Map map)
    {
        _maps.Remove(map);
        foreach (var unit in map.Units.ToArray())
            map.Remove(unit);
    }

    private Map? Open(InstanceRow instance, uint line)
    {
        if (_stages.Of(instance) is not { } stage)
            return null;

        var map = new Map(instance, line, stage);
        _maps.Add(map);
        Opened?.Invoke(map);
        return map;
    }

    private void Tick()
    {
        // Backwards, since a tick may end its map.
        for (var i = _maps.Count - 1; i >= 0; i--)
        {
            var map = _maps[i];
            if (map.Players.Count == 0)
                continue;

            map.Advance(_clock.Now);
            Ticked?.Invoke(map);
        }
    }
}
