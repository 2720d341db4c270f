/*
 * Defines fixed numbers and strings; nothing here runs. The parts of this partial class form a
 * single class, so a name may occur in only one of them, and ScriptVisible holds for them all.
 * Numbering restarts from group to group, so a value can be read only with its prefix: 1 is
 * PLAYER_STATE_NORMAL, MAP_TYPE_CITY and QUAL_COLOR_GREEN alike. The compiler copies a const into
 * the code that uses it, so after a change the assemblies that use it have to be built again.
 */
using Hearth;

namespace zr;

/// <summary>The numbers and names that client, server and scripts share; the large groups have files of their own.</summary>
[ScriptVisible]
public static partial class GameConst
{
    /// <summary>
    /// Keys are unique over the whole SETTING_KEY_ group, whatever the feature, as two settings
    /// under one key could not be told apart. Features start at round numbers, which leaves room
    /// for more keys behind each.
    /// </summary>
    public const ushort SETTING_KEY_HOOK_USE_HP_DRUG_HP_RATIO = 1000;
    public const ushort SETTING_KEY_HOOK_USE_MP_DRUG_MP_RATIO = 1001;
    public const ushort SETTING_KEY_HOOK_RANGE_TYPE = 1002;
    public const ushort SETTING_KEY_HOOK_AUTO_BUY_DRUG = 1003;
    public const ushort SETTING_KEY_HOOK_AUTO_SWALLOW = 1004;
    public const ushort SETTING_KEY_HOOK_AUTO_REVIVE = 1005;
    public const ushort SETTING_KEY_HOOK_AUTO_SELL_GOODS = 1006;
    /// <summary>
    /// A base to which a number is added, as its name says. The next key is 1300, so offsets from 0
    /// to 99 stay clear of it. The sum of a ushort and a variable is an int and needs a cast to
    /// become a ushort again.
    /// </summary>
    public const ushort SETTING_KEY_HOOK_AUTO_PICK_DROP_PREFIX = 1200;
    public const ushort SETTING_KEY_MARRY_NOTIFIED = 1300;
    public const ushort SETTING_KEY_PARTNER_SEEK = 1301;
    public const ushort SETTING_KEY_GOODIEBAG_BEST = 1400;
    public const ushort SETTING_KEY_MONTH_CARD_OUT_TIME_TIPS = 1500;
    public const ushort SETTING_KEY_WEEK_CARD_OUT_TIME_TIPS = 1501;
    public const ushort SETTING_KEY_MONTH_CARD_CONTINUE_TIPS = 1502;
    public const ushort SETTING_KEY_WEEK_CARD_CONTINUE_TIPS = 1503;
    public const ushort SETTING_KEY_MONTH_CARD_GUIDE_TIPS = 1504;
    public const ushort SETTING_KEY_WEEK_CARD_GUIDE_TIPS = 1505;

    /// <summary>
    /// Starts at 0, so a field that was never set reads as white and not as "no quality".
    /// </summary>
    public const ushort QUAL_COLOR_WHITE = 0;
    public const ushort QUAL_COLOR_GREEN = 1;
    public const ushort QUAL_COLOR_BLUE = 2;
    public const ushort QUAL_COLOR_PURPLE = 3;
    public const ushort QUAL_COLOR_GOLDEN = 4;
    public const ushort QUAL_COLOR_RED = 5;
    public const ushort QUAL_COLOR_PINK = 6;

    /// <summary>
    /// Zero means offline, which is therefore also what an unset field says.
    /// </summary>
    public const ushort PLAYER_STATE_OFFLINE = 0;
    public const ushort PLAYER_STATE_NORMAL = 1;
    public const ushort PLAYER_STATE_WAR = 2;
    public const ushort PLAYER_STATE_KEEP = 3;
    public const ushort PLAYER_STATE_HANG = 4;

    /// <summary>
    /// The states rise from WAITING to END, and 0 is none of them, so an unset field can be told
    /// from a real state.
    /// </summary>
    public const ushort MWAR_STATE_WAITING = 1;
    public const ushort MWAR_STATE_READY = 2;
    public const ushort MWAR_STATE_WAR = 3;
    public const ushort MWAR_STATE_BEFORE_END = 4;
    public const ushort MWAR_STATE_END = 5;
    /// <summary>
    /// Sides are a scale of their own, although their prefix resembles that of the states.
    /// </summary>
    public const ushort MWAR_SIDE_MON = 7;
    public const ushort MWAR_SIDE_HUMAN = 9;
    public const ushort MWAR_FPS = 8;

    /// <summary>
    /// The INIT_ numbers are starting points in rising order. A range must end before the next
    /// begins: 890000 numbers lie between this start and that of robots, and 100000 between robots
    /// and humans.
    /// </summary>
    public const ushort INIT_MON_UUID = 10000;
    public const uint INIT_ROBOT_PLAYER_UUID = 900000;
    public const uint INIT_HUMAN_UUID = 1000000;
    /// <summary>
    /// A long, although 4200000000 would still fit a uint. Up to the uint maximum of 4294967295,
    /// partners have 90000000 numbers before INIT_VIRTUAL_UUID, and that range has 4967296.
    /// </summary>
    public const long INIT_PARTNER_UUID = 4200000000;
    public const long INIT_VIRTUAL_UUID = 4290000000;

    /// <summary>
    /// Equal to INIT_HUMAN_UUID, but this is a count and that is an id, so neither should replace
    /// the other.
    /// </summary>
    public const uint UUID_PER_SERVER = 1000000;

    public const ushort MAP_TYPE_CITY = 1;
    public const ushort MAP_TYPE_DUNGEON = 2;

    public const ushort GAME_RANK_PERIOD_REALTIME = 1;
    public const ushort GAME_RANK_PERIOD_DAILY = 2;
    public const ushort GAME_RANK_PERIOD_SPEC = 3;

    /// <summary>
    /// Effect numbers are neither consecutive nor sorted. Look through the whole group before
    /// choosing a new one.
    /// </summary>
    public const ushort EFFECT_RAND = 101;
    public const ushort EFFECT_RAND_MANY = 110;
    public const ushort EFFECT_NO_DIAMOND = 910;
    public const ushort EFFECT_SHENCI = 911;
    public const ushort EFFECT_LOW_EP_LV = 810;
    public const ushort EFFECT_UP_SK_LV = 820;
    public const ushort EFFECT_SK_COST = 220;
    public const ushort EFFECT_LISTEN = 401;
    public const ushort EFFECT_ATTACK_PER_HURT = 410;
    public const ushort EFFECT_TARGET_PER_HURT = 420;

    public const ushort PLATFORM_ANDROID = 1;
    public const ushort PLATFORM_APPSTORE = 2;

    public const float AI_HATRED_DECAY_RATIO = 0.1f;

    public const ushort INS_TYPE_NONE = 0;
    public const ushort INS_TYPE_REWARD = 1;
    public const ushort INS_TYPE_MONSTER = 2;
    public const ushort INS_TYPE_DUNGEON = 3;
    public const ushort INS_TYPE_BUFF = 4;

    /// <summary>
    /// Each value is a single bit, so one number can carry several results: a critical hit that
    /// kills is 2 | 1024 = 1026, and 1026 &amp; HIT_TYPE_KILL is not 0. Test with &amp; and not
    /// with ==. A new result must be a power of two; 8192, 16384 and 32768 still fit a ushort.
    /// </summary>
    public const ushort HIT_TYPE_BLOCK = 1;
    public const ushort HIT_TYPE_CRI = 2;
    public const ushort HIT_TYPE_DODGE = 4;
    public const ushort HIT_TYPE_HP_STEAL = 8;
    public const ushort HIT_TYPE_EN_STEAL = 16;
    public const ushort HIT_TYPE_RE_HURT = 32;
    public const ushort HIT_TYPE_HURT_RELIEF = 64;
    public const ushort HIT_TYPE_EN_SHIELD = 128;
    public const ushort HIT_TYPE_SUPER = 256;
    public const ushort HIT_TYPE_HEART_HIT = 512;
    public const ushort HIT_TYPE_KILL = 1024;
    public const ushort HIT_TYPE_ABSOLUTE_DOD = 2048;
    public const ushort HIT_TYPE_FOLLOW_ATTACK = 4096;

    public const ushort WBAR_TYPE_GUILD_FIRE = 1;
    public const ushort WBAR_TYPE_GUILD_BOSS_BOX = 2;
    public const ushort WBAR_TYPE_BFIRE_GOLD = 3;
    public const ushort WBAR_TYPE_BFIRE_SILVER = 4;
    public const ushort WBAR_TYPE_GUILD_BOSS_FIRE = 5;
    /// <summary>
    /// The finish values start at 11, so they cannot be mistaken for the types 1 to 5.
    /// </summary>
    public const ushort WBAR_FINISH_READ_DEL_BUFF = 11;
    public const ushort WBAR_FINISH_READ_DEAD = 12;
    public const ushort WBAR_FINISH_EVT = 13;

    public const ushort MON_LV_FIX = 1;
    public const ushort MON_LV_MAX = 2;
    public const ushort MON_LV_AVG = 3;
    public const ushort MON_LV_WORLD = 4;
    /// <summary>
    /// A scale of its own that starts at 0, unlike MON_LV_, and does not follow QUAL_COLOR_: 2 is a
    /// boss here and blue there.
    /// </summary>
    public const ushort MON_COLOR_COMMON = 0;
    public const ushort MON_COLOR_ELITE = 1;
    public const ushort MON_COLOR_BOSS = 2;

    /// <summary>
    /// The states rise from new through read to got, and 0 is none of them.
    /// </summary>
    public const ushort MAIL_STATE_NEW = 1;
    public const ushort MAIL_STATE_READ = 2;
    public const ushort MAIL_STATE_GOT = 3;
    public const string MAIL_FROM_SYSTEM_NAME = "<<\"系统邮件";

    /// <summary>
    /// C# does not convert between numbers and bool, so a value has to be compared with one of
    /// these.
    /// </summary>
    public const ushort BOOLEN_INT_TRUE = 1;
    public const ushort BOOLEN_INT_FALSE = 0;

    public const ushort RACE_WARRIOR = 1;
    public const ushort RACE_MAGICIAN = 2;
    public const ushort RACE_ASSASSIN = 3;
    public const ushort RACE_PRIEST = 4;

    public const ushort SCHOOL_ONE = 1;
    public const ushort SCHOOL_TWO = 2;

    /// <summary>
    /// Zero is a human, so an actor whose type was never set passes for one. The numbers 4 to 7
    /// have no name here.
    /// </summary>
    public const ushort ACTOR_TYPE_HUMAN = 0;
    public const ushort ACTOR_TYPE_MON = 1;
    public const ushort ACTOR_TYPE_NPC = 2;
    public const ushort ACTOR_TYPE_PARTNER = 3;
    public const ushort ACTOR_TYPE_ROBOT_PLAYER = 8;
    public const ushort ACTOR_TYPE_SPY = 9;
    public const ushort ACTOR_TYPE_SKILL_SHOW = 10;

    public const ushort PROPERTY_TYPE_BASE = 1;
    public const ushort PROPERTY_TYPE_BATTLE = 2;
    public const ushort PROPERTY_TYPE_SPECIAL = 3;
    public const ushort PROPERTY_TYPE_CUSTOM = 4;

    public const ushort QUEST_NONE = 0;
    public const ushort QUEST_MAIN = 1;
    public const ushort QUEST_BRANCH = 2;
    public const ushort QUEST_SG = 3;
    public const ushort QUEST_GUILD = 4;
    public const ushort QUEST_TRANSFER = 5;
    public const ushort QUEST_TITLE = 6;
    public const ushort QUEST_ESCORT = 7;
    public const ushort QUEST_GOD_WARE = 8;
    public const ushort QUEST_LIGHT_EQUIP_UNLOCK = 9;
    public const ushort QUEST_PEAK_ARENA = 10;
    public const ushort QUEST_GUIDE = 11;
    /// <summary>
    /// States 1 to 5 lead from unaccepted to finished, with failed and invalid above them. A test
    /// such as state &gt;= QUEST_STATE_FIN therefore takes failed and invalid quests as well.
    /// </summary>
    public const ushort QUEST_STATE_UNACCEPT = 1;
    public const ushort QUEST_STATE_ACCEPT = 2;
    public const ushort QUEST_STATE_DOING = 3;
    public const ushort QUEST_STATE_DONE = 4;
    public const ushort QUEST_STATE_FIN = 5;
    public const ushort QUEST_STATE_FAIL = 6;
    public const ushort QUEST_STATE_INVALID = 7;

    public const ushort EQUIP_AD_TYPE_NONE = 0;
    public const ushort EQUIP_AD_TYPE_ATT = 1;
    public const ushort EQUIP_AD_TYPE_DEF = 2;
    public const string EQUIP_SUIT_TARGET = "equip_suit_target";

    /// <summary>
    /// The EXOTIC_ numbers run from 17 to 35 without a gap.
    /// </summary>
    public const ushort EXOTIC_RAND_ATTR = 17;
    public const ushort EXOTIC_OPPORT = 18;
    public const ushort EXOTIC_EQUIP_BASE_UP = 19;
    public const ushort EXOTIC_SKILL_CD_REDUCE = 20;
    public const ushort EXOTIC_PET_ATTR = 21;
    public const ushort EXOTIC_POFF = 22;
    public const ushort EXOTIC_MERCENARY_ATTR = 23;
    public const ushort EXOTIC_ATTR_PER_LV = 24;
    public const ushort EXOTIC_SKILL_ADD_LEV = 25;
    public const ushort EXOTIC_SOUL_EQUIP_BASE_UP = 26;
    public const ushort EXOTIC_REPLACE_EFF_P1 = 27;
    public const ushort EXOTIC_REPLACE_BUFF_TICK = 28;
    public const ushort EXOTIC_REPLACE_OPP_RATE = 29;
    public const ushort EXOTIC_REPLACE_OPP_CD = 30;
    public const ushort EXOTIC_REPLACE_SKILL_SUBID = 31;
    public const ushort EXOTIC_RAND_ATTR_TEAM = 32;
    public const ushort EXOTIC_SKILL_CD_REDUCE_PERCENT = 33;
    public const ushort EXOTIC_REPLACE_BUFF_LAYER = 34;
    public const ushort EXOTIC_REPLACE_BUFF_STATUS_ARGS = 35;

    public const ushort DROP_TYPE_NON_RIVAL = 1;
    public const ushort DROP_TYPE_RIVAL = 2;
    /// <summary>
    /// Zero means no limit, so an unset field leaves the drop open. The group has no 3.
    /// </summary>
    public const ushort DROP_BELONG_TYPE_NO_LIMIT = 0;
    public const ushort DROP_BELONG_TYPE_PERSONAL = 1;
    public const ushort DROP_BELONG_TYPE_ALL_IN_DGN = 2;
    public const ushort DROP_BELONG_TYPE_WBOSS = 4;
    public const ushort DROP_BELONG_TYPE_GTHIEF = 5;

    public const ushort EXP_REASON_KILL_MON = 1;

    /// <summary>
    /// Differs from QUAL_COLOR_ although some numbers agree: green is 1 and red 5 in both, but
    /// white is 2 here and 0 there.
    /// </summary>
    public const ushort NAME_COLOR_GREEN = 1;
    public const ushort NAME_COLOR_WHITE = 2;
    public const ushort NAME_COLOR_YELLOW = 3;
    public const ushort NAME_COLOR_GRAY = 4;
    public const ushort NAME_COLOR_RED = 5;

    /// <summary>
    /// A mode is one plain number, of which a player has one at a time; compare it with == and do
    /// not combine modes.
    /// </summary>
    public const ushort PK_MODE_PEACE = 1;
    public const ushort PK_MODE_FRIENDLY = 2;
    public const ushort PK_MODE_KILLER = 3;
    public const ushort PK_MODE_DEFEND = 4;
    public const ushort PK_MODE_ATTACK = 5;
    public const ushort PK_MODE_SERVER = 6;

    /// <summary>
    /// How a scene treats fights, which is not a player's mode: 1 is SAFE here and PEACE in
    /// PK_MODE_. SERVER is 6 in both groups, and 5 has no name here.
    /// </summary>
    public const ushort SCENE_PK_SAFE = 1;
    public const ushort SCENE_PK_COMMON = 2;
    public const ushort SCENE_PK_DANGER = 3;
    public const ushort SCENE_PK_PVE = 4;
    public const ushort SCENE_PK_SERVER = 6;

    /// <summary>
    /// Single bits that can be set together: a killer who hangs is 2 | 8 = 10. They are not the
    /// PK_MODE_ numbers, where killer is 3, so a mode has to be translated and not copied. The next
    /// free bit is 128.
    /// </summary>
    public const ushort BIT_STATE_IS_FRIENDLY = 1;
    public const ushort BIT_STATE_IS_KILLER = 2;
    public const ushort BIT_STATE_IS_DEFEND = 4;
    public const ushort BIT_STATE_HANG = 8;
    public const ushort BIT_STATE_IS_CHARGE = 16;
    public const ushort BIT_STATE_IS_ATTACK = 32;
    public const ushort BIT_STATE_IS_SERVER = 64;

    public const ushort APPEAR_BIT_IS_DEAD = 1;

    public const ushort SKILL_ACTIVE = 1;
    public const ushort SKILL_PASSIVE = 2;
    public const ushort SKILL_ORI_NORMAL = 0;
    public const ushort SKILL_ORI_PET = 1;
    public const ushort SKILL_ORI_ALL = 2;
    public const ushort SKILL_ORI_MERCENARY = 3;
    /// <summary>
    /// Zero means no slot, and 3 has no name in this group.
    /// </summary>
    public const ushort SKILL_SET_SLOT_NONE = 0;
    public const ushort SKILL_SET_SLOT_NORMAL = 1;
    public const ushort SKILL_SET_SLOT_FURY = 2;
    public const ushort SKILL_SET_SLOT_MERCENARY = 4;
    /// <summary>
    /// A list written as text: it holds the two indexes 9 and 10 only after parsing.
    /// </summary>
    public const string SKILL_SET_SLOT_MERCENARY_HOLE_INDEX = "[9,10]";
    public const ushort SKILL_SET_SLOT_HALLOW_EXCLUSIVE = 5;
    public const ushort SKILL_NOT_BREAK = 1;
    /// <summary>
    /// Warrior and magician have the same numbers as in RACE_, and 0 stands for skills common to
    /// the races. Pets and mercenaries start at 100, clear of RACE_ASSASSIN with 3 and RACE_PRIEST
    /// with 4.
    /// </summary>
    public const ushort SKILL_RACE_COMMON = 0;
    public const ushort SKILL_RACE_WARRIOR = 1;
    public const ushort SKILL_RACE_MAGICIAN = 2;
    public const ushort SKILL_RACE_PET = 100;
    public const ushort SKILL_RACE_MERCENARY = 101;
    public const ushort SKILL_CEHUA_TYPE_MERCAENARY_ACT_SKILL = 3;

    public const ushort REVIVE_TYPE_SAFE_ZONE = 1;
    public const ushort REVIVE_TYPE_IN_PLACE = 2;

    public const ushort TEAM_LEAVE_SELF = 1;
    public const ushort TEAM_LEAVE_EXPEL = 2;
    /// <summary>
    /// A refusal is 2 here and for applications, so 0 is not an answer.
    /// </summary>
    public const ushort TEAM_INVITE_ACCEPT = 1;
    public const ushort TEAM_INVITE_DECLINE = 2;
    public const ushort TEAM_APPLY_APPROVE = 1;
    public const ushort TEAM_APPLY_REJECT = 2;
    public const ushort TEAM_AUTO_BUILD_NO = 0;
    public const ushort TEAM_AUTO_BUILD_YES = 1;

    /// <summary>
    /// In a vote, no is 0 and 2 is a recall, so a team answer must not be passed on as a vote: its
    /// 2 would mean something else.
    /// </summary>
    public const ushort VOTE_RECALL = 2;
    public const ushort VOTE_YES = 1;
    public const ushort VOTE_NO = 0;

    public const ushort RELATION_FRIEND = 1;
    public const ushort RELATION_ENEMY = 2;
    public const ushort RELATION_BLACK = 3;

    /// <summary>
    /// The first four are broadcasts, but CHAT_BCAST_SPAN_ALL comes only after horn and private
    /// with 7, so a range test does not pick out the broadcasts.
    /// </summary>
    public const ushort CHAT_BCAST_ALL = 1;
    public const ushort CHAT_BCAST_GUILD = 2;
    public const ushort CHAT_BCAST_TEAM = 3;
    public const ushort CHAT_BCAST_AOI = 4;
    public const ushort CHAT_HORN = 5;
    public const ushort CHAT_PRIVATE = 6;
    public const ushort CHAT_BCAST_SPAN_ALL = 7;

    public const ushort GROW_TYPE_RIDE = 1;

    public const ushort SHOP_NOT_QUOTA = 0;
    public const ushort SHOP_DAILY_QUOTA = 1;
    public const ushort SHOP_WEEKLY_QUOTA = 2;
    public const ushort SHOP_DISCOUNT_LABEL = 1;
    public const ushort SHOP_HOT_LABEL = 2;

    public const ushort ACT_G_SETTING_ALL_GOODS = 0;
    public const ushort ACT_G_SETTING_GIDL = 1;
    public const ushort ACT_G_SETTING_GTYPE = 2;
    public const ushort ACT_G_SETTING_GCOLOR = 3;
    public const ushort ACT_G_SETTING_GCOLOR_UP = 4;
    public const ushort ACT_G_SETTING_POSL = 5;
    public const ushort ACT_CLOSE = 0;
    public const ushort ACT_OPEN = 1;
    /// <summary>
    /// Set apart at 10, so it collides with neither ACT_CLOSE nor ACT_OPEN.
    /// </summary>
    public const ushort ACT_STATE_PREVIEW = 10;
    public const ushort ACT_TYPE_DAILY = 1;
    public const ushort ACT_TYPE_TIMING = 2;
    public const ushort ACT_TYPE_YUNYING_CONTROL = 5;
    /// <summary>
    /// Text and not a pair of numbers; a comparison works character by character, so a space after
    /// the comma would already make it differ.
    /// </summary>
    public const string ACT_PERIOD_EMPTY = "{0,0}";
    public const ushort ACT_RETURN_TYPE_MARRY = 1;
    public const ushort ACT_RETURN_TYPE_FRIEND = 2;
    /// <summary>
    /// The best result has the smallest number, the reverse of QUAL_COLOR_, where the number rises
    /// from white on.
    /// </summary>
    public const ushort ACT_PRAY_BEST = 1;
    public const ushort ACT_PRAY_BETTER = 2;
    public const ushort ACT_PRAY_GOOD = 3;
    public const ushort ACT_PRAY_BAD = 4;

    /// <summary>
    /// The COLOR_ strings are opening tags only, so whoever puts one before a text must add the
    /// closing colour tag after it. DARK and BRIGHT do not describe the colour itself:
    /// COLOR_DARK_WHITE is #ffffff, while COLOR_BRIGHT_WHITE is the darker #8f725e.
    /// </summary>
    public const string COLOR_DARK_RED = "<color=#ff5454>";
    public const string COLOR_DARK_DULLRED = "<color=#fd8f32>";
    public const string COLOR_DARK_YELLOW = "<color=#f9da6d>";
    public const string COLOR_DARK_PURPLE = "<color=#ed88ff>";
    public const string COLOR_DARK_BLUE = "<color=#20cdff>";
    public const string COLOR_DARK_GREEN = "<color=#28e97e>";
    public const string COLOR_DARK_WHITE = "<color=#ffffff>";
    /// <summary>
    /// Repeats COLOR_DARK_RED as COLOR_BRIGHT_RED_GOODS repeats COLOR_BRIGHT_RED; changing one of a
    /// pair leaves the other as it was.
    /// </summary>
    public const string COLOR_DARK_RED_GOODS = "<color=#ff5454>";
    public const string COLOR_DARK_PINK = "<color=#ff759c>";
    public const string COLOR_BRIGHT_RED = "<color=#d02525>";
    public const string COLOR_BRIGHT_DULLRED = "<color=#d56121>";
    public const string COLOR_BRIGHT_YELLOW = "<color=#857613>";
    public const string COLOR_BRIGHT_PURPLE = "<color=#ae50cb>";
    public const string COLOR_BRIGHT_BLUE = "<color=#177bbb>";
    public const string COLOR_BRIGHT_GREEN = "<color=#2f8831>";
    public const string COLOR_BRIGHT_WHITE = "<color=#8f725e>";
    public const string COLOR_BRIGHT_RED_GOODS = "<color=#d02525>";
    public const string COLOR_BRIGHT_PINK = "<color=#c73b5c>";

    public const ushort ATTRS_REASON_NONE = 0;
    public const ushort ATTRS_REASON_EQUIP_ON = 1;
    public const ushort ATTRS_REASON_LV_UP = 2;

    /// <summary>
    /// The same number as GOODS_ID_EXP, written out again, so a change there does not reach this
    /// one.
    /// </summary>
    public const ushort CLEAN_OUT_EXP_TYPE_ID = 10001;

    /// <summary>
    /// Columns are numbered from 1 to 11, and the direction is a separate number: total price
    /// descending is column 8 with order 2.
    /// </summary>
    public const ushort MARKET_COL_GID = 1;
    public const ushort MARKET_COL_MKTYPE_1 = 2;
    public const ushort MARKET_COL_MKTYPE_2 = 3;
    public const ushort MARKET_COL_COLOR = 4;
    public const ushort MARKET_COL_STAR = 5;
    public const ushort MARKET_COL_LV_STEP = 6;
    public const ushort MARKET_COL_SELLER = 7;
    public const ushort MARKET_COL_TOTAL_PRICE = 8;
    public const ushort MARKET_COL_SCORE = 9;
    public const ushort MARKET_COL_ADD_TIME = 10;
    public const ushort MARKET_COL_PASS = 11;
    public const ushort MARKET_ORDER_ASC = 1;
    public const ushort MARKET_ORDER_DESC = 2;

    public const ushort PAY_STATE_PAID = 1;
    public const ushort PAY_STATE_GAVE = 2;
    public const ushort PAY_PRODUCT_TYPE_NONE = 0;
    public const ushort PAY_PRODUCT_TYPE_PAY = 1;
    public const ushort PAY_PRODUCT_TYPE_CARD = 2;
    public const ushort PAY_PRODUCT_TYPE_GIFT = 3;

    /// <summary>
    /// PAID_YES equals PAY_STATE_PAID, but a payment whose goods were given is in state 2, so these
    /// two numbers cannot replace the payment states.
    /// </summary>
    public const ushort PAID_NO = 0;
    public const ushort PAID_YES = 1;

    public const ushort VIP_CARD_TYPE_NORMAL = 1;
    public const ushort VIP_CARD_TYPE_TRIAL = 2;
    public const ushort VIP_CARD_TYPE_UPGRADE = 3;

    public const ushort TITLE_TYPE_VIP = 1;

    /// <summary>
    /// Global is 1 and private 2 in all three LIMIT_SALE_ groups, which otherwise stay separate.
    /// </summary>
    public const ushort LIMIT_SALE_TYPE_GLOBAL = 1;
    public const ushort LIMIT_SALE_TYPE_PRIV = 2;
    public const ushort LIMIT_SALE_LE_TYPE_GLOBAL = 1;
    public const ushort LIMIT_SALE_LE_TYPE_PRIV = 2;
    public const ushort LIMIT_SALE_SPAN_TYPE_GLOBAL = 1;
    public const ushort LIMIT_SALE_SPAN_TYPE_PRIV = 2;

    public const ushort CALC_EQUIP_SCORE = 1;
    public const ushort CALC_STRENGTH_SCORE = 2;
    public const ushort CALC_BAPTIZE_SCORE = 3;

    /// <summary>
    /// Zero means available, so an entry that was never filled counts as free.
    /// </summary>
    public const ushort MARRY_RESERVE_AVAILABLE = 0;
    public const ushort MARRY_RESERVE_ME = 1;
    public const ushort MARRY_RESERVE_OTHER = 2;

    /// <summary>
    /// There are two refusals, 2 and 3. To catch both, compare with PROPOSE_ANSWER_AGREE and not
    /// with PROPOSE_ANSWER_REFUSE.
    /// </summary>
    public const ushort PROPOSE_ANSWER_AGREE = 1;
    public const ushort PROPOSE_ANSWER_REFUSE = 2;
    public const ushort PROPOSE_ANSWER_REFUSE_NOT_MATE = 3;
    public const ushort PROPOSE_TYPE_ACTIVE = 1;
    public const ushort PROPOSE_TYPE_PASSIVE = 2;

    public const ushort DIVORCE_TYPE_PEACE = 1;
    public const ushort DIVORCE_TYPE_FORCE = 2;
    public const ushort DIVORCE_TYPE_RE_ACK = 3;
    /// <summary>
    /// Agreement is 1 as an answer but 2 as DIVORCE_STATE_AGREE, so an answer cannot be stored as
    /// the state.
    /// </summary>
    public const ushort DIVORCE_ANSWER_AGREE = 1;
    public const ushort DIVORCE_ANSWER_REFUSE = 2;
    public const ushort DIVORCE_STATE_REQ = 1;
    public const ushort DIVORCE_STATE_AGREE = 2;

    public const ushort MYSTERY_SHOP_AFTER_BUY = 0;
    public const ushort MYSTERY_SHOP_REFRESH_KEY = 1;

    public const string COMPOSE_COST_KEY = "compose_cost";
    public const string COMPOSE_SOURCE_FLAG = "source_compose";

    /// <summary>
    /// How a match was entered; the CANCEL numbers below are reasons for leaving and start again at
    /// 1.
    /// </summary>
    public const ushort PEAK_3P_MATCH_TEAM = 1;
    public const ushort PEAK_3P_MATCH_SIGLE = 2;
    public const ushort PEAK_3P_CANCEL_ACTIVE = 1;
    public const ushort PEAK_3P_CANCEL_OFFLINE = 2;
    public const ushort PEAK_3P_CANCEL_ACT_STOP = 3;

    public const ushort FAIRY_RELIC_ENERGY_OPT_TIMING = 1;
    public const ushort FAIRY_RELIC_ENERGY_OPT_KILL = 2;
    public const ushort FAIRY_RELIC_ENERGY_OPT_BOX = 3;
    public const ushort FAIRY_RELIC_ENERGY_OPT_DEAD = 4;

    public const ushort LANG_DEFAULT = 1;
    public const ushort LANG_KOREAN = 2;
    public const ushort LANG_ENGLISH = 3;
    public const ushort LANG_THAI = 4;
    public const ushort LANG_VIETNAMESE = 5;
    public const ushort LANG_CHT = 6;

    public const ushort HIDE_WHOLE_UI_LONG_PRESS_TIME = 3;
    public const ushort HIDE_DEBUG_WINDOW = 1;
    public const ushort HIDE_DEBUG_UI = 1;

    public const ushort SHOW_WHOLE_UI_CLICK_COUNT = 5;

    public const string APK_NAME_KOREA_GOOGLE = "com.norvale.tmk";
    public const string APK_NAME_KOREA_APPLE = "com.norvale.tmj";
    public const string APK_NAME_KOREA_ONESTORE = "com.norvale.tmv";

    public const ushort GOOGLE_BTN_SHOW_GOOGLE = 0;
    public const ushort GOOGLE_BTN_SHOW_ONESTORE = 0;

    public const string LIGHT_EQUIP_SHOW_ANIM = "weapon_show";

    public const ushort ASSIST_TYPE_WORLD_BOSS = 1;
    public const ushort ASSIST_TYPE_GUILD_DUNGEON = 2;
    public const ushort ASSIST_TYPE_SPAN_BOSS = 3;
    public const ushort ASSIST_TYPE_SPAN_BOSS_LOCAL = 4;
    public const ushort ASSIST_TYPE_DEMON_PALACE_CENTER = 5;
    public const ushort ASSIST_TYPE_DEMON_PALACE = 6;
    public const ushort ASSIST_TYPE_FANTASY_FOREST = 7;
    public const ushort ASSIST_TYPE_LOST_CITY = 8;
    public const ushort ASSIST_TYPE_ANCIENT_CITY = 9;
    public const ushort ASSIST_TYPE_FANTASY_FOREST_SHARE = 10;

    public const ushort SEX_MALE = 1;
    public const ushort SEX_FEMALE = 2;

    public const ushort QQ_TEXT_SCENE_NAME = 1;
    public const ushort QQ_TEXT_SCENE_MSG = 2;
    public const ushort QQ_TEXT_SCENE_TITLE = 3;
    public const ushort QQ_TEXT_SCENE_COMMENT = 4;
    public const ushort QQ_TEXT_SCENE_SIGN = 5;
    public const ushort QQ_TEXT_SCENE_SEARCH = 6;
    public const ushort QQ_TEXT_SCENE_OTHER = 7;

    /// <summary>
    /// Zero is "not yet", so an unset reward cannot be claimed; the values rise to 2 for one
    /// already taken.
    /// </summary>
    public const ushort REWARD_STATE_CANT_REWARD = 0;
    public const ushort REWARD_STATE_CAN_REWARD = 1;
    public const ushort REWARD_STATE_HAD_REWARD = 2;

    public const ushort MERCENARY_WAR_TYPE_FIGHT = 1;
    public const ushort MERCENARY_WAR_TYPE_ASSIST = 2;
    public const ushort MERCENARY_WAR_TYPE_TEMP = 3;
    public const ushort MERCENARY_COIN = 118;

    /// <summary>
    /// Positions run from 1 to 12 and then jump to 101, so a loop from weapon to symbol misses
    /// wing, elfin and ring.
    /// </summary>
    public const ushort POS_WEAPON = 1;
    public const ushort POS_OFFHAND = 2;
    public const ushort POS_ARMOUR = 3;
    public const ushort POS_HELMET = 4;
    public const ushort POS_HANDGUARD = 5;
    public const ushort POS_LEGGUARD = 6;
    public const ushort POS_SHOE = 7;
    public const ushort POS_NECKLACE = 8;
    public const ushort POS_PYX = 9;
    public const ushort POS_SEAL = 10;
    public const ushort POS_LABEL = 11;
    public const ushort POS_SYMBOL = 12;
    public const ushort POS_WING = 101;
    public const ushort POS_ELFIN = 102;
    public const ushort POS_RING = 103;

    /// <summary>
    /// A scale apart from POS_: the weapon is 2 here and 1 there, the wing 3 here and 101 there.
    /// The numbers jump from 6 to 11.
    /// </summary>
    public const ushort FASHION_POS_CLOTHES = 1;
    public const ushort FASHION_POS_WEAPON = 2;
    public const ushort FASHION_POS_WING = 3;
    public const ushort FASHION_POS_PET = 4;
    public const ushort FASHION_POS_MOUNT = 5;
    public const ushort FASHION_POS_FOOTPRINT = 6;
    public const ushort FASHION_POS_HAIR = 11;
    public const ushort FASHION_POS_BUBBLE = 12;
    public const ushort FASHION_POS_FRAME = 13;

    public const string DUNGEON_WIN = "dungeon_win";

    public const string HOLY_GRAIL_EXP = "holy_grail_exp";

    public const string GET_TASK = "get_task";

    /// <summary>
    /// The number in a name is not an offset: 70, 90 and 130 stand for 10001, 10002 and 10004, so
    /// the id must be taken from the constant and not calculated.
    /// </summary>
    public const ushort COST_SYS_ID_KILL_70 = 10001;
    public const ushort COST_SYS_ID_KILL_90 = 10002;
    public const ushort COST_SYS_ID_KILL_130 = 10004;
    public const ushort COST_SYS_ID_ARTIFACT = 10006;
}
