using System.Globalization;
using Hearth;
using zr;

/// <summary>Warns the game when it runs slowly, and reports the frame rate of long stretches of play.</summary>
public class FPSNotice : DebugFPS
{
    /// <summary>Real seconds of play between two reports.</summary>
    public static int UpLoadTimeOffset = TenMinutes;

    /// <summary>Frames a second below which a warning is due.</summary>
    public static int mFpsMinLimit = UsualLimit;

    /// <summary>Game seconds between two warnings.</summary>
    public static int mFpsNoticeIntervalTime = TenMinutes;

    private const int TenMinutes = 600, UsualLimit = 15, NoRateYet = 1000;

    private readonly IBridge _bridge = PQOSManager.getOSBridge();

    /// <summary>Sum and number of the rates in the current stretch of play.</summary>
    private int _sumOfRates;
    private int _rateCount;
    private float _lastReport;
    private float _lastWarning = -1;
    private int _lowestRate = NoRateYet;

    /// <summary>Free memory in bytes, measured at the lowest rate.</summary>
    private float _freeMemory;
    private ulong _measurement = 1;

    static FPSNotice() => Kiln.Singletons.Register(() =>
    {
        UpLoadTimeOffset = mFpsNoticeIntervalTime = TenMinutes;
        mFpsMinLimit = UsualLimit;
    });

    protected override void OnCreated()
    {
        base.OnCreated();
        DrawFPS = false;
        _freeMemory = _bridge.getAvailMemory();
        if (GameConstHelper.GetFloat("FPS_WAIT_TIME") is not 0 and var wait)
            FPSUpdateWaitTime = wait;
        if (GameConstHelper.GetInt("FPS_MIN_LIMIT") is not 0 and var limit)
            mFpsMinLimit = limit;
        if (GameConstHelper.GetInt("FPS_NOTICE_INTERVALTIME") is not 0 and var interval)
            mFpsNoticeIntervalTime = interval;
    }

    protected override void OnUpdate()
    {
        var time = Application.Clock.Time;
        if (Game.Instance.IsSwitchingScene || !SceneHelp.Instance.IsPlayingInstance)
        {
            StandStill(time);
            return;
        }

        mFrameCount++;
        if (time < mLastTime + FPSUpdateWaitTime)
            return;

        mFPS = (int)(mFrameCount / (time - mLastTime));
        mFrameCount = 0;
        mLastTime = time;
        Keep(mFPS);
        ReportLongPlay();
        _bridge.log2OSCmd("TestinExternalLog", string.Create(
            CultureInfo.InvariantCulture, $"TestinLog-Event>>>> ID FPS, Key FPS{_measurement++}, Value {mFPS}"));
        OnFPSUpdate();
    }

    /// <summary>Warns of a low frame rate, so that scripts can offer simpler graphics.</summary>
    public void OnFPSUpdate()
    {
        var time = Application.Clock.Time;
        if (mFPS >= mFpsMinLimit || (_lastWarning >= 0 && time - _lastWarning < mFpsNoticeIntervalTime))
            return;

        _lastWarning = time;
        ClientEventMgr.Instance.PostEvent(ClientEvent.CE_SETTING_LOW_FPS);
    }

    /// <summary>Nothing is measured outside play, and the next stretch of play starts from zero.</summary>
    private void StandStill(float time)
    {
        mFPS = mFrameCount = 0;
        mLastTime = time;
        BeginStretch();
    }

    private void BeginStretch()
    {
        _lastReport = Application.Clock.RealTime;
        _lowestRate = NoRateYet;
        _sumOfRates = _rateCount = 0;
    }

    private void Keep(int rate)
    {
        if (rate < _lowestRate)
        {
            _lowestRate = rate;
            _freeMemory = _bridge.getAvailMemory();
        }

        _sumOfRates += rate;
        _rateCount++;
    }

    private void ReportLongPlay()
    {
        if (Application.Clock.RealTime - _lastReport <= UpLoadTimeOffset)
            return;

        ControlServerLogHelper.Instance.PostBrightlineLowFrameRate(mFPS, _lowestRate, _sumOfRates / _rateCount, (long)_freeMemory);
        BeginStretch();
    }
}
