using Hearth;

namespace zr;

/// <summary>All sound: music, fights, interface.</summary>
[ScriptVisible]
public partial class AudioManager : Singleton<AudioManager>
{
    public void InitMixer(AudioMixer? mixer)
    {
    }

    /// <summary>None for an unknown name or before there is a mixer.</summary>
    public AudioMixerGroup? GetAudioMixerGroup(string name) => null;

    /// <summary>The click of a control, by the names of its pictures.</summary>
    public void OnSelectUI(Component select_ui, string sprite_name, string check_sprite_name)
    {
    }

    public void SetClip(Sound? clip)
    {
    }

    public void SetMusicVolume(float volume)
    {
    }

    public void PauseMusic(bool paused)
    {
    }

    public void KillMusic()
    {
    }

    /// <summary>From the fight's music back to that of the scene.</summary>
    public void TransferOut()
    {
    }

    public void Reset()
    {
    }
}
