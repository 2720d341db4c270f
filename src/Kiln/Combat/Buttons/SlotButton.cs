using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Base of the buttons for a slot of the skill bar.</summary>
[ScriptVisible]
public abstract class SlotButton : Behaviour
{
    /// <summary>The skill that the button casts; 0 for none.</summary>
    protected uint mSkillIdx;

    protected DBDataAllSkill.AllSkillInfo? mBasicSkillInfo;
    protected bool mHoleOpen;
    protected EventTriggerListener mEventListener = null!;

    private protected readonly Subscriptions _events = new();

    private Button? _button;
    private uint _slot;

    protected static bool TakesInput => GameInput.Instance.GetEnableInput();

    protected static uint Vocation => LocalPlayerManager.Instance.LocalActorAttribute?.Vocation ?? 0;

    protected bool CanCast => TakesInput && mHoleOpen;

    public abstract void OnClick(SceneObject? go);

    public void EnableButton(bool isEnabled)
    {
        if (_button != null && _button.Enabled != isEnabled)
            _button.Enabled = isEnabled;
        if (mEventListener.Enabled != isEnabled)
            mEventListener.Enabled = isEnabled;
    }

    public static void SetTextContent(Label? label, string text)
    {
        if (label != null && label.Text != text)
            label.Text = text;
    }

    public static void SetObjectActive(SceneObject? obj, bool isActive) => CommonTool.SetActive(obj, isActive);

    /// <summary>Whether the local player is in a safe area. If so, tells him that fighting is not allowed there.</summary>
    internal static bool RefusesInSafeArea()
    {
        var isSafe = Fight.LocalPlayer is { IsInSafeArea: true };
        if (isSafe)
            UINotice.Tip("SKILL_CANNOT_SAFEAREA");
        return isSafe;
    }

    protected void TakeSlot(uint slot)
    {
        _slot = slot;
        _button = GetComponent<Button>();
        mEventListener = EventTriggerListener.GetListener(SceneObject)!;
        SkillButtonManager.Instance.AddButton(slot, SceneObject);
    }

    /// <summary>Hides a button whose slot the player's vocation does not have.</summary>
    protected bool ShowIfVocationHasSlot()
    {
        if (Fight.Slots is not { } slots)
            return false;

        var isShown = slots.IsHaveSkillSlotInfo(Vocation, _slot);
        SetObjectActive(SceneObject, isShown);
        return isShown;
    }

    protected SceneObject? Child(string name) => UIHelper.FindChild(SceneObject, name);

    protected void Fire(ClientEvent id) => ClientEventMgr.FireWith(id, mSkillIdx);

    protected abstract void Subscribe();

    /// <summary>The pointer's handlers need no removal: they end with their listener.</summary>
    protected override void OnDestroyed()
    {
        SkillButtonManager.Instance.RemoveButton(_slot, SceneObject);
        _events.Clear();
    }
}
