using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using SafeCoroutine;
using static zr.DBSysConfig;

namespace zr.ui.wui;

/// <summary>The ceremony of a new system: a panel announces it, and after a tap or a while its button flies to its place.</summary>
public partial class UIMainMapSysOpenBehaviour
{
    /// <summary>In seconds, as are all durations of the ceremony.</summary>
    public const float SYS_OPEN_BTN_FLY_DURATION = 1.5f;
    public const float SYS_OPEN_BTN_TR_DURATION = 0.3f;
    public const float SYS_OPEN_BTN_LB_DURATION = 0.4f;
    public const float SYS_OPEN_BTN_RIGHT_DURATION = 0.3f;
    public const float SYS_OPEN_BTN_FLY_END_DURATION = 0.5f;
    public const float SYS_WAIT_DURATION = 10;

    /// <summary>Share of the flight after which the other buttons make room.</summary>
    private const float MakeRoomAt = 0.85f;
    private const string PanelClip = "UISpecSysOpenWindow_C";
    private const string EffectName = "EF_ui_qiannengjihuo_group";

    private Transform? _panel;
    private Transform? _backdrop;
    private Image? _veil;
    private CameraCurveShake? _shake;
    private Transform? _effectPlace;
    private bool _hasAskedForEffect;
    private Utils.Timer? _tapWait;
    private SysConfig? _announced;
    private Coroutine? _run;
    private bool _holdsGuide;

    /// <summary>The next announcement waits until no window covers the main display.</summary>
    private bool _waitsForWindows;

    /// <summary>Whether a system is being announced or flown in.</summary>
    public bool IsSysOpenPlaying { get; private set; }

    /// <summary>Whether the panel that announces a system covers the main display.</summary>
    internal bool IsAnnouncing => _panel is { SceneObject.ActiveInHierarchy: true };

    /// <summary>Announces the first waiting system if it and the screen are ready. A system without a ceremony opens at once.</summary>
    public void TryToStartToPlayWaitingBtn()
    {
        if (_run is not null || !Systems.IsWaiting() || TimelineManager.Instance.IsPlaying() || IsOnBattlefield)
            return;
        _waitsForWindows = IsCovered;
        if (_waitsForWindows)
            return;
        var waiting = Systems.GetAllWaitingSysList();
        waiting.Sort();
        var system = waiting[0];
        if (!system.NeedAnim || system.MainMapSysBtnId == NoButtonId)
        {
            Systems.OpenSys(system, true);
            if (Systems.IsWaiting())
                OnClickSysOpenBtn();
            return;
        }
        if (!_hasAskedForEffect)
            LoadEffect();
        _hasAskedForEffect = true;
        if (!system.IsWaitingSystem || system.IsWaitFinished)
            Announce(system);
    }

    public override void UpdateBehaviour()
    {
        if (!_waitsForWindows || IsCovered)
            return;
        _waitsForWindows = false;
        TryToStartToPlayWaitingBtn();
    }

    /// <summary>Flies in the buttons of the waiting systems.</summary>
    public void OnClickSysOpenBtn() => _run ??= CoroutineManager.StartCoroutine(PlayOpenSysAnimRoutine());

    /// <summary>Flies in the buttons of the waiting systems one by one. If a cut-scene begins, the remaining systems keep waiting.</summary>
    public IEnumerator PlayOpenSysAnimRoutine()
    {
        yield return new SafeWaitForSeconds(0);
        HoldGuide(true);
        var leavesTaskAlone = false;
        while (Systems.IsWaiting() && !TimelineManager.Instance.IsPlaying())
        {
            var system = Systems.GetAllWaitingSysList()[0];
            var isShown = system.NeedAnim && !Systems.SkipSysOpen;
            leavesTaskAlone |= isShown && system.NotRunMainTaskAfterOpenAni;
            if (isShown && GetConfingBtn(system) is { } button)
            {
                foreach (var seconds in FlyIn(system, button))
                {
                    yield return new SafeWaitForSeconds(seconds);
                    // The button has landed, or the server has closed its system on the way.
                    if (!Systems.GetAllWaitingSysList().Contains(system))
                        break;
                }
                // Closed after the others had made room: if another system owns the button, nothing else takes the room back.
                if (button.CurrentState == UISysConfigBtn.SysState.OpenHideBtn)
                    Switch(system, false);
                ClosePanel();
                continue;
            }
            ClosePanel();
            Systems.OpenSys(system, true);
        }
        ClosePanel();
        HoldGuide(false);
        (_run, IsSysOpenPlaying) = (null, false);
        if (TimelineManager.Instance.IsPlaying())
            _tapWait?.Destroy();
        else
            ClientEventMgr.Fire(ClientEvent.CE_SYS_OPEN_ANIM_END, leavesTaskAlone ? new CEventBaseArgs(true) : null);
    }

    /// <summary>Shows a system on the panel.</summary>
    public void SetWaitSysBtn(SysConfig system, bool playAnimation)
    {
        var flyer = AreaOf(system.Pos).Flyer;
        _panel.SetShown(true);
        flyer.SetShown(true);
        _backdrop.FindPart<Label>("SysBtnText")?.Text = system.BtnText;
        if (playAnimation)
            Window?.FindChild<ClipAnimation>("SysOpenBg")?.Play(PanelClip);
        _backdrop.FindPart<Label>("SysDescText")?.Text = system.Desc;
        _backdrop.FindPart("SysDescPanel").SetShown(system.Desc.Length > 0);
        _backdrop.FindPart("SysDescBg").SetShown(system.Desc.Length > 0);
        _shake?.Enabled = true;
        flyer.FindPart<Image>("SysIcon").SetPicture(Window?.LoadSprite(system.BtnSprite));
    }

    public void ResetWaitSysBtn(byte position) => AreaOf((ESysBtnPos)position).ResetFlyer();

    public void ResetAllWaitSysBtns()
    {
        foreach (var area in _areas.Values)
            area.ResetFlyer();
    }

    /// <summary>Where a button will be once it is open, from its parent's upper left corner.</summary>
    public Vector3 GetWillOpenPosition(SysConfig system, UISysConfigBtn button)
    {
        if (GetBtnRoot(system) is { } parent)
            return new Vector3(_areas[system.Pos].FuturePlace(button, system.SubPos, parent), 0);
        GameDebug.LogError("[GetOpenPosition]Position is invaild");
        return Vector3.Zero;
    }

    /// <summary>Puts the glow behind the new system's picture, once.</summary>
    public void LoadEffect()
    {
        if (!_effectPlace.IsAlive() || _effectPlace.Find(EffectName) is not null)
            return;
        ResourceLoader.Instance?.LoadTemplateAsync($"Assets/Res/L_Effects/Templates/UI/{EffectName}.template", effect =>
        {
            if (effect is null || Window is null || !_effectPlace.IsAlive())
            {
                EngineObject.DestroyNow(effect);
                return;
            }
            effect.Name = EffectName;
            effect.Transform.SetParent(_effectPlace);
            effect.Transform.LocalPosition = Vector3.Zero;
            effect.Transform.LocalScale = Vector3.One;
        });
    }

    /// <summary>Announcements wait until the battlefield is left.</summary>
    public void OnFinishSwitchScene(CEventBaseArgs? args)
    {
        if (IsOnBattlefield)
        {
            _tapWait?.Destroy();
            _panel.SetShown(false);
        }
        else if (InstanceManager.Instance.PreInstanceSubType == GameConst.WAR_SUBTYPE_BATTLE_FIELD)
        {
            TryToStartToPlayWaitingBtn();
        }
    }

    /// <summary>A system that closes while it is announced gives way to the next one.</summary>
    private void OnSysClose(CEventBaseArgs? args)
    {
        if (_run is not null || !IsSysOpenPlaying || args?.arg != _announced)
            return;
        StopCeremony();
        if (Systems.IsWaiting())
            TryToStartToPlayWaitingBtn();
        else
            ClientEventMgr.Fire(ClientEvent.CE_SYS_OPEN_ANIM_END);
    }

    private static bool IsCovered => UIManager.Instance.IsOpeningSysWinExceptMainmapWin();

    private static bool IsOnBattlefield => InstanceManager.Instance.InstanceInfo?.mWarSubType == GameConst.WAR_SUBTYPE_BATTLE_FIELD;

    private SysButtonArea AreaOf(ESysBtnPos pos) => _areas.GetValueOrDefault(pos) ?? _areas[ESysBtnPos.SYS_LBBTN_POS];

    private void FindCeremonyParts()
    {
        _panel = Window?.mUIObject.FindPart("SysPanel");
        _backdrop = _panel.FindPart("BgPanel");
        _veil = _panel.FindPart<Image>("WaitMask");
        _shake = _backdrop.FindPart<CameraCurveShake>("ShakePanel");
        _effectPlace = Window?.mUIObject.FindPart("EffectPanel");
        _panel.SetShown(false);
        _panel?.GetComponent<Button>()?.Clicked.Add(OnClickSysOpenBtn);
    }

    private void Announce(SysConfig system)
    {
        const float Wait = SYS_WAIT_DURATION * 1000;
        ClientEventMgr.FireWith(ClientEvent.CE_SYS_OPEN_ANIM_START, system.Id);
        ResetAllWaitSysBtns();
        SetWaitSysBtn(system, true);
        AreaOf(system.Pos).FlyerText.SetShown(false);
        _announced = system;
        IsSysOpenPlaying = true;
        _tapWait?.Destroy();
        _tapWait = new Utils.Timer(Wait, false, Wait, _ => StartWithoutTap());
    }

    private void StartWithoutTap()
    {
        _waitsForWindows = IsCovered;
        if (!_waitsForWindows)
            OnClickSysOpenBtn();
    }

    /// <summary>Yields the seconds to wait between the steps of the flight.</summary>
    private IEnumerable<float> FlyIn(SysConfig system, UISysConfigBtn button)
    {
        SetWaitSysBtn(system, false);
        IsSysOpenPlaying = true;
        if (_areas.ContainsKey(system.Pos))
            yield return BringAreaIntoView(system.Pos);

        var area = AreaOf(system.Pos);
        TakeOff(area, system, LandingPlaceOf(button));
        yield return MakeRoomAt * SYS_OPEN_BTN_FLY_DURATION;

        if (button.CurrentState == UISysConfigBtn.SysState.NotOpen && !system.InitNeedShow)
            button.SetSysBtnState(UISysConfigBtn.SysState.OpenHideBtn);
        GetBtnRoot(system)?.RebuildLayout();
        yield return (1 - MakeRoomAt) * SYS_OPEN_BTN_FLY_DURATION;

        Systems.OpenSys(system, true);
        area.FlyerText.SetShown(false);
        ClosePanel();
        Open(button);
        yield return SYS_OPEN_BTN_FLY_END_DURATION;
    }

    /// <returns>The seconds this takes.</returns>
    private static float BringAreaIntoView(ESysBtnPos pos)
    {
        var (name, seconds) = pos switch
        {
            ESysBtnPos.SYS_LBBTN_POS => ("LBRect", SYS_OPEN_BTN_LB_DURATION),
            ESysBtnPos.SYS_TRBTN_POS => ("TRRect", SYS_OPEN_BTN_TR_DURATION),
            _ => (null, SYS_OPEN_BTN_RIGHT_DURATION),
        };
        if (name is not null)
            ClientEventMgr.FireWith(ClientEvent.CE_SYS_WAIT_OPEN_SWITCH_ANIMATION, name);
        return seconds;
    }

    /// <summary>Moves a button to where it will stand, and returns the place. If systems share the button, its owner's row decides.</summary>
    private Vector3 LandingPlaceOf(UISysConfigBtn button)
    {
        if (button.Param is [SysConfig owner, ..])
        {
            if (TargetNodeOf(owner) is { } node)
                button.Transform.Position = node.Position;
            else
                button.Transform.Rect?.AnchoredPosition = GetWillOpenPosition(owner, button).AsVector2();
        }
        return button.Transform.Position;
    }

    private void TakeOff(SysButtonArea area, SysConfig system, Vector3 destination)
    {
        area.ResetFlyer();
        ShowBackdrop(false);
        area.Flyer.SetShown(true);
        area.FlyerText.SetShown(true);
        area.FlyerText?.Text = system.BtnText;
        if (area.Flyer.IsAlive())
            TweenPosition.Begin(area.Flyer.SceneObject, SYS_OPEN_BTN_FLY_DURATION, destination, worldSpace: true);
    }

    private void ShowBackdrop(bool isShown)
    {
        _backdrop.SetShown(isShown);
        _veil?.Color = isShown ? Color.White : default;
    }

    /// <summary>Hides the panel, ready for the next system.</summary>
    private void ClosePanel()
    {
        foreach (var area in _areas.Values)
            area.Flyer?.GetComponent<TweenPosition>()?.Enabled = false;
        ResetAllWaitSysBtns();
        _shake?.Enabled = false;
        _panel.SetShown(false);
        ShowBackdrop(true);
    }

    private void StopCeremony()
    {
        _run?.Stop();
        _tapWait?.Destroy();
        (_run, IsSysOpenPlaying) = (null, false);
        HoldGuide(false);
        ClosePanel();
    }

    private void HoldGuide(bool holds)
    {
        if (holds == _holdsGuide)
            return;
        _holdsGuide = holds;
        if (holds)
            GuideManager.Instance.Pause();
        else
            GuideManager.Instance.Resume();
    }
}
