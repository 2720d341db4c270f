using Guide;
using Hearth;

namespace zr.ui.wui;

/// <remarks>Passes the player's input to the step's trigger.</remarks>
public partial class UIGuideWindow
{
    private readonly Subscriptions _stepEvents = new();

    // The step listens to one of these: the copy or the mask, or else the real control.
    private EventTriggerListener? _clickListener;
    private Button? _targetButton;
    private Toggle? _targetToggle;

    public delegate void OnClickDel(SceneObject go);

    /// <summary>What the step does with a click on the copy or the mask.</summary>
    public OnClickDel? OnClickListener { get; set; }

    /// <summary>Counts the press of a button's key as the click on the button, if the step asks for that, or for any click.</summary>
    /// <returns>Whether that was all. Otherwise the key does what it always does.</returns>
    public bool TakeKeyPress(SceneObject button)
    {
        if (_step is null || CurrentGuideObject?.TargetObject != button && _clickListener?.SceneObject != EventMask)
            return false;
        if (_clickListener is null)
        {
            Report(_step);
            return false;
        }
        _clickListener.OnPointerClick(null);
        return true;
    }

    /// <summary>Clicks or presses the real control as the player would, but not its parents.</summary>
    private static void Forward(Step step, SceneObject target)
    {
        var pointer = new PointerEvent();
        if (step.EventType == Step.ClickEvent)
        {
            PointerEvents.Send(target, PointerEventKind.Click, pointer);
            return;
        }
        PointerEvents.Send(target, PointerEventKind.Down, pointer);
        PointerEvents.Send(target, PointerEventKind.Up, pointer);
    }

    private void ListenForClick(SceneObject? clickable, OnClickDel handler)
    {
        OnClickListener = handler;
        _clickListener = EventTriggerListener.GetListener(clickable);
        _clickListener?.onPointerClick += OnClicked;
    }

    private void ListenToRealTarget(SceneObject target, bool clickAny)
    {
        if (clickAny)
            GuideManager.Instance.OnTouched += OnTouchEnded;
        else if ((_targetButton = target.GetComponent<Button>()) is not null)
            _targetButton.Clicked.Add(OnTargetClicked);
        else if ((_targetToggle = target.GetComponent<Toggle>()) is not null)
            _targetToggle.Changed.Add(OnTargetToggled);
    }

    private void StopListening()
    {
        _clickListener?.onPointerClick -= OnClicked;
        _targetButton?.Clicked.Remove(OnTargetClicked);
        _targetToggle?.Changed.Remove(OnTargetToggled);
        GuideManager.Instance.OnTouched -= OnTouchEnded;
        _stepEvents.Clear();
        (OnClickListener, _clickListener, _targetButton, _targetToggle) = (null, null, null, null);
    }

    /// <summary>Notifies the trigger, which finishes and closes the window.</summary>
    private void Report(Step? step)
    {
        if (step?.TargetTrigger is { } trigger)
            trigger.NotifyClick();
        else
            Close();
    }

    private void OnClicked(SceneObject clicked)
    {
        if (_step is not null)
            OnClickListener?.Invoke(clicked);
    }

    private void OnForcedClick(SceneObject clicked)
    {
        if (_step is not { } step || CurrentGuideObject is not { } tracker || clicked != tracker.Clickable)
            return;
        if (!tracker.TargetObject.IsAlive())
        {
            Close();
            return;
        }

        // Without a copy the forwarded click would come back here.
        StopListening();
        Forward(step, tracker.TargetObject);
        ShowHiddenWidget();
        Report(step);
    }

    private void OnTargetClicked()
    {
        if (_step is not null)
            Report(_step);
    }

    private void OnTargetToggled(bool isOn)
    {
        if (isOn)
            OnTargetClicked();
    }

    /// <summary>A touch outside the target means that the player needs no guide.</summary>
    private void OnTouchEnded()
    {
        var guides = GuideManager.Instance;
        if (_step is not { DisplayType: EDisplayType.JoyEffect })
            guides.OnTouched -= OnTouchEnded;
        if (_step is null)
            return;

        if (guides.IsWidgetTouched(CurrentGuideObject?.TargetObject))
            Report(_step);
        else
            guides.SkipCurrentGuide();
    }

    private void OnJoystickUsed(CEventBaseArgs? args)
    {
        _stepEvents.Clear();
        if (_step?.TargetTrigger is { } trigger)
            trigger.MoveJoyStick();
        else
            Close();
    }

    private void OnSkipClicked()
    {
        var guides = GuideManager.Instance;
        ControlServerLogHelper.Instance.PostBrightlineEventGuide(guides.PlayingGuideStep, (uint)GuideReport.Skipped);
        guides.SkipCurrentGuide();
        ShowSkipButton(false);
    }

    /// <summary>Completes the step when its countdown has run out.</summary>
    private void ActForPlayer()
    {
        if (_step is not { TargetTrigger: { } trigger } step)
            return;

        if (trigger.TriggerType == (int)ETriggerType.CLICK_MASK)
            EventTriggerListener.GetListener(EventMask)?.OnPointerClick(null);
        else if (trigger.TriggerType == (int)ETriggerType.USE_JOYSTICK)
            trigger.NotifyClick();
        else if (step.IsForcible)
            EventTriggerListener.GetListener(CurrentGuideObject?.Clickable)?.OnPointerClick(null);
        else if (CurrentGuideObject?.TargetObject is { } target && target.IsAlive())
            Operate(target);
    }

    private void Operate(SceneObject target)
    {
        if (target.GetComponent<Button>() is { } button)
        {
            button.Clicked.Invoke();
            OnTargetClicked();
        }
        else if (target.GetComponent<Toggle>() is { } toggle)
        {
            toggle.IsOn = !toggle.IsOn;
            OnTargetToggled(toggle.IsOn);
        }
    }
}
