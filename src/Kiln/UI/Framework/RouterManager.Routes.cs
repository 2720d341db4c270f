/*
 * Maps system ids to methods that take the caller's arguments and report whether the request was
 * handled. BuiltInRoutes gives the table, and the methods behind it mostly follow one pattern:
 * check the system, then open its window, with a parameter if the window serves several systems.
 * Routes that need more decisions have their methods in the other part of the class but are listed
 * in the same table. A new system needs a method of the same signature and an entry in the table.
 */
using static zr.GameConst;

namespace zr;

/// <summary>The built-in routes to the game's systems. Code and scripts also call them directly.</summary>
public partial class RouterManager
{
    private const string InstanceHall = "UIInstanceHallWindow";
    private const string Guild = "UIGuildWindow";

    /// <summary>
    /// The pattern of most routes: if the check fails, the right side of &amp;&amp; is not
    /// evaluated, so no window opens and the result is false; otherwise the result is that of Open.
    /// The caller's args are dropped unless a route passes them on.
    /// </summary>
    public bool GoToSkillWnd(object?[] args) => IsReady(SYS_OPEN_SKILL) && Open("UISkillWindow");
    public bool GoToEquipStrength(object?[] args) => IsReady(SYS_OPEN_STRENGTH) && Open("UIEquipmentWindow", "Strength");
    /// <summary>
    /// Washing and suits open the same window as strengthening, so both checks also name the
    /// strengthening id. The text given to Open tells the window which of the three was asked for.
    /// </summary>
    public bool GoToEquipBaptize(object?[] args) => IsReady(SYS_OPEN_BAPTIZE, SYS_OPEN_STRENGTH) && Open("UIEquipmentWindow", "Wash");
    public bool GoToEquipSuit(object?[] args) => IsReady(SYS_OPEN_SUIT, SYS_OPEN_STRENGTH) && Open("UIEquipmentWindow", "SetEquip");
    public bool GoToEquipSuitRefine(object?[] args) => true;
    /// <summary>
    /// Hands the caller's args on to the window unchanged, as the routes for souls, ranks, map, bag
    /// and server activities also do. Their content is not checked here.
    /// </summary>
    public bool GoToGuildWnd(object?[] args) => IsReady(SYS_OPEN_GUILD) && Open(Guild, args);
    public bool GotoPetWnd(object?[] args) => IsReady(SYS_OPEN_PET) && Open("UIPetWindow");
    public bool GotoSoulWnd(object?[] args) => IsReady(SYS_OPEN_SOUL) && Open("UISpiritRunesWindow", args);
    /// <summary>
    /// Opens without asking whether a system is ready; GoToChatWindow does the same.
    /// </summary>
    public bool GotoSettingWnd(object?[] args) => Open("UISettingMainWindow");
    /// <summary>
    /// Goes through IsReadyNow, as do GotoWorshipMeeting and GotoGuildFire, where the other routes
    /// use IsReady. Keep the difference when copying a line.
    /// </summary>
    public bool GotoDeadSpace(object?[] args) => IsReadyNow(SYS_OPEN_DEAD_SPACE) && Open("UIDeadSpaceEnterWindow");
    public bool GotoRank(object?[] args) => IsReady(SYS_OPEN_RANK) && Open("UIRankListWindow", args);
    public bool GotoTreasure(object?[] args) => IsReady(SYS_OPEN_TREASURE) && Open("UITreasureWindow");
    /// <summary>
    /// Passes args on only if there is exactly one; with none, or with two or more, the window
    /// opens without parameters. Since the length is read, args must not be null once the system is
    /// ready.
    /// </summary>
    public bool GotoPlayIngWnd(object?[] args) => IsReady(SYS_OPEN_PLAYING) && Open("UIPlayBookWindow", args.Length == 1 ? args : []);
    public bool GotoWelfareWnd(object?[] args) => IsReady(SYS_OPEN_WELFARE) && Open("UIWelfareWindow");
    public bool GotoMapWnd(object?[] args) => IsReady(SYS_OPEN_MAP) && Open("UIMapWindow", args);
    public bool GoToBagWnd(object?[] args) => IsReady(SYS_OPEN_BAG) && Open("UIBagWindow", args);
    /// <summary>
    /// Guild features share one window and are told apart by a text, so these texts must match what
    /// the guild window expects.
    /// </summary>
    public bool GotoGuildBoss(object?[] args) => IsReady(SYS_OPEN_GUILD_BOSS) && Open(Guild, "GUILD_BOSS");
    /// <summary>
    /// Several instances share the hall window, and each route passes its own system id to say
    /// which one is meant. GotoInstanceHall passes none.
    /// </summary>
    public bool GotoTrialBoss(object?[] args) => IsReady(SYS_OPEN_TRIAL_BOSS) && Open(InstanceHall, SYS_OPEN_TRIAL_BOSS);
    public bool GotoCorsair(object?[] args) => IsReady(SYS_OPEN_CORSAIR) && Open(InstanceHall, SYS_OPEN_CORSAIR);
    public bool GotoFairyValley(object?[] args) => IsReady(SYS_OPEN_FAIRY_VALLEY) && Open(InstanceHall, SYS_OPEN_FAIRY_VALLEY);
    public bool GotoWorshipMeeting(object?[] args) => IsReadyNow(SYS_OPEN_WORSHIP_MEETING) && Open("UIWorshipMeetingEnterWindow");
    public bool GotoForgottenTomb(object?[] args) => IsReady(SYS_OPEN_FORGOTTEN_TOMB) && Open(InstanceHall, SYS_OPEN_FORGOTTEN_TOMB);
    /// <summary>
    /// The window opened is the treasure window; the second name is only a parameter for it.
    /// </summary>
    public bool GotoOpenSouthLand(object?[] args) => IsReady(SYS_OPEN_SOUTH_LAND) && Open("UITreasureWindow", "UISouthLandWindow");
    public bool GotoSecretDefend(object?[] args) => IsReady(SYS_OPEN_SECRET_DEFEND) && Open(InstanceHall, SYS_OPEN_SECRET_DEFEND);
    public bool GotoGuildLeague(object?[] args) => IsReady(SYS_OPEN_LEAGUE) && Open(Guild, "GUILD_LEAGUE");
    public bool GotoGuildLeaguePrime(object?[] args) => IsReady(SYS_OPEN_LEAGUE_PRIME) && Open("UIGuildLeaguePrimeGuildWindow");
    public bool GoToFriendsWnd(object?[] args) => IsReady(SYS_OPEN_FRIEND) && Open("UIFriendSystemWindow", "Friend");
    /// <summary>
    /// Opens the task window without a page, whereas the bounty and guild routes pass a page number
    /// to it.
    /// </summary>
    public bool GotoQuest(object?[] args) => IsReady(SYS_OPEN_QUEST) && Open(TaskWindow);
    public bool GotoOpenTargetSys(object?[] args) => IsReady(SYS_OPEN_TARGET) && Open("UITargetWindow");
    public bool GotoSevenGift(object?[] args) => IsReady(SYS_OPEN_SEVEN_GIFT) && Open("UISevenDayGiftWindow");
    public bool GotoEquipCompose(object?[] args) => IsReady(SYS_OPEN_EQUIP_COMPOSE) && Open("UIGoodsComposeWindow", "equip");
    public bool GotoCloudBuy(object?[] args) => IsReady(SYS_OPEN_CHOSEN_BUY) && Open("UICloudBuyWindow");
    public bool GotoOpenServerAct(object?[] args) => IsReady(SYS_OPEN_OPEN_SERVER_ACT) && Open("UIOpenServerActWindow", args);
    public bool GotoWingInstance(object?[] args) => IsReady(SYS_OPEN_WING_INSTANCE) && Open(InstanceHall, SYS_OPEN_WING_INSTANCE);
    public bool GotoBattleHall(object?[] args) => IsReady(SYS_OPEN_BATTLE_HALL) && Open("UIBattleHallWindow");
    public bool GotoExchangeMall(object?[] args) => IsReady(SYS_OPEN_EXCHANGE_MALL) && Open("UIExchangeMallWindow");
    /// <summary>
    /// Equipment and soul exchange open the same window as GotoExchangeMall, but add their system
    /// id as a parameter. Each is still checked under its own id, so one can be closed while the
    /// others are open.
    /// </summary>
    public bool GotoEquipExchange(object?[] args) => IsReady(SYS_OPEN_EQUIP_EXCHANGE) && Open("UIExchangeMallWindow", SYS_OPEN_EQUIP_EXCHANGE);
    public bool GotoSoulExchange(object?[] args) => IsReady(SYS_OPEN_SOUL_EXCHANGE) && Open("UIExchangeMallWindow", SYS_OPEN_SOUL_EXCHANGE);
    public bool GotoInstanceHall(object?[] args) => IsReady(SYS_OPEN_INSTANCE_HALL) && Open(InstanceHall);
    public bool GotoOfferReward(object?[] args) => IsReady(SYS_OPEN_GUILD_BOUNTY) && Open(Guild, "GUILD_OFFER_REWARD");
    public bool GotoTreasureHome(object?[] args) => IsReady(SYS_OPEN_TREASURE_HOME) && Open("UITreasureHouseWindow");
    public bool GoToChatWindow(object?[] args) => Open("UIChatWindow");

    /// <summary>Only checks whether mail is available; scripts then open the letters themselves.</summary>
    public bool GoToMailWnd(object?[] args) => IsReady(SYS_OPEN_MAIL);

    /// <summary>Unlike most systems, the Dragon Forest needs no patch.</summary>
    public bool GotoOpenDragonForest(object?[] args) =>
        SysConfigManager.Instance.CheckSysHasOpened(SYS_OPEN_DRAGON_FOREST, true) && Open("UIDragonForestEnterWindow");

    /// <summary>Checks the arena's opening hours last.</summary>
    public bool GotoArena(object?[] args) =>
        IsReady(SYS_OPEN_ARENA) && ActivityHelper.IsActivityOpen(SYS_OPEN_ARENA, true) && Open("UIArenaMainWindow");

    /// <summary>
    /// Builds a new dictionary at each call, with delegates bound to this instance. Entries are set
    /// through the indexer, so a repeated id does not throw: the later entry silently replaces the
    /// earlier one. Three league ids lead to GotoGuildLeague, which tests SYS_OPEN_LEAGUE whichever
    /// of them was asked for, because a route is not told the id it was found under.
    /// </summary>
    private Dictionary<uint, OpenSysWindowDelegate> BuiltInRoutes() => new()
    {
        [SYS_OPEN_SKILL] = GoToSkillWnd,
        [SYS_OPEN_STRENGTH] = GoToEquipStrength,
        [SYS_OPEN_BAPTIZE] = GoToEquipBaptize,
        [SYS_OPEN_SUIT] = GoToEquipSuit,
        [SYS_OPEN_GUILD] = GoToGuildWnd,
        [SYS_OPEN_PET] = GotoPetWnd,
        [SYS_OPEN_SOUL] = GotoSoulWnd,
        [SYS_OPEN_SETTING] = GotoSettingWnd,
        [SYS_OPEN_DEAD_SPACE] = GotoDeadSpace,
        [SYS_OPEN_SOUL_TOWN] = GotoSoulTownWnd,
        [SYS_OPEN_REC_SG] = GotoBountyTask,
        [SYS_OPEN_RANK] = GotoRank,
        [SYS_OPEN_TREASURE] = GotoTreasure,
        [SYS_OPEN_SHOP] = GotoShopWnd,
        [SYS_OPEN_PLAYING] = GotoPlayIngWnd,
        [SYS_OPEN_WELFARE] = GotoWelfareWnd,
        [SYS_OPEN_MAP] = GotoMapWnd,
        [SYS_OPEN_BAG] = GoToBagWnd,
        [SYS_OPEN_GUILD_BOSS] = GotoGuildBoss,
        [SYS_OPEN_QUEST_GUILD] = GotoGuildTask,
        [SYS_OPEN_TRIAL_BOSS] = GotoTrialBoss,
        [SYS_OPEN_CORSAIR] = GotoCorsair,
        [SYS_OPEN_FAIRY_VALLEY] = GotoFairyValley,
        [SYS_OPEN_WORSHIP_MEETING] = GotoWorshipMeeting,
        [SYS_OPEN_FORGOTTEN_TOMB] = GotoForgottenTomb,
        [SYS_OPEN_SOUTH_LAND] = GotoOpenSouthLand,
        [SYS_OPEN_DRAGON_FOREST] = GotoOpenDragonForest,
        [SYS_OPEN_SECRET_DEFEND] = GotoSecretDefend,
        [SYS_OPEN_GUILD_FIRE] = GotoGuildFire,
        [SYS_OPEN_LEAGUE_READY] = GotoGuildLeague,
        [SYS_OPEN_LEAGUE_QUALIFY] = GotoGuildLeague,
        [SYS_OPEN_LEAGUE] = GotoGuildLeague,
        [SYS_OPEN_LEAGUE_PRIME] = GotoGuildLeaguePrime,
        [SYS_OPEN_MAIL] = GoToMailWnd,
        [SYS_OPEN_FRIEND] = GoToFriendsWnd,
        [SYS_OPEN_QUEST] = GotoQuest,
        [SYS_OPEN_TRANSFER] = GotoTransfer,
        [SYS_OPEN_TARGET] = GotoOpenTargetSys,
        [SYS_OPEN_ARENA] = GotoArena,
        [SYS_OPEN_SEVEN_GIFT] = GotoSevenGift,
        [SYS_OPEN_EQUIP_COMPOSE] = GotoEquipCompose,
        [SYS_OPEN_CHOSEN_BUY] = GotoCloudBuy,
        [SYS_OPEN_OPEN_SERVER_ACT] = GotoOpenServerAct,
        [SYS_OPEN_WING_INSTANCE] = GotoWingInstance,
        [SYS_OPEN_BATTLE_HALL] = GotoBattleHall,
        [SYS_OPEN_EXCHANGE_MALL] = GotoExchangeMall,
        [SYS_OPEN_EQUIP_EXCHANGE] = GotoEquipExchange,
        [SYS_OPEN_SOUL_EXCHANGE] = GotoSoulExchange,
        [SYS_OPEN_INSTANCE_HALL] = GotoInstanceHall,
        [SYS_OPEN_LEAGUE_PRE_SHOW] = GotoGuildLeaguePreview,
        [SYS_OPEN_GUILD_BOUNTY] = GotoOfferReward,
        [SYS_OPEN_TREASURE_HOME] = GotoTreasureHome,
    };
}
