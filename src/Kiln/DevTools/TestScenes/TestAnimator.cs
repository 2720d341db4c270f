/*
 * Starts clips by key and keeps one shared record of the clip that is playing. A key press
 * cross-fades to a clip and adopts its name in the record. Events that OnStart attaches to the
 * clips call OnHit, OnPlayBegin and OnPlayEnd by name, and the last of these clears the record
 * when a clip that does not loop ends. OnUpdate reads the record to report a running attack.
 */
using Hearth;

/// <summary>Plays the clips of its animator by keys, and logs the hits.</summary>
public class TestAnimator : Behaviour
{
    private const string Attack = "attack1";
    private const float HitTime = 0.5f, FadeSeconds = 0.2f, MoveSpeed = 0.1f;

    private Animator? _animator;

    public readonly CurAnimationInfo mCurAnimationInfo = new();

    /// <summary>The clip played last; a clip that does not loop loses its name at its end.</summary>
    public class CurAnimationInfo
    {
        public string Name = "";
        public bool IsPlaying, IsLoop;
    }

    /// <summary>What the event of a hit carries.</summary>
    public class ActionData : DataAsset
    {
        [Stored] public string AnimationName = "";
        [Stored] public float HitTime;
    }

    public void PlayAnimation(string name)
    {
        _animator?.CrossFade(name, FadeSeconds);
        Adopt(name);
    }

    public bool AnimatorIsPlaying(string name) => mCurAnimationInfo.Name == name && mCurAnimationInfo.IsPlaying;

    public bool IsLoop(string name) => _animator?.FindClip(name) is { Loop: true };

    public void OnHit(ActionData data) => Log.Info($"OnHit int: {data.AnimationName}, {data.HitTime}");

    public void OnPlayBegin(string name)
    {
        // A name set by a key press wins; an event's name is adopted only while the record is
        // empty.
        if (mCurAnimationInfo.Name.Length == 0)
            Adopt(name);
    }

    public void OnPlayEnd(string name)
    {
        // The name is compared because a clip that is fading out can still reach its end: after a
        // change from walk to attack1, the end of walk must not clear attack1.
        if (mCurAnimationInfo.Name == name && !mCurAnimationInfo.IsLoop)
            (mCurAnimationInfo.Name, mCurAnimationInfo.IsPlaying) = ("", false);
    }

    protected override void OnStart()
    {
        _animator = GetComponent<Animator>();
        foreach (var clip in _animator?.Clips ?? [])
        {
            // The method is found by name and takes the type of the value passed here, so change
            // both together.
            if (clip.Name == Attack)
                clip.AddEvent(new ClipEvent(HitTime, nameof(OnHit), new ActionData { AnimationName = clip.Name, HitTime = HitTime }));
            clip.AddEvent(new ClipEvent(clip.Length, nameof(OnPlayBegin), clip.Name));
            clip.AddEvent(new ClipEvent(clip.Length, nameof(OnPlayEnd), clip.Name));
        }

        _animator?.SetFloat(Animator.Hash("MoveSpeed"), MoveSpeed);
    }

    protected override void OnUpdate()
    {
        if (_animator == null)
            return;

        HandleKeys(Application.Input, _animator);
        if (AnimatorIsPlaying(Attack))
            Log.Info("IsPlaying Attack1");
    }

    /// <summary>
    /// Takes one key per frame, the first that matches. S doubles the speed and X halves it, so 1
    /// goes to 2, 4 and back.
    /// </summary>
    private void HandleKeys(Input input, Animator animator)
    {
        if (input.KeyWentDown(KeyCode.W))
            PlayAnimation("walk");
        else if (input.KeyWentDown(KeyCode.R))
            PlayAnimation("run");
        else if (input.KeyWentDown(KeyCode.I))
            PlayAnimation("idle");
        else if (input.KeyWentDown(KeyCode.A))
            PlayAnimation(Attack);
        else if (input.KeyWentDown(KeyCode.P))
            animator.Enabled ^= true;
        else if (input.KeyWentDown(KeyCode.S))
            animator.Speed *= 2;
        else if (input.KeyWentDown(KeyCode.X))
            animator.Speed /= 2;
    }

    private void Adopt(string name) => (mCurAnimationInfo.Name, mCurAnimationInfo.IsPlaying, mCurAnimationInfo.IsLoop) = (name, true, IsLoop(name));
}
