namespace Hearth;

/// <summary>Moves its object: by courses of values and poses, or by the states of its animator.</summary>
public sealed class AnimationTrack : TimelineTrack
{
    /// <summary>Either a state or a clip.</summary>
    public sealed class Motion
    {
        [Stored] public float Start { get; set; }

        /// <summary>The animator plays it, events and all, until the next one begins.</summary>
        [Stored] public string State { get; set; } = "";

        /// <summary>Seconds in which the old pose turns into the state's.</summary>
        [Stored] public float Fade { get; set; }

        /// <summary>Is shown at the timeline's own time, without its events; one that does not loop leaves its last values.</summary>
        [Stored] public AnimationClip? Clip { get; set; }
    }

    /// <summary>In order of time.</summary>
    [Stored] public Motion[] Clips { get; set; } = [];

    internal override float End => LastEnd(Clips, static motion => motion.Start + (motion.Clip?.Length ?? 0));

    internal override void AddTo(TimelineGraph graph) => graph.AddPicture(new Player(this, graph.Director).Show);

    private sealed class Player(AnimationTrack track, TimelineDirector director)
    {
        private SceneObject? _target;
        private Motion? _shown;
        private ClipWriter? _writer;
        private int _begun;

        public void Show(float time)
        {
            // Inactive animators lose their state, so a reactivated object starts over, as a new one does.
            var target = director.GetBinding(track) is { ActiveInHierarchy: true } active ? active : null;
            if (target != _target || time < _shown?.Start)
                (_target, _shown, _writer, _begun) = (target, null, null, 0);
            if (target is null)
                return;

            Write(time);
            while (_begun < track.Clips.Length && track.Clips[_begun].Start <= time)
            {
                Begin(track.Clips[_begun++], target, time);
                Write(time);
            }
        }

        private void Begin(Motion motion, SceneObject target, float time)
        {
            _shown = motion;
            _writer = motion.Clip is { } clip ? new ClipWriter(target.Transform, clip) : null;
            if (motion.State.Length == 0 || target.GetComponent<Animator>() is not { } animator)
                return;
            animator.CrossFade(motion.State, motion.Fade);
            animator.Advance(time - motion.Start);
        }

        private void Write(float time)
        {
            if (_shown?.Clip is not { } clip)
                return;
            var passed = time - _shown.Start;
            _writer!.Write(clip is { Loop: true, Length: > 0 } ? passed % clip.Length : Math.Min(passed, clip.Length));
        }
    }
}
