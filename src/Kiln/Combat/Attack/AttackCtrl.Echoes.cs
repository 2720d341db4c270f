using Net;
using zr.Maths;

namespace zr;

public partial class AttackCtrl
{
    /// <summary>The Target value of skills whose bullets hop from unit to unit, in the server's order.</summary>
    private const string ChainTarget = "thunder";

    /// <summary>Seconds after its hit for which an attack still takes late damage and deaths.</summary>
    private const float AttackAfterlife = 30;

    public static void RegisterAllMessage()
    {
        Game.Instance.On<S2CNwarSkill>(OnEcho);
        Game.Instance.On<S2CNwarSkillTriggered>(OnTriggered);
    }

    public static Actor? FirstTarget(List<uint> targetIds) => targetIds.Count == 0 ? null : Fight.Unit(targetIds[0]);

    /// <summary>Plays a cast that the server reports.</summary>
    public void HandleSkillStart(S2CNwarSkill kMsg)
    {
        if (!mIsRecvMsg)
            return;
        if (mOwner is not { Trans: { } trans } owner)
        {
            GameDebug.LogError("[HandleSkillStart]mOwner.Trans is null");
            return;
        }

        if (kMsg.cur_pos is { } place)
            owner.SetPosition(place.ToFlat() with { Y = trans.Position.Y });
        owner.Stop();
        if (TurnsToCast(owner))
            owner.TurnDir(Util.AngleToVector(kMsg.dir));
        if (WaitsForDismount(owner))
            _waitingEcho = kMsg;
        else
            PlayCast(owner, kMsg);
    }

    private void PlayCast(Actor owner, S2CNwarSkill kMsg)
    {
        var step = DBSkill.Instance.GetHierarchyInfo(kMsg.skill_id);
        if (!owner.Attack(step?.ParentID ?? kMsg.skill_id))
            return;

        owner.AttackSpeed = kMsg.atk_speed == 0 ? 1 : kMsg.atk_speed * 0.0001f;
        AttackAction(step?.HierarchyIndex ?? 0, FirstTarget(kMsg.target_ids));
    }

    /// <summary>Launches a cast's bullets, or starts the wait for its hit. The server's hits will refer to the cast by this emitter id.</summary>
    public static void BulletAction(uint emitterId, uint skillid, Actor? src, Actor? target, S2CNwarSkill? nwar_skill)
    {
        if (src?.Trans is not { } from || src.GetActorComp() is not { } caster || Fight.SkillRow(skillid) is not { } row)
            return;

        var bullets = row.Target != ChainTarget && row.BulletTrace is { Count: > 0 } ? row.BulletTrace : null;
        if (bullets != null && target?.GetActorComp() is { } aim)
        {
            // Most bullets in a large fight belong to others and get no callback. The hit checks whether the player is still here.
            var report = nwar_skill is { target_ids.Count: > 0 } && nwar_skill.uuid == Fight.LocalPlayer?.UID.obj_idx ? ReportOf(nwar_skill) : null;
            for (var i = 0; i < bullets.Count; i++)
                bullets[i].Do((ulong)(emitterId + i), caster, aim, false, from.Position, from.Rotation, from.Forward, report);
        }
        else if (row.BattleFxInfo is { HitDelayTime: var delay } && (delay != 0 || bullets != null))
        {
            var attack = EffectManager.Instance.NewAttack();
            attack.Init(emitterId, src.UID, row, delay, delay + AttackAfterlife, src.AttackSpeed, null, null);
            EffectManager.Instance.AddSkillInstance(emitterId, attack);
        }
    }

    /// <summary>Reports the hit: the server applies the damage of a player's bullet only once his client has seen it arrive.</summary>
    public static void OnBulletHit(SkillAttackInstance? attack, S2CNwarSkill ori)
    {
        if (Fight.LocalPlayer?.UID.obj_idx != ori.uuid)
            return;

        var report = new C2SNwarSkill
        {
            uuid = ori.uuid,
            skill_id = ori.skill_id,
            cur_pos = ori.cur_pos,
            dir = ori.dir,
            em_id = ori.em_id,
            tar_pos = ori.tar_pos,
            ori_type = ori.ori_type,
            is_bullet_hit = 1,
        };
        report.sk_ext.AddRange(ori.sk_ext);
        report.target_ids.AddRange([ori.uuid, .. ori.target_ids]);
        NetClient.CrossClient.Send(report);
        ClientEventMgr.FireWith(ClientEvent.CE_ATTACK_SUCC, ori.skill_id);
    }

    private static Action<SkillAttackInstance> ReportOf(S2CNwarSkill echo) => attack => OnBulletHit(attack, echo);

    private static void OnEcho(S2CNwarSkill echo)
    {
        if (Fight.Unit(echo.uuid) is not { } caster)
            return;

        if (FollowUnitHelper.CheckIsFollowUnitSkillUse(echo.ori_type))
            EchoToFollower(echo, caster);
        else
            PlayEcho(echo, caster, hasPlayed: caster.IsLocalPlayer || caster.ParentActor is { IsLocalPlayer: true });
    }

    private static void EchoToFollower(S2CNwarSkill echo, Actor master) =>
        (master as Player)?.mFollowUnitCtrl?.ProcessSkillUse(echo, follower => PlayEcho(echo, follower, hasPlayed: master.IsLocalPlayer));

    private static void PlayEcho(S2CNwarSkill echo, Actor caster, bool hasPlayed)
    {
        if (!hasPlayed)
            caster.AttackCtrl?.HandleSkillStart(echo);
        BulletAction(echo.em_id, echo.skill_id, caster, FirstTarget(echo.target_ids), echo);
    }

    private static void OnTriggered(S2CNwarSkillTriggered message)
    {
        var (actor, target) = (Fight.Unit(message.act_id), Fight.Unit(message.tar_id));
        BulletAction(message.em_id, message.skill_id, actor, target, null);
        if (actor != null && Fight.SkillRow(message.skill_id) is { } row)
            Announce(row, actor, target);
    }
}
