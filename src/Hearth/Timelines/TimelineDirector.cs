namespace Hearth;

/// <summary>Finds the objects that a timeline names.</summary>
public interface IReferenceResolver
{
    /// <summary>Finds an object; null if there is none.</summary>
    SceneObject? Resolve(string reference);
}

/// <summary>Gives an object a name by which a timeline finds it.</summary>
public record struct TimelineReference([property: Stored] string Name, [property: Stored] SceneObject? Object);

/// <summary>Plays a timeline in game time, and holds its last picture until it is stopped.</summary>
/// <remarks>A track drives the object that its name refers to, unless another object or null was bound to it.</remarks>
[ScriptVisible]
public sealed class TimelineDirector : Component, IAnimated, IReferenceResolver
{
    private readonly Dictionary<TimelineTrack, SceneObject?> _bindings = [];
    private TimelineGraph? _graph;

    [Stored] public Timeline? Timeline { get; set; }

    /// <summary>Named objects. Any other name is a path below the director's object, and "/" is that object itself.</summary>
    [Stored] public TimelineReference[] References { get; set; } = [];

    public float Duration => Timeline?.Duration ?? 0;

    /// <summary>Current time in seconds. Setting it has no visible effect until the next step or <see cref="Evaluate"/>.</summary>
    public float Time { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The timeline's tracks, in order.</summary>
    public IReadOnlyList<TimelineTrack> Tracks => Timeline?.Tracks ?? [];

    bool IAnimated.IsListed { get; set; }

    public SceneObject? GetBinding(TimelineTrack track)
    {
        if (!_bindings.TryGetValue(track, out var bound))
            _bindings[track] = bound = Resolve(track.Name);
        return bound.IsAlive() ? bound : null;
    }

    /// <summary>Binds an object to a track. During play, an audio track takes it over only with the next <see cref="Rebuild"/>.</summary>
    public void SetBinding(TimelineTrack track, SceneObject? target) => _bindings[track] = target;

    public SceneObject? Resolve(string reference)
    {
        foreach (var known in References)
        {
            if (known.Name == reference)
                return known.Object.IsAlive() ? known.Object : null;
        }
        return reference switch
        {
            "" => null,
            "/" => SceneObject,
            _ => Transform.Find(reference)?.SceneObject,
        };
    }

    /// <summary>Destroys the behaviours of all clips and creates new ones.</summary>
    public void Rebuild()
    {
        DestroyGraph();
        if (Timeline is not null)
            _graph = new TimelineGraph(this);
    }

    /// <summary>Plays from <see cref="Time"/> on. If the director is active, shows the picture at once.</summary>
    public void Play()
    {
        if (_graph is null)
            Rebuild();
        IsPlaying = _graph is not null;
        if (IsRunning)
            Evaluate();
    }

    /// <summary>Stops playing and resets the time to 0. Objects stay as they are, and sounds end.</summary>
    public void Stop()
    {
        (IsPlaying, Time) = (false, 0);
        DestroyGraph();
    }

    /// <summary>Shows the picture at the current time, and starts every clip due by then.</summary>
    public void Evaluate() => _graph?.Show(Time);

    void IAnimated.Advance(float seconds)
    {
        if (!IsPlaying)
            return;
        Time = Math.Clamp(Time + seconds, 0, Duration);
        Evaluate();
    }

    protected internal override void OnEnabled() => Application.Animations.Add(this);

    protected internal override void OnDestroyed() => Stop();

    private void DestroyGraph()
    {
        var graph = _graph;
        _graph = null;
        graph?.Destroy();
    }
}
