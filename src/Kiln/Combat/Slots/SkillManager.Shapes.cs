using static zr.DBCommandList;

namespace zr;

public partial class SkillManager
{
    private bool _isOwnShift;

    /// <summary>Whether another shape's set is in use.</summary>
    public bool ShapeShifted { get; private set; }

    private Dictionary<OPFlag, SkillInfo> ShiftSkillConfig => _sets.GetOrNew(m_ShiftFitIdx);

    /// <summary>Switches to the new shape's set. The event names the kind of actor that the player becomes; for the mecha form, his own.</summary>
    public void OnShapeShiftBegin(CEventBaseArgs? args)
    {
        ShapeShifted = true;
        SetShapeShiftSkill(args?.arg as uint? ?? 0);
        UsingtSkillConfigIndex = m_ShiftFitIdx;
        if (_isOwnShift)
            ClientEventMgr.Fire(ClientEvent.CE_MECHA_SHAPE_SHIFT_BEGIN);
    }

    public void OnShapeShiftEnd(CEventBaseArgs? args)
    {
        OnSwitchScene(args);
        RockCommandSystem.Instance.RefreshAllUsingSkillId();
        ClientEventMgr.Fire(ClientEvent.CE_MECHA_SHAPE_SHIFT_END);
    }

    public void OnSwitchScene(CEventBaseArgs? args)
    {
        ShapeShifted = false;
        UsingtSkillConfigIndex = m_NormalFitIdx;
    }

    public void SetShapeShiftSkill(uint actorId)
    {
        if (DBManager.Instance.GetDB<DBActor>() is not { } actors)
            return;

        var player = Fight.LocalPlayer;
        _isOwnShift = player?.ActorId == actorId;
        if (_isOwnShift && player!.mAvatarCtrl?.CurShowType == AvatarShowType.MECHA)
        {
            TakeMechaSkills();
        }
        else if (actors.GetData(actorId) is { skill_idx: { } skills } shape)
        {
            for (var i = 0u; i < Math.Min(shape.skill_count, skills.Length); i++)
                ShiftSkillConfig[BtnToOPFlag(i + 1)] = new SkillInfo { Id = skills[i] };
        }
    }

    /// <summary>Fills the mecha's set: mercenaries keep their buttons, and the scripts know the skills of the other slots.</summary>
    private void TakeMechaSkills()
    {
        var set = ShiftSkillConfig;
        set.Clear();
        foreach (var (slot, entry) in NormalSkillConfig)
        {
            if (IsMercenarySkill(entry.Id))
                set[slot] = entry;
        }
        foreach (var slot in Fight.Slots?.GetMechaSlotPos() ?? [])
        {
            if (LuaScriptMgr.Instance.Ask<uint?>("GetSkillIdBySlotPos", slot) is { } skill)
                set[BtnToOPFlag(slot)] = new SkillInfo { Id = skill };
        }
    }
}
