using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Plays blows and voices. Each has an id, under which its asset stays loaded until a sweep finds that its time is over.</summary>
public partial class AudioManager
{
    /// <summary>Seconds between two sweeps.</summary>
    public const int GC_INTERVAL = 60;

    /// <summary>Longest time, in seconds, until a sound may be released. Music has no limit.</summary>
    public const int AUDIO_ASSET_MAX_LIFE_TIME = 300;

    /// <summary>Each entry holds one reference, taken over from its handle: a big fight would keep thousands of handles.</summary>
    private readonly Dictionary<uint, AssetObject> _loaded = [];

    /// <summary>Game times at which sounds may be released; music has none and stays loaded.</summary>
    private readonly Dictionary<uint, float> _releaseTimes = [];
    private Utils.Timer? _sweeps;

    public static SoundType GetSFXSoundType(Actor actor)
    {
        if (actor.UID.Equals(Game.Instance.LocalPlayerID))
            return SoundType.LocalPlayer;
        return actor.IsBoss() ? SoundType.Boss : SoundType.Monster;
    }

    /// <summary>Gets or creates the component that plays battle sounds. Only callable while there is a listener.</summary>
    public BattleSFXAudioSource GetSFXAudioSource()
    {
        if (_listener!.GetComponent<BattleSFXAudioSource>() is { } known)
            return known;
        var source = _listener.SceneObject.AddComponent<BattleSFXAudioSource>();
        source.Init(_groups);
        return source;
    }

    /// <returns>The sound's id; 0 while effects cannot be heard.</returns>
    public uint PlayBattleSFX(string? res_path, SoundType type)
    {
        if (!EffectsAreAudible)
            return 0;
        var id = GetNewSoundId();
        if (string.IsNullOrEmpty(res_path))
            return id;
        if (ResourceLoader.Instance?.TakeIfLoaded(res_path) is { } handle)
            OnLoaded(handle, res_path, type, id, null, autoDestroy: true);
        else
            Start(LoadSFXAudio(res_path, type, id, null, autoDestroy: true));
        return id;
    }

    public uint PlayBattleSFX(Sound? clip, SoundType type)
    {
        var id = GetNewSoundId();
        PlayBattleSFX(clip, type, id);
        return id;
    }

    public void PlayBattleSFX(Sound? clip, SoundType type, uint id)
    {
        if (clip is null || !EffectsAreAudible || !FindListener() || GetSFXAudioSource().PlaySound(clip, type, id))
            return;
        PlayAudio(clip, false, null);
        DestroySFX(id, clip.Length);
    }

    /// <summary>Loads a sound under an id, and plays it unless a callback takes it.</summary>
    public IEnumerator LoadSFXAudio(string res_path, SoundType type, uint id, Action<Sound>? callback, bool autoDestroy)
    {
        var handle = new AssetResource();
        yield return Load(res_path, handle);
        OnLoaded(handle, res_path, type, id, callback, autoDestroy);
    }

    public void StopBattleSFX(uint id)
    {
        if (id != 0 && FindListener())
            GetSFXAudioSource().StopSound(id);
    }

    /// <summary>Lets the asset go after some seconds; an earlier time wins.</summary>
    public void DestroySFX(uint id, float delayTime)
    {
        if (_loaded.ContainsKey(id))
            _releaseTimes[id] = Math.Min(Application.Clock.Time + delayTime, _releaseTimes.GetValueOrDefault(id, float.MaxValue));
    }

    /// <summary>Whether the sound is loaded and its time is not over.</summary>
    public bool CheckSFXValid(uint id) =>
        _loaded.ContainsKey(id) && _releaseTimes.GetValueOrDefault(id, float.MaxValue) > Application.Clock.Time;

    public void GCTimerUpdate(float remainTime)
    {
        foreach (var (id, time) in _releaseTimes)
        {
            if (time >= Application.Clock.Time)
                continue;
            _releaseTimes.Remove(id);
            if (_loaded.Remove(id, out var asset))
                asset.decrence_ref();
        }
    }

    private void OnLoaded(AssetResource handle, string path, SoundType type, uint id, Action<Sound>? callback, bool autoDestroy)
    {
        if (SoundOf(handle, path) is not { } clip)
            return;
        if (!_loaded.TryAdd(id, handle.get_obj()!))
        {
            handle.destroy();
            return;
        }
        if (autoDestroy)
            DestroySFX(id, AUDIO_ASSET_MAX_LIFE_TIME);
        if (callback is null)
            PlayBattleSFX(clip, type, id);
        else
            callback(clip);
    }

    private void RestartSweeps()
    {
        const float Interval = GC_INTERVAL * 1000;
        _sweeps?.Destroy();
        _sweeps = new Utils.Timer(Interval, true, Interval, GCTimerUpdate);
    }
}
