using System.Globalization;
using System.Text;
using Hearth;

namespace zr;

/// <summary>Texts of attribute lines, filled with values in the colour of their quality.</summary>
[ScriptVisible]
public class DBEquipSubAttr(string fileName, string tableName)
    : KeyedTableResource<uint, EquipSubAttrData>(fileName, tableName, "id")
{
    /// <summary>Kind of a value that is left out of the text.</summary>
    private const uint HiddenKind = 9;

    public EquipSubAttrData? GetSubAttrData(uint sub_attr_id) => Find(sub_attr_id);

    public string GetSubAttrDesc(uint sub_attr_id) => GetSubAttrData(sub_attr_id)?.Des ?? "";

    /// <param name="replace_str">Prefix of every value.</param>
    /// <param name="color">Quality of the last value that has one, else 0.</param>
    public string GetSubAttrDescEx(EquipAttrData attrData, string replace_str, uint sub_attr_id, out uint color, params uint[] values)
    {
        color = 0;
        if (GetSubAttrData(sub_attr_id) is not { } text)
            return "";

        var opening = "";
        var pieces = new List<string>();
        for (var i = 0; i < text.DesType.Count && i < values.Length; i++)
        {
            var value = values[i];
            var quality = attrData.ColorType.FindIndex(band => band.Min <= value && value <= band.Max);
            if (quality >= 0)
            {
                color = (uint)quality;
                opening = GoodsHelper.GetGoodsColor_whiteBkg(color);
            }
            if (((AttributeShowType)text.DesType[i]).Format(value) is { } piece)
                pieces.Add(piece);
        }

        var line = Fill(text.Des, replace_str, pieces);
        return opening.Length == 0 ? line : $"{opening}{line}</color>";
    }

    protected override EquipSubAttrData Read(TableCursor row)
    {
        var kinds = new List<uint>();
        foreach (var kind in row.Texts("attr_type"))
        {
            if (DBTextResource.TryUint(kind, out var number) && number != HiddenKind)
                kinds.Add(number);
        }
        return new EquipSubAttrData(row.Uint("id"), row.Text("desc"), kinds);
    }

    /// <summary>Placeholders without a piece stay empty; without any pieces, the whole text is empty.</summary>
    internal static string Fill(string text, string prefix, List<string> pieces)
    {
        if (pieces.Count == 0)
            return "";
        for (var i = 0; i < pieces.Count; i++)
            text = text.Replace($"{{{i}}}", $"{prefix}{{{i}}}");
        var format = CompositeFormat.Parse(text);
        var missing = Enumerable.Repeat("", Math.Max(format.MinimumArgumentCount - pieces.Count, 0));
        return string.Format(CultureInfo.InvariantCulture, format, pieces.Concat(missing).ToArray<object?>());
    }
}
