/*
 * Turns the rows of a table keyed by its id column into ModelInfo records, which GetModel looks up
 * by that id.
 */
using Hearth;

namespace zr;

/// <summary>Models and their placement in scenes and windows.</summary>
[ScriptVisible]
public class DBModel(string fileName, string tableName) : KeyedTableResource<uint, ModelInfo>(fileName, tableName, "id")
{
    public ModelInfo? GetModel(uint id) => Find(id);

    /// <summary>
    /// Arguments are matched by position, so swapping two neighbours of one type, such as the
    /// camera vectors, still compiles.
    /// </summary>
    protected override ModelInfo Read(TableCursor row) => new(
        row.Uint("id"), row.Text("model"), row.Text("ui_model"), row.Text("icon"), row.Float("scale"),
        row.Vector3("pos_offset_in_scene"), row.Vector3("cam_offset_in_dialog_wnd"), row.Vector3("cam_rotate_in_dialog_wnd"),
        row.Vector3("model_offset_in_chip_win"), row.Vector3("model_angle_in_chip_win"), row.Text("model_show_action"));
}
