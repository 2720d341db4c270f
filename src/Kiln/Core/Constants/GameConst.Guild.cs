/*
 * Holds the guild's positions, duties, message types and results, along with the view of its boss.
 * Positions and duties are separate scales that run in opposite directions, so they cannot be
 * compared with each other.
 */
namespace zr;

public static partial class GameConst
{
    public const ushort GUILD_NOPOS = 0;
    /// <summary>
    /// Listed out of order: sorted by value, the positions are none 0, member 2, sharp 4, elder 7,
    /// vice chairman 10 and chairman 20.
    /// </summary>
    public const ushort GUILD_MEMBER = 2;
    public const ushort GUILD_CHAIRMAN = 20;
    public const ushort GUILD_VICE_CHAIRMAN = 10;
    public const ushort GUILD_ELDER = 7;
    public const ushort GUILD_SHARP = 4;
    /// <summary>
    /// Here the leader has the smallest number and a common member the largest.
    /// </summary>
    public const ushort GUILD_DUTY_LEADER = 1;
    public const ushort GUILD_DUTY_VICE_LEADER = 2;
    public const ushort GUILD_DUTY_ELITE = 3;
    public const ushort GUILD_DUTY_COMMON = 4;
    public const ushort GUILD_INFO_MSG_TYPE_REQUEST = 1;
    public const ushort GUILD_INFO_MSG_TYPE_BUILD = 2;
    public const ushort GUILD_INFO_MSG_TYPE_ENTER = 3;
    public const ushort GUILD_LEAVE_BY_SELF = 1;
    public const ushort GUILD_LEAVE_BE_DISMISS = 2;
    public const ushort GUILD_LEAVE_MERGE_DISMISS = 3;
    public const ushort GUILD_NOTICE = 1;
    public const ushort GUILD_JOIN_US = 2;
    public const ushort GUILD_APPLY_HANDLE_SUC = 1;
    public const ushort GUILD_APPLY_HANDLE_HAS_GUILD = 2;
    public const ushort GUILD_APPLY_HANDLE_FULL = 3;
    public const ushort GUILD_APPLY_ILLEGAL = 4;
    public const ushort GUILD_WARE_ACT_DONATE = 1;
    public const ushort GUILD_WARE_ACT_EXCHANGE = 2;
    public const ushort GUILD_WARE_ACT_DESTROY = 3;
    public const ushort GUILD_WARE_ACT_AUTO_CLEAN = 4;
    public const ushort GUILD_BOSS_PLAYER_AUTO_RELIVE_TIME = 10;
    /// <summary>
    /// Three numbers in brackets, held as text, so they must be parsed before use.
    /// </summary>
    public const string GUILD_BOSS_CAM_POS_OFFSET = "[-0.6,1.75,8.49]";
    public const string GUILD_BOSS_CAM_ROTATE = "[0,175.44,0]";
    public const string GUILD_BOSS_MODEL_ANGLE = "[0, 0, 0]";
}
