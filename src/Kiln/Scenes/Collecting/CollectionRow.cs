/*
 * Parses one table row's text cells into typed values when the object is built, and Find fetches
 * such a row by its id. A missing cell falls back to the default written beside its name, so a row
 * built from no cells at all is still usable until a real one is found. Only the template path is
 * worked out at each read, so it follows a change of the graphics level.
 */
using System.Numerics;

namespace zr.Dungeon;

/// <summary>A row of the table data_collection: the rules and looks of one kind of gatherable thing.</summary>
internal sealed class CollectionRow(Dictionary<string, string> cells)
{
    private const float UnitsPerHundredth = 0.01f;

    /// <summary>From this graphics level on, the template with the ending "_middle" is used if there is one.</summary>
    private const int MiddleModelLevel = 2;

    public string Class { get; } = cells.GetValueOrDefault("class", "");
    public uint Seconds { get; } = DBTextResource.ParseUI(cells.GetValueOrDefault("collect_time", "3"));
    /// <summary>
    /// The cell holds hundredths of a unit: the default "300" becomes a radius of 3, which
    /// CollectionObjectBehaviour squares to 9 for its distance test.
    /// </summary>
    public float Radius { get; } = DBTextResource.ParseF_s(cells.GetValueOrDefault("radius", "300"), 0) * UnitsPerHundredth;
    /// <summary>
    /// Only the exact text "1" switches this on; a missing cell or any other text means false. The
    /// other flags here follow the same rule.
    /// </summary>
    public bool DisappearsWhenGathered { get; } = cells.GetValueOrDefault("disappear_after_collected") == "1";
    public bool IsBrokenOffByBlows { get; } = cells.GetValueOrDefault("can_be_interrupt") == "1";
    /// <summary>
    /// The cast accepts numbers outside the enum, such as 7, so users must check the value;
    /// TryToStart does so with Enum.IsDefined. A missing cell gives 1, which is Click.
    /// </summary>
    public CollectionObjectBehaviour.ECollectMode Mode { get; } =
        (CollectionObjectBehaviour.ECollectMode)DBTextResource.ParseUI(cells.GetValueOrDefault("collect_mode", "1"));

    public string ButtonText { get; } = cells.GetValueOrDefault("interact_button_text", "");
    public string Picture { get; } = cells.GetValueOrDefault("interact_pic", "");
    public string LayerName { get; } = cells.GetValueOrDefault("layer_name", "");
    public string HeadName { get; } = cells.GetValueOrDefault("head_name", "");
    public Vector3 HeadOffset { get; } = DBTextResource.ParseVector3(cells.GetValueOrDefault("head_name_pos_offset", ""));
    public bool ShowsWhatIsLeft { get; } = cells.GetValueOrDefault("showslider") == "1";
    public bool GoesOnByItself { get; } = cells.GetValueOrDefault("continue_acquisition") == "1";

    private readonly string _path = cells.GetValueOrDefault("res_path", "");
    private readonly bool _hasMiddleModel = cells.GetValueOrDefault("has_middle_res") == "1";

    /// <summary>Path below "Assets/".</summary>
    public string Template => $"Res{_path}{(_hasMiddleModel && QualitySetting.GraphicLevel >= MiddleModelLevel ? "_middle" : "")}.template";

    /// <summary>
    /// Uses the first row that the query returns. Null means that there was none, and the caller
    /// decides what to keep instead.
    /// </summary>
    public static CollectionRow? Find(uint id) =>
        DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_collection", "id", id) is [var cells, ..]
            ? new CollectionRow(new(cells))
            : null;
}
