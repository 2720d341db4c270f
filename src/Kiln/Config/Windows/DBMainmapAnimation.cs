namespace zr;

/// <summary>Animation clips of the main display's moving parts, by state.</summary>
public class DBMainmapAnimation(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A moving part and its clips.</summary>
    public class AnimationInfo
    {
        public string Anchor = "";

        /// <summary>Names of the clips, by state.</summary>
        public string[] AnimationName = [];
    }

    private readonly Dictionary<string, AnimationInfo> _parts = [];

    public static DBMainmapAnimation? Instance => DBManager.Instance.GetDB<DBMainmapAnimation>();

    public Dictionary<string, AnimationInfo> AnimationInfos => _parts;

    public AnimationInfo? GetAnimationInfo(string anchor) => _parts.GetValueOrDefault(anchor);

    /// <summary>Empty for a state without a clip.</summary>
    public string GetAnimationName(string anchor, uint state) =>
        GetAnimationInfo(anchor)?.AnimationName is { } names && state < names.Length ? names[state] : "";

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _parts.Clear();
        while (reader.Read())
        {
            var part = new AnimationInfo { Anchor = reader.Text("anchor"), AnimationName = new string[reader.Byte("ani_count")] };
            for (var i = 0; i < part.AnimationName.Length; i++)
                part.AnimationName[i] = reader.Text($"ani_{i}");
            _parts[part.Anchor] = part;
        }
    }
}
