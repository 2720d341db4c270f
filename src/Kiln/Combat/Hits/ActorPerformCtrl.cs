/*
 * Decides which hit numbers, words and buff tips are shown for one actor, and paces their release
 * to the UI. The public Add and Show methods only fill three queues; Update then takes at most one
 * item from each per call. IsDue times numbers and words, each with its own clock, while a tip
 * leaves as soon as the UI accepts it. A number's style is settled when it is queued, but the
 * actor's visibility is checked when it is shown.
 */
using System.Numerics;
using Hearth;
using zr.ui;
using static zr.FightEffectHelp;

namespace zr;

/// <summary>Queues an actor's rising numbers, words and buff tips, and shows them one by one: faster if many are waiting.</summary>
[ScriptVisible]
public class ActorPerformCtrl(Actor? owner) : BaseCtrl(owner)
{
    /// <summary>The number of a hit, which waits to rise above the actor.</summary>
    public readonly record struct DamageValueItem(
        long value, bool is_crit, Vector3 attacker_world_pos, FightEffectPanelType panel_type, FightEffectType effect_type);

    /// <summary>A word such as "Dodge", with or without a value, which waits to rise above the actor.</summary>
    public readonly record struct DamageEffect(FightEffectType EffectType, long Value, bool ShowPercent, string PushStr);

    /// <summary>Position of the mercenary whose numbers use the second style.</summary>
    private const ulong SecondMercenary = 2;

    private readonly Queue<DamageValueItem> _numbers = [];
    private readonly Queue<DamageEffect> _words = [];
    private readonly Queue<string> _tips = [];
    /// <summary>
    /// Both clocks keep running while nothing waits, so an item that arrives after a quiet spell
    /// appears without delay.
    /// </summary>
    private float _sinceNumber;
    private float _sinceWord;

    public void AddDamageFlyItem(uint attacker, long value, float delay, bool critical, Damage? damage)
    {
        // Values below 1 get no number, nor do hits whose only kind is DE_KILL.
        if (value < 1 || mOwner == null || damage?.Kinds == Damage.EDamageEffect.DE_KILL)
            return;

        var isOurs = mOwner.IsLocalPlayer || mOwner.IsGuardedNpc();
        var panel = isOurs ? FightEffectPanelType.PlayerDamage : FightEffectPanelType.MonsterDamage;
        // A full queue drops the new number, not the oldest one.
        if (GetFightEffectPlayData(panel).IsFull(_numbers.Count))
            return;

        var source = Fight.Unit(attacker);
        // Without a Damage object, or if ShowsCaster says no, a hit on the other side gets the
        // plain enemy style.
        var type = isOurs ? FightEffectType.OurDamage
            : damage != null && ShowsCaster(mOwner, source, attacker) ? TypeByCaster(damage, critical)
            : FightEffectType.EnemyDamage;
        // Hits on our side are never queued as critical. If the attacker's actor is gone, its
        // position becomes the zero vector.
        _numbers.Enqueue(new DamageValueItem(value, critical && !isOurs, source?.Trans?.Position ?? default, panel, type));
    }

    public void ShowDamageEffect(FightEffectType type, uint attacker, long value = 0, bool showPercent = false, string pushStr = "")
    {
        if (!GetFightEffectPlayData(FightEffectPanelType.DamageEffect).IsFull(_words.Count))
            _words.Enqueue(new DamageEffect(type, value, showPercent, pushStr));
    }

    public void ShowBuffTip(uint buffId)
    {
        if (DBBuffSev.Instance?.GetBuffInfo(buffId) is not { name.Length: > 0, is_show_tip: true } buff)
            return;

        // The colour needs this kind of instance and a nonzero quality; a missing table or row
        // leaves it null, which selects the plain format below.
        var color = InstanceManager.Instance.IsLimitlessAbyssInstance() && buff.buff_quality != 0
            ? DBBuffQualityColor.Instance?.GetBuffQualityColorInfo(buff.buff_quality)?.color
            : null;
        _tips.Enqueue(string.IsNullOrEmpty(color)
            ? string.Format(TextHelper.GetConstText("BATTLE_ADD_BUFF_TIPS_FORMAT"), buff.name)
            : string.Format(TextHelper.GetConstText("BATTLE_ADD_BUFF_TIPS_FORMAT_1"), $"<color=#{color}>{buff.name}</color>"));
    }

    /// <summary>Clears the queues, except for the last blow's number.</summary>
    public void OnKill()
    {
        _words.Clear();
        _tips.Clear();
        // Dequeue removes the oldest, so with three waiting the first two go and the newest stays.
        while (_numbers.Count > 1)
            _numbers.Dequeue();
    }

    public override void Update()
    {
        var delta = Application.Clock.Delta;
        _sinceNumber += delta;
        _sinceWord += delta;
        // The queue is tested first because IsDue resets the clock when it returns true. The count
        // still includes the item about to leave.
        if (_numbers.TryPeek(out var number) && IsDue(number.panel_type, _numbers.Count, ref _sinceNumber, out var scale))
            Show(_numbers.Dequeue(), scale);
        if (_words.Count > 0 && IsDue(FightEffectPanelType.DamageEffect, _words.Count, ref _sinceWord, out scale))
        {
            var word = _words.Dequeue();
            UIWidgetHelp.Instance.ShowDamageEffect(word.EffectType, word.Value, scale, mOwner, word.ShowPercent, word.PushStr);
        }
        // A refused tip stays at the head and is offered again at the next Update.
        if (_tips.TryPeek(out var tip) && UIWidgetHelp.Instance.ShowBuffTip(tip))
            _tips.Dequeue();
    }

    private static bool IsDue(FightEffectPanelType panel, int waiting, ref float clock, out float timeScale)
    {
        var pace = GetFightEffectPlayData(panel);
        // With a NormalContainerSize of 3, three waiting items keep the normal pace, and a fourth
        // switches to the hurried interval and time scale.
        var isHurried = waiting > pace.NormalContainerSize;
        timeScale = isHurried ? pace.HurryPlayTimeBySeconds : 1;
        if (clock < (isHurried ? pace.HurryPlayDeltaTimeBySeconds : pace.NormalPlayDeltaTimeBySeconds))
            return false;
        clock = 0;
        return true;
    }

    /// <summary>Whether the number's style shows who cast the skill. Others' hits on the local player's followers have the plain style.</summary>
    private static bool ShowsCaster(Actor victim, Actor? attacker, uint attackerId)
    {
        if (attacker != null)
            return attacker.IsLocalPlayerCamp() || !victim.IsLocalPlayerCamp();
        // With no attacker actor to ask, only a summon whose father is the local player qualifies.
        return ActorHelper.IsSummon(attackerId) && InstanceHelper.GetCurAoiWildMonInfo(attackerId)?.Info is { } summon
            && ActorHelper.IsLocalPlayer(summon.father_id);
    }

    /// <summary>
    /// The arm for the second mercenary must precede the general one. It needs at least two
    /// parameters with 2 in the second; a null or shorter list falls through to the first style.
    /// </summary>
    private static FightEffectType TypeByCaster(Damage damage, bool critical) => damage switch
    {
        { SkillOriType: Damage.CastByPet } => critical ? FightEffectType.CriticAttendantDamage : FightEffectType.Attendant_damage,
        { SkillOriType: Damage.CastByMercenary, SkillExParms: [_, { v: SecondMercenary }, ..] } =>
            critical ? FightEffectType.CriticMercenaryDamage_2 : FightEffectType.Mercenary_damage_2,
        { SkillOriType: Damage.CastByMercenary } => critical ? FightEffectType.CriticMercenaryDamage_1 : FightEffectType.Mercenary_damage_1,
        _ => critical ? FightEffectType.CriticEnemyDamage : FightEffectType.EnemyDamage,
    };

    private void Show(DamageValueItem number, float timeScale)
    {
        // The number has already left its queue, so an early return here discards it.
        if (mOwner?.Trans == null || mIsDestroy)
        {
            GameDebug.LogWarning("call ShowDamageVal true");
            return;
        }

        var isLocal = mOwner.IsLocalPlayer;
        if (!isLocal && mOwner.IsActorInvisiable)
            return;
        if (number.is_crit)
            UIWidgetHelp.Instance.ShowDamageValue_Critic(number.value, timeScale, isLocal, mOwner, number.attacker_world_pos, number.effect_type);
        else
            UIWidgetHelp.Instance.ShowDamageValue(
                number.value, timeScale, mOwner.UnitType, isLocal, mOwner, number.attacker_world_pos, number.effect_type);
    }
}
