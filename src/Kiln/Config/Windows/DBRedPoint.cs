using Hearth;

namespace zr;

/// <summary>The red points that lead to news, as a graph from the main display down.</summary>
[ScriptVisible]
public class DBRedPoint(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private const int MostLayers = 10;

    /// <summary>One red point.</summary>
    [ScriptVisible]
    public class DBRedPointItem
    {
        public uint Id;
        public List<uint>? ParentIds;
        public List<uint>? ChildIds;
        public bool IsVisible;

        /// <summary>What shows it at present.</summary>
        public SceneObject? obj;

        /// <summary>The system that must be open; 0 for none.</summary>
        public uint sysId;
    }

    private readonly Dictionary<uint, DBRedPointItem> _points = [];

    public DBRedPointItem? GetRedPointItem(uint id) => _points.GetValueOrDefault(id);

    /// <summary>Adds a point or further parents of it; links to ancestors are left out.</summary>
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

    /// <summary>Hides all of them.</summary>
    public void ClearData()
    {
        foreach (var point in _points.Values)
        {
            point.IsVisible = false;
            CommonTool.SetActive(point.obj, false);
        }
    }

    public override void ParseData(TableCursor? reader)
    {
        _points.Clear();
        while (reader != null && reader.Read())
            AddRedPointData(reader.Uint("id"), reader.Uints("parentIds"), reader.Uint("sysId"));
    }

    public override void Unload() => _points.Clear();

    private DBRedPointItem GetOrAdd(uint id)
    {
        if (!_points.TryGetValue(id, out var point))
            _points.Add(id, point = new DBRedPointItem { Id = id });
        return point;
    }

    /// <summary>Searches so many layers up.</summary>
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
