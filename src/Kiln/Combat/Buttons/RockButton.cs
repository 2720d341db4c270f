/*
 * Runs one slot of the skill bar, from input to display. OnCreated takes the slot's number, finds
 * the child objects, attaches the pointer handlers and, outside debug mode, subscribes to the
 * events. After that OnUpdate reads the state of the slot and passes it to SetHoleState, which
 * stores it in mHoleOpen and adjusts the visible parts. A click, a key press or the general attack
 * event all end in OnClick, which casts only while mHoleOpen is set. OnSkillUpdate supplies
 * mSkillIdx, on which both OnUpdate and OnClick depend.
 */
using System.Numerics;
using Hearth;
using zr;
using zr.ui.wui;

/// <summary>The button of a skill slot, named by the slot's number. It fires the skill's events and shows its icon, lock and cooldown.</summary>
/// <remarks>The slots of the mecha form are in a separate file.</remarks>
[ScriptVisible]
public partial class RockButton : HeldSlotButton
{
    private const uint MechaAttackSlot = 16;

    private static readonly Vector2 _hoverRoom = new(160, 50);

    /// <summary>Whether the button reacts to its key in the PC editions. The key of the normal attack always works.</summary>
    [Stored] public bool mEnbledKey = true;

    /// <summary>Slots that the player fills himself; an empty one leads to the skill window.</summary>
    public List<uint> ClearSlotList = [];

    /// <summary>
    /// SlotButton keeps a private copy of its own, so a new number must also go through TakeSlot.
    /// </summary>
    private uint _slot = NormalAttackSlot;
    private bool _isShown;
    private ButtonKey _key = null!;
    private SpriteList? _sprites;
    private Image? _icon;
    private Label? _level;
    private Label? _notice;
    private SceneObject? _lock;
    private SceneObject? _addMark;

    /// <summary>Whether the slot's skill has a picture.</summary>
    private bool _hasIcon;

    protected override bool Repeats => IsNormalFight();

    private bool IsSlotOpen => SkillHoleManager.Instance.IsUsable(_slot);

    public bool IsNormalFight() => _slot is NormalAttackSlot or MechaAttackSlot;

    public override void OnClick(SceneObject? go)
    {
        if (!TakesInput)
            return;

        // An empty slot is tested first because mHoleOpen is false for it. The safe area comes
        // last, as that test shows a tip and should do so only when a cast would otherwise follow.
        if (mSkillIdx == 0 && ClearSlotList.Contains(_slot))
            UIManager.Instance.ShowSysWindow("UISkillWindow");
        else if (mHoleOpen && !RefusesInSafeArea())
            Cast();
    }

    public void OnEnter(SceneObject go)
    {
        if (mBasicSkillInfo != null)
            SkillDescription.Show(mBasicSkillInfo, go.Transform.Position, _hoverRoom, null, true);
    }

    public void OnExit(SceneObject? go)
    {
        if (SkillDescription.IsShown)
            SkillDescription.Close();
    }

    public override void OnSkillUpdate(ClientEventBaseArgs? args)
    {
        if (_icon == null)
            return;

        var skill = SkillManager.Instance.GetFitSkillId(_slot);
        // Holds the replacement's id, while TakeSkill gets the id that was fitted. If no skill
        // fits, mSkillIdx becomes 0 and the old icon stays set; OnUpdate then makes it transparent
        // through SetHoleState.
        mSkillIdx = skill == 0 ? 0 : RockCommandSystem.Instance.GetReplaceSkillId(skill);
        if (skill == 0)
            return;

        TakeSkill(skill);
        var sprite = mBasicSkillInfo == null ? null : _sprites?.LoadSprite(IconOf(mBasicSkillInfo));
        _hasIcon = sprite != null;
        _icon.Sprite = sprite;
        _icon.Color = _hasIcon && IsSlotOpen ? Color.White : Color.Clear;
    }

    /// <summary>Shows the slot as open or locked, or, if both arguments are false, as empty.</summary>
    public void SetHoleState(bool holeOpen, bool lockIconOpen)
    {
        mHoleOpen = holeOpen;
        // An empty slot stays clickable only if the player can fill it, so that OnClick can open
        // the skill window. With (false, false) and the slot in ClearSlotList this is true; with
        // (false, true) it is false and the button is disabled.
        var asksForSkill = !holeOpen && !lockIconOpen && _addMark != null && (ClearSlotList.Contains(_slot) || CheckISMechaBtn(false));
        EnableButton(holeOpen || (asksForSkill && !Fight.IsInOtherShape));
        SetObjectActive(_addMark, asksForSkill && Fight.LocalPlayer is not { IsShapeShift: true });
        _key.ShowLabel(holeOpen);

        SetObjectActive(_level?.SceneObject, holeOpen);
        // An open slot's cooldown is not touched here, since OnUpdate shows it right after opening
        // the slot.
        if (!holeOpen)
            _cooldown.Hide();
        else if (mBasicSkillInfo != null)
            SetTextContent(_level, mBasicSkillInfo.LevelNotice);
        _icon?.Color = holeOpen && _hasIcon ? Color.White : Color.Clear;

        SetObjectActive(_lock, lockIconOpen);
        SetObjectActive(_notice?.SceneObject, lockIconOpen);
        if (lockIconOpen)
            SetTextContent(_notice, Fight.Slots?.GetSkillSlotNotice(Vocation, _slot) ?? "");
    }

    public void OnHoldOpen() => SetHoleState(true, false);

    public void OnHoldClose() => SetHoleState(false, true);

    public void OnHoldHide() => SetHoleState(false, true);

    public void OnSkillNotFit() => SetHoleState(false, false);

    public void OnAttackSucc(CEventBaseArgs? args)
    {
        // Compares with the replaced id in mSkillIdx. A null argument or one of another type than
        // uint does not match.
        if (args?.arg is uint skill && skill == mSkillIdx)
            _castFlash.Show();
    }

    public void OnGeneralAttack(CEventBaseArgs? args)
    {
        if (IsNormalFight())
            OnClick(SceneObject);
    }

    protected override void OnCreated()
    {
        ClearSlotList = GameConstHelper.GetUintList("NEED_CLEAR_SLOT_LIST");
        // Must precede the handlers below, because TakeSlot also sets mEventListener.
        TakeSlot(_slot = SlotByName("mFitPos is invalid"));
        _mechaSlotType = CheckISMechaBtn(false) ? Fight.Slots?.GetSkillSlotInfo(AnyVocation, _slot)?.SetType : null;
        FindParts();
        if (Const.IsPCRelease)
        {
            mEventListener.onPointerClick += OnClick;
            mEventListener.onPointerEnter += OnEnter;
            mEventListener.onPointerExit += OnExit;
        }
        else
        {
            mEventListener.onPointerDown += OnDown;
            mEventListener.onPointerUp += OnUp;
        }

        // False also when Fight.Slots is null; OnUpdate then does nothing.
        _isShown = ShowIfVocationHasSlot();
        if (IsDebugMode)
            return;
        Subscribe();
        _cooldown.ClearSeconds();
        CheckMechaBtnOpen();
    }

    protected override void OnEnabled()
    {
        if (IsDebugMode)
            return;
        if (Fight.LocalPlayer != null)
            CheckMechaBtnOpen();
        OnSkillUpdate(null);
    }

    protected override void OnUpdate()
    {
        // On an early return the slot keeps the look and the mHoleOpen of its last update.
        if (!_isShown || NetReconnect.Instance.IsReconnect || !KeepPress() || Fight.LocalPlayer is not { } player)
            return;

        // An open slot without a skill is empty. A closed slot, or a skill that the player does
        // not have, counts as locked, so a closed slot with mSkillIdx 0 shows the lock and not the
        // add mark.
        if (IsSlotOpen && mSkillIdx == 0)
        {
            OnSkillNotFit();
        }
        else if (!IsSlotOpen || player.GetSelfSkill(mSkillIdx) is not { } skill)
        {
            OnHoldClose();
        }
        else
        {
            // Comes before the key test, because OnClick needs mHoleOpen; otherwise a press in the
            // update that opens the slot would be lost.
            OnHoldOpen();
            if ((mEnbledKey || _slot == NormalAttackSlot) && _key.TakePress())
                OnClick(SceneObject);
            _cooldown.Show(skill);
            ShowMechaTime(player);
        }
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        _events.Add(OnGeneralAttack, ClientEvent.CE_USE_GENERAL_ATTACK);
        _events.Add(OnAttackSucc, ClientEvent.CE_ATTACK_SUCC);
        _events.Add(OnShowShiftBtn, ClientEvent.SKILL_SHIFT_UPDATE);
        _events.Add(OnShiftBegin, ClientEvent.CE_MECHA_SHAPE_SHIFT_BEGIN);
        _events.Add(OnShiftEnd, ClientEvent.CE_MECHA_SHAPE_SHIFT_END);
    }

    private void FindParts()
    {
        // Apart from the key, a part whose child is missing stays null. Without SkillImg,
        // OnSkillUpdate returns before it sets a skill.
        TakeFaces(Child);
        _key = new ButtonKey(SceneObject);
        _sprites = GetComponentInParent<SpriteList>();
        _icon = Child("SkillImg")?.GetComponent<Image>();
        _level = Child("LevelText")?.GetComponent<Label>();
        _notice = Child("NoticeLabel")?.GetComponent<Label>();
        _lock = Child("SkillLock");
        _addMark = Child("addSkill");
        _mechaTrack = Child("bg");
        _mechaTime = Child("PatchProgress")?.GetComponent<Image>();
    }

    /// <summary>Casts the slot's skill. For the normal attack in the usual shape, the game chooses the skill.</summary>
    private void Cast()
    {
        // Other slots send mSkillIdx in any shape. The normal attack does so only in another shape
        // that has a skill; with mSkillIdx 0 there, it sends nothing. In the usual shape it sends
        // AnySkill during automatic fighting, and otherwise RelatedSkill together with mSkillIdx.
        if (!IsNormalFight() || (Fight.IsInOtherShape && mSkillIdx != 0))
            Fire(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON);
        else if (Fight.LocalPlayer == null || Fight.IsInOtherShape)
            return;
        else if (InstanceManager.Instance.IsAutoFighting)
            ClientEventMgr.FireWith(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON, RockCommandSystem.AnySkill);
        else
            ClientEventMgr.Fire(
                ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON_RELATED, new CEventEventParamArgs([RockCommandSystem.RelatedSkill, mSkillIdx]));
    }

    /// <summary>The icon to show. The normal attack shows the vocation's weapon, unless another shape has its own picture.</summary>
    private string IconOf(DBDataAllSkill.AllSkillInfo skill)
    {
        // Slot_Icon wins over Icon here, but a shape-shifted player's normal attack uses Icon
        // first.
        var own = skill.Slot_Icon.Length > 0 ? skill.Slot_Icon : skill.Icon;
        if (_slot != NormalAttackSlot || Fight.LocalPlayer is not { } player)
            return own;
        if (player.IsShapeShift && skill.Icon.Length > 0)
            return skill.Icon;

        var vocation = VocationRow(player);
        // A missing row and an empty name both fall back to the skill's own icon.
        return (Const.IsPCRelease ? vocation?.pc_common_skill_icon_main : vocation?.common_skill_icon_main) is { Length: > 0 } weapon ? weapon : own;
    }
}
