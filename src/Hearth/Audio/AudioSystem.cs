namespace Hearth;

/// <summary>Runs all sounds in real time and keeps their volumes up to date.</summary>
internal sealed class AudioSystem : IDisposable
{
    private readonly VoiceMixer _mixer = new();
    private readonly List<AudioSource> _sounding = [];
    private readonly List<AudioListener> _listeners = [];
    private MixingThread? _thread;

    /// <summary>Whether any listener is enabled and active. Without one, sounds run on in silence.</summary>
    public bool HasListener => _listeners.Count > 0;

    /// <summary>For tests: sounds advance only in <see cref="Mix"/>.</summary>
    internal bool IsMixedByHand { get; set; }

    public void Start(IAudioOutput output) => _thread = new MixingThread(_mixer, output);

    public void Dispose() => _thread?.Dispose();

    public void Advance(float realSeconds)
    {
        for (var i = _sounding.Count - 1; i >= 0; i--)
        {
            if (!_sounding[i].RefreshVoices())
                _sounding.RemoveAt(i);
        }
        if (_thread is null && !IsMixedByHand)
            _mixer.Pass(realSeconds);
    }

    public void Add(AudioListener listener) => _listeners.Add(listener);

    public void Remove(AudioListener listener) => _listeners.Remove(listener);

    public void Play(AudioSource source, Voice voice)
    {
        _mixer.Add(voice);
        if (!_sounding.Contains(source))
            _sounding.Add(source);
    }

    /// <summary>For tests: mixes the next samples.</summary>
    internal void Mix(Span<float> stereo, int sampleRate) => _mixer.Mix(stereo, sampleRate);
}
