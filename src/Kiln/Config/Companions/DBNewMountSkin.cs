using Hearth;

namespace zr;

/// <summary>Actors and animations of mount skins.</summary>
[ScriptVisible]
public class DBNewMountSkin(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A skin's actor and animations.</summary>
    [ScriptVisible]
    public class MountSkinItem
    {
        public uint MountSkinId;
        public uint ActorId;
        public string IdleAnim = "";
        public string RunAnim = "";
    }

    private readonly Dictionary<uint, MountSkinItem> _skins = [];

    public MountSkinItem? GetSkinItem(uint MountSkinId) => _skins.GetValueOrDefault(MountSkinId);

    public override void ParseData(TableCursor? reader)
    {
        _skins.Clear();
        while (reader != null && reader.Read())
        {
            var id = reader.Uint("id");
            _skins[id] = new MountSkinItem
            {
                MountSkinId = id,
                ActorId = reader.Uint("actor_id"),
                IdleAnim = reader.Text("idle_anim"),
                RunAnim = reader.Text("run_anim"),
            };
        }
    }
}
