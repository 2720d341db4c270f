namespace Hearth;

/// <summary>Plays one clip at a time, with any number of one-off sounds on top.</summary>
/// <remarks>Sounds follow real time, even while muted, and end when the source is disabled or inactive.</remarks>
public sealed class AudioSource : Component
{
    private readonly List<Voice> _once = [];
    private Voice? _voice;
    private Sound? _clip;

    /// <summary>Setting another clip stops the current one.</summary>
    [Stored]
    public Sound? Clip
    {
        get => _clip;
        set
        {
            if (_clip == value)
                return;
            _clip = value;
            StopClip();
        }
    }

    /// <summary>0 to 1.</summary>
    [Stored]
    public float Volume
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    [Stored] public bool Mute { get; set; }

    [Stored] public bool Loop { get; set; }

    /// <summary>Factor of both pitch and speed; 1 = as recorded.</summary>
    [Stored] public float Pitch { get; set; } = 1;

    /// <summary>Whether the clip starts each time the object becomes active.</summary>
    [Stored] public bool PlayOnActivation { get; set; } = true;

    /// <summary>The mixer group; null = straight to the output.</summary>
    public AudioMixerGroup? Group { get; set; }

    /// <summary>Whether the clip is playing. Paused clips and one-off sounds do not count.</summary>
    public bool IsPlaying => _voice is { Ended: false, Paused: false };

    /// <summary>Plays the clip from the start, or from where it was paused.</summary>
    public void Play()
    {
        if (!IsUsable)
            return;
        foreach (var voice in _once)
            voice.Paused = false;
        if (_voice is { Ended: false, Paused: true })
        {
            _voice.Paused = false;
            return;
        }
        StopClip();
        if (_clip is null)
            return;
        _voice = new Voice(_clip);
        Start(_voice);
    }

    /// <summary>Plays a sound once on top of the others; it follows this source's volume, pause, play and stop.</summary>
    public void PlayOnce(Sound? clip, float volumeScale = 1)
    {
        if (clip is null || !IsUsable)
            return;
        var voice = new Voice(clip) { Scale = volumeScale };
        _once.Add(voice);
        Start(voice);
    }

    public void Pause()
    {
        if (_voice is not null)
            _voice.Paused = true;
        foreach (var voice in _once)
            voice.Paused = true;
    }

    public void Stop()
    {
        StopClip();
        foreach (var voice in _once)
            voice.Stopped = true;
        _once.Clear();
    }

    /// <summary>Updates the voices' volume and pitch; false if no voice is left.</summary>
    internal bool RefreshVoices()
    {
        if (_voice is { Ended: true })
            _voice = null;
        if (_voice is not null)
            Refresh(_voice);
        _once.RemoveAll(static voice => voice.Ended);
        foreach (var voice in _once)
            Refresh(voice);
        return _voice is not null || _once.Count > 0;
    }

    internal override void OnActivated()
    {
        if (PlayOnActivation && Enabled)
            Play();
    }

    protected internal override void OnDisabled() => Stop();

    private void Start(Voice voice)
    {
        Refresh(voice);
        Application.Audio.Play(this, voice);
    }

    private void StopClip()
    {
        if (_voice is not null)
            _voice.Stopped = true;
        _voice = null;
    }

    private void Refresh(Voice voice)
    {
        voice.Gain = Mute || !Application.Audio.HasListener ? 0 : Volume * voice.Scale * (Group?.Gain ?? 1);
        voice.Pitch = MathF.Max(Pitch, 0);
        voice.Loop = Loop && voice == _voice;
    }
}
