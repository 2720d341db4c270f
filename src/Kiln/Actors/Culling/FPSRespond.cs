/*
 * Counts frames until the waiting time is over, then scales CullManager's Factor by the measured
 * rate and marks it dirty, so that its next pass sorts with the new limit.
 */
using Hearth;
using zr;

/// <summary>Shows fewer players while the game runs slowly, and more again when it has recovered.</summary>
public class FPSRespond : DebugFPS
{
    private const int SlowBelow = 22, FastFrom = 28;
    private const float Fewer = 0.8f, More = 1.2f;
    private const float LeastFactor = 0.1f;

    protected override void OnStart()
    {
        DrawFPS = false;
        mLastTime = Application.Clock.Time;
    }

    protected override void OnUpdate()
    {
        var now = Application.Clock.Time;
        if (SceneHelp.Instance.IsSwitchingScene || !SceneHelp.Instance.IsPlayingInstance)
        {
            CullManager.Instance.Factor = 1;
            (mFPS, mFrameCount, mLastTime) = (0, 0, now);
            return;
        }

        mFrameCount++;
        if (now < mLastTime + FPSUpdateWaitTime)
            return;
        mFPS = (int)(mFrameCount / (now - mLastTime));
        (mFrameCount, mLastTime) = (0, now);
        Respond(CullManager.Instance);
    }

    private void Respond(CullManager culling)
    {
        // Rates from 22 to 27 leave the factor alone, which damps swings. Two slow readings take 1
        // to 0.64, and a fast one then gives 0.768.
        var change = mFPS < SlowBelow ? Fewer : mFPS >= FastFrom ? More : 1;
        var factor = Math.Clamp(culling.Factor * change, LeastFactor, 1);
        // At either limit the clamp returns the old value, which spares a needless sort.
        if (factor == culling.Factor)
            return;
        culling.Factor = factor;
        culling.SetDirty();
    }
}
