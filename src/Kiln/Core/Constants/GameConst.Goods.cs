/*
 * Numbers the binding of goods, the operations on them and the tips shown for them, and names two
 * type ids.
 */
namespace zr;

public static partial class GameConst
{
    public const ushort GOODS_BIND = 1;
    public const ushort GOODS_NO_BIND = 0;
    public const ushort GOODS_OPERATE_NONE = 0;
    public const ushort GOODS_OPERATE_LOGIN = 1;
    public const ushort GOODS_OPERATE_BAG_COMMON = 2;
    public const ushort GOODS_OPERATE_WEAR = 3;
    public const ushort GOODS_OPERATE_RECYCLE = 4;
    public const ushort GOODS_OPERATE_NO_TIP = 5;
    public const ushort GOODS_OPERATE_FORGE = 6;
    public const ushort GOODS_OPERATE_SWEEP = 7;
    public const ushort GOODS_OPERATE_MARKET_OUT = 8;
    public const ushort GOODS_OPERATE_DECOMPOSE = 9;
    public const ushort GOODS_OPERATE_BREAK = 10;
    public const ushort GOODS_OPERATE_COMPOSE = 11;
    /// <summary>
    /// An int, because ushort cannot hold -1. A variable for tip values must be signed too: cast to
    /// ushort without a check, -1 becomes 65535.
    /// </summary>
    public const int GOODS_CLIENT_TIP_NOTHING = -1;
    public const ushort GOODS_CLIENT_TIP_NORMAL = 0;
    public const ushort GOODS_CLIENT_TIP_FRAME = 1;
    public const ushort GOODS_CLIENT_TIP_FLY = 2;
    public const ushort GOODS_CLIENT_TIP_FIVE_ELEM_FLY = 3;
    public const ushort GOODS_OFFLINE_TYPE_ID = 20053;
    /// <summary>
    /// The same number as CLEAN_OUT_EXP_TYPE_ID.
    /// </summary>
    public const ushort GOODS_ID_EXP = 10001;
}
