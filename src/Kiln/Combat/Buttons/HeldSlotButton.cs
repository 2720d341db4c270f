using System.Collections;
using Hearth;

namespace zr;

/// <summary>A slot button that can be held: the normal attack repeats, a charged skill charges, any other skill shows its description.</summary>
[ScriptVisible]
public abstract class HeldSlotButton : SlotButton
{
    /// <summary>Seconds between the clicks of a held button.</summary>
    public const float DetalTime = 0.2f;

    protected const uint NormalAttackSlot = 1;

    private static readonly WaitForSeconds _longPress = new(0.5f);

    protected DBSkillSev.SkillInfoSev? mSkillInfo;

    /// <summary>Whether the skill charges. Such a skill is cast when the finger goes down, others when it is lifted.</summary>
    protected bool mHasCastingReadyStage;

    private protected CooldownFace _cooldown = null!;
    private protected ButtonFlash _castFlash = null!;

    private bool _isRepeating;
    private float _nextClick;
    private Routine? _describing;

    /// <summary>Whether holding the button clicks it repeatedly.</summary>
    protected abstract bool Repeats { get; }

    protected static bool IsDebugMode => GlobalConfig.Instance.IsDebugMode;

    /// <summary>Reads the slot's skill again.</summary>
    public abstract void OnSkillUpdate(ClientEventBaseArgs? args);

    public void OnLevelup(CEventBaseArgs? args) => OnSkillUpdate(null);

    public void OnNetReconnect(CEventBaseArgs? args) => OnSkillUpdate(null);

    public void OnDown(SceneObject? go)
    {
        if (!CanCast)
            return;

        // Send the press first, or a charge that starts without a swing would find its button released.
        Fire(ClientEvent.CE_TRIGGER_SKILL_PRESS_BUTTON);
        StopPressWait();
        if (mHasCastingReadyStage)
            OnClick(go);
        else if (!Repeats)
            _describing = StartRoutine(OnPressLongTime());
        OnPress(true);
    }

    /// <summary>Casts a skill that does not charge, unless the press was long enough to open the description.</summary>
    public void OnUp(SceneObject? go)
    {
        StopPressWait();
        if (!mHasCastingReadyStage && !SkillDescription.IsShown)
            OnClick(go);
        OnPress(false);
        SkillDescription.Close();
        Fire(ClientEvent.CE_TRIGGER_SKILL_RELEASE_BUTTON);
    }

    public void OnPress(bool isDown)
    {
        _isRepeating = isDown && Repeats && CanCast;
        _nextClick = Application.Clock.Time + DetalTime;
    }

    public IEnumerator OnPressLongTime()
    {
        yield return _longPress;
        if (mBasicSkillInfo != null)
            SkillDescription.Show(mBasicSkillInfo);
    }

    public void StopPressWait()
    {
        StopRoutine(_describing);
        _describing = null;
    }

    /// <summary>The slot, taken from the object's name.</summary>
    protected uint SlotByName(string complaint)
    {
        if (DBTextResource.TryUint(Name, out var slot))
            return slot;
        GameDebug.Log(complaint);
        return NormalAttackSlot;
    }

    /// <param name="part">Finds a child of the button by its name.</param>
    private protected void TakeFaces(Func<string, SceneObject?> part)
    {
        var mask = part("Mask");
        _cooldown = new CooldownFace(mask, mask?.GetComponent<Image>(), part("cd_level")?.GetComponent<Label>(), part("CDBlink"));
        _castFlash = new ButtonFlash(part("ClickEffect"), ButtonFlash.CastSeconds);
    }

    protected void TakeSkill(uint skillId)
    {
        mBasicSkillInfo = Fight.Catalogue?.GetOneAllSkillInfo_byActiveSkillId(skillId);
        mSkillInfo = Fight.SkillRow(skillId);
        mHasCastingReadyStage = mSkillInfo?.MaxSingTime > 0;
    }

    /// <summary>Repeats the click while the finger stays down; false in the frame in which the press is lost.</summary>
    protected bool KeepPress()
    {
        if (!_isRepeating)
            return true;
        if (!CanCast || !UIInputEvent.TouchedUI(UIInputEvent.AnyFinger))
            return _isRepeating = false;

        if (Application.Clock.Time > _nextClick)
        {
            OnClick(SceneObject);
            _nextClick = Application.Clock.Time + DetalTime;
        }
        return true;
    }

    protected static VocationInfo? VocationRow(Actor player) =>
        DBManager.Instance.GetDB<DBVocationInfo>()?.GetVocationInfo((uint)player.VocationID, player.SexType);

    protected override void Subscribe()
    {
        _events.Add(OnLevelup, ClientEvent.CE_ACTOR_LEVEL_UPDATE);
        _events.Add(OnNetReconnect, ClientEvent.CE_NET_RECONNECT);
        _events.AddForSlots(OnSkillUpdate, ClientEvent.SKILL_KEY_POS_SET, ClientEvent.SKILL_KEY_CONFIG_CHOOSED);
    }

    protected override void OnDisabled()
    {
        _cooldown.Blink.Stop();
        _castFlash.Stop();
        StopPressWait();
        if (SkillDescription.IsShown)
            SkillDescription.Close();
    }
}
