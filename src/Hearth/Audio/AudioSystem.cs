namespace Hearth;

/// <summary>Lets all sounds run by real time and tells each how loud it is.</summary>
internal sealed class AudioSystem : IDisposable
{
    private readonly VoiceMixer _mixer = new();
    private readonly List<AudioSource> _sounding = [];
    private readonly List<AudioListener> _listeners = [];
    private MixingThread? _thread;

    /// <summary>Without a usable listener nothing is heard, though everything runs on.</summary>
    public bool HasListener => _listeners.Count > 0;

    /// <summary>For tests: sounds move on only in <see cref="Mix"/>.</summary>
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

    /// <summary>For tests: what would be heard next.</summary>
    internal void Mix(Span<float> stereo, int sampleRate) => _mixer.Mix(stereo, sampleRate);
}
