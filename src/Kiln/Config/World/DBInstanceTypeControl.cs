/*
 * Answers questions about what a kind of instance allows, hides or forces. Each public question
 * takes the type and subtype numbers, fetches the record through Get and reads one field, with a
 * fixed answer if there is no record. Get looks up the pair with Find, and Query supplies the row
 * by turning both numbers back into the names that the table uses. The subtype's name comes from
 * DBInstanceType, so that table has to be loaded before rules are looked up. Records stay in
 * memory, because Unload is overridden to keep them.
 */
using Hearth;

namespace zr;

/// <summary>What players may do and see in each kind of instance. All flags of a kind without a row are false.</summary>
[ScriptVisible]
public partial class DBInstanceTypeControl(string fileName, string tableName)
    : KeyedTableResource<(uint Type, uint SubType), DBInstanceTypeControl.InstanceTypeInfo>(fileName, tableName)
{
    public static DBInstanceTypeControl? Instance => DBManager.Instance.GetDB<DBInstanceTypeControl>();

    /// <summary>
    /// Comparing with true turns the null of a missing record into false. The other yes-or-no
    /// questions below use the same form or one with the same effect.
    /// </summary>
    public bool PrecedentPlayer(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_PrecedentPlayer == true;

    public bool CannotHidePlayer(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_CannotHidePlayer == true;

    public bool PKLevelLimit(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_PKLevelLimit == true;

    public bool UsePKMode(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_UsePKMode == true;

    public bool NoShowAtkCampTips(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_NoShowAtkCampTips == true;

    public bool IgnoreClickPlayer(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_IgnoreClickPlayer == true;

    public bool ForceShowHpBar(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForceShowHpBar == true;

    /// <summary>
    /// Reads m_ForbidChangePk. True means that the PK mode may not be changed.
    /// </summary>
    public bool ForbiChangePkMode(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForbidChangePk == true;

    public bool ForbidOpenWorldMap(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForbidOpenWorldMap == true;

    public bool HideHpBar(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_HideHpBar == true;

    public bool HideCamp(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_HideCamp == true;

    public bool ForbidPet(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForbidPet == true;

    public bool ForbidMercenary(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForbidMercenary == true;

    public bool HideTeam(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_HideTeam == true;

    public bool ForbidTeam(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForbidTeam == true;

    public bool HidePvpHpBar(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_HidePvpHpBar == true;

    public bool AutoPickDrop(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_AutoPickDrop == true;

    public bool IsShowAutoFightingGotExp(uint war_type, uint war_sub_type) =>
        Get(war_type, war_sub_type)?.m_IsShowAutoFightingGotExp == true;

    /// <summary>
    /// Without a record the answer is 0.
    /// </summary>
    public uint GetActivityId(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ActId ?? 0;

    /// <summary>
    /// Gives an empty text, not null, for a kind without a row, so the result can be used directly.
    /// </summary>
    public string GetExitTips(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ExitTips ?? "";

    /// <summary>
    /// A kind without a row answers false here, which means no exit, whereas false from the Forbid
    /// questions means that nothing is forbidden.
    /// </summary>
    public bool GetCanExit(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_is_can_exit == true;

    public bool ForbidJumpOutAnimationOut(uint war_type, uint war_sub_type) =>
        Get(war_type, war_sub_type)?.m_ForbidJumpOutAnimationOut == true;

    public bool ForbidJumpOutAnimationIn(uint war_type, uint war_sub_type) =>
        Get(war_type, war_sub_type)?.m_ForbidJumpOutAnimationIn == true;

    public bool PlayJumpOutAnimationTeamIn(uint war_type, uint war_sub_type) =>
        Get(war_type, war_sub_type)?.m_PlayJumpOutAnimationTeamIn == true;

    public bool HideCount(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_HideCount == true;

    public bool ForbidElfin(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForbidElfin == true;

    public bool ForbidMagicPet(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ForbidMagicPet == true;

    /// <summary>
    /// An empty text results if there is no record. Callers have to treat it as no replacement if
    /// they want to keep the real name.
    /// </summary>
    public string GetReplaceOtherPlayerName(uint war_type, uint war_sub_type) =>
        Get(war_type, war_sub_type)?.m_replace_name ?? "";

    public bool IsBanShortCutWin(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_BanShortCutWin == true;

    public bool IsBanBossNoticeWin(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_BanBossNoticeWin == true;

    public bool IsBanMarriageNoticeWin(uint war_type, uint war_sub_type) =>
        Get(war_type, war_sub_type)?.m_BanMarriageNoticeWin == true;

    public bool HideGuild(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_hide_guild == true;

    public bool HideMate(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_hide_mate == true;

    public bool NoFlyShoe(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_NoFlyShoe == true;

    public bool AutoCollect(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_AutoCollect == true;

    public bool DoNotPatrol(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_DoNotPatrol == true;

    public bool ShowServerName(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ShowServerName == true;

    public bool ClearCd(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_ClearCd == true;

    /// <summary>
    /// Without a record the answer is 0, so no minimum applies.
    /// </summary>
    public uint MinPlayerCount(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_MinPlayerCount ?? 0;

    public bool GodDomain(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_GodDoMain == true;

    public bool HideIllusory(uint war_type, uint war_sub_type) => Get(war_type, war_sub_type)?.m_IllusoryDoMain == true;

    /// <summary>
    /// Both numbers must match, as pairs are compared by value. If the list holds only (3, 1),
    /// goods (3, 1) are forbidden but (3, 2) are not; no value stands for all subtypes.
    /// </summary>
    public bool ForbidUseGoods(uint war_type, uint war_sub_type, uint goods_type, uint goods_sub_type) =>
        Get(war_type, war_sub_type)?.m_ForbidUseGoodsTypes.Contains(new(goods_type, goods_sub_type)) == true;

    /// <summary>
    /// True if at least one channel is listed. The pattern also covers a missing record, which
    /// gives false.
    /// </summary>
    public bool ShowDanmakuSwitch(uint war_type, uint war_sub_type) =>
        Get(war_type, war_sub_type) is { m_ShowDanmakuChatChannels.Count: > 0 };

    /// <summary>
    /// Asks about one channel, where ShowDanmakuSwitch asks whether there are any: with channels
    /// [1,4] the switch shows, channel 4 gives true and channel 2 false.
    /// </summary>
    public bool ShowDanmaku(uint war_type, uint war_sub_type, uint chat_channel) =>
        Get(war_type, war_sub_type)?.m_ShowDanmakuChatChannels.Contains(chat_channel) == true;

    /// <summary>Does nothing: the rules are kept while the program runs.</summary>
    public override void Unload()
    {
    }

    /// <summary>The table lists the types by name.</summary>
    protected override TableCursor? Query((uint Type, uint SubType) key)
    {
        // The table's text equals the name of the constant, so renaming either constant would
        // change what the query looks for. Another type that gets rows in the table needs its own
        // case here.
        var type = key.Type switch
        {
            GameConst.WAR_TYPE_DUNGEON => nameof(GameConst.WAR_TYPE_DUNGEON),
            GameConst.WAR_TYPE_WILD => nameof(GameConst.WAR_TYPE_WILD),
            _ => "",
        };
        // The subtype is translated through the table of DBInstanceType. An unknown number, or a
        // table that is not there, gives an empty name.
        var subType = DBInstanceType.Instance?.GetInstanceType(key.SubType) ?? "";
        return Select("war_type = @1 AND war_subtype = @2", type, subType);
    }

    /// <summary>
    /// Common way in for the questions above. Use it rather than Find, since only here do the type
    /// numbers get into the record.
    /// </summary>
    internal InstanceTypeInfo? Get(uint type, uint subType)
    {
        var info = Find((type, subType));
        // Read can't set these, as the row holds names and not numbers. Writing them at each call
        // is harmless: the record was found under this very pair, so the values stay the same.
        if (info != null)
            (info.m_WarType, info.m_WarSubType) = (type, subType);
        return info;
    }
}
