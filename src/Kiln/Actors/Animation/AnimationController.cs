using Hearth;

/// <summary>Plays the states of a model's animator by name, and knows which one is playing.</summary>
[ScriptVisible]
public partial class AnimationController : Behaviour
{
    private const string IdleName = "idle";

    private static readonly int _moveSpeedHash = Animator.Hash("MoveSpeed");

    /// <summary>Runs once, when the current clip ends, if it does not loop.</summary>
    public Action? mPlayEndAction;

    /// <summary>Runs once, when a clip next begins or starts over.</summary>
    public Action? mPlayBeginAction;

    private Animator? _animator;
    private AnimatorCulling _cullMode = AnimatorCulling.Completely;

    /// <summary>The last state played or faded to; empty after the end of a clip that does not loop.</summary>
    private string _current = "";

    public static List<string> LoopAnimations { get; } =
    [
        "idle", "run", "fightidle", "fightrun", "stun", "rideidle", "riderun", "loadidle",
        "rideidle01", "rideidle02", "rideidle03", "rideidle04", "riderun01", "riderun02", "riderun03", "riderun04",
    ];

    public SkillEffectPlayer? mSkillEffectPlayer
    {
        get => field ??= SceneObject.GetComponent<SkillEffectPlayer>();
        set;
    }

    public Animator? mAnimator
    {
        get
        {
            if (_animator == null && (_animator = SceneObject.GetComponent<Animator>()) != null)
                (_animator.Culling, _animator.EventReceiver) = (_cullMode, this);
            return _animator;
        }
    }

    public AnimatorCulling CullMode
    {
        get => _cullMode;
        set
        {
            _cullMode = value;
            mAnimator?.Culling = value;
        }
    }

    /// <param name="time">0 is the clip's start, 1 its end.</param>
    public bool PlayAnimation(string name, float time)
    {
        if (string.IsNullOrEmpty(name))
            return Refuse("name is null");
        if (mAnimator is not { } animator)
            return Refuse("mAnimator is null");
        if (name == IdleName && IsPlayingIdle())
            return true;

        mSkillEffectPlayer?.ClearEffects(true);
        if (!HasAnimation(name))
            return Refuse("animation nor exist", ", name: " + name);

        animator.Play(name, normalizedTime: time);
        _current = name;
        return true;
    }

    /// <summary>Fades to a state. Even a state that the model lacks becomes the current one.</summary>
    public bool CrossfadeAnimation(string name, float fadeTime, bool playAniEffect)
    {
        if (string.IsNullOrEmpty(name) || mAnimator is not { } animator)
            return false;
        if (name == _current)
            return true;

        mSkillEffectPlayer?.ClearEffects(true);
        _current = name;
        if (!HasAnimation(name))
            return false;

        if (playAniEffect)
            mSkillEffectPlayer?.PlayEffectWithNoActor(name);
        animator.CrossFade(name, fadeTime);
        return true;
    }

    public void Pause(bool bPause)
    {
        if (mAnimator is { } animator && animator.Enabled == bPause)
            animator.Enabled = !bPause;
    }

    public void Reset()
    {
        Pause(false);
        Rebind();
        _current = "";
    }

    /// <summary>Drops the actions for a clip's beginning and end, which belong to the model's current user.</summary>
    internal void DropActions() => mPlayBeginAction = mPlayEndAction = null;

    public void Rebind() => mAnimator?.Rebind();

    public void SetAnimationSpeed(float speed) => mAnimator?.Speed = speed;

    /// <summary>Sets a speed factor for the states that follow the parameter "MoveSpeed", if the animator has it.</summary>
    public void SetMoveSpeed(float speed) => mAnimator?.SetFloat(_moveSpeedHash, speed);

    /// <summary>Length of a clip in seconds; 0 if there is no such clip.</summary>
    public float GetAnimationLength(string ani)
    {
        if (string.IsNullOrEmpty(ani))
            return 0;
        if (Clips == null)
            GameDebug.LogError("[GetAnimationLength]m_AnimationClips is null");
        return mAnimator?.FindClip(ani)?.Length ?? 0;
    }

    public bool HasAnimation(string ani) => !string.IsNullOrEmpty(ani) && mAnimator?.HasState(0, Animator.Hash(ani)) == true;

    public bool IsInAnimationState(string ani) => mAnimator?.CurrentState == Animator.Hash(ani);

    public bool IsPlaying() => Enabled && _current.Length > 0;

    public bool IsPlaying(string strName) => IsPlaying() && _current == strName;

    public bool IsLoop(string ani) => mAnimator != null && LoopAnimations.Contains(ani);

    public bool IsPlayingIdle() => mAnimator?.CurrentClip?.Name == IdleName;

    /// <summary>Poses the model immediately, as it looks some seconds after a given moment of a state.</summary>
    public void RefreshDesignationDeltaTime(string name, float deltaTime, int layer, float normalizedTime)
    {
        if (!HasAnimation(name))
            return;

        mAnimator!.Play(name, layer, normalizedTime);
        mAnimator.Advance(deltaTime);
    }

    public bool InSkillEffectEditor() => false;

    protected override void OnStart() => RegisterStageEvent();

    protected override void OnDestroyed()
    {
        ClearEvents();
        DropActions();
        _current = "";
    }

    private bool Refuse(string reason, string more = "")
    {
        GameDebug.LogWarning($"PlayAnimation error, {reason}, SceneObject name: {SceneObject.Name}{more}");
        return false;
    }
}
