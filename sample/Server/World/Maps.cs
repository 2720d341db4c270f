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

    /// <summary>Raised for a new copy, to fill it with its inhabitants.</summary>
    public event Action<Map>? Opened;

    /// <summary>Raised after the map's units have moved.</summary>
    public event Action<Map>? Ticked;

    public IReadOnlyList<Map> All => _maps;

    /// <summary>A line of a field map, which stays open once it is opened; null if the map cannot be read.</summary>
    public Map? Field(InstanceRow instance, uint line) => _maps.Find(map => map.Instance == instance && map.Line == line) ?? Open(instance, line);

    /// <summary>Opens a private copy, which closes when the last player leaves.</summary>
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
        // Runs backwards, since a tick may close its map.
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
