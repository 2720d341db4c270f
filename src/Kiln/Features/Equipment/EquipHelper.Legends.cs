namespace zr.Equip;

/// <remarks>The special attributes of equipment as lines of its tip.</remarks>
public static partial class EquipHelper
{
    private const string LegendPrefix = " +";

    private static DBEquipSubAttr? SubAttrs => DBManager.Instance.GetDB<DBEquipSubAttr>();

    public static EquipAttrData? GetAttrData(uint attr_id) => DBManager.Instance.GetDB<DBEquipAttr>()?.GetAttrData(attr_id);

    public static string GetSubAttrDes(IEquipAttribute attr) => GetSubAttrDes(attr.Id, attr.Values, "", out _);

    /// <param name="insert_str">Prefix of every value.</param>
    /// <param name="color">The quality of the values.</param>
    public static string GetSubAttrDes(uint id, List<uint> values, string insert_str, out uint color)
    {
        color = 0;
        return GetAttrData(id) is { } row ? SubAttrs?.GetSubAttrDescEx(row, insert_str, row.SubAttrId, out color, [.. values]) ?? "" : "";
    }

    public static List<string> GetSubAttrDescList(IEquipAttribute attr) => GetSubAttrDescList(attr.Id, attr.Values);

    /// <summary>Two texts: the part before the first value, and the rest. Empty for an unknown attribute.</summary>
    public static List<string> GetSubAttrDescList(uint id, List<uint> values)
    {
        if (GetAttrData(id) is not { } row || SubAttrs?.GetSubAttrData(row.SubAttrId) is not { } text)
            return [];
        var pieces = text.DesType.Zip(values, (type, value) => ((AttributeShowType)type).Format(value)).OfType<string>().ToList();
        var cut = text.Des.IndexOf('{') is >= 0 and var first ? first : text.Des.Length;
        return [text.Des[..cut], DBEquipSubAttr.Fill(text.Des[cut..], "", pieces)];
    }

    /// <summary>One line per attribute, best quality first.</summary>
    public static string GetLegendAttrStr(EquipAttributes? attrs) =>
        string.Join('\n', LegendLines(attrs).OrderByDescending(line => line.Quality).Select(line => line.Text));

    public static List<string> GetLegendAttrDesStrArray(EquipAttributes? attrs) => [.. LegendLines(attrs).Select(line => line.Text)];

    private static IEnumerable<(string Text, uint Quality)> LegendLines(EquipAttributes? attrs) =>
        attrs?.Select(attr => (GetSubAttrDes(attr.Id, attr.Values, LegendPrefix, out var quality), quality)) ?? [];
}
