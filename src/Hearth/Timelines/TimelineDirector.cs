namespace Hearth;

/// <summary>Finds the objects that a timeline names.</summary>
public interface IReferenceResolver
{
    /// <summary>None when there is no such object.</summary>
    SceneObject? Resolve(string reference);
}

/// <summary>Gives an object a name by which a timeline finds it.</summary>
public record struct TimelineReference([property: Stored] string Name, [property: Stored] SceneObject? Object);

/// <summary>Plays a timeline by game time. At the end it holds the last picture, until its user stops it.</summary>
/// <remarks>A track drives the object that its name resolves to, unless another one, or none, was bound to it.</remarks>
[ScriptVisible]
public sealed class TimelineDirector : Component, IAnimated, IReferenceResolver
{
    private readonly Dictionary<TimelineTrack, SceneObject?> _bindings = [];
    private TimelineGraph? _graph;

    [Stored] public Timeline? Timeline { get; set; }

    /// <summary>Any other name is a path from the director's object down, and "/" is that object itself.</summary>
    [Stored] public TimelineReference[] References { get; set; } = [];

    public float Duration => Timeline?.Duration ?? 0;

    /// <summary>Seconds. Writing it shows nothing before the next step, or <see cref="Evaluate"/>.</summary>
    public float Time { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Those of the timeline, in its order.</summary>
    public IReadOnlyList<TimelineTrack> Tracks => Timeline?.Tracks ?? [];

    bool IAnimated.IsListed { get; set; }

    public SceneObject? GetBinding(TimelineTrack track)
    {
        if (!_bindings.TryGetValue(track, out var bound))
            _bindings[track] = bound = Resolve(track.Name);
        return bound.IsAlive() ? bound : null;
    }

    /// <summary>Also while it plays.</summary>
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

    /// <summary>Destroys the behaviours of all clips and makes new ones.</summary>
    public void Rebuild()
    {
        DestroyGraph();
        if (Timeline is not null)
            _graph = new TimelineGraph(this);
    }

    /// <summary>On from <see cref="Time"/>, whose picture is shown at once.</summary>
    public void Play()
    {
        if (_graph is null)
            Rebuild();
        IsPlaying = _graph is not null;
        if (IsRunning)
            Evaluate();
    }

    /// <summary>Objects stay as they are, sounds end, and the time is 0 again.</summary>
    public void Stop()
    {
        (IsPlaying, Time) = (false, 0);
        DestroyGraph();
    }

    /// <summary>Shows the present time, and starts every clip that is due by then.</summary>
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
