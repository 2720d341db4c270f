/*
 * Holds the rules for one pair of instance type and subtype, and reads them from a table row. Read
 * fills everything but the pair itself, which the table stores as names; DBInstanceTypeControl.Get
 * adds the numbers after the lookup. The query methods of DBInstanceTypeControl then pick single
 * fields from the record. A new rule needs a field here, a line in Read and usually a query method
 * there.
 */
using Hearth;

namespace zr;

public partial class DBInstanceTypeControl
{
    /// <summary>The rules of one kind of instance.</summary>
    [ScriptVisible]
    public class InstanceTypeInfo
    {
        /// <summary>
        /// Not set by Read. It stays 0 until Get writes the number that the caller asked for, and
        /// the same goes for the subtype.
        /// </summary>
        public uint m_WarType;
        public uint m_WarSubType;
        public bool m_PrecedentPlayer;
        public bool m_CannotHidePlayer;
        public bool m_PKLevelLimit;
        public bool m_UsePKMode;
        public bool m_NoShowAtkCampTips;
        public bool m_IgnoreClickPlayer;
        public bool m_ForceShowHpBar;
        /// <summary>
        /// Pairs of goods type (key) and goods subtype (value). ForbidUseGoods looks for an exact
        /// pair.
        /// </summary>
        public List<KeyValuePair<uint, uint>> m_ForbidUseGoodsTypes = [];
        public bool m_ForbidChangePk;
        public bool m_ForbidOpenWorldMap;
        public bool m_HideHpBar;
        public bool m_HideCamp;
        public bool m_ForbidPet;
        public bool m_ForbidMercenary;
        public bool m_HideTeam;
        public bool m_ForbidTeam;
        public bool m_HidePvpHpBar;
        public bool m_AutoPickDrop;
        public bool m_IsShowAutoFightingGotExp;
        /// <summary>
        /// Chat channels whose messages may be shown as danmaku. The list does two jobs: an empty
        /// one also means that the switch is not shown.
        /// </summary>
        public List<uint> m_ShowDanmakuChatChannels = [];
        /// <summary>
        /// Comes back as 0 from GetActivityId if the kind of instance has no row.
        /// </summary>
        public uint m_ActId;
        public string m_ExitTips = "";
        /// <summary>
        /// Phrased as a permission, unlike the many flags that forbid something: the default of
        /// false means that leaving is not allowed.
        /// </summary>
        public bool m_is_can_exit;
        public bool m_ForbidJumpOutAnimationOut;
        public bool m_ForbidJumpOutAnimationIn;
        public bool m_PlayJumpOutAnimationTeamIn;
        public bool m_HideCount;
        public bool m_ForbidElfin;
        public bool m_ForbidMagicPet;
        /// <summary>
        /// Text that GetReplaceOtherPlayerName hands out for the names of other players.
        /// </summary>
        public string m_replace_name = "";
        public bool m_BanShortCutWin;
        public bool m_BanBossNoticeWin;
        public bool m_BanMarriageNoticeWin;
        public bool m_hide_guild;
        public bool m_hide_mate;
        public bool m_NoFlyShoe;
        public bool m_AutoCollect;
        public bool m_DoNotPatrol;
        public bool m_ShowServerName;
        public bool m_ClearCd;
        /// <summary>
        /// A number, not a flag. MinPlayerCount gives 0 for a kind without a row, the same as for a
        /// row that holds 0.
        /// </summary>
        public uint m_MinPlayerCount;
        public bool m_GodDoMain;
        /// <summary>
        /// Filled from the column hide_illusory and returned by HideIllusory, so search for those
        /// names too when tracing this rule.
        /// </summary>
        public bool m_IllusoryDoMain;
    }

    /// <summary>
    /// Column names don't always follow the field names, as with show_danmaku_switch, god_domain
    /// and hide_illusory. A renamed field must keep its column text.
    /// </summary>
    protected override InstanceTypeInfo Read(TableCursor row) => new()
    {
        m_PrecedentPlayer = row.Flag("precedent_player"),
        m_CannotHidePlayer = row.Flag("cannot_hide_player"),
        m_PKLevelLimit = row.Flag("pk_lv_limit"),
        m_UsePKMode = row.Flag("use_pk_mode"),
        m_NoShowAtkCampTips = row.Flag("no_show_atk_camp_tips"),
        m_IgnoreClickPlayer = row.Flag("ignore_click_player"),
        m_ForceShowHpBar = row.Flag("force_show_hp_bar"),
        m_ForbidUseGoodsTypes = DBTextResource.ParseArrayKeyValuePairUintUint(row.Text("forbid_use_goods_types")),
        m_ForbidChangePk = row.Flag("forbid_change_pk"),
        m_ForbidOpenWorldMap = row.Flag("forbid_open_world_map"),
        m_HideHpBar = row.Flag("hide_hp_bar"),
        m_HideCamp = row.Flag("hide_camp"),
        m_ForbidPet = row.Flag("forbid_pet"),
        m_ForbidMercenary = row.Flag("forbid_mercenary"),
        m_HideTeam = row.Flag("hide_team"),
        m_ForbidTeam = row.Flag("forbid_team"),
        m_HidePvpHpBar = row.Flag("hide_pvp_hp_bar"),
        m_AutoPickDrop = row.Flag("auto_pick_drop"),
        m_IsShowAutoFightingGotExp = row.Flag("is_show_auto_fighting_got_exp"),
        m_ShowDanmakuChatChannels = row.Uints("show_danmaku_switch"),
        m_ActId = row.Uint("act_id"),
        m_ExitTips = row.Text("exit_tips"),
        m_is_can_exit = row.Flag("is_can_exit"),
        m_ForbidJumpOutAnimationOut = row.Flag("forbid_jump_out_animation_out"),
        m_ForbidJumpOutAnimationIn = row.Flag("forbid_jump_out_animation_in"),
        m_PlayJumpOutAnimationTeamIn = row.Flag("play_jump_out_animation_team_in"),
        m_HideCount = row.Flag("hide_count"),
        m_ForbidElfin = row.Flag("forbid_elfin"),
        m_ForbidMagicPet = row.Flag("forbid_magic_pet"),
        m_replace_name = row.Text("replace_name"),
        m_BanShortCutWin = row.Flag("ban_shortCut_win"),
        m_BanBossNoticeWin = row.Flag("ban_boss_notice_win"),
        m_BanMarriageNoticeWin = row.Flag("ban_marriage_notice_win"),
        m_hide_guild = row.Flag("hide_guild"),
        m_hide_mate = row.Flag("hide_mate"),
        m_NoFlyShoe = row.Flag("no_fly_shoe"),
        m_AutoCollect = row.Flag("auto_collect"),
        m_DoNotPatrol = row.Flag("do_not_patrol"),
        m_ShowServerName = row.Flag("show_server_name"),
        m_ClearCd = row.Flag("clear_cd"),
        m_MinPlayerCount = row.Uint("min_player_count"),
        m_GodDoMain = row.Flag("god_domain"),
        m_IllusoryDoMain = row.Flag("hide_illusory"),
    };
}
