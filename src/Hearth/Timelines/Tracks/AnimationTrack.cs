namespace Hearth;

/// <summary>Animates its object by clips, or by the states of its animator.</summary>
public sealed class AnimationTrack : TimelineTrack
{
    /// <summary>A state, a clip or both, which start at the same time.</summary>
    public sealed class Motion
    {
        [Stored] public float Start { get; set; }

        /// <summary>A state that the animator plays, with its events, until the next one starts.</summary>
        [Stored] public string State { get; set; } = "";

        /// <summary>Seconds of the blend from the old pose to the state's.</summary>
        [Stored] public float Fade { get; set; }

        /// <summary>A clip that follows the timeline's time, without its events. Without a loop, its last values stay.</summary>
        [Stored] public AnimationClip? Clip { get; set; }
    }

    /// <summary>Motions in order of time.</summary>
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
