/*
 * Runs one mercenary's skill button, from pointer and key input to its cooldown and fury bar. The
 * constructor finds the parts, registers the handlers and ends with OnLevelChange, which sets the
 * first state. Game events lead to OnSkillUpdate, which reads the slot again, while OnItemUpdate
 * does the repeated work: the held press, the key, the cooldown and the fury. Clicks and key
 * presses both go through OnClick, and Cast makes the last checks before it fires the event. The
 * owner must call OnItemUpdate and OnItemDestroy, as the class gets neither by itself.
 */
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;
using zr.ui.wui;
using static zr.SlotButton;

public partial class MercenarySkill
{
    /// <summary>The button of one mercenary: its fury, its cooldown, and whether its place is locked or empty.</summary>
    [ScriptVisible]
    public class MercenarySkillItem
    {
        /// <summary>Seconds until a press opens the description.</summary>
        public const float DetalTime = 0.2f;

        private static readonly Vector2 _hoverRoom = new(160, 60);

        public readonly SceneObject ItemRoot;
        public readonly Image? SkillImg;
        public bool mEnbledKey = true;

        private readonly Subscriptions _events = new();
        private readonly uint _slot;
        private readonly uint _shownFromLevel;
        private readonly string _effectName;
        private readonly SpriteList? _sprites;
        private readonly Image? _furyBar;
        private readonly SceneObject? _fullMark;
        private readonly SceneObject? _cover;
        private readonly CooldownFace _cooldown;
        private readonly ButtonKey _key;
        private readonly EventTriggerListener _pointer;

        /// <summary>
        /// Replaced together with _row by TakeSkill, which runs only for an open place; while the
        /// place is closed both keep their last values.
        /// </summary>
        private DBDataAllSkill.AllSkillInfo? _entry;
        private DBSkillSev.SkillInfoSev? _row;
        private bool _hasLevel;
        private bool _isOpen;
        /// <summary>
        /// True from the press until the description falls due or the press is lost, so the
        /// description opens at most once for each press.
        /// </summary>
        private bool _isPressed;
        private float _describeAt;
        /// <summary>
        /// Limits ShowFury to one request, since it runs on each update and the template arrives
        /// later.
        /// </summary>
        private bool _hasAskedForEffect;

        public MercenarySkillItem(uint hole, uint showSkillLevel, string effectName, SceneObject root)
        {
            (_slot, _shownFromLevel, _effectName, ItemRoot) = (hole, showSkillLevel, effectName, root);
            _sprites = root.Transform.Parent?.Parent?.GetComponent<SpriteList>();
            SkillImg = Child("SkillImg")?.GetComponent<Image>();
            _furyBar = Child("Slider")?.GetComponent<Image>();
            _fullMark = Child("SkillMax");
            _cover = Child("CD");
            _cooldown = new CooldownFace(_cover, Child("CDMask")?.GetComponent<Image>(), Child("Time")?.GetComponent<Label>(), Child("Blink"));
            _key = new ButtonKey(root);

            _pointer = EventTriggerListener.GetListener(root)!;
            // Clicks are handled on both kinds of release. The description opens on hover in the
            // PC release and on a held press elsewhere.
            _pointer.onPointerClick += OnClick;
            if (Const.IsPCRelease)
            {
                _pointer.onPointerEnter += OnEnter;
                _pointer.onPointerExit += OnExit;
            }
            else
            {
                _pointer.onPointerDown += OnDown;
                _pointer.onPointerUp += OnUp;
            }

            Subscribe();
            SkillButtonManager.Instance.AddButton(hole, root);
            // Comes last because it draws into the parts found above. It also sets _hasLevel,
            // without which OnItemUpdate does nothing.
            OnLevelChange(null);
        }

        private bool CanCast => _isOpen && GameInput.Instance.GetEnableInput();

        private uint SkillId => SkillManager.Instance.GetFitSkillId(_slot);

        private uint Fury => LocalPlayerManager.Instance.GetFuryBySkillHole(_slot);

        private DBDataAllSkill.AllSkillInfo? SuperNova => Fight.Catalogue?.GetOneAllSkillInfo(GetSuperNovaSkillId(_slot));

        public void OnItemDestroy()
        {
            // Removing a handler that was not added has no effect, so the platform need not be
            // tested again.
            _pointer.onPointerClick -= OnClick;
            _pointer.onPointerEnter -= OnEnter;
            _pointer.onPointerExit -= OnExit;
            _pointer.onPointerDown -= OnDown;
            _pointer.onPointerUp -= OnUp;
            _events.Clear();
            SkillButtonManager.Instance.RemoveButton(_slot, ItemRoot);
        }

        public void OnItemUpdate()
        {
            // KeepPress acts as well as tests, so it is reached only when the level suffices and
            // no reconnect is running.
            if (!_hasLevel || NetReconnect.Instance.IsReconnect || !KeepPress() || Fight.LocalPlayer == null)
                return;
            if (mEnbledKey && !UIManager.Instance.IsOpeningSysWinExceptMainmapWin() && _key.TakePress())
                OnClick(ItemRoot);

            var skill = GetSkill(SkillId);
            UpdateCDShow(skill);
            // An empty slot, or a skill the player does not have, gives null here; the cover is
            // then hidden and the fury bar empty.
            ShowFury(hasSkill: skill != null);
        }

        public void OnLevelChange(CEventBaseArgs? args)
        {
            // Must be set before the refresh, which reads it to decide whether the button is
            // shown.
            _hasLevel = LocalPlayerManager.Instance.Level >= _shownFromLevel;
            OnSkillUpdate(null);
        }

        public void OnNetReconnect(CEventBaseArgs? args) => OnSkillUpdate(null);

        public void OnLuaMercenaryInsUpdate(CEventBaseArgs? args) => OnSkillUpdate(null);

        public void OnSkillUpdate(ClientEventBaseArgs? args)
        {
            if (Const.IsPCRelease)
                SetObjectActive(Child("mask"), _hasLevel);
            // Below the required level the button is hidden, except in the PC release, and the
            // rest of its look is left as it was.
            if (!_hasLevel)
            {
                SetObjectActive(ItemRoot, Const.IsPCRelease);
                return;
            }

            // Both the skill slot and the mercenary's place must be open; false keeps the scripts
            // from showing a message on each refresh.
            _isOpen = SkillHoleManager.Instance.IsHoleOpen(_slot) && CheckMercenartWarPosIsUnlock(_slot, false);
            SetObjectActive(ItemRoot, !Fight.IsInOtherShape);
            if (Fight.IsInOtherShape)
                return;

            // A closed place counts as skill 0. This gives three looks: the lock when closed, the
            // add mark when open with skill 0, and the icon with its fury bar when a skill is set.
            var skill = _isOpen ? SkillId : 0;
            SetObjectActive(Child("SkillLock"), !_isOpen);
            SetObjectActive(Child("addSkill"), _isOpen && skill == 0);
            SetObjectActive(SkillImg?.SceneObject, skill != 0);
            SetObjectActive(_furyBar?.SceneObject, skill != 0);
            if (_isOpen)
                TakeSkill(skill);
        }

        public void UpdateCDShow(Skill? skill)
        {
            if (skill == null)
                SetObjectActive(_cover, false);
            else
                _cooldown.Show(skill);
        }

        /// <param name="hole">The slot of a mercenary's place.</param>
        /// <param name="showMsg">Whether the scripts also show the player why the place is locked.</param>
        public bool CheckMercenartWarPosIsUnlock(uint hole, bool showMsg) =>
            LuaScriptMgr.Instance.Ask<bool>("CheckMercenaryWarPosIsUnlockBySkillSlot", hole, showMsg);

        public uint GetSuperNovaSkillId(uint hole) => LuaScriptMgr.Instance.Ask<uint>("GetSuperNovaSkillIdBySkillSlot", hole);

        public Skill? GetSkill(uint skillId) => skillId == 0 ? null : Fight.LocalPlayer?.GetSelfSkill(skillId);

        /// <summary>Also called at the end of a press that has shown the description.</summary>
        public void OnClick(SceneObject? go)
        {
            // The cases run from the strongest obstacle down. A closed place asks the scripts
            // again, this time with a message; an open but empty one leads to the mercenary
            // window; only a filled one casts.
            if (!_hasLevel)
                SetObjectActive(ItemRoot, false);
            else if (!_isOpen)
                CheckMercenartWarPosIsUnlock(_slot, true);
            else if (CanCast && SkillId == 0)
                RouterManager.Instance.GenericGoToSysWindow(GameConst.SYS_OPEN_MERCENARY_WARQUEUE);
            else if (CanCast)
                Cast();
        }

        public void OnDown(SceneObject? go) => OnPress(true);

        public void OnUp(SceneObject? go)
        {
            // If KeepPress has opened the description, the flag is already false and the release
            // closes it. A shorter press still has the flag set and opened nothing.
            if (!_isPressed)
                SkillDescription.Close();
            OnPress(false);
        }

        public void OnPress(bool isDown)
        {
            // Needs CanCast, so pressing a closed place never starts the wait for the description.
            _isPressed = isDown && CanCast;
            _describeAt = Application.Clock.Time + DetalTime;
        }

        public void OnEnter(SceneObject go)
        {
            if (_isOpen && _entry != null)
                SkillDescription.Show(_entry, go.Transform.Position, _hoverRoom, null, true, SuperNova);
        }

        public void OnExit(SceneObject? go)
        {
            if (SkillDescription.IsShown)
                SkillDescription.Close();
        }

        /// <summary>Adds a glow to the mark that shows full fury.</summary>
        public void LoadEffect()
        {
            // The glow is found by its name, so a mark that already carries one gets no second.
            if (_fullMark == null || _effectName.Length == 0 || _fullMark.Transform.Find(_effectName) != null)
                return;

            var template = Const.IsPCRelease ? "EF_ui_mercenaryjihuo_group" : FullFuryEffect;
            ResourceLoader.Instance?.LoadTemplateAsync($"Assets/Res/L_Effects/Templates/UI/{template}.template", effect =>
            {
                // The mark may have been destroyed while the template was loading; the loaded
                // object would then have no parent, so it is destroyed.
                if (effect == null || !_fullMark.IsAlive())
                {
                    DestroyNow(effect);
                    return;
                }
                effect.Name = _effectName;
                effect.Transform.SetParent(_fullMark.Transform);
                CommonTool.NormalizeTransform(effect.Transform);
            });
        }

        private SceneObject? Child(string name) => UIHelper.FindChild(ItemRoot, name);

        private void Subscribe()
        {
            _events.AddForSlots(OnSkillUpdate, ClientEvent.SKILL_KEY_POS_SET, ClientEvent.SKILL_KEY_CONFIG_CHOOSED);
            _events.Add(OnLuaMercenaryInsUpdate, ClientEvent.CE_OPEN_COPY_MERCENARY_INS_INFO_UPDATE);
            _events.Add(OnNetReconnect, ClientEvent.CE_NET_RECONNECT);
            _events.Add(OnLevelChange, ClientEvent.CE_ACTOR_LEVEL_UPDATE);
        }

        private void TakeSkill(uint skill)
        {
            SkillImg?.GetComponent<GreyMaterialComponent>()?.IsGrey = false;
            _entry = Fight.Catalogue?.GetOneAllSkillInfo_byActiveSkillId(skill);
            _row = Fight.SkillRow(skill);
            // Overrides the visibility set by OnSkillUpdate: a skill without a catalogue entry or
            // a row hides the button, while an empty slot stays visible so that it can be clicked.
            SetObjectActive(ItemRoot, skill == 0 || (_entry != null && _row != null));
            if (SkillImg != null && _entry != null && _sprites?.LoadSprite(_entry.Icon) is { } sprite)
                (SkillImg.Sprite, SkillImg.Color) = (sprite, Color.White);
        }

        /// <summary>Opens the description while the finger stays down; false in the frame in which the press is lost.</summary>
        private bool KeepPress()
        {
            if (!_isPressed)
                return true;
            if (!CanCast || !UIInputEvent.TouchedUI(UIInputEvent.AnyFinger))
                return _isPressed = false;

            // A press at 10.0 gives a limit of 10.2. Up to then the flag stays set; the first
            // update after it clears the flag and opens the description.
            _isPressed = Application.Clock.Time <= _describeAt;
            if (!_isPressed && _entry != null)
                SkillDescription.Show(_entry, Vector3.Zero, Vector2.Zero, null, null, SuperNova);
            return true;
        }

        private void ShowFury(bool hasSkill)
        {
            if (_row == null)
            {
                _furyBar?.FillAmount = 0;
                return;
            }

            var isFull = hasSkill && Fury >= _row.CostFury;
            // With 30 fury and a cost of 120 the bar shows 0.25. The cast to float comes before
            // the division, which would otherwise drop the fraction. A cost of 0 counts as full
            // above, so it is not used as a divisor.
            _furyBar?.FillAmount = isFull ? 1 : hasSkill ? (float)Fury / _row.CostFury : 0;
            if (isFull && !_hasAskedForEffect)
            {
                _hasAskedForEffect = true;
                LoadEffect();
            }
            SetObjectActive(_fullMark, isFull);
        }

        private void Cast()
        {
            // The first obstacle found ends the attempt, so a skill that is cooling down and also
            // lacks fury reports only the cooldown.
            if (GetSkill(SkillId)?.IsInCD() == true)
                UINotice.Tip("SKILL_IN_CD");
            else if (Fight.LocalPlayer == null || RefusesInSafeArea())
                return;
            else if (Fight.IsInOtherShape)
                UINotice.Tip("MERCENARY_SKILL_CANT_RELES");
            else if (Fury < _row?.CostFury)
                UINotice.Tip("FURY_CANNOT_USE");
            else if (_row != null)
                ClientEventMgr.FireWith(ClientEvent.CE_TRIGGER_SKILL_CLICK_BUTTON, _row.Id);
        }
    }
}
