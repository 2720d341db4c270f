using Hearth;
using Kiln;

/// <summary>Measures the frame rate and shows it; derived classes measure in their own way.</summary>
public class DebugFPS : Behaviour
{
    private const float UsualWaitTime = 0.5f;
    private const int SmoothAbove = 27, BearableAbove = 24;

    public bool DrawFPS;

    /// <summary>Length of a measurement in seconds.</summary>
    public float FPSUpdateWaitTime;

    protected int mFPS;
    protected int mFrameCount;

    /// <summary>Time of the last measurement.</summary>
    protected float mLastTime;

    /// <summary>The frame rate last measured.</summary>
    public int FPS => mFPS;

    protected override void OnCreated()
    {
        DrawFPS = true;
        if (FPSUpdateWaitTime == 0)
            FPSUpdateWaitTime = UsualWaitTime;
    }

    protected override void OnStart() => (mLastTime, mFrameCount) = (Application.Clock.RealTime, 0);

    protected override void OnUpdate()
    {
        mFrameCount++;
        var now = Application.Clock.RealTime;
        if (now < mLastTime + FPSUpdateWaitTime)
            return;
        mFPS = (int)(mFrameCount / (now - mLastTime));
        (mFrameCount, mLastTime) = (0, now);
    }

    protected override void OnGui(Gui gui)
    {
        if (!DrawFPS)
            return;
        var color = mFPS > SmoothAbove ? DebugColors.Green : mFPS > BearableAbove ? DebugColors.Yellow : DebugColors.Red;
        gui.Label(new Rect(Application.Screen.Width - 100, 10, 80, 20), $"{mFPS}", new GuiStyle(color, TextAnchor.MiddleRight));
    }
}
