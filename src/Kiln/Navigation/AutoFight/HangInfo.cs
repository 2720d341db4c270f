using Hearth;

namespace zr;

/// <summary>A recommended place for auto-fight, for players of a certain level.</summary>
[ScriptVisible]
public class HangInfo
{
    /// <summary>A tag in the level data.</summary>
    [ScriptVisible]
    public class TagInfo
    {
        /// <summary>Position in the list, from 1.</summary>
        public uint Index;

        public uint Id;
        public string? Type;
    }

    public uint Id;
    public uint Level;
    public uint Dungeon;
    public List<TagInfo> PosTagList = [];

    public TagInfo? GetRandomTag() => PosTagList.Count == 0 ? null : PosTagList[Application.Random.Range(0, PosTagList.Count)];
}
