/*
 * Numbers the kinds of bags and adds one length limit. No two BAG_TYPE_ values are equal, so the
 * number alone tells which bag is meant, and a new bag must take a free one. Within the range used
 * here, 7 to 10, 18, 19 and 41 have no name.
 */
namespace zr;

public static partial class GameConst
{
    public const ushort BAG_TYPE_NORMAL = 1;
    public const ushort BAG_TYPE_WARE = 2;
    public const ushort BAG_TYPE_SOUL = 3;
    public const ushort BAG_TYPE_DECORATE = 4;
    public const ushort BAG_TYPE_TREASURE_HUNT = 5;
    public const ushort BAG_TYPE_ID_TREASURE = 6;
    /// <summary>
    /// The INSTALL bags run without a gap, and INSTALL_n is 10 + n: INSTALL_4 is 14. Code that
    /// computes the type from n depends on this.
    /// </summary>
    public const ushort BAG_TYPE_INSTALL_1 = 11;
    public const ushort BAG_TYPE_INSTALL_2 = 12;
    public const ushort BAG_TYPE_INSTALL_3 = 13;
    public const ushort BAG_TYPE_INSTALL_4 = 14;
    public const ushort BAG_TYPE_INSTALL_5 = 15;
    public const ushort BAG_TYPE_INSTALL_6 = 16;
    public const ushort BAG_TYPE_INSTALL_7 = 17;
    public const ushort BAG_TYPE_GOD_EQUIP = 20;
    /// <summary>
    /// Where a bag has a twin ending in _1, the twin is the next number: 20 and 21, 25 and 26, 28
    /// and 29, 34 and 35.
    /// </summary>
    public const ushort BAG_TYPE_GOD_EQUIP_1 = 21;
    public const ushort BAG_TYPE_RIDE_EQUIP = 22;
    public const ushort BAG_TYPE_ELEMENT_EP = 23;
    public const ushort BAG_TYPE_LIGHT_SOUL = 24;
    public const ushort BAG_TYPE_MAGIC_EQUIP = 25;
    public const ushort BAG_TYPE_MAGIC_EQUIP_1 = 26;
    public const ushort BAG_TYPE_ARCHIVE = 27;
    public const ushort BAG_TYPE_ARTIFACT_EP = 28;
    public const ushort BAG_TYPE_ARTIFACT_EP_1 = 29;
    public const ushort BAG_TYPE_ARTIFACT_SPIRIT = 30;
    public const ushort BAG_TYPE_FIVE_ELEM = 31;
    public const ushort BAG_TYPE_PET = 32;
    public const ushort BAG_TYPE_MATERIAL = 33;
    public const ushort BAG_TYPE_HOLY_EQUIP = 34;
    public const ushort BAG_TYPE_HOLY_EQUIP_1 = 35;
    public const ushort BAG_TYPE_TREASURE_HOUSE = 36;
    public const ushort BAG_TYPE_STAR_EQUIP = 37;
    public const ushort BAG_TYPE_FASHION_COST = 38;
    public const ushort BAG_TYPE_SOUL_EQUIP = 39;
    public const ushort BAG_TYPE_MERCENARY_EQUIP_BAG = 40;
    public const ushort BAG_TYPE_MERCENARY_SPECIAL_STAR_BAG = 42;
    public const ushort BAG_TYPE_MERCENARY_MAGIC_STAR_MINERAL_BAG = 43;
    public const ushort BAG_TYPE_HALLOW_EQUIP_BAG = 44;
    public const ushort BAG_TYPE_HALLOW_EQUIP_SOUL = 45;
    public const ushort BAG_TYPE_HALLOW_EQUIP_MATERIAL = 46;
    public const ushort BAG_TYPE_HALLOW_EQUIP_BLUEPRINT = 47;
    public const ushort BAG_TYPE_UNIVERSE_ROGUELIKE = 48;
    /// <summary>
    /// A limit and not a bag type, in spite of the shared prefix.
    /// </summary>
    public const ushort BAG_MSG_LENGTH_LIMIT = 200;
}
