namespace zr;

/// <summary>The ways to all systems. Each is also called by itself, from code and scripts.</summary>
public partial class RouterManager
{
    private const string InstanceHall = "UIInstanceHallWindow";
    private const string Guild = "UIGuildWindow";

    public bool GoToSkillWnd(object?[] args) => IsReady(2) && Open("UISkillWindow");
    public bool GoToEquipStrength(object?[] args) => IsReady(3) && Open("UIEquipmentWindow", "Strength");
    public bool GoToEquipBaptize(object?[] args) => IsReady(4, 3) && Open("UIEquipmentWindow", "Wash");
    public bool GoToEquipSuit(object?[] args) => IsReady(6, 3) && Open("UIEquipmentWindow", "SetEquip");
    public bool GoToEquipSuitRefine(object?[] args) => true;
    public bool GoToGuildWnd(object?[] args) => IsReady(7) && Open(Guild, args);
    public bool GotoPetWnd(object?[] args) => IsReady(10) && Open("UIPetWindow");
    public bool GotoSoulWnd(object?[] args) => IsReady(11) && Open("UISpiritRunesWindow", args);
    public bool GotoSettingWnd(object?[] args) => Open("UISettingMainWindow");
    public bool GotoDeadSpace(object?[] args) => IsReadyNow(20) && Open("UIDeadSpaceEnterWindow");
    public bool GotoRank(object?[] args) => IsReady(23) && Open("UIRankListWindow", args);
    public bool GotoTreasure(object?[] args) => IsReady(24) && Open("UITreasureWindow");
    public bool GotoPlayIngWnd(object?[] args) => IsReady(32) && Open("UIPlayBookWindow", args.Length == 1 ? args : []);
    public bool GotoWelfareWnd(object?[] args) => IsReady(33) && Open("UIWelfareWindow");
    public bool GotoMapWnd(object?[] args) => IsReady(36) && Open("UIMapWindow", args);
    public bool GoToBagWnd(object?[] args) => IsReady(37) && Open("UIBagWindow", args);
    public bool GotoGuildBoss(object?[] args) => IsReady(56) && Open(Guild, "GUILD_BOSS");
    public bool GotoTrialBoss(object?[] args) => IsReady(59) && Open(InstanceHall, (ushort)59);
    public bool GotoCorsair(object?[] args) => IsReady(60) && Open(InstanceHall, (ushort)60);
    public bool GotoFairyValley(object?[] args) => IsReady(61) && Open(InstanceHall, (ushort)61);
    public bool GotoWorshipMeeting(object?[] args) => IsReadyNow(62) && Open("UIWorshipMeetingEnterWindow");
    public bool GotoForgottenTomb(object?[] args) => IsReady(64) && Open(InstanceHall, (ushort)64);
    public bool GotoOpenSouthLand(object?[] args) => IsReady(65) && Open("UITreasureWindow", "UISouthLandWindow");
    public bool GotoSecretDefend(object?[] args) => IsReady(67) && Open(InstanceHall, (ushort)67);
    public bool GotoGuildLeague(object?[] args) => IsReady(72) && Open(Guild, "GUILD_LEAGUE");
    public bool GotoGuildLeaguePrime(object?[] args) => IsReady(73) && Open("UIGuildLeaguePrimeGuildWindow");
    public bool GoToFriendsWnd(object?[] args) => IsReady(101) && Open("UIFriendSystemWindow", "Friend");
    public bool GotoQuest(object?[] args) => IsReady(104) && Open(TaskWindow);
    public bool GotoOpenTargetSys(object?[] args) => IsReady(122) && Open("UITargetWindow");
    public bool GotoSevenGift(object?[] args) => IsReady(124) && Open("UISevenDayGiftWindow");
    public bool GotoEquipCompose(object?[] args) => IsReady(129) && Open("UIGoodsComposeWindow", "equip");
    public bool GotoCloudBuy(object?[] args) => IsReady(135) && Open("UICloudBuyWindow");
    public bool GotoOpenServerAct(object?[] args) => IsReady(145) && Open("UIOpenServerActWindow", args);
    public bool GotoWingInstance(object?[] args) => IsReady(157) && Open(InstanceHall, (ushort)157);
    public bool GotoBattleHall(object?[] args) => IsReady(166) && Open("UIBattleHallWindow");
    public bool GotoExchangeMall(object?[] args) => IsReady(181) && Open("UIExchangeMallWindow");
    public bool GotoEquipExchange(object?[] args) => IsReady(182) && Open("UIExchangeMallWindow", (ushort)182);
    public bool GotoSoulExchange(object?[] args) => IsReady(183) && Open("UIExchangeMallWindow", (ushort)183);
    public bool GotoInstanceHall(object?[] args) => IsReady(226) && Open(InstanceHall);
    public bool GotoOfferReward(object?[] args) => IsReady(508) && Open(Guild, "GUILD_OFFER_REWARD");
    public bool GotoTreasureHome(object?[] args) => IsReady(1004) && Open("UITreasureHouseWindow");
    public bool GoToChatWindow(object?[] args) => Open("UIChatWindow");

    /// <summary>The scripts hear of it and open the letters themselves.</summary>
    public bool GoToMailWnd(object?[] args) => IsReady(100);

    /// <summary>Needs no patch.</summary>
    public bool GotoOpenDragonForest(object?[] args) =>
        SysConfigManager.Instance.CheckSysHasOpened(66, true) && Open("UIDragonForestEnterWindow");

    /// <summary>Its times are looked at last.</summary>
    public bool GotoArena(object?[] args) => IsReady(123) && ActivityHelper.IsActivityOpen(123, true) && Open("UIArenaMainWindow");

    private void AddRoutes()
    {
        foreach (var (system, route) in new (uint, OpenSysWindowDelegate)[]
        {
            (2, GoToSkillWnd), (3, GoToEquipStrength), (4, GoToEquipBaptize), (6, GoToEquipSuit), (7, GoToGuildWnd), (10, GotoPetWnd),
            (11, GotoSoulWnd), (12, GotoSettingWnd), (20, GotoDeadSpace), (21, GotoSoulTownWnd), (22, GotoBountyTask), (23, GotoRank),
            (24, GotoTreasure), (31, GotoShopWnd), (32, GotoPlayIngWnd), (33, GotoWelfareWnd), (36, GotoMapWnd), (37, GoToBagWnd),
            (56, GotoGuildBoss), (58, GotoGuildTask), (59, GotoTrialBoss), (60, GotoCorsair), (61, GotoFairyValley),
            (62, GotoWorshipMeeting), (64, GotoForgottenTomb), (65, GotoOpenSouthLand), (66, GotoOpenDragonForest), (67, GotoSecretDefend),
            (68, GotoGuildFire), (70, GotoGuildLeague), (71, GotoGuildLeague), (72, GotoGuildLeague), (73, GotoGuildLeaguePrime),
            (100, GoToMailWnd), (101, GoToFriendsWnd), (104, GotoQuest), (118, GotoTransfer), (122, GotoOpenTargetSys), (123, GotoArena),
            (124, GotoSevenGift), (129, GotoEquipCompose), (135, GotoCloudBuy), (145, GotoOpenServerAct), (157, GotoWingInstance),
            (166, GotoBattleHall), (181, GotoExchangeMall), (182, GotoEquipExchange), (183, GotoSoulExchange), (226, GotoInstanceHall),
            (232, GotoGuildLeaguePreview), (508, GotoOfferReward), (1004, GotoTreasureHome),
        })
            _routes.Add(system, route);
    }
}
