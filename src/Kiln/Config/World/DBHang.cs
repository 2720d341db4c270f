/*
 * Keeps the auto-fight places in table order and searches them by player level or by dungeon and
 * tag. AddRow turns each place's pos cell into numbered tags through ParseTagList, and FindTag
 * serves both lookups by tag.
 */
using System.Text.RegularExpressions;
using Hearth;

namespace zr;

/// <summary>Places for auto-fight, from easy to hard.</summary>
[ScriptVisible]
public partial class DBHang(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>
    /// Row order counts, as searches stop at the first match; the level search needs the rows in
    /// ascending level.
    /// </summary>
    private readonly List<HangInfo> _places = [];

    public static DBHang? Instance => DBManager.Instance.GetDB<DBHang>();

    /// <summary>The first place that is not below the local player's level.</summary>
    public HangInfo? GetSuitableHangInfo()
    {
        var level = LocalPlayerManager.Instance.LocalActorAttribute.Level;
        // With places at levels 10, 20 and 30, level 15 gives the place at 20, and level 35 gives
        // null.
        return _places.Find(place => place.Level >= level);
    }

    /// <summary>0 when no place has the tag.</summary>
    public uint GetHangIdByInstanceIdAndTagId(uint instanceId, uint tagId) => FindTag(instanceId, tagId).Place?.Id ?? 0;

    /// <summary>
    /// Indexes start at 1, so 0 means that no tag was found.
    /// </summary>
    public uint GetTagIndexByInstanceIdAndTagId(uint instanceId, uint tagId) => FindTag(instanceId, tagId).Tag?.Index ?? 0;

    /// <summary>Tags of a cell such as [monster_12,boss_3].</summary>
    public List<HangInfo.TagInfo> ParseTagList(string text)
    {
        var tags = new List<HangInfo.TagInfo>();
        foreach (var item in DBTextResource.ParseArrayString(text))
        {
            // The index is the item's position in the cell: in [monster_12,boss_3], boss_3 gets 2.
            var tag = new HangInfo.TagInfo { Index = (uint)tags.Count + 1 };
            // An item that does not match keeps the default Type and Id but still takes up an
            // index. The name may contain underscores: elite_boss_3 gives elite_boss and 3.
            foreach (Match match in TagName().Matches(item))
                (tag.Type, tag.Id) = (match.Groups[1].Value, DBTextResource.ParseUI(match.Groups[2].Value));
            tags.Add(tag);
        }
        return tags;
    }

    public override void Unload() => _places.Clear();

    protected override void AddRow(TableCursor row) => _places.Add(new HangInfo
    {
        Id = row.RawUint("oid"),
        Level = row.RawUint("lv"),
        Dungeon = row.Uint("dungeon"),
        PosTagList = ParseTagList(row.Text("pos")),
    });

    /// <summary>
    /// Several places may share a dungeon, so a place without the tag is passed over and the search
    /// goes on.
    /// </summary>
    private (HangInfo? Place, HangInfo.TagInfo? Tag) FindTag(uint dungeon, uint tagId)
    {
        foreach (var place in _places)
        {
            if (place.Dungeon == dungeon && place.PosTagList.Find(tag => tag.Id == tagId) is { } tag)
                return (place, tag);
        }
        // Both parts are null here, which the callers turn into 0.
        return default;
    }

    [GeneratedRegex(@"([_a-zA-Z]+)_([0-9]+)")]
    private static partial Regex TagName();
}
