using System.Collections;
using Hearth;
using zr;

/// <remarks>Plays clips, and matches the walk clip to the walking speed. The last clip requested while there was no model is played later.</remarks>
public partial class Actor
{
    public const float DefaultFadeTime = 0.1f;

    private const float SlowestScale = 0.1f;
    private const float FastestScale = 10;

    private static readonly Dictionary<EAnimation, AnimationOptions> _standardAnimations = new()
    {
        [EAnimation.idle] = new() { Name = "idle" },
        [EAnimation.idle_fight] = new() { Name = "fightidle" },
        [EAnimation.beAtk_Backward] = new() { Name = "behit" },
        [EAnimation.falling] = new() { Name = "falling" },
        [EAnimation.floating] = new() { Name = "floating" },
        [EAnimation.falldown] = new() { Name = "falldown" },
        [EAnimation.death] = new() { Name = ActorMachine.DeathAnimation },
        [EAnimation.rideidle] = new() { Name = "rideidle" },
        [EAnimation.riderun] = new() { Name = "riderun" },
    };

    /// <summary>The actor's own clips by purpose, which override the standard ones. The walk clips are here, since they hold its speed.</summary>
    protected readonly AnimationOptions?[] m_AnimationMaps = new AnimationOptions?[(int)EAnimation.count];

    /// <summary>The clip to play on the next model; a later request replaces it. Empty unless there was no model, or one is about to change.</summary>
    private string _waitingAnimation = "";

    private string _lastAnimation = "";
    private AnimationController? _animation;
    private bool _inBattleStatus;
    private uint _skillSoundId;
    private float _finalSpeed;
    private float _moveSpeed;
    private float _attackSpeed;

    public AnimationController? AnimationCtrl
    {
        get => _animation.IsAlive() ? _animation : null;
        private set => _animation = value;
    }

    /// <summary>Whether the actor is in fighting stance.</summary>
    public bool InBattleStatus
    {
        get => _inBattleStatus;
        set
        {
            if (_inBattleStatus == value)
                return;

            _inBattleStatus = value;
            FireActorEvent(ActorEvent.BATTLE_STATE_CHANGE);
        }
    }

    public bool IsPlayingAnimation => IsPlaying();

    /// <summary>Current speed of a walk, dash or flying corpse, in units per second; the walk clip keeps pace with it.</summary>
    public float MoveSpeed
    {
        get => _moveSpeed;
        set
        {
            _moveSpeed = value;
            if (IsWalking())
                FitWalkAnimationToSpeed();
        }
    }

    /// <summary>Speed factor for attacks. Setting 0 returns to the factor that follows from the attributes.</summary>
    public float AttackSpeed
    {
        get => _attackSpeed != 0 ? _attackSpeed : ActorAttribute.AttackSpeedComb;
        set
        {
            _attackSpeed = value;
            (this as Player)?.UpdateFollowActorAttribute();
        }
    }

    private bool UsesFightClips =>
        _inBattleStatus && mRideCtrl?.IsRiding() != true && (!IsShapeShift || mAvatarCtrl!.IsShiftRoleTypeIsPlayer());

    private bool IsLoadingRide => mRideCtrl?.IsLoadingRide() == true;

    public void InitActionMaps(DBActor.ActorData? row)
    {
        if (row == null)
        {
            GameDebug.LogWarning("[InitActionMaps]ActorData is null");
            return;
        }

        var speed = row.runspeed * 0.01f;
        Array.Clear(m_AnimationMaps);
        m_AnimationMaps[(int)EAnimation.walk] = new AnimationOptions { Name = "run", Speed = speed, OriSpeed = speed };
        m_AnimationMaps[(int)EAnimation.walk_fight] = new AnimationOptions { Name = "fightrun", Speed = speed, OriSpeed = speed };
    }

    public AnimationOptions? GetAnimationOptions(EAnimation animation) =>
        animation is >= 0 and < EAnimation.count ? m_AnimationMaps[(int)animation] ?? _standardAnimations.GetValueOrDefault(animation) : null;

    public AnimationOptions? GetIdleAniOptions() => GetAnimationOptions(UsesFightClips ? EAnimation.idle_fight : EAnimation.idle);

    public AnimationOptions? GetWalkAniOptions() => GetAnimationOptions(UsesFightClips ? EAnimation.walk_fight : EAnimation.walk);

    /// <summary>Plays a clip. If a mount is loading, waits for it first.</summary>
    /// <param name="time">0 is the clip's start, 1 its end.</param>
    public void Play(string name, float time = 0)
    {
        if (IsLoadingRide)
            ActorManager.Instance?.StartRoutine(PlayAfterMount(name, time));
        else
            PlayNow(name, time);
    }

    public void Play(AnimationOptions? options)
    {
        if (options == null)
            GameDebug.LogError("_play null op");
        else
            Play(options.Name);
    }

    public void Play(EAnimation animation)
    {
        if (GetAnimationOptions(animation) is { } options)
            Play(options);
    }

    /// <summary>Fades to a clip; ignored while a mount is loading.</summary>
    public void CrossFade(string name, float fadeTime = DefaultFadeTime)
    {
        if (IsLoadingRide || Remember(name) is not { } controller)
            return;

        if (!controller.CrossfadeAnimation(name, fadeTime, false))
            WarnOfClip(name);
        mRideCtrl?.SyncAnim(name);
    }

    public void CrossFade(AnimationOptions? options)
    {
        if (options == null)
            GameDebug.LogError("_crossFade null op");
        else
            CrossFade(options.Name);
    }

    public void CrossFade(EAnimation animation)
    {
        if (GetAnimationOptions(animation) is { } options)
            CrossFade(options);
    }

    /// <summary>Fades to a clip that is neither remembered nor passed on to a rider.</summary>
    public void CrossFadeRaw(string name) => AnimationCtrl?.CrossfadeAnimation(name, DefaultFadeTime, false);

    public void FreshLastAnimation(string name) => _waitingAnimation = name;

    /// <summary>Plays the clip that was waiting for a model, once. A mount gets its clip when its rider sits.</summary>
    public void PlayLastAnimation()
    {
        var name = _waitingAnimation;
        _waitingAnimation = "";
        if (!IsLoadingRide)
            Replay(name);
    }

    /// <summary>Plays the last clip requested.</summary>
    public void PlayLastAnimation_real()
    {
        if (IsLoadingRide)
            ActorManager.Instance?.StartRoutine(ReplayAfterMount(_lastAnimation));
        else
            Replay(_lastAnimation);
    }

    public void SetAnimationSpeed(float speed) => AnimationCtrl?.SetAnimationSpeed(speed);

    public float GetAnimationLength(string name) => AnimationCtrl?.GetAnimationLength(name) ?? 0;

    public bool IsPlaying() => AnimationCtrl?.IsPlaying() ?? false;

    public bool IsPlaying(string name) => AnimationCtrl?.IsPlaying(name) ?? false;

    public bool IsInAnimationState(string name) => AnimationCtrl?.IsInAnimationState(name) ?? false;

    public bool HasAnimation(string name) => AnimationCtrl?.HasAnimation(name) ?? false;

    /// <summary>Plays a sound, which ends when the next clip starts without a fade.</summary>
    public void PlaySkillSound(string path) =>
        _skillSoundId = AudioManager.Instance.PlayBattleSFX(path, AudioManager.GetSFXSoundType(this));

    public float GetWalkSpeed() => _finalSpeed > 0 ? _finalSpeed : GetWalkAniOptions()?.Speed ?? 1;

    public float GetMoveSpeed(EAnimation animation) => GetAnimationOptions(animation)?.Speed ?? 1;

    /// <param name="add">Hundredths of a unit per second.</param>
    public void SetMoveSpeedScale(float scale, float add)
    {
        var walk = GetWalkAniOptions();
        if (walk == null)
            GameDebug.LogWarning("Walk animation option is null!!!  UID: " + UID);
        SetFinalSpeed(walk == null ? 0 : add * 0.01f + Math.Clamp(scale, SlowestScale, FastestScale) * walk.OriSpeed);
    }

    /// <summary>Sets the walking speed from now on, in units per second.</summary>
    public void SetFinalSpeed(float speed)
    {
        GetWalkAniOptions()?.Speed = speed;
        _finalSpeed = speed;
        if (IsWalking())
            MoveSpeed = speed;
        if (this is not Player player)
            return;

        player.UpdateFollowActorAttribute();
        player.UpdateEscortNPCMoveSpeed();
    }

    /// <summary>Sets the speed factor for the walk clips of the actor and its rider.</summary>
    public void SetMoveAnimationSpeed(float speed)
    {
        for (var actor = this; actor is { IsDestroy: false }; actor = actor.mRideCtrl?.Rider)
            actor.AnimationCtrl?.SetMoveSpeed(speed);
    }

    internal void FitWalkAnimationToSpeed() =>
        SetMoveAnimationSpeed(GetWalkAniOptions() is { OriSpeed: not 0 } walk ? _moveSpeed / walk.OriSpeed : 1);

    private void ApplyMoveSpeedAttributes() => SetMoveSpeedScale(ActorAttribute.MoveSpeedScale * 0.0001f, ActorAttribute.MoveSpeedAdd);

    /// <summary>Plays a clip once the mount has loaded, but none of a blow, a cast or a death that is over by then.</summary>
    private IEnumerator PlayAfterMount(string name, float time)
    {
        var state = ActorMachine?.FSM?.GetCurState();
        while (IsLoadingRide)
            yield return null;
        if (ActorMachine?.FSM?.GetCurState() == state)
            PlayNow(name, time);
    }

    /// <summary>Replays a clip once the mount has loaded, unless another clip has started by then, such as that of a climb or a cast.</summary>
    private IEnumerator ReplayAfterMount(string name)
    {
        while (IsLoadingRide)
            yield return null;
        if (name == _lastAnimation)
            Replay(name);
    }

    private void PlayNow(string name, float time)
    {
        if (Remember(name) is not { } controller)
            return;

        if (!controller.PlayAnimation(name, time))
            WarnOfClip(name);
        mRideCtrl?.SyncAnim(name);
        if (_skillSoundId != 0)
            AudioManager.Instance.StopBattleSFX(_skillSoundId);
        _skillSoundId = 0;
    }

    /// <returns>Null if nothing can play the clip now.</returns>
    private AnimationController? Remember(string name)
    {
        _lastAnimation = name;
        if (AnimationCtrl == null || _waitingAnimation.Length > 0)
            _waitingAnimation = name;
        return AnimationCtrl;
    }

    /// <summary>Plays a clip again; the death clip starts at its end, since the dead do not die again.</summary>
    private void Replay(string name)
    {
        if (!string.IsNullOrEmpty(name))
            Play(name, name == ActorMachine.DeathAnimation ? 1 : 0);
    }

    private void WarnOfClip(string name) => GameDebug.LogWarning($"play animation failed, actor: {Name}, animation: {name}");

    private void PrepareAnimation(SceneObject? model)
    {
        if (AnimationCtrl is not { } controller)
            return;

        controller.Enabled = true;
        var culling = IsPlayer()
            ? DBVocationInfo.Instance?.GetVocationInfo((uint)VocationID, SexType)?.animator_cull_mode
            : model?.GetComponent<AnimationCull>()?.CullMode;
        controller.CullMode = culling ?? controller.CullMode;
        controller.Reset();
        controller.Pause(!NeedUpdate(DBActor.UF_ANIMATION));

        // A new animator plays clips at their own speed, which would make a walker's feet slide.
        if (IsWalking())
            FitWalkAnimationToSpeed();
    }

    /// <summary>Leaves the model in a neutral pose for its next user.</summary>
    private void ReleaseAnimation()
    {
        if (AnimationCtrl is not { } controller)
            return;

        var culling = controller.CullMode;
        controller.CullMode = AnimatorCulling.Always;
        controller.PlayAnimation("idle", 0);
        controller.CullMode = culling;
        controller.Reset();
        AnimationCtrl = null;
    }
}
