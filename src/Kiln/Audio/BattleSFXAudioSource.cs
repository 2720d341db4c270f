using Hearth;

namespace zr;

/// <summary>Plays battle sounds, each kind on a track with its own rules; sits on the listener's object.</summary>
[ScriptVisible]
public partial class BattleSFXAudioSource : Behaviour
{
    private readonly Dictionary<SoundType, IAudioTrack> _tracks = [];
    private IReadOnlyDictionary<string, AudioMixerGroup>? _groups;
    private SceneObject _carrier = null!;
    private float _volume = 1;

    /// <summary>The only one of the tracks that needs an update in each frame.</summary>
    private OneClipPerTime? _voice;

    /// <summary>The volume of all tracks, also of those made later.</summary>
    public float Volume
    {
        set
        {
            _volume = value;
            foreach (var track in _tracks.Values)
                track.SetVolume(value);
        }
    }

    public void Init(IReadOnlyDictionary<string, AudioMixerGroup> audioMixerGroups) => _groups = audioMixerGroups;

    /// <summary>Only mutes: the sounds keep running.</summary>
    public void Pause()
    {
        foreach (var track in _tracks.Values)
            track.Pause();
    }

    public void Play()
    {
        foreach (var track in _tracks.Values)
            track.Play();
    }

    /// <returns>False for a kind without a track.</returns>
    public bool PlaySound(Sound clip, SoundType type, uint id)
    {
        var track = GetAudioTrack(type);
        track?.PlaySound(id, clip);
        return track is not null;
    }

    public void StopSound(uint id)
    {
        foreach (var track in _tracks.Values)
            track.Stop(id);
        Release(id, 0);
    }

    public void StopSoundByType(SoundType type) => GetAudioTrack(type)?.StopCurrent();

    public IAudioTrack? GetAudioTrack(SoundType type)
    {
        if (_tracks.TryGetValue(type, out var known))
            return known;
        if (MakeTrack(type) is not { } track)
            return null;
        track.SetVolume(_volume);
        return _tracks[type] = track;
    }

    protected override void OnCreated() => _carrier = new SceneObject(nameof(BattleSFXAudioSource), Transform);

    protected override void OnUpdate() => _voice?.Update();

    protected override void OnDestroyed()
    {
        foreach (var track in _tracks.Values)
            track.OnDestroy();
        _tracks.Clear();
        _groups = null;
    }

    private IAudioTrack? MakeTrack(SoundType type)
    {
        var group = _groups?.GetValueOrDefault((type == SoundType.NPC ? SoundType.Voice : type).ToString());
        return type switch
        {
            SoundType.Other or SoundType.LocalPlayer => new NormalTrack(_carrier, group),
            SoundType.Boss or SoundType.Monster => new FrequencyAndQuantityLimit(
                _carrier, group, GameConstHelper.GetInt("MONSTER_GROUP_SOUND_NUM"), GameConstHelper.GetFloat("MONSTER_GROUP_SOUND_INTERVAL")),
            SoundType.Voice => _voice = new OneClipPerTime(_carrier, group),
            SoundType.NPC => new OneClipPerTimeInterruption(_carrier, group),
            _ => null,
        };
    }

    private static AudioSource AddSource(SceneObject carrier, AudioMixerGroup? group)
    {
        var source = carrier.AddComponent<AudioSource>();
        source.Group = group;
        return source;
    }

    private static void Release(uint id, float afterSeconds) => AudioManager.Instance.DestroySFX(id, afterSeconds);
}
