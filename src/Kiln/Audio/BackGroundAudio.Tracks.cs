using Hearth;

namespace zr;

public partial class BackGroundAudio
{
    /// <summary>One track of music.</summary>
    public interface IBackGroundAudio
    {
        void Init();
        void PauseMusic(bool pause);
        void KillMusic();
        void SetMusicVolume(float volume);
        void SetClip(Sound? clip);
        float GetMusicVolume();
        void SetTranVO(TranVO tran);
        void UpdateVolume();
    }

    /// <summary>One fade of one track.</summary>
    public class TranVO
    {
        /// <summary>The new clip; if null, the track keeps its clip.</summary>
        public Sound? Clip;
        public float OriValue;
        public float DestValue;
        public float Time;

        /// <summary>Whether the track falls silent, and is muted at the end. With the player's volume at 0, the other values do not tell.</summary>
        public bool IsOut;

        private float _step;

        /// <summary>Change of the volume in each frame; the length of the first frame decides it.</summary>
        public float Step => _step != 0 ? _step : _step = Math.Abs(DestValue - OriValue) / Time * Application.Clock.Delta;
    }

    /// <summary>Base of the two tracks of music. A track does nothing while it has no source.</summary>
    public abstract class Track : IBackGroundAudio
    {
        private TranVO? _fade;

        protected abstract AudioSource? Source { get; }

        public virtual void Init()
        {
        }

        /// <summary>Pauses the music, or lets it go on. Going on never restarts music that is already playing.</summary>
        public void PauseMusic(bool pause)
        {
            if (Source is not { } source)
                return;
            source.Enabled = true;
            if (pause)
                source.Pause();
            else if (!source.IsPlaying)
                source.Play();
        }

        public void KillMusic() => SetClip(null);

        /// <summary>Ends a fade at once, since its steps are those of the old volume.</summary>
        public void SetMusicVolume(float volume)
        {
            Source?.Volume = volume;
            EndFade();
        }

        public float GetMusicVolume() => Source?.Volume ?? 0;

        /// <summary>Does not start the clip; if it is already playing, it continues.</summary>
        public void SetClip(Sound? clip) => Source?.Clip = clip;

        public virtual void SetTranVO(TranVO tran)
        {
            _fade = tran;
            if (Source is { } source)
                (source.Volume, source.Mute) = (tran.OriValue, false);
        }

        public void UpdateVolume()
        {
            if (_fade is not { } fade || Source is not { } source)
                return;
            if (source.Volume == fade.DestValue)
            {
                EndFade();
                return;
            }
            source.Volume = fade.DestValue > fade.OriValue
                ? Math.Min(source.Volume + fade.Step, fade.DestValue)
                : Math.Max(source.Volume - fade.Step, fade.DestValue);
        }

        private void EndFade()
        {
            if (_fade is { } fade)
                Source?.Mute = fade.IsOut;
            _fade = null;
        }
    }

    /// <summary>The scene's music, on the source of the core object.</summary>
    public class MainAudioSource : Track
    {
        private AudioSource? _source;

        protected override AudioSource? Source => _source ??= MainGame.CoreObject?.GetComponent<AudioSource>();
    }

    /// <summary>The music of fights and scripted moments; muted until it is faded in.</summary>
    public class FightAudioSource : Track
    {
        private AudioSource? _source;

        protected override AudioSource? Source => _source;

        public override void Init()
        {
            var carrier = new SceneObject("FightSource") { KeptAcrossScenes = true };
            carrier.Transform.SetParent(MainGame.CoreObject?.Transform);
            _source = carrier.AddComponent<AudioSource>();
            _source.Group = AudioManager.Instance.GetAudioMixerGroup("Music");
            (_source.Loop, _source.Volume, _source.Mute) = (true, 0, true);
        }

        public override void SetTranVO(TranVO tran)
        {
            base.SetTranVO(tran);
            if (tran.Clip is not null)
                SetClip(tran.Clip);
            if (_source is { IsPlaying: false })
                PauseMusic(GlobalSettings.Instance.MusicMute);
        }
    }
}
