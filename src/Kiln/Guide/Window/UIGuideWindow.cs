using Guide;
using Hearth;
using Timer = Utils.Timer;

namespace zr.ui.wui;

/// <summary>Shows the playing step of a guide over the game. Closing only takes the step away.</summary>
/// <remarks>The input, the tips, and the guide's figure and voice have files of their own.</remarks>
[ScriptVisible]
public partial class UIGuideWindow : UIBaseWindow
{
    /// <summary>In milliseconds. An interval this short calls every frame.</summary>
    private const float TrackingLoop = 1000, TrackingInterval = 10;

    private readonly Subscriptions _events = new();

    /// <summary>Null while the window is idle.</summary>
    private Step? _step;
    private SceneObject? _mask;
    private Button? _skipButton;

    /// <summary>For a forcible joystick step: the window's own mask and that of the main display, which both leave the joystick free.</summary>
    private SceneObject? _stickMask;
    private SceneObject? _displayMask;

    /// <summary>The part of the target that is hidden below its copy.</summary>
    private SceneObject? _hiddenWidget;
    private Timer? _trackingTimer;
    private Timer? _countDownTimer;

    /// <summary>Follows the step's target; null for a step without one.</summary>
    public GuideSceneObject? CurrentGuideObject { get; private set; }

    /// <summary>Catches touches outside the target's copy.</summary>
    public SceneObject? EventMask { get; private set; }

    /// <summary>Parent of the target's copy.</summary>
    public Transform? TargetTmpRoot { get; private set; }

    internal static UIGuideWindow? Shown => UIManager.Instance.GetWindow(nameof(UIGuideWindow)) as UIGuideWindow;

    public override void InitUI()
    {
        base.InitUI();
        (_mask, _stickMask, EventMask) = (FindChild("Mask"), FindChild("CSMask"), FindChild("EventMask"));
        TargetTmpRoot = FindChild("TargetTmpRoot")?.Transform;
        _skipButton = FindChild<Button>("SkipButton");
        FindTipParts();
        FindFigureParts();
        _skipButton?.Clicked.Add(OnSkipClicked);
        _events.Add(_ => _playingVoices.Clear(), ClientEvent.CE_START_SWITCHSCENE);
    }

    /// <summary>A change of map destroys the window; the guide manager opens it again.</summary>
    public override void UnInitUI()
    {
        Close();
        _skipButton?.Clicked.Remove(OnSkipClicked);
        _events.Clear();
        base.UnInitUI();
    }

    /// <summary>Asks for a click on the target. A forcible step lets nothing else be clicked but the skip button.</summary>
    public void GuideClick(Step? step, SceneObject? target)
    {
        if (step is null || !target.IsAlive())
        {
            Close();
            return;
        }

        Begin(step, target);
        if (step.IsForcible)
        {
            CurrentGuideObject!.CopyTargetObj();
            HidePartOf(target, step.HideWidget);
            ListenForClick(CurrentGuideObject.Clickable, OnForcedClick);
        }
        else
        {
            ListenToRealTarget(target, step.ClickAny);
        }
        SetupMask(false);
        Present();
    }

    /// <summary>Asks for a click anywhere.</summary>
    /// <param name="step">The step.</param>
    /// <param name="target">What stays bright; may be null.</param>
    public void GuideClickMask(Step? step, SceneObject? target)
    {
        Begin(step, target);
        ListenForClick(EventMask, _ => Report(_step));
        CurrentGuideObject?.CopyTargetObj();
        if (step is { DisplayType: EDisplayType.Region })
        {
            CurrentGuideObject?.TargetCanbeHit = false;
            if (CurrentGuideObject is null)
                GameDebug.LogError($"GuideClickMask: guide_step {step.StepId} cannot find guide object");
        }
        SetupMask(true);
        Present();
    }

    /// <summary>Asks for a move of the joystick.</summary>
    /// <param name="step">The step.</param>
    /// <param name="target">Not used.</param>
    public void GuideUseJoyStick(Step? step, SceneObject? target)
    {
        Begin(step, null);
        if (step is { IsForcible: false })
        {
            SetupMask(false);
        }
        else
        {
            _displayMask = Manager.GetExistingWindow(GlobalConfig.MainPanel)?.FindChild("CSMask");
            SetShown(false, _mask, EventMask);
            SetShown(true, _stickMask, _displayMask);
        }
        Present();
        _stepEvents.Add(OnJoystickUsed, ClientEvent.CE_USE_JOY_STICK);
    }

    /// <summary>Leaves the window shown and idle.</summary>
    public override void Close()
    {
        ClearStep();
        ClearArrowTips();
        SetShown(false, _mask, EventMask);
        DestroyFigure();
    }

    public void StopGuideStep() => GuideManager.Instance.TryToStopGuideStep(_step);

    public void ResetGuideStep() => GuideManager.Instance.TryToResetGuideStep(_step);

    public void ShowSkipButton(bool isShown) => SetShown(isShown, _skipButton?.SceneObject);

    /// <summary>Makes all graphics on and below the object clear, or opaque.</summary>
    public void HideWidget(SceneObject? widget, bool hide)
    {
        if (!widget.IsAlive())
            return;
        foreach (var graphic in widget.GetComponentsInChildren<Graphic>(includeInactive: true))
            graphic.Color = graphic.Color with { A = hide ? 0 : 1 };
    }

    /// <summary>Closes the window through the window manager, which notifies its listeners.</summary>
    internal static void Dismiss() => UIManager.Instance.CloseWindow(nameof(UIGuideWindow));

    private static void SetShown(bool isShown, params ReadOnlySpan<SceneObject?> parts)
    {
        foreach (var part in parts)
            SceneObjectHelper.SetActive(part, isShown);
    }

    private void Begin(Step? step, SceneObject? target)
    {
        ClearStep();
        _step = step;
        CurrentGuideObject = target.IsAlive() ? new GuideSceneObject(this, target) : null;
    }

    /// <summary>Undoes everything the step did outside this window; the next step may begin without a close in between.</summary>
    private void ClearStep()
    {
        StopListening();
        CurrentGuideObject?.Cleanup();
        SetShown(false, _stickMask, _displayMask);
        ShowHiddenWidget();
        RemoveHole();
        _trackingTimer?.Destroy();
        _countDownTimer?.Destroy();
        (_step, CurrentGuideObject, _displayMask, _trackingTimer, _countDownTimer) = (null, null, null, null, null);
    }

    private void Present()
    {
        UpdateArrowTips();
        CurrentGuideObject?.Update();
        // The first update may already have dropped the step.
        if (_step is null)
            return;

        _trackingTimer = new Timer(TrackingLoop, true, TrackingInterval, _ => CurrentGuideObject?.Update());
        if (_step.CountDown > 0)
            _countDownTimer = GuideTimer.After(_step.CountDown, ActForPlayer);
        PlayVoice(_step.VoiceId);
    }

    /// <param name="force">Blocks all other touches even for a free step.</param>
    private void SetupMask(bool force)
    {
        var blocks = _step is not null && (force || _step.IsForcible);
        SetShown(blocks, EventMask);
        // A region dims the screen by itself.
        SetShown(blocks && _step!.DisplayType != EDisplayType.Region, _mask);
    }

    private void HidePartOf(SceneObject target, string name)
    {
        if (string.IsNullOrEmpty(name))
            return;
        _hiddenWidget = target.Name == name ? target : UIHelper.FindChildInHierarchy(target.Transform, name)?.SceneObject;
        HideWidget(_hiddenWidget, true);
    }

    private void ShowHiddenWidget()
    {
        HideWidget(_hiddenWidget, false);
        _hiddenWidget = null;
    }
}
