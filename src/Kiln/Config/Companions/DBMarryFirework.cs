/*
 * Looks up a firework's effect, sound and duration by id in data_marry_firework, through one
 * shared instance that is created on first use.
 */
using Hearth;
using Kiln;

namespace zr;

/// <summary>Wedding fireworks.</summary>
[ScriptVisible]
public class DBMarryFirework(string fileName, string tableName)
    : KeyedTableResource<uint, DBMarryFirework.FireworkInfo>(fileName, tableName, "id")
{
    /// <summary>A firework's effect and sound.</summary>
    [ScriptVisible]
    public class FireworkInfo
    {
        public uint ID;
        public string AssetPath = "";
        public string AudioPath = "";

        /// <summary>Seconds.</summary>
        public float Time;
    }

    private static DBMarryFirework? _instance;

    /// <summary>
    /// The registered callback drops the shared instance, so the next use of Instance after it has
    /// run creates a new table object.
    /// </summary>
    static DBMarryFirework() => Singletons.Register(() => _instance = null);

    public static DBMarryFirework Instance => _instance ??= new DBMarryFirework(GlobalConfig.DBFile, "data_marry_firework");

    public FireworkInfo? GetInfo(uint id) => Find(id);

    protected override FireworkInfo Read(TableCursor row) => new()
    {
        ID = row.Uint("id"),
        AssetPath = row.Text("asset_path"),
        AudioPath = row.Text("audio_path"),
        Time = row.Float("time", 1),
    };
}
