/*
 * Lists the numbers of the auction in two sets, AUCTION_ and AUCTION_NEW_. Numbering restarts from
 * group to group, so a value has a meaning only together with its prefix. The sets overlap without
 * matching throughout, so a constant of one should not stand in for its namesake in the other.
 */
namespace zr;

public static partial class GameConst
{
    public const ushort AUCTION_LABEL_GUILD = 1;
    public const ushort AUCTION_LABEL_WORLD = 2;
    public const ushort AUCTION_STATE_PREVIEW = 0;
    public const ushort AUCTION_STATE_AUCTION = 1;
    public const ushort AUCTION_STATE_BOUGHT = 2;
    public const ushort AUCTION_STATE_OUTFLOW = 3;
    public const ushort AUCTION_SORT_PRICE = 1;
    public const ushort AUCTION_SORT_ONE_PRICE = 2;
    /// <summary>
    /// What to sort by and the direction are separate numbers: price descending is 1 with 2,
    /// one-price ascending is 2 with 1.
    /// </summary>
    public const ushort AUCTION_SORT_ASC = 1;
    public const ushort AUCTION_SORT_DESC = 2;
    public const ushort AUCTION_LOG_SELF = 1;
    public const ushort AUCTION_LOG_GUILD = 2;
    public const ushort AUCTION_LOG_WORLD = 3;
    /// <summary>
    /// Zero is success here but preview in AUCTION_STATE_, so an unset field reads as a real state
    /// in both groups.
    /// </summary>
    public const ushort AUCTION_LOG_STATE_SUCCESS = 0;
    public const ushort AUCTION_LOG_STATE_FAILED = 1;
    public const ushort AUCTION_LOG_STATE_AUCTION = 2;
    public const ushort AUCTION_LOG_STATE_OUTFLOW = 3;
    public const ushort AUCTION_ITEMS_PAGE_NUM = 20;
    public const ushort AUCTION_NEW_SOURCE_LOCAL = 1;
    public const ushort AUCTION_NEW_SOURCE_SPAN = 2;
    public const ushort AUCTION_NEW_SOURCE_COSMOS = 3;
    public const ushort AUCTION_NEW_BUYTYPE_BIDDING = 1;
    public const ushort AUCTION_NEW_BUYTYPE_ONE_PRICE = 2;
    /// <summary>
    /// Follows the buy types 1 and 2, so it stays distinct from both.
    /// </summary>
    public const ushort AUCTION_NEW_EXPIRED = 3;
    public const ushort AUCTION_NEW_SORT_ASC = 1;
    public const ushort AUCTION_NEW_SORT_DESC = 2;
    public const ushort AUCTION_NEW_MARKET_TYPE = 1;
    public const ushort AUCTION_NEW_GOODS_MAIN_TYPE = 2;
    public const ushort AUCTION_NEW_GOODS_SUB_TYPE = 3;
    public const ushort AUCTION_NEW_GOODS_EXPIRED_TIME = 4;
    public const ushort AUCTION_NEW_GOODS_TOTAL_PRICE = 5;
    public const ushort AUCTION_NEW_SORT_SHOW_STATE = 0;
    public const ushort AUCTION_NEW_SORT_BIDDING_STATE = 1;
    public const ushort AUCTION_NEW_SELF_LOG = 1;
    public const ushort AUCTION_NEW_COSMOS_SOLD_LOG = 2;
    public const ushort AUCTION_NEW_COSMOS_EXPIRED_LOG = 3;
    public const ushort AUCTION_NEW_LOG_SUCC_STATE = 0;
    public const ushort AUCTION_NEW_LOG_FAIL_STATE = 1;
    /// <summary>
    /// Skips 2, which AUCTION_LOG_STATE_ uses for AUCTION.
    /// </summary>
    public const ushort AUCTION_NEW_LOG_EXPIRED_STATE = 3;
    public const ushort AUCTION_NEW_WORLD_TYPE = 3;
}
