using Hearth;

namespace zr;

/// <summary>All sound: music, fights, interface. Only the clicks of controls are built so far.</summary>
[ScriptVisible]
public partial class AudioManager : Singleton<AudioManager>
{
    public void InitMixer(AudioMixer? mixer)
    {
    }

    /// <summary>None for an unknown name or before there is a mixer.</summary>
    public AudioMixerGroup? GetAudioMixerGroup(string name) => null;

    /// <summary>None for an unknown name or before there is a mixer.</summary>
    public AudioSnapshot? GetAudioMixerSnapshot(string name) => null;

    /// <summary>Goes from one mix to another within some seconds.</summary>
    public void TransitionSnapshots(AudioSnapshot? fromSnapshot, AudioSnapshot? toSnapshot, float transitionTime)
    {
    }

    /// <summary>Plays a sound of the interface.</summary>
    /// <param name="callback">Called after a sound that does not loop.</param>
    public void PlayAudio(Sound? clip, bool loop, Action? callback)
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
