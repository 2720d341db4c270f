/*
 * Reads the actors and animation names of mount skins into records kept by skin id, with
 * GetSkinItem as the lookup.
 */
using Hearth;

namespace zr;

/// <summary>Actors and animations of mount skins.</summary>
[ScriptVisible]
public class DBNewMountSkin(string fileName, string tableName)
    : WholeTableResource<uint, DBNewMountSkin.MountSkinItem>(fileName, tableName, skin => skin.MountSkinId)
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

    public MountSkinItem? GetSkinItem(uint MountSkinId) => Find(MountSkinId);

    protected override MountSkinItem Read(TableCursor row) => new()
    {
        MountSkinId = row.Uint("id"),
        ActorId = row.Uint("actor_id"),
        IdleAnim = row.Text("idle_anim"),
        RunAnim = row.Text("run_anim"),
    };

    /// <summary>
    /// Assignment replaces a record whose id is already present, so the last of several rows with
    /// one id counts; the dictionary's own Add would throw.
    /// </summary>
    protected override void Add(uint key, MountSkinItem record) => Records[key] = record;
}
