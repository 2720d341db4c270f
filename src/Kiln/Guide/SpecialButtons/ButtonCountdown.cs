/*
 * Runs the countdown text of a button: Start replaces a running timer, shows the label and
 * rewrites it at each tick, and when no time is left hides it and runs the caller's action.
 */
using Hearth;
using Timer = Utils.Timer;

/// <summary>The countdown on a system button.</summary>
internal sealed class ButtonCountdown(Label text)
{
    private const float Second = 1000;

    private Timer? _timer;

    /// <summary>Null if the button has no text for it.</summary>
    public static ButtonCountdown? On(Transform button) =>
        button.Find("SysBtn").FindPart<Label>("TimerText") is { } text ? new ButtonCountdown(text) : null;

    public void Start(long seconds, Action atEnd)
    {
        // Otherwise an earlier timer would go on writing to the same label.
        StopTimer();
        text.SetShown(true);
        text.Text = Timer.GetFMTTime2(seconds * Second);
        _timer = new Timer(seconds * Second, false, Second, left =>
        {
            text.Text = left > 0 ? Timer.GetFMTTime2(left) : "";
            if (left > 0)
                return;
            // Comes before atEnd, which may start a new countdown that a later Hide would stop.
            Hide();
            atEnd();
        });
    }

    public void Hide()
    {
        StopTimer();
        text.SetShown(false);
    }

    public void StopTimer() => _timer?.Destroy();
}
