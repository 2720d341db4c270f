using Hearth;
using Kiln;

/// <summary>Counts frames and shows their rate; what is derived from it counts in its own way.</summary>
public class DebugFPS : Behaviour
{
    private const float UsualWaitTime = 0.5f;
    private const int SmoothAbove = 27, BearableAbove = 24;

    /// <summary>The rate stands on the screen.</summary>
    public bool DrawFPS;

    /// <summary>Seconds of one measurement.</summary>
    public float FPSUpdateWaitTime;

    protected int mFPS;
    protected int mFrameCount;

    /// <summary>Of the last measurement.</summary>
    protected float mLastTime;

    /// <summary>As last measured.</summary>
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
