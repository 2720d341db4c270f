using Hearth;

/// <summary>The sound of the interface, and its two settings, which are stored on the device.</summary>
public static partial class WUITools
{
    private const string VolumeKey = "Sound";
    private const string MuteKey = "GlobalMute";

    /// <summary>Sounds must be louder than this to be played.</summary>
    private const float LeastVolume = 0.01f;

    private static AudioListener? _listener;

    /// <summary>Null until the setting is first read.</summary>
    private static float? _volume;
    private static bool? _mute;

    static WUITools() => Kiln.Singletons.Register(() =>
    {
        _listener = null;
        _volume = null;
        _mute = null;
    });

    public static float soundVolume
    {
        get => _volume ??= Application.Preferences.GetFloat(VolumeKey, 1);
        set
        {
            if (soundVolume == value)
                return;
            _volume = value;
            Application.Preferences.SetFloat(VolumeKey, value);
        }
    }

    public static bool Mute
    {
        get => _mute ??= Application.Preferences.GetInt(MuteKey) == 1;
        set
        {
            if (Mute == value)
                return;
            _mute = value;
            Application.Preferences.SetInt(MuteKey, value ? 1 : 0);
        }
    }

    /// <returns>The source that plays the sound; null if nothing is audible.</returns>
    public static AudioSource? PlaySound(Sound? clip, float volume = 1, float pitch = 1)
    {
        volume *= soundVolume;
        if (Mute || volume <= LeastVolume || clip is null || FindListener() is not { } listener)
            return null;
        var source = listener.SceneObject.GetOrAddComponent<AudioSource>();
        source.Pitch = pitch;
        source.PlayOnce(clip, volume);
        return source;
    }

    /// <summary>The interface's listener is on its camera.</summary>
    private static AudioListener? FindListener()
    {
        if (!GetActive(_listener) && AssemblyBridge.Instance.ComponentEmployer?.GetUICamera() is { } camera && camera.IsAlive())
            _listener = camera.SceneObject.GetOrAddComponent<AudioListener>();
        return GetActive(_listener) ? _listener : null;
    }
}
