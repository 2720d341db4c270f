using Hearth;
using zr;

public partial class RockButton
{
    /// <summary>The mecha's slots are the same for all vocations.</summary>
    private const uint AnyVocation = 0;

    private SceneObject? _mechaTrack;
    private Image? _mechaTime;

    /// <summary>Null if the slot does not belong to the mecha.</summary>
    private DBSkillSlot.SlotSetType? _mechaSlotType;

    /// <param name="isStart">True to ask only for the slot that enters and leaves the form.</param>
    public bool CheckISMechaBtn(bool isStart) =>
        isStart ? _mechaSlotType == DBSkillSlot.SlotSetType.StartMechaShift : Fight.Slots?.IsMechaSlotPos(_slot) == true;

    /// <summary>Asks the scripts whether the player has the mecha form; they answer with an event.</summary>
    public void CheckMechaBtnOpen()
    {
        if (CheckISMechaBtn(true))
            LuaScriptMgr.Instance.CallLuaFunction("CheckShowHenshinBtn");
    }

    public void OnShowShiftBtn(CEventBaseArgs? args)
    {
        if (!CheckISMechaBtn(true))
            return;
        SetSlotShown(true);
        SetMechaShiftSkill(true);
    }

    public void OnShiftBegin(CEventBaseArgs? args) => OnShiftChange(true);

    public void OnShiftEnd(CEventBaseArgs? args) => OnShiftChange(false);

    public void OnShiftChange(bool isShift)
    {
        if (_mechaSlotType == DBSkillSlot.SlotSetType.StartMechaShift)
        {
            SetMechaShiftSkill(!isShift);
        }
        else if (_mechaSlotType == DBSkillSlot.SlotSetType.MechaShiftSkill)
        {
            SetSlotShown(isShift);
            OnSkillUpdate(null);
        }
    }

    /// <summary>Fills the slot with the skill that enters the mecha form, or, if the argument is false, with the one that leaves it.</summary>
    public void SetMechaShiftSkill(bool isShift)
    {
        if (Fight.Slots is { } slots)
        {
            var skill = isShift ? slots.GetMechaShiftSkillID() : slots.GetMechaUnShiftSkillID();
            SkillManager.Instance.SetCurOpeningSkill(DBCommandList.BtnToOPFlag(_slot), skill, false);
        }
        OnSkillUpdate(null);
    }

    public void SetBtnVisible(bool visible, bool isResetOrc) => SetObjectActive(SceneObject, visible);

    private void SetSlotShown(bool isShown)
    {
        _isShown = isShown;
        SetBtnVisible(isShown, false);
        SkillHoleManager.Instance.ChangeSkillHoleState(_slot, isShown);
    }

    /// <summary>Shows how long the mecha form will last, on the slot that starts it.</summary>
    private void ShowMechaTime(Actor player)
    {
        var isStart = CheckISMechaBtn(true);
        SetObjectActive(_mechaTrack, isStart);
        SetObjectActive(_mechaTime?.SceneObject, isStart);
        if (!isStart)
            return;

        var form = player.IsMechaShift ? player.BuffCtrl?.GetBuff(Fight.Slots!.GetMechaShiftBuffID()) : null;
        _mechaTime?.FillAmount = 1 - (form?.Progress ?? 0);
        if (form != null)
            _cooldown.ShowSeconds(form.RemainTime);
        else
            _cooldown.ClearSeconds();
    }
}
