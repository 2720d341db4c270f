using Hearth;

namespace zr;

/// <summary>Passes calls on to the music's component, once there is one.</summary>
public partial class AudioManager
{
    public const string MusicPath = "Assets/Res/Sound/music/";

    private BackGroundAudio? _music;

    /// <summary>The last requested piece; 0 once it is no longer wanted.</summary>
    private uint _wantedMusic;

    public BackGroundAudio? GetBackGroundAudio() =>
        _music.IsAlive() ? _music : _music = MainGame.CoreObject?.GetComponent<BackGroundAudio>();

    public void SetClip(Sound? audio, BackGroundType type) => GetBackGroundAudio()?.SetClip(audio, type);

    public void SetMusicVolume(float volume) => GetBackGroundAudio()?.SetMusicVolume(volume);

    public void PauseMusic(bool pause) => GetBackGroundAudio()?.PauseMusic(pause);

    public void KillMusic() => GetBackGroundAudio()?.KillMusic();

    /// <summary>Fades from the scene's music to the named piece, which stays loaded from then on.</summary>
    public void TransferMusic(string? resName)
    {
        var id = _wantedMusic = GetNewSoundId();
        if (!string.IsNullOrEmpty(resName))
            Start(LoadSFXAudio($"{MusicPath}{resName}.ogg", SoundType.Other, id, TakeIfWanted, autoDestroy: false));

        void TakeIfWanted(Sound clip)
        {
            if (_wantedMusic == id)
                LoadMusicFinish(clip);
        }
    }

    public void LoadMusicFinish(Sound? audioClip)
    {
        if (audioClip is not null)
            GetBackGroundAudio()?.TransferInMusic(audioClip);
    }

    /// <summary>Fades back to the scene's music. A piece that is still loading will not be played.</summary>
    public void TransferOut()
    {
        _wantedMusic = 0;
        GetBackGroundAudio()?.TransferOut();
    }
}
