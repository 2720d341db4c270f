using Hearth;

namespace zr;

/// <summary>Hands on to the music's component, as soon as there is one.</summary>
public partial class AudioManager
{
    public const string MusicPath = "Assets/Res/Sound/music/";

    private BackGroundAudio? _music;

    public BackGroundAudio? GetBackGroundAudio() =>
        _music.IsAlive() ? _music : _music = MainGame.CoreObject?.GetComponent<BackGroundAudio>();

    public void SetClip(Sound? audio, BackGroundType type) => GetBackGroundAudio()?.SetClip(audio, type);

    public void SetMusicVolume(float volume) => GetBackGroundAudio()?.SetMusicVolume(volume);

    public void PauseMusic(bool pause) => GetBackGroundAudio()?.PauseMusic(pause);

    public void KillMusic() => GetBackGroundAudio()?.KillMusic();

    /// <summary>Fades from the scene's music to a piece of that name, which stays loaded from then on.</summary>
    public void TransferMusic(string? resName)
    {
        var id = GetNewSoundId();
        if (!string.IsNullOrEmpty(resName))
            Start(LoadSFXAudio($"{MusicPath}{resName}.ogg", SoundType.Other, id, LoadMusicFinish, autoDestroy: false));
    }

    public void LoadMusicFinish(Sound? audioClip)
    {
        if (audioClip is not null)
            GetBackGroundAudio()?.TransferInMusic(audioClip);
    }

    /// <summary>Fades back to the scene's music.</summary>
    public void TransferOut() => GetBackGroundAudio()?.TransferOut();
}
