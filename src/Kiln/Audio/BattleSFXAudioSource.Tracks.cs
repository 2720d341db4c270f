using Hearth;

namespace zr;

public partial class BattleSFXAudioSource
{
    /// <summary>Plays the sounds of one kind, and says when their assets may be released.</summary>
    public interface IAudioTrack
    {
        void Play();
        void Pause();
        void Stop(uint id);
        void StopCurrent();
        void PlaySound(uint id, Sound? clip);
        void SetVolume(float volume);
        void OnDestroy();
    }

    /// <summary>A track that needs one source.</summary>
    public abstract class SingleSourceTrack(SceneObject carrier, AudioMixerGroup? group) : IAudioTrack
    {
        protected AudioSource Source { get; } = AddSource(carrier, group);

        public abstract void PlaySound(uint id, Sound? clip);

        public void Play() => Source.Mute = false;

        public void Pause() => Source.Mute = true;

        public void SetVolume(float volume) => Source.Volume = volume;

        public virtual void Stop(uint id)
        {
        }

        public virtual void StopCurrent()
        {
        }

        public virtual void OnDestroy()
        {
        }

        protected void PlayAlone(uint id, Sound clip)
        {
            Source.Clip = clip;
            Source.Play();
            Release(id, clip.Length);
        }
    }

    /// <summary>Every sound plays at once and to its end.</summary>
    public class NormalTrack(SceneObject carrier, AudioMixerGroup? group) : SingleSourceTrack(carrier, group)
    {
        public override void PlaySound(uint id, Sound? clip)
        {
            Source.PlayOnce(clip);
            Release(id, clip?.Length ?? 0);
        }
    }

    /// <summary>A new sound cuts off the previous one.</summary>
    public class OneClipPerTimeInterruption(SceneObject carrier, AudioMixerGroup? group) : SingleSourceTrack(carrier, group)
    {
        private uint _playingId;
        private float _endTime;

        public bool CheckPlaying(uint id) => id == _playingId && Application.Clock.Time <= _endTime;

        public override void PlaySound(uint id, Sound? clip)
        {
            if (clip is null)
                return;
            PlayAlone(id, clip);
            (_playingId, _endTime) = (id, Application.Clock.Time + clip.Length);
        }

        public override void Stop(uint id)
        {
            if (CheckPlaying(id))
                StopCurrent();
        }

        public override void StopCurrent() => Source.Clip = null;
    }

    /// <summary>Sounds wait for their turn.</summary>
    public class OneClipPerTime(SceneObject carrier, AudioMixerGroup? group) : SingleSourceTrack(carrier, group)
    {
        /// <summary>A sound in the queue.</summary>
        public sealed record ClipInfo(uint id, Sound clip);

        private readonly List<ClipInfo> _waiting = [];
        private ClipInfo? _playing;

        /// <summary>Watches the source itself: a timer would be lost when the game resets.</summary>
        public void Update()
        {
            if (_playing is not null && !Source.IsPlaying)
                PlayNext();
        }

        public override void PlaySound(uint id, Sound? clip)
        {
            if (clip is not null)
                _waiting.Add(new ClipInfo(id, clip));
            if (_playing is null)
                PlayNext();
        }

        public override void Stop(uint id)
        {
            if (_playing?.id == id)
                PlayNext();
            else
                _waiting.RemoveAll(info => info.id == id);
        }

        public override void StopCurrent()
        {
            if (_playing is not null)
                PlayNext();
        }

        public override void OnDestroy()
        {
            foreach (var info in _waiting)
                Release(info.id, 0);
            _waiting.Clear();
            Release(_playing?.id ?? 0, 0);
            PlayNext();
        }

        private void PlayNext()
        {
            Source.Clip = null;
            _playing = _waiting.FirstOrDefault();
            if (_playing is null)
                return;
            _waiting.RemoveAt(0);
            PlayAlone(_playing.id, _playing.clip);
        }
    }

    /// <summary>Keeps a crowd quiet: sounds that come too soon, or while too many play, are dropped.</summary>
    /// <param name="carrier">The object that gets the sources.</param>
    /// <param name="group">The mixer group of the sources.</param>
    /// <param name="maxNum">Most sounds at the same time.</param>
    /// <param name="interval">Shortest time between two starts, in seconds.</param>
    public class FrequencyAndQuantityLimit(SceneObject carrier, AudioMixerGroup? group, int maxNum, float interval) : IAudioTrack
    {
        /// <summary>One source of the track.</summary>
        private sealed class AudioSourceItem(AudioSource source)
        {
            public AudioSource Source { get; } = source;
            public uint SoundId { get; set; }
            public float BusyUntil { get; set; } = float.MinValue;
        }

        private readonly List<AudioSourceItem> _items = [];
        private float _closedUntil;
        private float _volume = 1;

        public void PlaySound(uint id, Sound? clip)
        {
            var now = Application.Clock.Time;
            if (clip is null || now < _closedUntil || FindFree(now) is not { } item)
            {
                Release(id, 0);
                return;
            }
            _closedUntil = now + interval;
            (item.SoundId, item.BusyUntil) = (id, now + clip.Length);
            item.Source.Clip = clip;
            item.Source.Play();
            Release(id, clip.Length);
        }

        public void Stop(uint id)
        {
            foreach (var item in _items)
            {
                if (item.SoundId == id)
                    (item.BusyUntil, item.Source.Clip) = (0, null);
            }
        }

        public void Play() => _items.ForEach(item => item.Source.Mute = false);

        public void Pause() => _items.ForEach(item => item.Source.Mute = true);

        public void SetVolume(float volume)
        {
            _volume = volume;
            _items.ForEach(item => item.Source.Volume = volume);
        }

        public void StopCurrent()
        {
        }

        public void OnDestroy()
        {
        }

        private AudioSourceItem? FindFree(float now)
        {
            foreach (var item in _items)
            {
                if (item.BusyUntil < now)
                    return item;
            }
            if (_items.Count >= maxNum)
                return null;
            _items.Add(new AudioSourceItem(AddSource(carrier, group)));
            _items[^1].Source.Volume = _volume;
            return _items[^1];
        }
    }
}
