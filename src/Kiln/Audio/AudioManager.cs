using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>The one sound service: fights, the interface and music are all heard through it.</summary>
[ScriptVisible]
public partial class AudioManager : Singleton<AudioManager>
{
    /// <summary>Effects that are not louder are not played.</summary>
    private const float LeastVolume = 0.01f;
    private const uint LastSoundId = 100000;

    private AudioListener? _listener;
    private uint _soundId = 1;
    private float _lastSoundEnd;

    /// <summary>A sound of the interface or a dynamic one is heard; companions keep quiet meanwhile.</summary>
    public bool IsPlayingAudio
    {
        get => Application.Clock.Time < _lastSoundEnd;
        set => _lastSoundEnd = value ? float.PositiveInfinity : 0;
    }

    private static GlobalSettings Options => GlobalSettings.Instance;
    private static bool EffectsAreAudible => Options.SFXVolume > LeastVolume && !Options.SFXMute;
    private bool HasListener => WUITools.GetActive(_listener);

    /// <summary>All sounds of the interface share the source beside the listener.</summary>
    private AudioSource InterfaceSource => _listener!.SceneObject.GetOrAddComponent<AudioSource>();

    /// <summary>The ear sits on the interface's camera, which may be made anew.</summary>
    public void InitListener()
    {
        if (!HasListener && AssemblyBridge.Instance.ComponentEmployer?.GetUICamera() is { } camera && camera.IsAlive())
            _listener = camera.SceneObject.GetOrAddComponent<AudioListener>();
    }

    /// <summary>Counts from 1 to 100000 and round again, past the ids that are still in use.</summary>
    public uint GetNewSoundId()
    {
        do
            _soundId = _soundId % LastSoundId + 1;
        while (_loaded.ContainsKey(_soundId) || _dynamicSounds.ContainsKey(_soundId));
        return _soundId;
    }

    /// <summary>Leaves the player's stored option as it is.</summary>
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

    /// <summary>What is loaded stays, and is released in its time.</summary>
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

    /// <summary>None, after an error, when something else or nothing was loaded; the handle is released then.</summary>
    private static Sound? SoundOf(AssetResource handle, string path)
    {
        if (handle.asset is Sound sound)
            return sound;
        GameDebug.LogError(handle.asset is null ? $"the res {path} does not exist" : $"the res {path} is not audio clip");
        handle.destroy();
        return null;
    }
}
