using Hearth;

namespace zr;

/// <summary>The two tracks of music.</summary>
[ScriptVisible]
public enum BackGroundType
{
    Main = 0,
    Fight = 1,
}

/// <summary>Plays the scene's music, and fades to a fight's music and back.</summary>
public partial class BackGroundAudio : Behaviour
{
    /// <summary>Which track was faded in last.</summary>
    public enum TranState
    {
        None = 0,

        /// <summary>The fight's track.</summary>
        TranIn = 1,
        TranOut = 2,
    }

    private const float FadeSeconds = 2;

    private readonly MainAudioSource _main = new();
    private readonly FightAudioSource _fight = new();
    private TranState _state = TranState.TranOut;

    public void Init() => _fight.Init();

    public IBackGroundAudio? GetBackGroundAudio(BackGroundType type) => type switch
    {
        BackGroundType.Main => _main,
        BackGroundType.Fight => _fight,
        _ => null,
    };

    public void SetClip(Sound? clip, BackGroundType type) => GetBackGroundAudio(type)?.SetClip(clip);

    /// <summary>Does nothing if the fight's track is already faded in, whatever it plays.</summary>
    public void TransferInMusic(Sound? audioClip) => CrossFade(TranState.TranIn, _main, _fight, audioClip);

    public void TransferOut() => CrossFade(TranState.TranOut, _fight, _main, null);

    public void PauseMusic(bool pause)
    {
        _main.PauseMusic(pause);
        _fight.PauseMusic(pause);
    }

    public void KillMusic()
    {
        _main.KillMusic();
        _fight.KillMusic();
    }

    public void SetMusicVolume(float volume)
    {
        _main.SetMusicVolume(volume);
        _fight.SetMusicVolume(volume);
    }

    protected override void OnUpdate()
    {
        _main.UpdateVolume();
        _fight.UpdateVolume();
    }

    private void CrossFade(TranState state, IBackGroundAudio from, IBackGroundAudio to, Sound? clip)
    {
        if (_state == state)
            return;
        var volume = GlobalSettings.Instance.MusicVolume;
        from.SetTranVO(new TranVO { OriValue = volume, DestValue = 0, Time = FadeSeconds, IsOut = true });
        to.SetTranVO(new TranVO { Clip = clip, OriValue = 0, DestValue = volume, Time = FadeSeconds });
        _state = state;
    }
}
