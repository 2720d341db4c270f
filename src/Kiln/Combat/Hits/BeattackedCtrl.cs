/*
 * Turns the server's combat messages into hits, deaths and words on actors. RegisterAllMessage
 * hooks up static handlers, which find the unit by id and either act themselves or pass the
 * message to that unit's BeattackedCtrl. HandleBeattacked and HandleKillActor look up the attack
 * instance named by em_id: normally the result is handed to it, and without one it takes effect at
 * once. Damage, healing and words from buffs do not go through an attack instance.
 */
using System.Collections;
using Hearth;
using Net;
using SafeCoroutine;
using static zr.FightEffectHelp;

namespace zr;

/// <summary>Handles the server's messages about hits, deaths and healing. Hits and deaths wait for the blow of the attack that caused them.</summary>
[ScriptVisible]
public class BeattackedCtrl(Actor? owner) : BaseCtrl(owner)
{
    /// <summary>The last unit that hit the owner.</summary>
    public uint LastAttackerId { get; set; }

    public static void RegisterAllMessage()
    {
        var game = Game.Instance;
        game.On<S2CNwarHit>(OnHit);
        game.On<S2CNwarThunder>(OnChain);
        game.On<S2CNwarUnitDead>(OnDead);
        game.On<S2CNwarBuffSubHp>(OnBuffDamage);
        game.On<S2CNwarBuffSubEn>(OnBuffDrain);
        game.On<S2CNwarBuffAddHp>(OnBuffHealing);
        game.On<S2CNwarSkillSing>(OnChargeEnded);
        game.On<S2CNwarBuffImmune>(OnImmune);
        game.On<S2CNwarBuffWord>(OnBuffWord);
    }

    public void HandleBeattacked(S2CNwarHit message)
    {
        if (!mIsRecvMsg || message.hit is not { } hit)
            return;
        // The row tells how the hit is split into pieces. A hit with an unknown skill is logged
        // and dropped, and LastAttackerId stays unchanged.
        if (Fight.SkillRow(hit.skill_id) is not { } row)
        {
            GameDebug.LogError($"[HandleBeattacked]Skill ID:{hit.skill_id} info is null");
            return;
        }
        // When the local player is hit by a unit that is neither present nor queued, its id is
        // sent to the server. The hit is processed regardless.
        if (mOwner is { IsLocalPlayer: true } && Fight.Unit(hit.act_id) == null && BuffCtrl.QueuedUnit(hit.act_id) == null)
            NetClient.CrossClient.Send(new C2SNwarLookFix { uuid = hit.act_id });

        var damage = ToDamage(hit, row);
        if (EffectManager.Instance.GetAttackInstance(hit.em_id) is { } attack)
            attack.AddHurtInfo(damage);
        else
            damage.HitEffect();
        // Set on receipt, even if the attack shows the blow later.
        LastAttackerId = hit.act_id;
    }

    public void HandleKillActor(S2CNwarUnitDead message)
    {
        if (!mIsRecvMsg || mOwner == null)
            return;
        // Set before both paths below, since the death may start within this call.
        if (mOwner is Monster monster)
            monster.DeathShowCode = (int)message.dead_vfx;

        // Waiting needs the attack, the killer's actor and both transforms; if one is missing, the
        // owner dies now, with an empty DeathInfo.
        if (EffectManager.Instance.GetAttackInstance(message.em_id) is { SrcActorID: { } killer } attack
            && Fight.Unit(killer.obj_idx)?.Trans is { } from && mOwner.Trans is { } to)
        {
            // Horizontal direction from killer to victim: from (1, 0, 1) to (4, 2, 5) the
            // difference is (3, 2, 4), flattened (3, 0, 4), normalized (0.6, 0, 0.8).
            var away = Vectors.Normalize((to.Position - from.Position).Flat());
            attack.AddDeathInfo(new SkillAttackInstance.DeathAppendInfo { Id = message.id, FlyDir = away });
        }
        else
        {
            Kill(mOwner, new ActorMachine.DeathInfo());
        }
    }

    public void KillSelf()
    {
        if (mOwner == null)
            return;
        mOwner.CurLife = 0;
        if (!mOwner.IsDead())
            Kill(mOwner, new ActorMachine.DeathInfo());
    }

    /// <summary>Shows the words that the table has for these kinds of hit, on the target or the attacker.</summary>
    public static void ShowDamageEffect(Damage damage, uint kinds, long value)
    {
        if (DBDamageEffect.Instance is not { } table)
            return;

        foreach (var row in table.DamagetEffects.Values)
        {
            // The ID is tested as bits: kinds of 6 matches rows 2 and 4, so one call can show
            // several words, while kinds of 0 shows none.
            if ((row.ID & kinds) == 0)
                continue;

            var type = GetFightEffectTypeByDamageEffect(row.ID);
            // A one-hit kill aimed at the attacker falls to the last arm and shows nothing. Either
            // unit may also be gone by now.
            var shownOn = row.Target switch
            {
                DBDamageEffect.EffectTarget.ET_DEST => damage.target,
                DBDamageEffect.EffectTarget.ET_SRC when type != FightEffectType.OneHitKill => damage.src,
                _ => null,
            };
            shownOn?.ShowDamageEffect(type, damage.SrcID, value);
        }
    }

    internal static void Kill(Actor actor, ActorMachine.DeathInfo flight)
    {
        // Stored before Kill, so that it is in place when the death begins. An actor without a
        // machine is still killed.
        actor.ActorMachine?.DeathFlyInfo = flight;
        actor.Kill();
    }

    /// <summary>
    /// DamageSpecs stays null unless the message has specs; if a key occurs twice, the last value
    /// wins.
    /// </summary>
    private static Damage ToDamage(PkgNwarHit hit, DBSkillSev.SkillInfoSev row)
    {
        var damage = new Damage
        {
            SrcID = hit.act_id,
            TargetID = hit.dst_id,
            SkillID = hit.skill_id,
            BeattackState = Damage.EBeattackState.BS_BendBack,
            DamageEffectType = hit.hit_type,
            DamageValue = (long)hit.dmg,
            MulFlyWordsCfgId = row.MulFlyWordsCfgId,
        };
        damage.SetSkillOriType(hit.ori_type);
        damage.SetNwarSkillExParams(hit.sk_ext);

        // The server sends signed 32-bit values in these fields.
        foreach (var spec in hit.specs)
            (damage.DamageSpecs ??= [])[spec.k] = (int)spec.v;
        return damage;
    }

    private static Actor? Living(uint id) => Fight.Unit(id) is { } actor && !actor.IsDead() ? actor : null;

    private static void OnHit(S2CNwarHit message) => Fight.Unit(message.hit?.dst_id ?? 0)?.BeattackedCtrl?.HandleBeattacked(message);

    private static void OnDead(S2CNwarUnitDead message)
    {
        // A death of an unknown unit is ignored unless it is the local player's.
        if (Fight.Unit(message.id) is { } victim)
            victim.BeattackedCtrl?.HandleKillActor(message);
        else if (ActorHelper.IsLocalPlayer(message.id))
            CoroutineManager.StartCoroutine(DieOnceMade(message));
    }

    /// <summary>A player who has just arrived may be killed before his actor is made.</summary>
    private static IEnumerator DieOnceMade(S2CNwarUnitDead message)
    {
        // Looks again each frame. If there is still no actor once the unit has left the queue, the
        // death is dropped.
        while (BuffCtrl.QueuedUnit(message.id) != null)
            yield return null;
        Fight.Unit(message.id)?.BeattackedCtrl?.HandleKillActor(message);
    }

    private static void OnChargeEnded(S2CNwarSkillSing message)
    {
        // The caster must still be using the skill named, so a late message cannot end the ready
        // stage of a different one.
        if (Living(message.uuid) is { IsLocalPlayer: false } caster && caster.GetCurSkill() is { } skill && skill.SkillID == message.skill_id)
            skill.CurAction?.FinishCastingReadyStage();
    }

    private static void OnChain(S2CNwarThunder message)
    {
        if (EffectManager.Instance.GetAttackInstance(message.em_id) is not { } attack)
            return;

        var chain = new ThunderHitInfo
        {
            ActorID = message.act_id,
            EmitID = message.em_id,
            SkillID = message.skill_id,
            HitPlayers = message.uuids,
            SkillAttackInst = attack,
        };
        if (chain.Init())
            attack.SetThunderHitInfo(chain);
    }

    private static void OnBuffHealing(S2CNwarBuffAddHp message)
    {
        if (Living(message.uuid) is { IsLocalPlayer: true } player)
            player.ShowDamageEffect(FightEffectType.AddHp, message.act_id, message.hp);
    }

    private static void OnBuffDamage(S2CNwarBuffSubHp message)
    {
        if (Living(message.uuid) == null)
            return;

        // SkillID stays 0, which marks buff damage and gives it the usual impact effect. The split
        // row comes from the message, not from a skill row.
        var damage = new Damage { SrcID = message.act_id, TargetID = message.uuid, DamageValue = message.hp, MulFlyWordsCfgId = message.eff_id };
        damage.SetSkillOriType(message.ori_type);
        damage.SetNwarSkillExParams(message.sk_ext);
        damage.HitEffect();
    }

    /// <summary>Does nothing: lost mana shows no number.</summary>
    private static void OnBuffDrain(S2CNwarBuffSubEn message)
    {
    }

    /// <summary>
    /// Unlike healing and buff damage, this does not require the unit to be alive.
    /// </summary>
    private static void OnImmune(S2CNwarBuffImmune message) =>
        Fight.Unit(message.uuid)?.ShowDamageEffect(FightEffectType.Immune, message.act_id, 0);

    private static void OnBuffWord(S2CNwarBuffWord message)
    {
        if (DBFlyWord.GetFlyWordById(message.word) is { Length: > 0 } text)
            UINotice.Instance.ShowMessage(text);
    }
}
