/*
 * Counts dodge charges on the client and shows them on a skill button. OnCreated reads the maximum
 * and the recharge time, finds the slot, the skill and the child parts, and takes the starting
 * count. OnUpdate then refreshes the look and starts a recharge timer whenever charges are missing
 * and no timer runs. A click only sends a request; the charge is taken in HandleServerData when
 * the count event arrives. The click checks, the timer callback and the cooldown drawing share
 * _charges, which is written only through SetCharges.
 */
using Hearth;
using zr;

/// <summary>The dodge button. It keeps its own count of charges: each confirmed dodge costs one, and time restores them.</summary>
[ScriptVisible]
public class DodgeButton : SlotButton
{
    /// <summary>Milliseconds between the steps of a recharge.</summary>
    private const float RechargeStep = 100;

    [Stored] public uint mFitPos = 12;
    [Stored] public bool mEnbledKey = true;

    private int _mostCharges;
    private int _charges;
    private float _rechargeMilliseconds;
    private Utils.Timer? _recharge;
    /// <summary>
    /// Set by a click that was sent and cleared by the next count event, so an event that follows
    /// no click here costs no charge.
    /// </summary>
    private bool _awaitsCount;
    private bool _wasCooling;
    /// <summary>
    /// Result of the vocation check at creation, kept so that OnShiftEnd does not reveal a button
    /// that was hidden before the shift.
    /// </summary>
    private bool _isShown;
    private ButtonKey _key = null!;
    private SceneObject? _counter;
    private Label? _count;

    /// <summary>Shows the progress of the next charge while other charges are left.</summary>
    private Image? _ring;

    /// <summary>Covers the button while no charge is left, and during the skill's own cooldown.</summary>
    private Image? _shade;

    private SceneObject? _back;
    private SceneObject? _readyEffect;

    /// <summary>Despite its name: true if a charge is left.</summary>
    public bool mInCD => _charges > 0;

    public override void OnClick(SceneObject? go)
    {
        if (!mInCD || !CanCast || RefusesInSafeArea())
            return;
        _awaitsCount = true;
        Fire(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON);
    }

    public void OnDown(SceneObject? go)
    {
        if (mInCD && CanCast)
            Fire(ClientEvent.CE_TRIGGER_SKILL_PRESS_BUTTON);
    }

    public void OnUp(SceneObject? go)
    {
        // While a description is open, lifting the finger only closes it. The test must therefore
        // come before Close.
        if (!SkillDescription.IsShown)
            OnClick(go);
        SkillDescription.Close();
        if (mInCD)
            Fire(ClientEvent.CE_TRIGGER_SKILL_RELEASE_BUTTON);
    }

    /// <summary>Called when the server has counted a dodge.</summary>
    public void HandleServerData(CEventBaseArgs? args)
    {
        if (_awaitsCount)
            SetCharges(Math.Max(_charges - 1, 0));
        _awaitsCount = false;
    }

    public void OnShiftBegin(CEventBaseArgs? args) => SetObjectActive(SceneObject, false);

    public void OnShiftEnd(CEventBaseArgs? args) => SetObjectActive(SceneObject, _isShown);

    public void SetHoleState(bool holeOpen, bool lockIconOpen) => SetState(holeOpen, isEnabled: holeOpen);

    public void OnHoldOpen() => SetHoleState(true, false);

    public void OnHoldClose() => SetHoleState(false, true);

    public void OnHoldHide() => SetHoleState(false, true);

    public void OnSkillNotFit() => SetHoleState(false, false);

    public void DestoryTimer()
    {
        _recharge?.Destroy();
        _recharge = null;
    }

    /// <summary>Does nothing: holding this button starts nothing.</summary>
    public void StopPressWait()
    {
    }

    protected override void OnCreated()
    {
        Subscribe();
        _mostCharges = GameConstHelper.GetInt("GAME_DODGE_MOVE_MAX_TIMES");
        // The constant is in seconds and the timer works in milliseconds, so 5 becomes 5000.
        _rechargeMilliseconds = GameConstHelper.GetInt("GAME_DODGE_MOVE_CD") * 1000;
        TakeSlot(mFitPos);
        TakeSkill();
        FindParts();
        // Without the PC release the cast comes from OnUp, so registering OnClick there as well
        // would send it twice.
        if (Const.IsPCRelease)
        {
            mEventListener.onPointerClick += OnClick;
        }
        else
        {
            mEventListener.onPointerDown += OnDown;
            mEventListener.onPointerUp += OnUp;
        }

        SetObjectActive(_readyEffect, false);
        _ring?.FillAmount = 0;
        SetCharges(LocalPlayerManager.Instance.DodgeCount);
        _isShown = ShowIfVocationHasSlot();
    }

    protected override void OnUpdate()
    {
        if (NetReconnect.Instance.IsReconnect || Fight.LocalPlayer is not { } player)
            return;

        // The display may have loaded before the server's list of skills arrived.
        if (mSkillIdx == 0)
            TakeSkill();
        if (!SkillHoleManager.Instance.IsUsable(mFitPos) || mSkillIdx == 0 || player.GetSelfSkill(mSkillIdx) is not { } skill)
        {
            OnSkillNotFit();
            return;
        }

        var isCooling = skill.IsInCD();
        SetState(isOpen: true, isEnabled: !isCooling);
        SetObjectActive(_counter, mInCD);
        // One timer restores one charge. With 1 of 3 left it brings the count to 2, and a later
        // update starts the next timer; at 3 none is started.
        if (_charges < _mostCharges && _recharge is null or { IsDead: true })
            StartRecharge();
        ShowCooldown(isCooling);
        if (mEnbledKey && _key.TakePress())
            OnClick(SceneObject);
    }

    protected override void OnDestroyed()
    {
        DestoryTimer();
        base.OnDestroyed();
    }

    protected override void Subscribe()
    {
        _events.Add(HandleServerData, ClientEvent.SKILL_DODGE_COUNT_CHANG);
        _events.Add(OnShiftBegin, ClientEvent.CE_MECHA_SHAPE_SHIFT_BEGIN);
        _events.Add(OnShiftEnd, ClientEvent.CE_MECHA_SHAPE_SHIFT_END);
    }

    private void TakeSkill()
    {
        // An id of 0 means that the slot has no skill yet, and makes OnUpdate call this again.
        mSkillIdx = SkillManager.Instance.GetFitSkillId(mFitPos);
        mBasicSkillInfo = Fight.Catalogue?.GetOneAllSkillInfo_byActiveSkillId(mSkillIdx);
    }

    private void FindParts()
    {
        _key = new ButtonKey(SceneObject);
        _counter = Child("CDRoot");
        _ring = Child("BtnCD")?.GetComponent<Image>();
        _count = Child("TxtCount")?.GetComponent<Label>();
        _shade = Child("ImgMask")?.GetComponent<Image>();
        _back = Child("NorBg");
        _readyEffect = Child("Effect");
    }

    private void SetState(bool isOpen, bool isEnabled)
    {
        mHoleOpen = isOpen;
        EnableButton(isEnabled);
        _key.ShowLabel(isOpen);
    }

    private void SetCharges(int charges) => SetTextContent(_count, $"{_charges = charges}");

    /// <summary>
    /// Draws the skill's own cooldown. The shade's fill is set here only while a charge is left;
    /// with none left, the recharge timer drives it through OnRecharging.
    /// </summary>
    private void ShowCooldown(bool isCooling)
    {
        if (isCooling)
            SetObjectActive(_shade?.SceneObject, true);
        else
            SetObjectActive(_back, true);
        if (mInCD)
        {
            _shade?.FillAmount = isCooling ? 1 : 0;
            if (_wasCooling && !isCooling)
                ShowReady();
        }
        // Stored last, because the test above needs the value of the previous update to notice the
        // end of the cooldown.
        _wasCooling = isCooling;
    }

    private void ShowReady()
    {
        if (!Const.IsPCRelease)
            ButtonFlash.Restart(_readyEffect);
    }

    private void StartRecharge()
    {
        if (!mInCD)
        {
            _shade?.FillAmount = 1;
            SetObjectActive(_back, true);
        }
        _recharge = new Utils.Timer(_rechargeMilliseconds, false, RechargeStep, OnRecharging);
    }

    /// <summary>
    /// Reads mInCD at each step, so if the last charge is spent midway, the progress moves from the
    /// ring to the shade. With 1500 of 6000 milliseconds remaining the fill is 0.25; at zero or
    /// below it is 0 and the charge is granted.
    /// </summary>
    private void OnRecharging(float remaining)
    {
        (mInCD ? _ring : _shade)?.FillAmount = remaining <= 0 ? 0 : remaining / _rechargeMilliseconds;
        if (remaining > 0)
            return;

        // Clearing the timer lets OnUpdate start the next one if the count is still below the
        // maximum.
        DestoryTimer();
        SetCharges(Math.Min(_charges + 1, _mostCharges));
        _ring?.FillAmount = 0;
        // Only the step from 0 to 1 makes the button usable again, so later charges arrive without
        // a flash.
        if (_charges == 1)
            ShowReady();
    }
}
