using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>Closes a navigation area while it exists.</summary>
[ScriptVisible]
public class DoorObject : ILevelObject
{
    public DoorObject(Door node) : base(node)
    {
        if (DBManager.Instance.QuerySqliteField<string>(
            GlobalConfig.DBFile, "data_door", "id", node.ExcelId, "res_path") is [{ Length: > 0 } path, ..])
            TemplateLoad = LevelObjectHelper.SetObjectTemplate(BindSceneObject, new NodeTemplateInfo { TemplateFile = $"Res{path}.template" }, null);
        LevelManager.Instance.SetAreaClose(AreaOf(node));
    }

    /// <summary>Opens the area, even if another door has the same flag.</summary>
    public override void CleanUp()
    {
        if (rawData is Door node)
            LevelManager.Instance.SetAreaOpen(AreaOf(node));
        base.CleanUp();
    }

    private static int AreaOf(Door node) => 1 << (node.Flag + 1);
}
