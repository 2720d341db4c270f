/*
 * Decides from the server's clock whether the guild league's button is open and what its countdown
 * runs to. Init finds the label and subscribes; from then on events lead to UpdateUI, or to
 * ShowEffect for the red point. UpdateUI starts from a hidden countdown, closes the button if
 * there is no league to show, and otherwise leaves the times to FollowSchedule. A countdown that
 * runs out calls UpdateUI again, so the next phase is found without an event. Before Init,
 * UpdateUI only logs an error.
 */
using Hearth;
using zr;

/// <summary>Shows the guild league's button at set hours of a league day, and counts down to the player's next round.</summary>
[ScriptVisible]
public class UIGuildLeagueSysBtn : Behaviour
{
    private const uint PreviewActivity = 232;
    private const uint RedPointKey = 70;
    private const uint OwnGuild = 0;

    private static readonly uint[] _leagueSystems = [70, 71, 72];

    private readonly Subscriptions _events = new();
    private ButtonCountdown? _countdown;

    /// <summary>While the league is only being announced, its button stays hidden.</summary>
    internal static bool IsPreviewOn => ActivityHelper.IsActivityOpen(PreviewActivity, false);

    internal static bool IsLeague(uint sysId) => _leagueSystems.Contains(sysId);

    public void Init()
    {
        _countdown = ButtonCountdown.On(Transform);
        _events.Add(OnGuildLeagueInfoChanged, ClientEvent.CE_GUILD_LEAGUE_INFO_CHANGED);
        _events.Add(OnSysOpen, ClientEvent.CE_SYS_OPEN);
        _events.Add(OnActivityStateChanged, ClientEvent.CE_ACTIVITY_STATE_CHANGED);
        _events.Add(OnShowRedPoint, ClientEvent.CE_NEW_REDPOINT_SHOW);
        _events.Add(OnDisappearRedPoint, ClientEvent.CE_NEW_REDPOINT_DISAPPEAR);
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (_countdown is null)
        {
            GameDebug.LogError("UIGuildLeagueSysBtn UpdateTimerText error!!! Can not find TimerText!!!");
            return;
        }
        _countdown.Hide();
        // One open system of the three is enough to go on.
        if (IsPreviewOn || !_leagueSystems.Any(SysConfigManager.Instance.CheckSysHasOpenIgnoreActivity))
        {
            SetOpen(false);
            return;
        }
        if (_leagueSystems.Any(id => ActivityHelper.GetActivityInfo<bool>(id, "TodayIsOpen")))
            FollowSchedule(_countdown, Game.Instance.ServerTime);
        else
            SetOpen(false);
        // The events tell only of changes, so a red point lit before Init would be missed without
        // this reading.
        ShowEffect(RedPointDataMgr.Instance.GetRedPointVisible(RedPointKey));
    }

    public void ShowEffect(bool isShow) => Transform.Find("SysBtn/Effect_ui_txyg").SetShown(isShow);

    /// <summary>Does nothing: scripts call it, but the schedule alone decides.</summary>
    public void Show(bool isShow)
    {
    }

    public void OnGuildLeagueInfoChanged(CEventBaseArgs? args) => UpdateUI();

    public void OnSysOpen(CEventBaseArgs? args) => UpdateUI();

    public void OnActivityStateChanged(CEventBaseArgs? args)
    {
        if (IsLeague(args.AsId()))
            UpdateUI();
    }

    public void OnShowRedPoint(CEventBaseArgs? args) => FollowRedPoint(args, true);

    public void OnDisappearRedPoint(CEventBaseArgs? args) => FollowRedPoint(args, false);

    protected override void OnDestroyed()
    {
        // Clearing the subscriptions does not stop the timer, which holds a callback to UpdateUI.
        _countdown?.StopTimer();
        _events.Clear();
    }

    private void FollowRedPoint(CEventBaseArgs? args, bool isLit)
    {
        if (args.AsId() == RedPointKey)
            ShowEffect(isLit);
    }

    private void FollowSchedule(ButtonCountdown countdown, long now)
    {
        var league = GuildLeagueManager.Instance;
        var opening = Today("GAME_GUILD_LEAGUE_OPEN_TIME");
        // The constant counts minutes from the opening: with an opening at 20:00 and a value of
        // 30, the second round is at 20:30.
        var secondRound = opening + DateHelper.ONE_MINUTE_TIME * GameConstHelper.GetUint("GAME_GUILD_LEAGUE_ROUND_TWO_AFTER");
        var hasBegun = now >= Today("GAME_GUILD_LEAGUE_START_SHOW_BTN_TIME");
        // The later of the two times closes the button: with a second round at 20:30 and a close
        // time of 20:25, it stays open until 20:30.
        SetOpen(hasBegun && (now < secondRound || now < Today("GAME_GUILD_LEAGUE_CLOSE_TIME")));

        long? target = null;
        // Until the confirm time the opening is the target for everyone; from then until the
        // opening, only for a player whose guild can join.
        if (now < Today("GAME_GUILD_LEAGUE_CONFIRM_TIME") || now < opening && league.CanJoinLeague(OwnGuild))
            target = opening;
        else if (now >= opening && now < secondRound && league.RoundOneIsOver(OwnGuild))
            target = secondRound;
        if (!hasBegun || target is null)
            return;
        // The target can lie in the past if the confirm time is set after the opening: with 20:05
        // and 20:00, a call at 20:02 ends in the error.
        if (now < target)
            countdown.Start(target.Value - now, UpdateUI);
        else
            GameDebug.LogError("Init UIGuildLeagueSysBtn error, end timestamp is early then cur time!!!");
    }

    private void SetOpen(bool isOpen) =>
        GetComponent<UISysConfigBtn>()?.SetSysBtnState(isOpen ? UISysConfigBtn.SysState.Open : UISysConfigBtn.SysState.NotOpen);

    /// <summary>Today's server timestamp for a constant of the form [hour, minute].</summary>
    private static long Today(string constant)
    {
        // Missing parts count as 0, so [20] means 20:00 and an empty list means midnight.
        var time = GameConstHelper.GetUintList(constant);
        var day = Game.Instance.GetServerDateTime().Date;
        return DateHelper.GetServerTimestamp(day.AddHours(time.ElementAtOrDefault(0)).AddMinutes(time.ElementAtOrDefault(1)));
    }
}
