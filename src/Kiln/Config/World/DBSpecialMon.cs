/*
 * Keeps the special monsters both by id and grouped by dungeon, and finds the one nearest to the
 * player. Add puts each record into the base table and into the dungeon's list, and Unload clears
 * both, so the two views belong together. Positions are not stored: a record holds only a tag,
 * which is looked up in the level data when a distance is needed.
 */
using Hearth;

namespace zr;

/// <summary>Bosses and other monsters that dungeons are known for.</summary>
[ScriptVisible]
public class DBSpecialMon(string fileName, string tableName)
    : WholeTableResource<uint, DBSpecialMon.DBSpecialMonItem>(fileName, tableName, monster => monster.Id)
{
    /// <summary>A monster and where it stands.</summary>
    [ScriptVisible]
    public class DBSpecialMonItem
    {
        public uint Id;
        public uint DungeonId;
        public uint ActorId;
        public string SpecialType = "";
        public string Tag = "";

        /// <summary>Tag in the level data that marks the monster's place.</summary>
        public string TagGroup = "";

        public uint SysId;
    }

    /// <summary>Monsters by dungeon, in the table's order.</summary>
    public Dictionary<uint, List<DBSpecialMonItem>> m_DungeonData = [];

    public DBSpecialMonItem? GetData(uint id) => Find(id);

    /// <summary>
    /// Gives 0 for an unknown id; otherwise the level comes from the actor, not from this table.
    /// </summary>
    public uint GetSpecialMonLevel(uint id) => GetData(id) is { } monster ? ActorHelper.GetActorLevel(monster.ActorId) : 0;

    /// <summary>
    /// Returns the stored list itself, or null for an unknown dungeon. Changing it would change the
    /// table.
    /// </summary>
    public List<DBSpecialMonItem>? GetDungeonData(uint dungeon_id) => m_DungeonData.GetValueOrDefault(dungeon_id);

    /// <summary>
    /// Unlike the overload above, this returns a new list, which is empty rather than null if
    /// nothing fits.
    /// </summary>
    public List<DBSpecialMonItem> GetDungeonData(uint dungeon_id, string special_type) =>
        GetDungeonData(dungeon_id)?.FindAll(monster => monster.SpecialType == special_type) ?? [];

    /// <summary>The monster of this type nearest to the local player, within the range.</summary>
    public DBSpecialMonItem? GetNearestSpecialMonItem(uint dungeon_id, string special_type, float range)
    {
        if (GetDungeonData(dungeon_id) is not { } monsters || Game.Instance.GetLocalPlayer()?.Trans is not { } player)
            return null;

        DBSpecialMonItem? nearest = null;
        // Distances are compared squared, which saves the roots. For a range of 10 the limit is
        // 100; monsters 8 and 6 away give 64, then 36, and the second wins. The comparison is
        // strict, so one exactly at the range is left out and the earlier of two equals stays.
        var least = range * range;
        foreach (var monster in monsters)
        {
            if (monster.SpecialType != special_type)
                continue;

            var place = Dungeon.LevelObjectHelper.GetTagPosition(monster.TagGroup, null);
            var distance = (place - player.Position).LengthSquared();
            if (distance < least)
                (nearest, least) = (monster, distance);
        }
        return nearest;
    }

    public override void Unload()
    {
        base.Unload();
        m_DungeonData.Clear();
    }

    protected override DBSpecialMonItem Read(TableCursor row)
    {
        var monster = new DBSpecialMonItem
        {
            Id = row.Uint("id"),
            DungeonId = row.Uint("dungeon"),
            ActorId = row.Uint("actor"),
            SpecialType = row.Text("type"),
            SysId = row.Uint("sys_id"),
        };
        // Spaces are removed before the split. With fewer than two parts both fields stay empty.
        if (DBTextResource.ParseArrayString(row.Text("pos").Replace(" ", "")) is [var tag, var group, ..])
            (monster.Tag, monster.TagGroup) = (tag, group);
        return monster;
    }

    protected override void Add(uint key, DBSpecialMonItem record)
    {
        base.Add(key, record);
        m_DungeonData.GetOrNew(record.DungeonId).Add(record);
    }
}
