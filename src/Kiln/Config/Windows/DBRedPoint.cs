using Hearth;

namespace zr;

/// <summary>Red points that lead the player to something new, as a graph from the main display down.</summary>
[ScriptVisible]
public class DBRedPoint(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private const int MostLayers = 10;

    /// <summary>A red point with its parents and children.</summary>
    [ScriptVisible]
    public class DBRedPointItem
    {
        public uint Id;
        public List<uint>? ParentIds;
        public List<uint>? ChildIds;
        public bool IsVisible;

        /// <summary>Object that shows the point at present.</summary>
        public SceneObject? obj;

        /// <summary>The system that must be open; 0 for none.</summary>
        public uint sysId;
    }

    private readonly Dictionary<uint, DBRedPointItem> _points = [];

    public DBRedPointItem? GetRedPointItem(uint id) => _points.GetValueOrDefault(id);

    /// <summary>Adds a point, or more parents to it. Parents that already are ancestors are skipped, and loops are logged.</summary>
    public void AddRedPointData(uint id, List<uint>? parentIds, uint sys_id)
    {
        var point = GetOrAdd(id);
        if (point.sysId == 0)
            point.sysId = sys_id;

        foreach (var parentId in parentIds ?? [])
        {
            var parent = GetOrAdd(parentId);
            if (IsParent(id, parentId, 0))
                continue;
            if (parentId == id || IsParent(parentId, id, 0))
            {
                GameDebug.LogError($"[AddRedPointData]parent = {parentId} child = {id}");
                continue;
            }

            (point.ParentIds ??= []).Add(parentId);
            (parent.ChildIds ??= []).Add(id);
            RedPointDataMgr.Instance.RefreshRedPointVisible(parentId);
        }
    }

    /// <summary>Hides all points.</summary>
    public void ClearData()
    {
        foreach (var point in _points.Values)
        {
            point.IsVisible = false;
            CommonTool.SetActive(point.obj, false);
        }
    }

    public override void Unload() => _points.Clear();

    protected override void AddRow(TableCursor row) =>
        AddRedPointData(row.Uint("id"), row.Uints("parentIds"), row.Uint("sysId"));

    private DBRedPointItem GetOrAdd(uint id)
    {
        if (!_points.TryGetValue(id, out var point))
            _points.Add(id, point = new DBRedPointItem { Id = id });
        return point;
    }

    /// <summary>Searches at most <see cref="MostLayers"/> layers up.</summary>
    private bool IsParent(uint id, uint ancestor, int layer)
    {
        if (layer >= MostLayers)
        {
            Log.Info($"redpoint layer over 10: id = {id}, parent_id = {ancestor}");
            return false;
        }

        foreach (var parent in GetRedPointItem(id)?.ParentIds ?? [])
        {
            if (parent == ancestor || IsParent(parent, ancestor, layer + 1))
                return true;
        }
        return false;
    }
}
