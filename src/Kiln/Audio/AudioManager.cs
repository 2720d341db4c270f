using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>The one sound service: it plays the sounds of fights and of the interface, and the music.</summary>
[ScriptVisible]
public partial class AudioManager : Singleton<AudioManager>
{
    /// <summary>At this volume or below, effects count as inaudible.</summary>
    private const float LeastVolume = 0.01f;
    private const uint LastSoundId = 100000;

    /// <summary>Dynamic sounds that play until they are stopped.</summary>
    private readonly List<AudioSource> _loops = [];
    private AudioListener? _listener;
    private uint _soundId = 1;
    private float _lastSoundEnd;

    /// <summary>Whether a script has announced a sound. The end of the next sound that has a callback resets it.</summary>
    private bool _isAnnounced;

    /// <summary>Whether a sound of the interface or a dynamic one is playing; companions stay quiet meanwhile.</summary>
    public bool IsPlayingAudio
    {
        get => _isAnnounced || Application.Clock.Time < _lastSoundEnd || _loops.Exists(static loop => loop.IsPlaying);
        set
        {
            (_isAnnounced, _lastSoundEnd) = (value, 0);
            _loops.Clear();
        }
    }

    private static GlobalSettings Options => GlobalSettings.Instance;
    private static bool EffectsAreAudible => Options.SFXVolume > LeastVolume && !Options.SFXMute;
    private bool HasListener => WUITools.GetActive(_listener);

    /// <summary>The source on the listener's object.</summary>
    private AudioSource InterfaceSource => _listener!.SceneObject.GetOrAddComponent<AudioSource>();

    /// <summary>The listener sits on the interface's camera, which may be replaced.</summary>
    public void InitListener()
    {
        if (!HasListener && AssemblyBridge.Instance.ComponentEmployer?.GetUICamera() is { } camera && camera.IsAlive())
            _listener = camera.SceneObject.GetOrAddComponent<AudioListener>();
    }

    /// <summary>Counts from 1 to 100000 and starts over, skipping ids that are still in use.</summary>
    public uint GetNewSoundId()
    {
        do
            _soundId = _soundId % LastSoundId + 1;
        while (_loaded.ContainsKey(_soundId) || _dynamicSounds.ContainsKey(_soundId));
        return _soundId;
    }

    /// <summary>Sets the volume of effects without changing the player's option.</summary>
    public void SetSFXVolume(float volume)
    {
        if (!HasListener)
            return;
        InterfaceSource.Volume = volume;
        GetSFXAudioSource().Volume = volume;
    }

    public void PauseSFX(bool pause)
    {
        if (!HasListener)
            return;
        if (pause)
        {
            InterfaceSource.Pause();
            GetSFXAudioSource().Pause();
        }
        else
        {
            InterfaceSource.Play();
            GetSFXAudioSource().Play();
        }
    }

    /// <summary>Loaded sounds stay, and are released when their time is over.</summary>
    public void Reset()
    {
        IsPlayingAudio = false;
        RestartSweeps();
    }

    private bool FindListener()
    {
        InitListener();
        return HasListener;
    }

    private static Routine? Start(IEnumerator steps) => MainGame.HeartBehavior?.StartRoutine(steps);

    private static IEnumerator Load(string path, AssetResource handle) =>
        ResourceLoader.Instance!.load_asset(path, typeof(EngineObject), handle);

    /// <summary>Null, after an error, if nothing or another class was loaded; the handle is then released.</summary>
    private static Sound? SoundOf(AssetResource handle, string path)
    {
        if (handle.asset is Sound sound)
            return sound;
        GameDebug.LogError(handle.asset is null ? $"the res {path} does not exist" : $"the res {path} is not audio clip");
        handle.destroy();
        return null;
    }
}
