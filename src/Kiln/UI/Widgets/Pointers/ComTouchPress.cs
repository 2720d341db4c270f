using Hearth;

/// <summary>Reports a held press repeatedly, slowly at first and then fast, and its release once. Times are in milliseconds.</summary>
[ScriptVisible]
public class ComTouchPress : Behaviour, IPointerDownHandler, IPointerUpHandler
{
    /// <param name="isHeld">True while the press lasts, false for the release.</param>
    public delegate void OnPress(object isHeld);

    /// <summary>Kept for the scripts.</summary>
    [Stored] public bool SupportPressDown;

    public OnPress? CallBack;

    /// <summary>Kept for the caller.</summary>
    public object? ParmasObj;

    /// <summary>Whether a slow phase comes before the fast one.</summary>
    [Stored] public bool isSupportAddSpeed = true;

    // Duration and interval of the fast phase.
    [Stored] public float AddSpeedTotal = 50;
    [Stored] public float AddSpeedDetal = 50;

    // Duration and interval of the slow phase.
    [Stored] public float PressDownTotal = 500;
    [Stored] public float PressDownDetal = 200;

    private Utils.Timer? _timer;

    /// <summary>Raised only while the press lasts, not for the release.</summary>
    public event OnPress? onPressCallBack;

    public void Init(OnPress? callback, object? obj) => (CallBack, ParmasObj) = (callback, obj);

    public void OnPointerDown(PointerEvent pointer)
    {
        if (isSupportAddSpeed)
            Run(new Utils.Timer(PressDownTotal, false, PressDownDetal, OnSlowTick));
        else
            BeginFastPhase();
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        Run(null);
        CallBack?.Invoke(false);
    }

    protected override void OnDisabled() => Run(null);

    private void OnSlowTick(float remaining)
    {
        if (remaining > 0)
            ReportHeld();
        else
            BeginFastPhase();
    }

    private void BeginFastPhase() => Run(new Utils.Timer(AddSpeedTotal, true, AddSpeedDetal, _ => ReportHeld()));

    private void Run(Utils.Timer? timer)
    {
        _timer?.Destroy();
        _timer = timer;
    }

    private void ReportHeld()
    {
        CallBack?.Invoke(true);
        onPressCallBack?.Invoke(true);
    }
}
