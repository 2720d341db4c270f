/*
 * Fixes the number that a placeholder in an announcement's text uses to choose how its parameter
 * is shown. The values are written out and have gaps, for example from 7 to 11 and from 41 to 77,
 * so members may change places here, but a changed value makes a text that holds the old number
 * choose another kind or none.
 */
using Hearth;

namespace zr;

public partial class DBNotice
{
    /// <summary>How a placeholder shows its parameter, by the number in the placeholder.</summary>
    [ScriptVisible]
    public enum EFillType
    {
        ORDINARY = 0,
        PLAYER_NAME = 1,
        PLAYER_ID = 2,
        GOODS_NAME = 3,
        GOODS_GID = 4,
        MONSTER_NAME = 5,
        INSTANCE_NAME = 6,
        ACTIVITY_SCENE_NAME = 7,
        COLOR_TYPE = 11,
        CHAT_GOODS_TYPELINK = 12,
        CLIENT_GOODS_TYPELINK = 13,
        HIDE_PLAYER_ID = 14,
        GOODS_GID_NEW = 15,
        PET_ID = 18,
        TITLE_ID = 19,
        QUAL_WORD = 20,
        TRANSFER_LV = 21,
        InitVocation = 22,
        SHOW_TYPE_TO_NAME = 23,
        SHOW_TYPE_TO_PARAM = 24,
        SHOW_TYPE_TO_FACADE_ID = 25,
        SHOW_TYPE_TO_SYS_ID = 26,
        FASHION_NAME = 27,
        MALL_NAME = 28,
        ESCORT_TASK_ID = 29,
        INSTANCE_ID = 30,
        GODWARE_ID = 31,
        TIMEFORMAT = 32,
        BIG_PACKET = 33,
        SMALL_PACKET = 34,
        MARKET_ID = 35,
        Gender = 37,
        Mercenary = 38,
        SUIT_ID = 40,
        POS_INDEX = 41,
        CONTROL_ID = 77,
        CHANNEL_ID = 78,
        SUBSTITUTE = 79,
    }
}
