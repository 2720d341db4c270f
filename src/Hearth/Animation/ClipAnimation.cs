namespace Hearth;

/// <summary>Plays clips on plain objects: parts of the interface, doors, lamps.</summary>
public sealed class ClipAnimation : Component, IAnimated
{
    private readonly List<ClipEvent> _due = [];
    private readonly Dictionary<AnimationClip, float> _speeds = [];
    private Playhead _playhead;
    private ClipWriter? _writer;
    private int _plays;

    [Stored] public AnimationClip?[] Clips { get; set; } = [];

    /// <summary>Null means the first of <see cref="Clips"/>.</summary>
    [Stored] public AnimationClip? DefaultClip { get; set; }

    [Stored] public bool PlayOnActivation { get; set; } = true;

    public bool IsPlaying => _playhead.Clip is not null;

    bool IAnimated.IsListed { get; set; }

    public bool IsPlayingClip(string name) => _playhead.Clip?.Name == name;

    public bool HasClip(string name) => FindClip(name) is not null;

    /// <summary>Length in seconds; 0 for an unknown clip.</summary>
    public float LengthOf(string name) => FindClip(name)?.Length ?? 0;

    public float SpeedOf(string name) => FindClip(name) is { } clip ? _speeds.GetValueOrDefault(clip, 1) : 1;

    /// <summary>Also takes effect while the clip plays.</summary>
    public void SetSpeed(string name, float speed)
    {
        if (FindClip(name) is { } clip)
            _speeds[clip] = speed;
    }

    /// <summary>Plays the default clip from its start; false if there is none or the object is inactive.</summary>
    public bool Play() => Play(Default);

    public bool Play(string name) => Play(FindClip(name));

    /// <summary>Stops playing. The animated values stay as they are.</summary>
    public void Stop() => _playhead.Stop();

    internal override void OnActivated()
    {
        if (PlayOnActivation)
            Play();
    }

    internal override void OnDeactivated() => Stop();

    protected internal override void OnEnabled() => Application.Animations.Add(this);

    void IAnimated.Advance(float seconds)
    {
        if (_playhead.Clip is not { } clip)
            return;
        _playhead.Advance(seconds * Math.Max(_speeds.GetValueOrDefault(clip, 1), 0), _due);
        var plays = _plays;
        var time = _playhead.Time;
        if (_playhead.HasEnded)
            Stop();
        _writer!.Write(time);
        RaiseEvents(plays);
    }

    private AnimationClip? Default => DefaultClip ?? (Clips.Length > 0 ? Clips[0] : null);

    private AnimationClip? FindClip(string name)
    {
        foreach (var clip in Clips)
        {
            if (clip is not null && clip.Name == name)
                return clip;
        }
        return DefaultClip?.Name == name ? DefaultClip : null;
    }

    private bool Play(AnimationClip? clip)
    {
        if (clip is null || !SceneObject.ActiveInHierarchy)
            return false;
        _plays++;
        _playhead.Start(clip, 0);
        _writer = new ClipWriter(Transform, clip);
        return true;
    }

    /// <summary>Called after the values are written. Raises the events even if the clip has switched off its own object.</summary>
    private void RaiseEvents(int plays)
    {
        if (_due.Count == 0)
            return;
        using var due = new Snapshot<ClipEvent>();
        due.Items.AddRange(_due);
        _due.Clear();
        foreach (var next in due.Items)
        {
            if (plays != _plays)
                return;
            SceneObject.SendMessage(next.Method, next.Argument, next.ReceiverRequired);
        }
    }
}
