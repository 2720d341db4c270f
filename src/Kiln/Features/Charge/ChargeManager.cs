using Hearth;
using Net;

namespace zr;

/// <summary>What the player has bought for money, and the state of the box whose gold can be collected once a day.</summary>
/// <remarks>A reset keeps purchases and box, since the server sends them again at each login.</remarks>
[ScriptVisible]
public partial class ChargeManager : Singleton<ChargeManager>
{
    /// <summary>Answers of <see cref="GetLimitState"/>.</summary>
    internal const uint BoxAbsent = 0, BoxReady = 1, BoxCollected = 2;

    private const string RedPoint = "13211";
    private const long Day = DateHelper.ONE_DAY_TIME;

    /// <summary>Always 0.</summary>
    public double totalChargeNum, onceChargeNum;

    /// <summary>Whether the window was shown since the last reset.</summary>
    public bool isHaveOpen;

    private List<PkgKvMin> _boughtTimes = [];
    private List<PkgKvMin> _limitTimes = [];

    /// <summary>Server time in seconds at which the box was bought and last collected; 0 for never.</summary>
    private uint _buyTime, _gotTime;

    public ChargeManager()
    {
        Game.Instance.On<S2CPlayerPaymentBought>(OnBought);
        Game.Instance.On<S2CBindGoldBoxInfo>(OnBox);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SYS_CONFIG_INIT, _ => FireRedPoint());
    }

    private static long Now => DateHelper.GetServerTimestamp(Game.Instance.GetServerDateTime());

    /// <summary>The box's days count from the start of the day on which it was bought.</summary>
    private long BoxEnd => StartOfDay(_buyTime) + GameConstHelper.GetUint("GAME_BIND_GOLD_BOX_DAYS") * Day;

    public uint GetBoughtTimes(uint uid) => _boughtTimes.FindLast(count => count.k == uid)?.v ?? 0;

    public uint GetLimitTimes(uint uid) => _limitTimes.FindLast(count => count.k == uid)?.v ?? 0;

    public void Reset() => isHaveOpen = false;

    public void SetOpenState()
    {
        isHaveOpen = true;
        FireRedPoint();
    }

    /// <summary>Always false: players are never urged to pay.</summary>
    public bool GetRedPointState() => false;

    public void FireRedPoint() => ClientEventMgr.FireWith(ClientEvent.CE_NEW_REDPOINT_DISAPPEAR, RedPoint);

    /// <summary>State of the box: 0 never bought or over, 1 can be collected, 2 collected today.</summary>
    public uint GetLimitState()
    {
        if (Now > BoxEnd)
            return BoxAbsent;
        return Now - StartOfDay(_gotTime) <= Day ? BoxCollected : BoxReady;
    }

    /// <summary>Whole days until the box ends.</summary>
    public long GetLimiteLastDay() => (BoxEnd - Now) / Day;

    /// <summary>How often the box can still be collected.</summary>
    public long GetLimitedLeftTime() => GetLimiteLastDay() + (GetLimitState() == BoxReady ? 1 : 0);

    /// <summary>Seconds until one second after the server's next midnight.</summary>
    public long GetTodayFreshTime() => Day + 1 - (long)Game.Instance.GetServerDateTime().TimeOfDay.TotalSeconds;

    /// <summary>Start of the day in the server's time zone.</summary>
    private static long StartOfDay(uint time) => DateHelper.GetServerTimestamp(Game.Instance.Converted.AddSeconds(time).Date);

    private void OnBought(S2CPlayerPaymentBought message)
    {
        (_boughtTimes, _limitTimes) = (message.all_bought, message.limit_bought);
        ClientEventMgr.Fire(ClientEvent.CE_CHARGEINFO_UPDATE);
    }

    private void OnBox(S2CBindGoldBoxInfo message)
    {
        (_buyTime, _gotTime) = (message.buy_time, message.got_time);
        FireRedPoint();
        ClientEventMgr.Fire(ClientEvent.CE_CHARGEINFO_UPDATE);
    }
}
