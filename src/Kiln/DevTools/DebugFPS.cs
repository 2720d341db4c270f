using Hearth;

/// <summary>Counts frames; what is derived from it decides when to look.</summary>
public partial class DebugFPS : Behaviour
{
    private const float UsualWaitTime = 0.5f;

    /// <summary>The rate stands on the screen.</summary>
    public bool DrawFPS;

    /// <summary>Seconds of one measurement.</summary>
    public float FPSUpdateWaitTime;

    protected int mFPS;
    protected int mFrameCount;

    /// <summary>Of the last measurement.</summary>
    protected float mLastTime;

    protected override void OnCreated()
    {
        DrawFPS = true;
        if (FPSUpdateWaitTime == 0)
            FPSUpdateWaitTime = UsualWaitTime;
    }

    protected override void OnStart() => mLastTime = Application.Clock.RealTime;
}
