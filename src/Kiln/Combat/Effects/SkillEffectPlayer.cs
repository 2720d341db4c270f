using System.Collections;
using Hearth;
using zr;

/// <summary>Plays the effects and sounds of a model's movements, and returns the effects to their pool.</summary>
/// <remarks>Models in windows have no actor; their part is in a separate file.</remarks>
[ScriptVisible]
public partial class SkillEffectPlayer : Behaviour, IReused
{
    /// <summary>A playing effect. Those of other players count towards the screen's limit.</summary>
    /// <param name="CountedBy">The manager that counts the effect, or null. A look-up after the game's end would create a new manager.</param>
    public readonly record struct EffectInfo(TriggerSetting mTriggerSetting, SceneObject mEffectObject, uint mSkillSoundId, EffectManager? CountedBy);

    private const string DeathAnimation = "die";

    private readonly List<EffectInfo> _playing = [];
    private bool _loadsAhead;
    private bool _isLocalPlayer;
    private bool _isRemotePlayer;

    /// <summary>The last sound that started without an effect, or in <see cref="LoadSKillEffectWithNoActor"/>.</summary>
    private uint _soundId;

    /// <summary>Counts the model's users; an effect that was still loading for an earlier one is not shown.</summary>
    private int _user;

    /// <summary>Only stored; set by the tools that show effects.</summary>
    public static bool UseHighEffect { get; set; }

    public static bool InSkillEffectEditor => Application.Scenes.Active?.Name == "SkillEffectEditor";

    public Actor? Owner
    {
        get;
        set
        {
            _user += field == value ? 0 : 1;
            field = value;
        }
    }

    /// <summary>False keeps the model's movements from starting new effects.</summary>
    public bool IsEnable { get; set; } = true;

    public TriggerSetting[]? TriggerSettings { get; set; }

    public void SetOwner(Actor? actor)
    {
        Owner = actor;
        _isLocalPlayer = actor is { IsLocalPlayer: true };
        _isRemotePlayer = !_isLocalPlayer && actor?.IsPlayer() == true;
        if (actor != null && _loadsAhead)
            LoadAhead();
    }

    /// <summary>Called when a movement reaches this entry's frame.</summary>
    public void OnFrameHit(object? trigger_setting) => PlayEffect(trigger_setting as TriggerSetting);

    /// <summary>Plays the first entry of the movement.</summary>
    public void PlayEffect(string aniName) => PlayEffect(TriggerSettings?.FirstOrDefault(entry => entry?.Animation?.Name == aniName));

    public void PlayEffect(TriggerSetting? effect_trigger)
    {
        // Check before starting a routine: most effects in a large fight are skipped.
        if (effect_trigger == null || !Allows(effect_trigger) || (Owner is { } owner && IsSpared(owner)))
            return;

        // Detached, so that an effect that loads late still returns to its pool.
        if (Owner?.IsDead() != true || effect_trigger.Animation?.Name == DeathAnimation)
            StartDetached(LoadSkillEffect(effect_trigger));
    }

    public IEnumerator LoadSkillEffect(TriggerSetting entry)
    {
        if (!this.IsAlive())
            yield break;

        var path = PathOf(entry);
        if (path.Length == 0)
        {
            _soundId = PlaySound(entry);
            yield break;
        }

        if (EffectPool.TakeFree(path) is { } free)
        {
            Show(free, entry, _user);
            yield break;
        }

        var (user, loaded) = (_user, new ObjectWrapper());
        yield return EffectPool.Rent(path, path, loaded);
        if (loaded.obj is not SceneObject effect)
            yield break;
        Show(effect, entry, user);

        // There is never a crowd of local players or bosses.
        if (Owner is { IsLocalPlayer: false } other && !other.IsBoss())
            yield return EffectManager.Instance.Reserve.Grow(path, EffectManager.Instance.MaxPlayerEffectCount);
    }

    /// <param name="only_interrput">Keeps the effects that outlast their movement.</param>
    public void ClearEffects(bool only_interrput)
    {
        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            if (only_interrput && !_playing[i].mTriggerSetting.InterrputEnable)
                continue;
            AudioManager.Instance.StopBattleSFX(_playing[i].mSkillSoundId);
            End(i);
        }
    }

    /// <summary>Called at the end of the effect; its sound ends by itself.</summary>
    public void OnEffectPlayFinish(object? effect_object)
    {
        for (var i = 0; i < _playing.Count; i++)
        {
            if (_playing[i].mEffectObject == effect_object)
                End(i);
        }
    }

    public void BeforeRecycleEffect(SceneObject? effect_object)
    {
        if (!effect_object.IsAlive())
            return;
        AudioManager.Instance.DestroySFX(_soundId, 0);
        effect_object.GetComponent<DelayTimeComponent>()?.Reset();
    }

    /// <summary>The model returns to its pool. Its next user may be a window or an actor in the world.</summary>
    public void before_recycle()
    {
        ClearEffects(false);
        _user++;
        (mOrder, mLayer) = (0, WorldLayer);
    }

    protected override void OnCreated()
    {
        var setting = GetComponent<AnimationTriggerSetting>();
        TriggerSettings = setting?.TriggerSettings ?? TriggerSettings;
        _loadsAhead = setting is { IsPreLoad: true } && SceneHelp.Instance.CurSceneName != GlobalConst.LoginScene;
        foreach (var entry in TriggerSettings ?? [])
            entry?.BindBone ??= Transform.Find(AvatarCtrl.ROOT_NODE);
    }

    protected override void OnDestroyed() => ClearEffects(false);

    private string PathOf(TriggerSetting entry) =>
        entry.SuitEffectPath(low: !_isLocalPlayer || QualitySetting.GraphicLevel == QualitySetting.Low);

    /// <summary>Prepares the effects. Needs the owner, who decides which variant of each will be played.</summary>
    private void LoadAhead()
    {
        foreach (var entry in TriggerSettings ?? [])
        {
            if (entry != null && Allows(entry))
                EffectManager.Instance.Reserve.Prepare(PathOf(entry));
        }
    }

    private bool Allows(TriggerSetting entry) => IsEnable && (_isLocalPlayer || !entry.OnlyLocalPlayer);

    /// <summary>Whether to skip effects: hidden actors show none, and other players only as many as the screen's limit allows.</summary>
    private static bool IsSpared(Actor owner) =>
        Fight.IsHidden(owner) || (Fight.BelongsToRemotePlayer(owner) && EffectManager.Instance.ExceedEffectNum());

    private uint PlaySound(TriggerSetting entry) =>
        entry.Audio != null && Owner != null && (_isLocalPlayer || !entry.OnlyLocalPlayer)
            ? AudioManager.Instance.PlayBattleSFX(entry.Audio, AudioManager.GetSFXSoundType(Owner))
            : 0;

    private void Show(SceneObject effect, TriggerSetting entry, int user)
    {
        if (!TryPlace(effect, entry, entry.BindBone, user))
            return;

        var counter = _isRemotePlayer ? EffectManager.Instance : null;
        counter?.IncreaseEffectNum();
        Run(new EffectInfo(entry, effect, PlaySound(entry), counter), Owner?.AttackSpeed ?? 1);
        Shake(effect);
    }

    /// <summary>Puts the effect on its bone, or returns it if its model has gone or has another user by now.</summary>
    private bool TryPlace(SceneObject effect, TriggerSetting entry, Transform? bone, int user)
    {
        if (!this.IsAlive() || user != _user || Owner is { IsDestroy: true })
        {
            Return(effect);
            return false;
        }

        // Switched off during the move, so that no trails or particles are drawn from the old position.
        effect.SetActive(false);
        effect.Transform.SetParent(bone.IsAlive() ? bone : Transform);
        CommonTool.NormalizeTransform(effect.Transform);
        effect.Transform.LocalScale = entry.EffectScale;
        if (entry.InWorld)
            effect.Transform.SetParent(null, keepWorldPose: true);
        effect.SetActive(true);
        return true;
    }

    private void Run(EffectInfo info, float speed)
    {
        var effect = info.mEffectObject;
        effect.GetOrAddComponent<ParticleControl>().Speed = speed;
        var life = effect.GetOrAddComponent<DelayTimeComponent>();
        life.DelayTime = info.mTriggerSetting.LifeTime;
        life.SetEndCallBack(new DelayTimeComponent.EndCallBackInfo(OnEffectPlayFinish, effect));
        life.Start();
        _playing.Add(info);
    }

    private void End(int index)
    {
        var info = _playing[index];
        _playing.RemoveAt(index);
        info.CountedBy?.DecreaseEffectNum();
        Return(info.mEffectObject);
    }

    private void Return(SceneObject effect)
    {
        BeforeRecycleEffect(effect);
        EffectPool.Return(effect);
    }

    /// <summary>Shakes the camera. Only the local player's effects do so, and each says whether it needs a target.</summary>
    private void Shake(SceneObject effect)
    {
        if (effect.GetComponent<CameraCurveCache>() is not { } cache)
        {
            cache = effect.AddComponent<CameraCurveCache>();
            cache.ShakeCache = effect.GetComponentsInChildren<CameraCurveShake>(includeInactive: true);
        }

        var fitting = Owner?.GetCurSkill() is { TargetID: not 0 }
            ? CurveShake.ShakeTriggerCondition.SkillHitTarget
            : CurveShake.ShakeTriggerCondition.SkillNoHitTarget;
        foreach (var shake in cache.ShakeCache ?? [])
        {
            if (!_isLocalPlayer || !GlobalSettings.Instance.CameraShake)
                shake.Enabled = false;
            else if (Enum.IsDefined(shake.TriggerCondition) && (shake.Enabled = shake.TriggerCondition == fitting))
                shake.StartShake();
        }
    }
}
