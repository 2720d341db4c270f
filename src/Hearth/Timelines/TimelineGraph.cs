namespace Hearth;

/// <summary>One playing of a timeline: what its tracks show in every step, start at a moment, and tidy up at the end.</summary>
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

    /// <summary>It gets the time in every step.</summary>
    public void AddPicture(Action<float> show) => _pictures.Add(show);

    /// <summary>Cues of all tracks come in order of time, however long a frame is.</summary>
    public void AddCue(float time, Action start) => _cues.Insert(_cues.FindLastIndex(cue => cue.Time <= time) + 1, (time, start));

    public void AddEnding(Action end) => _endings.Add(end);

    /// <summary>Whatever a track sets off may end the timeline.</summary>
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
