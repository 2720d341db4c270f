/*
 * Runs the countdown of one cell between two server times. RestTime stores them and either shows
 * the end at once or subscribes to the server's clock; each tick then goes through OnTimeChanged
 * to Count, which turns the hand and writes the time left. Hand and TimeText are filled only by
 * FindParts, which has to run first, since Count does nothing without them.
 */
using Hearth;

namespace zr.ui;

/// <summary>The stages of unlocking a cell of the bag.</summary>
[ScriptVisible]
public enum LockState
{
    NOStart,
    CDIng,
    CDEnd,
    Open,
}

/// <summary>Base class for the bag's locked cells, whose hand turns once until they can be opened. Times are server seconds.</summary>
[ScriptVisible]
public abstract class LockedCell : Behaviour
{
    private const float FullTurn = 360;

    /// <summary>Kept for the script.</summary>
    public object? mParam;

    private uint _start;
    private uint _end;

    /// <summary>Remains <see cref="LockState.CDIng"/> when the time runs out by itself.</summary>
    public LockState State { get; set; }

    protected bool IsCounting { get; set; }
    protected Transform? Hand { get; private set; }
    protected Label? TimeText { get; private set; }

    private static uint Now => Game.Instance.ServerTime;

    /// <summary>
    /// The second argument is the time at which the countdown ends, not its length.
    /// </summary>
    public virtual void RestTime(uint start_cd, uint cd)
    {
        (_start, _end, IsCounting) = (start_cd, cd, Now < cd);
        State = IsCounting ? LockState.CDIng : LockState.CDEnd;
        if (!IsCounting)
        {
            ShowEnd();
            return;
        }
        TurnHand(AngleLeft());
        Hand?.SceneObject.SetActive(true);
        // Unsubscribing first keeps a repeated call from leaving the handler subscribed twice.
        StopListening();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SERVER_TIME_CHANGED, OnTimeChanged);
    }

    public virtual void SetNoStart()
    {
        SceneObject.SetActive(true);
        Hand?.SceneObject.SetActive(false);
        TimeText?.Text = "";
        State = LockState.NOStart;
    }

    public virtual void Clear() => SetOpen();

    /// <summary>
    /// The subscription stays, but ticks are ignored until RestTime starts a new count.
    /// </summary>
    protected override void OnDisabled() => IsCounting = false;

    protected override void OnDestroyed() => StopListening();

    protected void SetOpen() => (IsCounting, State) = (false, LockState.Open);

    protected void FindParts(Transform node)
    {
        Hand ??= node.Find("CDImage");
        TimeText ??= node.Find("Text")?.GetComponent<Label>();
    }

    protected void StopListening() => ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SERVER_TIME_CHANGED, OnTimeChanged);

    protected virtual void Count()
    {
        if (Hand is null || TimeText is null)
            return;
        // In the end second itself zero is still drawn; the end is shown at the first tick after
        // it.
        if (_end < Now)
        {
            IsCounting = false;
            ShowEnd();
            return;
        }
        TurnHand(AngleLeft());
        TimeText.Text = DateHelper.GetMMSS(_end - Now);
    }

    private void OnTimeChanged(CEventBaseArgs? args)
    {
        if (IsCounting)
            Count();
    }

    /// <summary>
    /// With start 100, end 200 and now 125, a quarter has passed and 270 degrees are left. The cast
    /// to long keeps a clock that is behind the start from wrapping round, and equal times would
    /// divide by zero.
    /// </summary>
    private float AngleLeft() => _end == _start ? 0 : (1 - ((float)((long)Now - _start) / (_end - _start))) * FullTurn;

    private void TurnHand(float degrees) => Hand?.LocalEulerAngles = Hand.LocalEulerAngles with { Z = degrees };

    private void ShowEnd()
    {
        TurnHand(FullTurn);
        if (Hand is null || TimeText is null)
            return;
        Hand.SceneObject.SetActive(false);
        TimeText.Text = TextHelper.GetConstText("BAG_UNLOCK1");
    }
}
