/*
 * Looks up ranks of honour and prepares their icon, text and colour for display. Each getter
 * starts from GetData and has its own answer for an unknown rank: null, an empty text or white.
 * The text format and the parsed colours come from game constants and are kept after first use, so
 * later changes to those constants are not seen.
 */
using System.Globalization;
using Hearth;

namespace zr;

/// <summary>Ranks of honour and their colours.</summary>
[ScriptVisible]
public class DBHonor(string fileName, string tableName)
    : KeyedTableResource<uint, DBHonor.DBHonorItem>(fileName, tableName, "id")
{
    /// <summary>A rank: what it takes and what it gives.</summary>
    [ScriptVisible]
    public class DBHonorItem
    {
        public uint Id;
        public string Name = "";

        /// <summary>Battle power required for the rank.</summary>
        public long NeedPower;

        public string Icon = "";
        public List<uint> NeedKage = [];
        public List<DBTextResource.DBGoodsItem> NeedGoods = [];
        public List<DBTextResource.DBAttrItem> AddAttr = [];
        public uint Quality;
    }

    /// <summary>
    /// Keyed by quality, not by rank, so ranks of equal quality share an entry.
    /// </summary>
    private readonly Dictionary<uint, Color> _colours = [];
    private string? _format;

    public DBHonorItem? GetData(uint id) => Find(id);

    /// <summary>Null for an unknown rank, or one without an icon.</summary>
    public string? GetHonorIcon(uint honorId) => GetData(honorId) is { Icon.Length: > 0 } honor ? honor.Icon : null;

    public string? GetHonorIcon() => GetHonorIcon(LocalPlayerManager.Instance.LocalActorAttribute.Honor);

    public string GetHonorText(uint honorId)
    {
        _format ??= GameConstHelper.GetString("GAME_HONOR_FORMAT_IN_HOST");
        // Replace touches only {0}; other braces in the format stay as they are, where
        // string.Format would interpret them.
        return GetData(honorId) is { } honor ? _format.Replace("{0}", honor.Name) : "";
    }

    /// <summary>White for an unknown rank or a quality without a colour.</summary>
    public Color GetHonorColor(uint honorId)
    {
        if (GetData(honorId) is not { } honor)
            return Color.White;
        if (_colours.TryGetValue(honor.Quality, out var colour))
            return colour;

        var text = GameConstHelper.GetString($"GAME_HONOR_QUAL_COLOR_{honor.Quality}");
        // Neither a missing nor a malformed colour is cached, so the constant is read again at the
        // next call; a malformed one is also logged each time.
        if (text.Length == 0)
            return Color.White;
        if (ParseColour(text) is { } parsed)
            return _colours[honor.Quality] = parsed;

        GameDebug.LogError("color hex param error:" + text);
        return Color.White;
    }

    protected override DBHonorItem Read(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Name = row.Text("name"),
        NeedPower = row.StrictLong("need_pw"),
        Icon = row.Text("icon"),
        NeedKage = DBTextResource.ParseUintListByBrace(row.Text("need_kage")),
        NeedGoods = row.GoodsItems("need_goods"),
        AddAttr = row.Attributes("attr"),
        Quality = row.Uint("qual"),
    };

    /// <summary>RRGGBB or RRGGBBAA; null for anything else.</summary>
    private static Color? ParseColour(string text)
    {
        // Six digits are padded with FF for full opacity: FF8000 becomes FF8000FF, which gives
        // 255, 128, 0 and 255. The hex style refuses signs, spaces and a 0x prefix.
        if (text.Length is not (6 or 8)
            || !uint.TryParse(text.PadRight(8, 'F'), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return null;
        // Red is in the highest byte; each cast keeps the lowest eight bits after the shift.
        return new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }
}
