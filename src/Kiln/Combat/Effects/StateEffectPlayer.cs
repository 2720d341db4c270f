using System.Collections;
using Hearth;
using zr;
using static StateTriggerSetting;

/// <summary>Keeps a model's effects running while its actor stands idle. Other players and their followers show none.</summary>
[ScriptVisible]
public class StateEffectPlayer : Behaviour
{
    /// <summary>A visible effect.</summary>
    public readonly record struct EffectInfo(string EffectPath, SceneObject EffectObject);

    private readonly List<EffectInfo> _shown = [];
    private List<StateTriggerSetting.TriggerSetting> _idleEntries = [];
    private bool _followsOwner = true;
    private StateType _state;

    /// <summary>Counts how often the effects were removed; one that was still loading then is not shown.</summary>
    private int _removals;

    /// <summary>The actor whose events it receives; a pooled model serves one actor after another.</summary>
    private Actor? _observed;

    public Actor? Owner { get; set; }

    /// <summary>False keeps new effects from starting.</summary>
    public bool IsEnable { get; set; } = true;

    public void SetOwner(Actor? actor)
    {
        UnRegisterStateEvent();
        Owner = actor;
        RegisterStateEvent();
        if (actor?.IsIdle() == true)
            OnEnterIdleState(null);
    }

    /// <summary>Shows the idle effects of a model that does not follow its owner by itself.</summary>
    public void TriggerManual()
    {
        if (Owner?.IsIdle() == true)
            PlayIdle();
    }

    public void PlayEffect(List<StateTriggerSetting.TriggerSetting> trigger_setting_list, StateType state_type)
    {
        RecycleEffect();
        if (!MayShow || Fight.BelongsToRemotePlayer(Owner!))
            return;

        // Detached, so that an effect that loads late still returns to its pool.
        foreach (var entry in trigger_setting_list)
            StartDetached(LoadEffect(entry, state_type));
    }

    public IEnumerator LoadEffect(StateTriggerSetting.TriggerSetting entry, StateType state)
    {
        var (removals, loaded) = (_removals, new ObjectWrapper());
        yield return EffectPool.Rent(entry.EffectPath, entry.EffectPath, loaded);
        if (loaded.obj is not SceneObject effect)
            yield break;
        if (!MayShow || _state != state || _removals != removals)
        {
            EffectPool.Return(effect);
            yield break;
        }

        effect.Transform.SetParent(entry.BindBone.IsAlive() ? entry.BindBone : Transform);
        CommonTool.NormalizeTransform(effect.Transform);
        _shown.Add(new EffectInfo(entry.EffectPath, effect));
    }

    public void ClearEffects() => RecycleEffect();

    public void RecycleEffect()
    {
        _removals++;
        foreach (var info in _shown)
            EffectPool.Return(info.EffectObject);
        _shown.Clear();
    }

    public void RegisterStateEvent()
    {
        if (_observed != null)
            return;
        _observed = Owner;
        _observed?.SubscribeActorEvent(Actor.ActorEvent.ENTERIDLE, OnEnterIdleState);
        _observed?.SubscribeActorEvent(Actor.ActorEvent.EXITIDLE, OnExitIdleState);
    }

    public void UnRegisterStateEvent()
    {
        _observed?.UnsubscribeActorEvent(Actor.ActorEvent.ENTERIDLE, OnEnterIdleState);
        _observed?.UnsubscribeActorEvent(Actor.ActorEvent.EXITIDLE, OnExitIdleState);
        _observed = null;
    }

    public void OnEnterIdleState(CEventBaseArgs? args)
    {
        if (_followsOwner)
            PlayIdle();
    }

    public void OnExitIdleState(CEventBaseArgs? args)
    {
        if (!_followsOwner)
            return;
        _state = StateType.STATE_NONE;
        RecycleEffect();
    }

    protected override void OnCreated()
    {
        if (GetComponent<StateTriggerSetting>() is not { } setting)
            return;
        _followsOwner = setting.TriggerAuto;
        _idleEntries = [.. setting.TriggerSettings.Where(entry => entry.State == StateType.STATE_IDLE)];
    }

    protected override void OnStart() => RegisterStateEvent();

    protected override void OnDestroyed() => UnRegisterStateEvent();

    private bool MayShow => this.IsAlive() && IsEnable && Owner is { IsDestroy: false } && !Fight.IsHidden(Owner);

    private void PlayIdle()
    {
        _state = StateType.STATE_IDLE;
        if (_idleEntries.Count > 0)
            PlayEffect(_idleEntries, _state);
    }
}
