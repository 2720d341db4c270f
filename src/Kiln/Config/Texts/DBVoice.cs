using Hearth;

namespace zr;

/// <summary>Files of spoken lines.</summary>
[ScriptVisible]
public class DBVoice(string fileName, string tableName)
    : KeyedTableResource<uint, DBVoice.VoiceInfo>(fileName, tableName, "id")
{
    /// <summary>A spoken line.</summary>
    [ScriptVisible]
    public class VoiceInfo
    {
        public uint Id;

        /// <summary>Path below "Assets/Res/".</summary>
        public string Path = "";
    }

    public VoiceInfo? GetOneVoiceInfo(uint id) => Find(id);

    /// <summary>Empty where there are no recordings in the player's language.</summary>
    public string GetVoicePath(uint id) =>
        Const.Region == RegionType.SEASIA && Const.Language != LanguageType.SIMPLE_CHINESE ? "" : GetOneVoiceInfo(id)?.Path ?? "";

    protected override VoiceInfo Read(TableCursor row) => new() { Id = row.Uint("id"), Path = row.Text("res_path") };
}
