using System.Numerics;

namespace zr;

/// <summary>How a vocation sits on a mount, by riding action.</summary>
public class VocationMountInfo
{
    /// <summary>The rider's place and height in one riding action, in units.</summary>
    public class OnRideActionInfo
    {
        /// <summary>Place of the rider on the mount.</summary>
        public Vector3 mount_offset_dict;

        public float self_height;
        public float self_center_height;
    }

    public uint vocation;
    public Dictionary<string, OnRideActionInfo> rider_self_height_dict = [];
}

/// <summary>How vocations sit on mounts; a game constant names the riding actions, each a column of the table.</summary>
[Hearth.ScriptVisible]
public class DBVocationMountInfo(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    private readonly Dictionary<uint, VocationMountInfo> _vocations = [];
    private List<string>? _actions;

    public static DBVocationMountInfo? Instance => DBManager.Instance.GetDB<DBVocationMountInfo>();

    public override void Load()
    {
        _actions ??= GameConstHelper.GetStringList("GAME_VOCATION_MOUNT_INFO_ROW_NAME");
        base.Load();
    }

    public VocationMountInfo? GetVocationMountInfo(uint vocation) => _vocations.GetValueOrDefault(vocation);

    public Vector3 GetMountOffset(uint vocation, string action_name) =>
        Find(vocation, action_name)?.mount_offset_dict ?? Vector3.Zero;

    public float GetSelfHeightOnRiding(uint vocation, string action_name) => Find(vocation, action_name)?.self_height ?? 0;

    public override void Unload() => _vocations.Clear();

    protected override void AddRow(TableCursor row)
    {
        var info = new VocationMountInfo();
        foreach (var action in _actions ?? [])
        {
            if (ReadAction(row.Text(action)) is { } seat)
                info.rider_self_height_dict[action] = seat;
        }
        _vocations[row.Uint("vocation")] = info;
    }

    private VocationMountInfo.OnRideActionInfo? Find(uint vocation, string action) =>
        GetVocationMountInfo(vocation)?.rider_self_height_dict.GetValueOrDefault(action);

    /// <summary>Reads [[x,y,z];[centre height,height]]; the second pair is optional.</summary>
    private static VocationMountInfo.OnRideActionInfo? ReadAction(string cell)
    {
        var parts = DBTextResource.ParseArrayString(cell, ";", true);
        if (parts.Count == 0)
            return null;

        var heights = parts.Count > 1 ? DBTextResource.ParseVector2(parts[1]) : Vector2.Zero;
        return new VocationMountInfo.OnRideActionInfo
        {
            mount_offset_dict = DBTextResource.ParseVector3(parts[0]),
            self_center_height = heights.X,
            self_height = heights.Y,
        };
    }
}
