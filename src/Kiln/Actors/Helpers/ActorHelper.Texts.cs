using System.Globalization;
using System.Text.RegularExpressions;

namespace zr;

/// <remarks>Colours names, and converts attributes to texts and dictionaries.</remarks>
public static partial class ActorHelper
{
    /// <summary>Where the background is known, elites and bosses have the colour of goods with this quality.</summary>
    private const uint StrongQuality = 5;

    [GeneratedRegex(@"\{(\d+),(\d+)\}")]
    private static partial Regex NumberPair { get; }

    /// <summary>Colours a name by the player's PvP standing; an unknown code leaves it plain.</summary>
    public static void GetPKColorName(uint nameColor, ref string name, bool isLocalPlayer)
    {
        var colour = nameColor switch
        {
            0 => "#5ec4ff",
            1 => "#0be700",
            2 => isLocalPlayer ? "#5ec4ff" : "#90dcf5",
            3 => "#FFFF00",
            4 => "#d3d3d3",
            5 => "#ff1833",
            _ => null,
        };
        if (colour != null)
            name = $"<color={colour}>{name}</color>";
    }

    public static string GetColorNameByActorId(uint actorId) => ColouredName(actorId, () => "<color=#FF3F40>", "<color=#ffffff>");

    /// <param name="bk_type">The kind of background behind the name.</param>
    public static string GetColorNameDiff(uint actorId, int bk_type) =>
        ColouredName(actorId, () => GoodsHelper.GetTextColor(StrongQuality, bk_type), "<color=#805A47FF>");

    /// <param name="actorLv">0 for the table's level.</param>
    public static string GetColorLvDiff(uint actorId, int bk_type, uint actorLv = 0)
    {
        var row = Find(actorId);
        var level = (actorLv != 0 ? actorLv : row?.level ?? 0).ToString(CultureInfo.InvariantCulture);
        if (row == null || !IsMonster(row))
            return level;

        var colour = GoodsHelper.GetTextColor(IsStrong(row) ? StrongQuality : 0, bk_type);
        return string.Format(TextHelper.GetConstText("MONSTER_NAME_AND_LV_WITH_COLOR_IN_HOST"), colour, level);
    }

    public static string MakeActorPropertyValueString(uint id, long value) => MakeActorPropertyValueStringByCustom(id, value, "", true);

    /// <summary>The text, followed by the value in its attribute's format; empty for an unknown attribute.</summary>
    /// <param name="withPropDesc">First inserts the text into the attribute's description.</param>
    public static string MakeActorPropertyValueStringByCustom(uint id, long value, string str, bool withPropDesc)
    {
        if (DBBattlePower.Instance?.GetBattlePowerInfo(id) is not { } row)
            return "";

        return (withPropDesc ? row.desc.Replace("{0}", str) : str) + ((AttributeShowType)row.show_type).Format(value);
    }

    public static float GetActorAttributeToFloat(long value) => value / 10000f;

    public static long GetDisplayBattlePower(long orig) => orig;

    /// <summary>What one point of an attribute adds to other attributes; null if the attribute has no row.</summary>
    public static Dictionary<uint, float>? GetAddProperty(string key) =>
        ReadPairs("data_attr_conv", "csv_id", key, "client_attrs")?.DistinctBy(pair => pair.Key).ToDictionary();

    /// <summary>The recommended distribution of points for a vocation; each dictionary holds one attribute.</summary>
    public static List<Dictionary<uint, float>> GetRecommendAttrByVocation(uint vocation) =>
    [
        .. (ReadPairs("lvpoint_recommend", "vocation", vocation.ToString(CultureInfo.InvariantCulture), "recommend_attr") ?? [])
            .Select(pair => new Dictionary<uint, float>([pair])),
    ];

    private static bool IsStrong(DBActor.ActorData row) => row.color is Monster.QualityColor.ELITE or Monster.QualityColor.BOSS;

    private static string ColouredName(uint actorId, Func<string> strongColour, string commonColour)
    {
        if (Find(actorId) is not { } row)
            return "";
        return IsMonster(row) ? $"{(IsStrong(row) ? strongColour() : commonColour)}{row.name}</color>" : row.name;
    }

    /// <summary>The pairs {id,hundredths} in a cell; null if the table lacks the row.</summary>
    private static IEnumerable<KeyValuePair<uint, float>>? ReadPairs(string table, string keyColumn, string key, string column)
    {
        if (DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, table, keyColumn, key, column) is not [var cell, ..])
            return null;

        return NumberPair.Matches(cell.Replace(" ", "")).Select(pair =>
            KeyValuePair.Create(DBTextResource.ParseUI(pair.Groups[1].Value), DBTextResource.ParseUI(pair.Groups[2].Value) / 100f));
    }
}
