using System.Numerics;

namespace zr.Dungeon;

/// <summary>A row of the table data_collection: the rules and looks of one kind of gatherable thing.</summary>
internal sealed class CollectionRow(Dictionary<string, string> cells)
{
    private const float UnitsPerHundredth = 0.01f;

    /// <summary>From this graphics level on the plainer model is taken, where there is one.</summary>
    private const int PlainModelLevel = 2;

    public string Class => Text("class");
    public uint Seconds => DBTextResource.ParseUI(Text("collect_time"));
    public float Radius => DBTextResource.ParseF_s(Text("radius"), 0) * UnitsPerHundredth;
    public bool DisappearsWhenGathered => Text("disappear_after_collected") == "1";
    public bool IsBrokenOffByBlows => Text("can_be_interrupt") == "1";
    public CollectionObjectBehaviour.ECollectMode Mode => (CollectionObjectBehaviour.ECollectMode)DBTextResource.ParseUI(Text("collect_mode"));
    public string ButtonText => Text("interact_button_text");
    public string Picture => Text("interact_pic");
    public string LayerName => Text("layer_name");
    public string HeadName => Text("head_name");
    public Vector3 HeadOffset => DBTextResource.ParseVector3(Text("head_name_pos_offset"));
    public bool ShowsWhatIsLeft => DBTextResource.ParseI(Text("showslider")) == 1;
    public bool GoesOnByItself => DBTextResource.ParseI(Text("continue_acquisition")) == 1;

    /// <summary>Below "Assets/".</summary>
    public string Template =>
        $"Res{Text("res_path")}{(Text("has_middle_res") == "1" && QualitySetting.GraphicLevel >= PlainModelLevel ? "_middle" : "")}.template";

    public static CollectionRow? Find(uint id) =>
        DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_collection", "id", id) is [var cells, ..]
            ? new CollectionRow(new(cells))
            : null;

    private string Text(string column) => cells.GetValueOrDefault(column, "");
}
