/*
 * Turns a press on a slot button into a request to the scripts instead of casting at once. OnClick
 * fires the request, RealClick sends the ordinary cast event, and OnAttackSucc starts the cooldown
 * once success is reported. OnSkillUpdate chooses the skill and its icon, while OnUpdate picks one
 * of four looks from the instance, the slot and the skill. OnCreated has to run before these,
 * since it sets the slot and the cooldown face they use.
 */
using Hearth;
using zr;

/// <summary>The button of a skill that mates cast together. Scripts get its clicks and cast the skill; the button starts the cooldown.</summary>
[ScriptVisible]
public class MateButton : HeldSlotButton
{
    /// <summary>
    /// Taken from the object's name; a name that is not a number gives slot 1, which also makes the
    /// button repeat.
    /// </summary>
    private uint _slot;
    private SpriteList? _sprites;
    private SceneObject? _lock;
    private Image? _icon;

    /// <summary>Shown and hidden with the icon.</summary>
    private Image? _iconFrame;

    private Image? _back;
    private Image? _front;

    /// <summary>Kinds of instances in which the button is hidden.</summary>
    private List<uint>? _hiddenIn;

    protected override bool Repeats => _slot == NormalAttackSlot;

    public override void OnClick(SceneObject? go)
    {
        if (CanCast && !RefusesInSafeArea())
            Fire(ClientEvent.CE_CLICK_MATE_SKILL);
    }

    /// <summary>Casts the skill like any other.</summary>
    public void RealClick() => Fire(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON);

    public override void OnSkillUpdate(ClientEventBaseArgs? args)
    {
        TakeSkill(mSkillIdx = SkillManager.Instance.GetFitSkillId(_slot));
        var icon = mSkillIdx != 0 && SkillHoleManager.Instance.IsUsable(_slot) ? mBasicSkillInfo?.Icon : null;
        // Only the normal attack takes the vocation's icon, and an empty icon name there keeps the
        // skill's own.
        if (icon != null && Repeats && Fight.LocalPlayer is { } player && VocationRow(player) is { common_skill_icon_main.Length: > 0 } vocation)
            icon = vocation.common_skill_icon_main;

        var sprite = icon == null ? null : _sprites?.LoadSprite(icon);
        if (sprite != null)
            _icon?.Sprite = sprite;
        // A failed load leaves the old sprite assigned, so the icon is made transparent instead.
        Tint(sprite != null ? Color.White : Color.Clear);
    }

    /// <summary>Called when the scripts report that any mate skill was cast.</summary>
    public void OnAttackSucc(CEventBaseArgs? args)
    {
        _castFlash.Show();
        if (mSkillIdx != 0)
            Fight.LocalPlayer?.StartSkillCD(mSkillIdx);
    }

    public bool CanShowMateButton()
    {
        // The list is read once and kept. With no current instance the button may be shown.
        _hiddenIn ??= GameConstHelper.GetUintList("GAME_SHOW_MATE_BUTTON_WAR_TYPE");
        return InstanceManager.Instance.InstanceInfo is not { } instance || !_hiddenIn.Contains(instance.mWarSubType);
    }

    public void OnHoldOpen()
    {
        SetState(isOpen: true, isLocked: false, isEnabled: true);
        ShowFrame(true);
    }

    public void OnHoldClose()
    {
        Empty(isOpen: false, isLocked: true);
        ShowFrame(true);
    }

    public void OnHoldHide()
    {
        Empty(isOpen: false, isLocked: false);
        ShowFrame(false);
    }

    public void OnSkillNotFit() => Empty(isOpen: true, isLocked: false);

    protected override void OnCreated()
    {
        TakeSlot(_slot = SlotByName("m_FitPos is invalid"));
        mEventListener.onPointerDown += OnDown;
        mEventListener.onPointerUp += OnUp;

        TakeFaces(Part);
        _sprites = Transform.Parent?.GetComponent<SpriteList>();
        _lock = Part("SkillLock");
        _icon = Part("SkillImg")?.GetComponent<Image>();
        _iconFrame = Part("Image")?.GetComponent<Image>();
        _front = Part("UpImage")?.GetComponent<Image>();
        _back = GetComponent<Image>();
        // The faces are taken before this return because OnDisabled uses them in debug mode too.
        if (IsDebugMode)
            return;
        Subscribe();
        _cooldown.ClearSeconds();
    }

    protected override void OnEnabled()
    {
        if (!IsDebugMode)
            OnSkillUpdate(null);
    }

    protected override void OnUpdate()
    {
        // KeepPress also repeats the click, so it stands after the reconnect test: a held button
        // does not click during a reconnect.
        if (NetReconnect.Instance.IsReconnect || !KeepPress() || Fight.LocalPlayer is not { } player)
            return;

        // The order decides the look: hiding goes before an empty slot, and an empty slot before a
        // skill the player lacks, which is drawn as locked.
        if (!CanShowMateButton() || !SkillHoleManager.Instance.IsUsable(_slot))
        {
            OnHoldHide();
        }
        else if (mSkillIdx == 0)
        {
            OnSkillNotFit();
        }
        else if (player.GetSelfSkill(mSkillIdx) is { } skill)
        {
            OnHoldOpen();
            _cooldown.Show(skill);
        }
        else
        {
            OnHoldClose();
        }
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        _events.AddForSlots(OnSkillUpdate, ClientEvent.SKILL_MATE_UPDATE);
        _events.Add(OnAttackSucc, ClientEvent.SKILL_MATE_USE_SUCCESS);
    }

    private SceneObject? Part(string name) => Transform.Find(name)?.SceneObject;

    private void SetState(bool isOpen, bool isLocked, bool isEnabled)
    {
        mHoleOpen = isOpen;
        SetObjectActive(_lock, isLocked);
        EnableButton(isEnabled);
    }

    private void Empty(bool isOpen, bool isLocked)
    {
        // A locked place stays enabled, while an empty or hidden one is disabled.
        SetState(isOpen, isLocked, isEnabled: isLocked);
        _cooldown.Hide();
        Tint(Color.Clear);
    }

    private void Tint(Color color)
    {
        _icon?.Color = color;
        _iconFrame?.Color = color;
    }

    private void ShowFrame(bool isShown)
    {
        _back?.Enabled = isShown;
        _front?.Enabled = isShown;
    }
}
