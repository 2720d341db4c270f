/*
 * Carries a skill from the wish to attack to the request sent to the server. Attack checks the
 * skill and either queues it behind the running one or hands it to Cast, which aims through
 * TakeAim, starts the skill on its owner and calls AttackAction for the step. AttackAction also
 * serves casts that the server reports, through PlayCast; mIsSendMsg decides whether it calls
 * Request. The steps share _comboStep, which names the step that a follow-up cast begins with, and
 * _nextSkill, which Cast clears when it refuses or tries to start a skill.
 */
using Net;
using zr.Maths;

namespace zr;

public partial class AttackCtrl
{
    /// <summary>The FindTargetType of skills that are cast at the caster's own master.</summary>
    private const uint TargetIsParent = 2;
    /// <summary>The FindTargetType of skills that can do without a target.</summary>
    private const uint TargetIsOptional = 3;

    /// <summary>Keys of the details that a mercenary's cast carries about its caster.</summary>
    private const uint MercenaryIdKey = 1;
    private const uint FightIndexKey = 2;

    /// <summary>The skill queued behind the running one.</summary>
    private uint _nextSkill = NoSkill;

    /// <summary>
    /// Ready does not promise a target: skills that need none, or can do without, are ready with
    /// null. OutOfRange still counts as accepted in Cast, because a walk towards the target may
    /// have started.
    /// </summary>
    private enum Aim
    {
        Ready,
        OutOfRange,
        NoTarget,
    }

    /// <summary>True if accepted: cast, queued, walking into range or dismounting.</summary>
    public bool Attack(uint skill_id, bool is_ai_trigger = false, bool is_rock_command_trigger = false)
    {
        if (skill_id == NoSkill || mOwner is not { } owner)
            return false;

        // Replaced before any check, so that permission, lookup and cast all concern the same
        // skill.
        var id = RockCommandSystem.Instance.GetReplaceSkillId(skill_id);
        if (!MayAttack(owner, id))
            return false;
        if (owner.GetSelfSkill(id) is not { } skill)
        {
            GameDebug.LogError("TargetSkill is null");
            return false;
        }

        skill.SetCaster(owner);
        // The follower runs the whole of Attack again with its own state, so its running skill and
        // combo step count, not the player's. The player must have the skill too, as the lookup
        // above comes first.
        if (_isLocalPlayer && FollowUnitHelper.GetSkillRealOwner(id, owner) is { } follower)
            return follower.AttackCtrl?.Attack(id, is_ai_trigger, is_rock_command_trigger) == true;
        // Only a rock command continues the combo; any other cast begins at step 0.
        return owner.GetCurSkill() is { } running
            ? Queue(running, skill, is_ai_trigger)
            : Cast(owner, skill, is_rock_command_trigger ? _comboStep : 0);
    }

    /// <summary>Starts a step of the owner's running skill, and requests it from the server if this client decides the casts.</summary>
    public void AttackAction(int skillIndex, Actor? target)
    {
        if (mOwner is not { IsDestroy: false } owner || owner.GetCurSkill() is not { } skill)
            return;
        if (skillIndex >= skill.GetSkillActionCount())
            skillIndex = 0;
        if (skill.GetAction(skillIndex)?.Row is not { } row)
            return;

        // Announcement, cooldown and events come before Request and do not depend on it, though it
        // may return without sending.
        Announce(row, owner, target);
        if (IsUseCD && row.Id != 0 && owner.CDCtrl != null && !SkillManager.Instance.IsMateSkillByActive(row.Id))
            owner.StartSkillCD(row.Id);
        skill.SpeedScale = owner.AttackSpeed;
        if (_isLocalPlayer)
            ClientEventMgr.FireWith(ClientEvent.CE_TRIGGER_SKILL, row.Id);
        else if (owner is Pet or Mercenary && owner.ParentActor is { IsLocalPlayer: true })
            ClientEventMgr.FireWith(ClientEvent.CE_PET_TRIGGER_SKILL, row.Id);
        if (mIsSendMsg)
            Request(owner, skill, row, target);

        skill.TargetID = target?.UID.obj_idx ?? 0;
        skill.BeginIndex(skillIndex);
        // The step after the last is the first again: with 3 actions, index 1 leads to 2, and
        // index 2 leads to (2 + 1) % 3 = 0.
        _comboStep = (skillIndex + 1) % skill.GetSkillActionCount();
        _comboAge = 0;
        // A step without a target keeps the id of the previous one.
        if (target != null)
            LastTargetId = target.UID.obj_idx;
    }

    /// <summary>Notifies the display that a mercenary has cast or queued one of its fury skills.</summary>
    public void OnAttackSuccess(uint skillId)
    {
        if (mOwner is not Mercenary mercenary || !mercenary.IsExtendFurySkill(skillId)
            || Fight.Catalogue?.GetOneAllSkillInfo_byActiveSkillId(skillId) is not { } row
            || !mercenary.MercenaryShapeId.TryGetValue(mercenary.MercenaryId, out var shape))
            return;

        ClientEventMgr.Fire(ClientEvent.CE_TRIGGER_MERCENARY_FURY_SKILL, new CEventEventParamArgs([row.Id, mercenary.MercenaryId, shape]));
    }

    /// <summary>
    /// An owner without a state machine may not attack, since null does not equal true.
    /// </summary>
    private bool MayAttack(Actor owner, uint skillId) =>
        owner.FSM?.CanReact((uint)ActorMachine.EFSMEvent.DE_NormalAttack) == true && !IsAttackDisable(skillId);

    private bool Cast(Actor owner, Skill skill, int step)
    {
        if (!IsSkillCanCast(skill, 0))
        {
            _nextSkill = NoSkill;
            return false;
        }

        var aim = TakeAim(skill, 0, isQueued: false, out var target);
        // Out of range returns true without touching _nextSkill; a missing target returns false.
        if (aim != Aim.Ready)
            return aim == Aim.OutOfRange;

        LastSkillID = skill.SkillID;
        if (mIsSendMsg && _isLocalPlayer && WaitsForDismount(owner))
            return true;
        // Ends the walk before AttackAction sends the cast, so the two messages leave in that
        // order.
        if (owner.IsWalking())
            owner.MoveCtrl?.SendWalkEnd();

        // Has to precede AttackAction, which works on the owner's current skill and returns at
        // once if there is none.
        var isBegun = owner.Attack(skill.SkillID);
        _nextSkill = NoSkill;
        if (!isBegun)
            return false;

        AttackAction(step, target);
        OnAttackSuccess(skill.SkillID);
        return true;
    }

    /// <summary>Finds the target that the skill needs. If the target is too far away, a walk into the step's range may start.</summary>
    private Aim TakeAim(Skill skill, int step, bool isQueued, out Actor? target)
    {
        target = null;
        // A client that does not decide the casts looks for no target here and is ready at once.
        if (!mIsSendMsg || !IsFindTarget(skill, 0, out var type))
            return Aim.Ready;

        var isOptional = type == TargetIsOptional;
        var showTips = true;
        var found = type == TargetIsParent ? mOwner!.ParentActor : FindTarget(skill, out showTips);
        // A unit without a Trans counts as not found, since its distance cannot be measured.
        if (found?.Trans == null)
        {
            if (!isOptional && showTips)
                ShowTargetLost();
            return isOptional ? Aim.Ready : Aim.NoTarget;
        }

        var row = skill.GetAction(step)!.Row;
        // The target is handed out only if it is in range. A skill of type 3 whose target is too
        // far away is therefore Ready with null and is cast without one, while other types give
        // OutOfRange. A queued skill of type 3 does not force a walk.
        if (CheckAttackRange(row.Id, row.Range, found.Trans.Position, force_stop: isQueued, force_move: !(isQueued && isOptional)))
            target = found;
        return target != null || isOptional ? Aim.Ready : Aim.OutOfRange;
    }

    private void ShowTargetLost()
    {
        if (_isLocalPlayer && !InstanceManager.Instance.IsAutoFighting)
            UINotice.TipOnce("TARGET_LOST");
    }

    private static void Announce(DBSkillSev.SkillInfoSev row, Actor caster, Actor? target)
    {
        if (row.SkillAnnounce.Length == 0)
            return;

        // The two placeholders differ only in case: [NAME] is the caster, [name] the target.
        // Without a target, [name] stays in the text.
        var text = row.SkillAnnounce.Replace("[NAME]", caster.Name);
        if (target != null)
            text = text.Replace("[name]", target.IsPlayer() ? target.UserName : target.Name);
        UINotice.Instance.ShowWarnning(text);
    }

    private void Request(Actor owner, Skill skill, DBSkillSev.SkillInfoSev row, Actor? target)
    {
        if (row.FindTarget)
        {
            // Without a usable target, the owner turns to the selected actor if the row asks for
            // it. That only sets the direction; the selected actor does not become the target.
            Face(owner, target?.Trans != null ? target : row.IsTurnToTarget ? owner.CurSelectActor : null);
            if (target == null && row.FindTargetType != TargetIsOptional)
            {
                ShowTargetLost();
                return;
            }
        }

        // Read after Face, so that it holds the new direction, as does the angle in MakeRequest.
        skill.AttackDir = owner.ForwardDir;
        if (_isLocalPlayer && owner.MoveCtrl != null)
            owner.MoveCtrl.IsMoving = false;

        // Scripts play the skills that mates cast together.
        if (!row.FindTarget && SkillManager.Instance.IsMateSkillByActive(row.Id))
        {
            if (_isLocalPlayer)
                ClientEventMgr.Fire(ClientEvent.CE_MATE_SKILL_ACTION);
            // These skills are not sent from here; for the local player, the event takes the place
            // of the request.
            return;
        }

        NetClient.CrossClient.Send(MakeRequest(owner, row.Id, target));
        ClientEventMgr.FireWith(ClientEvent.CE_ATTACK_SUCC, row.Id);
    }

    private static void Face(Actor owner, Actor? other)
    {
        // The difference in height is dropped, so the owner turns on the ground plane without
        // tilting.
        if (TurnsToCast(owner) && other?.Trans != null && owner.Trans != null)
            owner.TurnDir((other.Trans.Position - owner.Trans.Position).Flat());
    }

    private static bool TurnsToCast(Actor actor) => actor.ActorAttribute is { AttackRotaion: not 0 };

    /// <summary>
    /// A pet or mercenary casts under its master's id, or its own if it has no master; ori_type
    /// tells which kind of unit really casts. Without a target, target_ids stays empty and tar_pos
    /// unset.
    /// </summary>
    private static C2SNwarSkill MakeRequest(Actor owner, uint skillId, Actor? target)
    {
        var request = new C2SNwarSkill
        {
            uuid = (owner is Pet or Mercenary ? owner.ParentActor ?? owner : owner).UID.obj_idx,
            skill_id = skillId,
            cur_pos = (owner.Trans?.Position ?? default).ToWire(),
            dir = Util.VectorToAngle(owner.ForwardDir),
            ori_type = owner switch { Pet => Damage.CastByPet, Mercenary => Damage.CastByMercenary, _ => 0 },
        };
        if (owner is Mercenary mercenary)
        {
            request.sk_ext.Add(new PkgKv { k = MercenaryIdKey, v = mercenary.MercenaryId });
            request.sk_ext.Add(new PkgKv { k = FightIndexKey, v = mercenary.FightIdx });
        }
        if (target == null)
            return request;

        request.target_ids.Add(target.UID.obj_idx);
        if (Fight.Unit(target.UID.obj_idx)?.Trans is { } known)
        {
            // Scaled before rounding, to keep fractions of a unit. Floor rounds down on both sides
            // of zero: -0.5 becomes -1, where the cast to int alone would give 0. The wire's py
            // carries the world's Z.
            var place = known.Position * Fight.WireScale;
            request.tar_pos = new PkgNwarPos { px = (int)MathF.Floor(place.X), py = (int)MathF.Floor(place.Z) };
        }
        return request;
    }
}
