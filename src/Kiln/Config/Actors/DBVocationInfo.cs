/*
 * Stores one VocationInfo per pair of vocation and gender. Read builds the record from a row, the
 * key function passed to the base class derives the pair from it, and Add files it in Records. The
 * lookups build the same kind of pair through GetVocationKey or directly, and they all end in the
 * overload that takes a byte.
 */
using Hearth;

namespace zr;

/// <summary>Vocations, with a row for each gender.</summary>
[ScriptVisible]
public class DBVocationInfo(string fileName, string tableName)
    : WholeTableResource<VocationGenderPair, VocationInfo>(fileName, tableName, row => GetVocationKey(row.vocation, row.sex_type))
{
    public static DBVocationInfo? Instance => DBManager.Instance.GetDB<DBVocationInfo>();

    /// <summary>
    /// Narrows the gender to a byte, so that both overloads give equal keys for the same gender.
    /// </summary>
    public static VocationGenderPair GetVocationKey(uint vocation, SexType sexType) => new(vocation, (byte)sexType);

    public static VocationGenderPair GetVocationKey(uint vocation, byte sexType) => new(vocation, sexType);

    public VocationInfo? GetVocationInfo(uint vocation, SexType sexType) => GetVocationInfo(vocation, (byte)sexType);

    /// <summary>Vocation 0 matches any gender.</summary>
    public VocationInfo? GetVocationInfo(uint vocation, byte sexType)
    {
        var key = new VocationGenderPair(vocation, sexType);
        // An exact match wins, even for vocation 0; the fallback below runs only if that gender
        // has no row.
        if (Records.TryGetValue(key, out var info))
            return info;
        // For example, vocation 0 with gender 1 and no such row gives the record under the default
        // key, without logging an error.
        if (vocation == 0)
            return Find(default);

        // A missing pair with a nonzero vocation is logged and gives null, so callers must still
        // check the result.
        GameDebug.LogError("VocationGenderPair error, ID: " + key);
        return null;
    }

    /// <summary>
    /// Logs an error at each call, even if the lookup then succeeds, as its message marks it as
    /// deprecated. A nonzero vocation gives the BOY record; use an overload with a gender to reach
    /// others.
    /// </summary>
    public VocationInfo? GetVocationInfo(uint vocation)
    {
        GameDebug.LogError("GetVocationInfo(uint vocation) 废弃接口，正式版需要移除");
        return GetVocationInfo(vocation, vocation == 0 ? SexType.None : SexType.BOY);
    }

    /// <summary>
    /// An empty audios cell gives an empty list, but {} gives one empty name, because splitting an
    /// empty text yields one item.
    /// </summary>
    protected override VocationInfo Read(TableCursor row) => new()
    {
        vocation = row.Uint("vocation"),
        role_id = row.Uint("role_id"),
        name = row.Text("name"),
        head_image = row.Text("head_image"),
        big_head_image = row.Text("big_head_image"),
        vocation_big_image = row.Text("vocation_big_image"),
        vocation_little_image = row.Texts("vocation_little_image"),
        vocation_text_image = row.Text("vocation_text_image"),
        des1 = row.Text("des1"),
        des2 = row.Text("des2"),
        vocation_desc = row.Text("vocation_desc"),
        create_sound = row.Text("create_sound"),
        sex_type = (SexType)row.Uint("sex", (uint)SexType.BOY),
        common_skill_icon_main = row.Text("common_skill_icon_main"),
        pc_common_skill_icon_main = row.Text("pc_common_skill_icon_main"),
        boss_chip_slot_name = row.Text("boss_chip_slot_name"),
        animator_cull_mode = (AnimatorCulling)row.Uint("animator_cull_mode", (uint)AnimatorCulling.Completely),
        audios = ReadAudios(row.Text("audios")),
        create_default_shows = row.Uints("create_default_shows"),
        amplify_camera_pos = row.Vector3("amplify_camera_pos"),
        reduce_camera_pos = row.Vector3("reduce_camera_pos"),
        hair_style_icons = row.Texts("hair_style_icons"),
        hair_color_icons = row.Texts("hair_color_icons"),
        eye_style_icons = row.Texts("eye_style_icons"),
        eye_color_icons = row.Texts("eye_color_icons"),
    };

    /// <summary>
    /// Assigns instead of adding, so a later row with the same vocation and gender replaces the
    /// earlier one without an exception.
    /// </summary>
    protected override void Add(VocationGenderPair key, VocationInfo record) => Records[key] = record;

    /// <summary>Reads a cell such as {a,b}.</summary>
    private static List<string> ReadAudios(string cell) =>
        cell.Length == 0 ? [] : [.. cell.Replace(" ", "").TrimStart('{').TrimEnd('}').Split(',')];
}
