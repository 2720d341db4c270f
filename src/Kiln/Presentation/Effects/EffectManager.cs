using Hearth;

namespace zr;

/// <summary>Keeps the temporary effects of a scene: their emitters, the attacks in flight, and the number of other players' effects.</summary>
[ScriptVisible]
public class EffectManager : Singleton<EffectManager>
{
    private readonly Dictionary<ulong, SkillAttackInstance> _attacks = [];
    private readonly Dictionary<string, EffectEmitter> _emitters = [];
    private readonly Dictionary<uint, AnimationEffect> _animationEffects = [];
    private readonly List<(ulong Id, SkillAttackInstance Attack)> _flying = [];

    /// <summary>Attacks that only wait for late records, by end time. A large fight has thousands, so they are not updated.</summary>
    private readonly PriorityQueue<(ulong Id, SkillAttackInstance Attack), float> _landed = new();

    /// <summary>Ended attacks, kept for reuse: they live long enough to be expensive to garbage-collect.</summary>
    private readonly Stack<SkillAttackInstance> _spareAttacks = new();

    /// <summary>How many effects of other players may be visible at once.</summary>
    public int MaxPlayerEffectCount = GameConstHelper.GetInt("GAME_MAX_EFFECT_ACTOR_NUM_SCREEN");

    public int m_CurEffectNum;

    public EffectManager() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SWITCH_SCENE, OnSwitchScene);

    internal EffectReserve Reserve { get; } = new();

    /// <summary>The caller starts and adds the attack, and must not keep a reference to it.</summary>
    internal SkillAttackInstance NewAttack() => _spareAttacks.TryPop(out var spare) ? spare : new SkillAttackInstance();

    /// <param name="maxCount">Used only by the call that creates the emitter.</param>
    public EffectEmitter GetEffectEmitter(string path, int maxCount)
    {
        if (!_emitters.TryGetValue(path, out var emitter))
            _emitters[path] = emitter = new EffectEmitter(path, maxCount);
        return emitter;
    }

    public void IncreaseEffectNum() => m_CurEffectNum++;

    public void DecreaseEffectNum()
    {
        if (m_CurEffectNum > 0)
            m_CurEffectNum--;
    }

    public bool ExceedEffectNum() => m_CurEffectNum >= MaxPlayerEffectCount;

    /// <summary>If another attack has this id, its pending hits and deaths are played first.</summary>
    public void AddSkillInstance(ulong id, SkillAttackInstance instance)
    {
        if (_attacks.Remove(id, out var old) && old != instance)
            old.DestroyAll();
        _attacks[id] = instance;
        if (old != instance)
            _flying.Add((id, instance));
    }

    public bool RemoveSkillInstance(ulong id) => _attacks.Remove(id);

    public SkillAttackInstance? GetAttackInstance(ulong id) => _attacks.GetValueOrDefault(id);

    /// <summary>Effects already over, as after a failure in the constructor, are not kept.</summary>
    public void AddAnimationEffect(AnimationEffect effect)
    {
        if (effect.HasEnded)
            return;
        effect.AddDestoryCallback(RemoveAnimationEffect);
        _animationEffects[effect.UID] = effect;
    }

    /// <param name="number">Number of the effect, boxed.</param>
    public void RemoveAnimationEffect(object? number)
    {
        if (number is uint uid)
            _animationEffects.Remove(uid);
    }

    /// <summary>Updates the attacks in flight; attacks added meanwhile wait for the next frame.</summary>
    public void Update()
    {
        var now = Application.Clock.Time;
        for (int i = 0, count = _flying.Count; i < Math.Min(count, _flying.Count); i++)
        {
            if (IsKept(_flying[i]))
                _flying[i].Attack.Update();
        }
        SortOutFlying(now);

        while (_landed.TryPeek(out var entry, out var end) && end < now)
        {
            _landed.Dequeue();
            if (!IsKept(entry))
                continue;
            entry.Attack.DestroyAll();
            _spareAttacks.Push(entry.Attack);
        }
    }

    public void ClearAllEffect()
    {
        foreach (var emitter in _emitters.Values)
            emitter.Destroy();
        _emitters.Clear();
        _animationEffects.Clear();
        _attacks.Clear();
        _flying.Clear();
        _landed.Clear();
        _spareAttacks.Clear();
        Reserve.Clear();
        AnimationEffect.EffectID = 0;
    }

    public void OnSwitchScene(CEventBaseArgs? args)
    {
        ClearAllEffect();
        m_CurEffectNum = 0;
    }

    private bool IsKept((ulong Id, SkillAttackInstance Attack) entry) => GetAttackInstance(entry.Id) == entry.Attack;

    private void SortOutFlying(float now)
    {
        var count = 0;
        for (var i = 0; i < _flying.Count; i++)
        {
            var entry = _flying[i];
            if (!IsKept(entry))
                continue;
            if (entry.Attack.IdleSecondsLeft is { } seconds)
                _landed.Enqueue(entry, now + seconds);
            else
                _flying[count++] = entry;
        }
        _flying.RemoveRange(count, _flying.Count - count);
    }
}
