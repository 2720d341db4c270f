namespace Hearth;

/// <summary>One run of a timeline: the actions of its tracks for every step, for certain times, and for the end.</summary>
internal sealed class TimelineGraph
{
    private readonly List<Action<float>> _pictures = [];
    private readonly List<(float Time, Action Start)> _cues = [];
    private readonly List<Action> _endings = [];
    private int _nextCue;
    private bool _isDestroyed;

    public TimelineGraph(TimelineDirector director)
    {
        Director = director;
        foreach (var track in director.Tracks)
            Guard.Run(static (added, graph) => added.AddTo(graph), track, this);
    }

    public TimelineDirector Director { get; }

    /// <summary>Adds an action that gets the time in every step.</summary>
    public void AddPicture(Action<float> show) => _pictures.Add(show);

    /// <summary>Adds an action for a certain time. Cues of all tracks run in order of time, however long a frame is.</summary>
    public void AddCue(float time, Action start) => _cues.Insert(_cues.FindLastIndex(cue => cue.Time <= time) + 1, (time, start));

    public void AddEnding(Action end) => _endings.Add(end);

    /// <summary>Shows a time and runs the due cues. Any of these actions may end the timeline.</summary>
    public void Show(float time)
    {
        while (_nextCue > 0 && _cues[_nextCue - 1].Time > time)
            _nextCue--;
        for (var i = 0; i < _pictures.Count && !_isDestroyed; i++)
            Guard.Run(_pictures[i], time);
        while (_nextCue < _cues.Count && _cues[_nextCue].Time <= time && !_isDestroyed)
            Guard.Run(_cues[_nextCue++].Start);
    }

    public void Destroy()
    {
        _isDestroyed = true;
        foreach (var end in _endings)
            Guard.Run(end);
    }
}
