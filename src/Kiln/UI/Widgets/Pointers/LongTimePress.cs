/*
 * Listens to its object's shared EventTriggerListener: a press starts the routine WaitForHold,
 * which calls onPressLongTime once PressTime has passed, and a release or the component's
 * destruction stops it.
 */
using System.Collections;
using Hearth;
using zr.ui.wui;

/// <summary>Reports when its object has been held for a while, and when it is released.</summary>
[ScriptVisible]
public class LongTimePress : Behaviour
{
    /// <summary>In seconds of game time.</summary>
    [Stored] public float PressTime = 1;
    public Action? onPressLongTime;
    public Action? onUnPress;

    private EventTriggerListener? _listener;
    private Routine? _wait;

    protected override void OnStart()
    {
        _listener = EventTriggerListener.GetListener(SceneObject)!;
        _listener.onPointerDown += OnDown;
        _listener.onPointerUp += OnUp;
    }

    protected override void OnDestroyed()
    {
        StopRoutine(_wait);
        if (_listener is null)
            return;
        _listener.onPointerDown -= OnDown;
        _listener.onPointerUp -= OnUp;
    }

    private void OnDown(SceneObject pressed)
    {
        // A second press without a release in between restarts the wait, so that only one routine
        // runs.
        StopRoutine(_wait);
        _wait = StartRoutine(WaitForHold());
    }

    private void OnUp(SceneObject pressed)
    {
        StopRoutine(_wait);
        _wait = null;
        // Called for each release, whether or not the hold lasted long enough.
        onUnPress?.Invoke();
    }

    private IEnumerator WaitForHold()
    {
        yield return new Hearth.WaitForSeconds(PressTime);
        Log.Detail("onPressLongTime");
        onPressLongTime?.Invoke();
    }
}
