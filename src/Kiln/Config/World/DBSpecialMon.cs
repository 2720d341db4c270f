using Hearth;

namespace zr;

/// <summary>Bosses and other monsters that dungeons are known for.</summary>
[ScriptVisible]
public class DBSpecialMon(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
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

    private readonly Dictionary<uint, DBSpecialMonItem> _monsters = [];

    public DBSpecialMonItem? GetData(uint id) => _monsters.GetValueOrDefault(id);

    public uint GetSpecialMonLevel(uint id) => GetData(id) is { } monster ? ActorHelper.GetActorLevel(monster.ActorId) : 0;

    public List<DBSpecialMonItem>? GetDungeonData(uint dungeon_id) => m_DungeonData.GetValueOrDefault(dungeon_id);

    public List<DBSpecialMonItem> GetDungeonData(uint dungeon_id, string special_type) =>
        GetDungeonData(dungeon_id)?.FindAll(monster => monster.SpecialType == special_type) ?? [];

    /// <summary>The monster of this type nearest to the local player, within the range.</summary>
    public DBSpecialMonItem? GetNearestSpecialMonItem(uint dungeon_id, string special_type, float range)
    {
        if (GetDungeonData(dungeon_id) is not { } monsters || Game.Instance.GetLocalPlayer()?.Trans is not { } player)
            return null;

        DBSpecialMonItem? nearest = null;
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

    public override void ParseData(TableCursor? reader)
    {
        Unload();
        while (reader != null && reader.Read())
        {
            var monster = new DBSpecialMonItem
            {
                Id = reader.Uint("id"),
                DungeonId = reader.Uint("dungeon"),
                ActorId = reader.Uint("actor"),
                SpecialType = reader.Text("type"),
                SysId = reader.Uint("sys_id"),
            };
            if (DBTextResource.ParseArrayString(reader.Text("pos").Replace(" ", "")) is [var tag, var group, ..])
                (monster.Tag, monster.TagGroup) = (tag, group);

            _monsters.Add(monster.Id, monster);
            m_DungeonData.GetOrNew(monster.DungeonId).Add(monster);
        }
    }

    public override void Unload()
    {
        _monsters.Clear();
        m_DungeonData.Clear();
    }
}
