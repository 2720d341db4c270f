namespace zr;

/// <summary>Animation clips of the main display's moving parts, by state.</summary>
public class DBMainmapAnimation(string fileName, string tableName)
    : WholeTableResource<string, DBMainmapAnimation.AnimationInfo>(fileName, tableName, part => part.Anchor)
{
    /// <summary>A moving part and its clips.</summary>
    public class AnimationInfo
    {
        public string Anchor = "";

        /// <summary>Names of the clips, by state.</summary>
        public string[] AnimationName = [];
    }

    public static DBMainmapAnimation? Instance => DBManager.Instance.GetDB<DBMainmapAnimation>();

    public OrderedDictionary<string, AnimationInfo> AnimationInfos => Records;

    public AnimationInfo? GetAnimationInfo(string anchor) => Find(anchor);

    /// <summary>Empty for a state without a clip.</summary>
    public string GetAnimationName(string anchor, uint state) =>
        GetAnimationInfo(anchor)?.AnimationName is { } names && state < names.Length ? names[state] : "";

    protected override AnimationInfo Read(TableCursor row)
    {
        var part = new AnimationInfo { Anchor = row.Text("anchor"), AnimationName = new string[row.Byte("ani_count")] };
        for (var i = 0; i < part.AnimationName.Length; i++)
            part.AnimationName[i] = row.Text($"ani_{i}");
        return part;
    }

    protected override void Add(string key, AnimationInfo record) => Records[key] = record;
}
