namespace zr.Dungeon;

/// <summary>Classes of gatherable things with rules of their own, as written in the table.</summary>
public static class CollectionClass
{
    public const string GuildBossFire = "guild_boss_fire";
    public const string GuildBonfire = "guild_league_fire";
    public const string GuildMine = "guild_league_stone";
    public const string SaintBeastBox = "saint_beast_box";
    public const string WeddingFoods = "wedding_foods";
    public const string WeddingBox = "wedding_bos";
    public const string BigServerBossBox = "span_boss_big_box";
    public const string LittleServerBossBox = "span_boss_little_box";
    public const string EscortTrap = "escort_trap";
}
