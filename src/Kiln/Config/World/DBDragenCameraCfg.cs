/*
 * Serves sets of camera settings by id, with one fixed id for the default set. Read turns a row
 * into a CameraConfig, and Add stores it in Records, where both lookups find it through Find.
 */
using System.Numerics;

namespace zr;

/// <summary>Camera settings of instances.</summary>
public class DBDragenCameraCfg(string fileName, string tableName)
    : WholeTableResource<int, DBDragenCameraCfg.CameraConfig>(fileName, tableName, camera => camera.Id)
{
    /// <summary>
    /// The table needs a row with this id for GetDefaultCameraCfg to find anything.
    /// </summary>
    private const int DefaultId = 1;

    /// <summary>A set of camera settings.</summary>
    public class CameraConfig
    {
        public int Id;
        public Vector3 CameraOffset;
        public float RotateBaseSpeed;
        public float FollowDistanceUpdateSpeed;
        public float MinFollowDistance;
        public float MaxFollowDistance;
        public float MaxYRotate;
        public float MinYRotate;
        public bool IsVerticalReverse;
        public float CameraFarClip;
        public float CameraSplitSceneCullDistance;
        public bool UseFog;
        public Vector3 InitEulerAngles;
        public float InitFollowDis;
        public bool IsYRotateFreeze;
    }

    /// <summary>
    /// Does not turn to the default set for an unknown id; a caller that wants it must call
    /// GetDefaultCameraCfg itself.
    /// </summary>
    public CameraConfig? GetCameraConfig(int Id) => Find(Id);

    public CameraConfig? GetDefaultCameraCfg() => GetCameraConfig(DefaultId);

    /// <summary>
    /// Id must be filled here, because the constructor passes camera =&gt; camera.Id to the base
    /// class as the source of the key.
    /// </summary>
    protected override CameraConfig Read(TableCursor row) => new()
    {
        Id = row.Int("id"),
        CameraOffset = row.Vector3("camera_offset"),
        RotateBaseSpeed = row.StrictFloat("rotate_base_speed"),
        FollowDistanceUpdateSpeed = row.StrictFloat("follow_distance_update_speed"),
        MinFollowDistance = row.StrictFloat("min_follow_distance"),
        MaxFollowDistance = row.StrictFloat("max_follow_distance"),
        MaxYRotate = row.StrictFloat("max_y_rotate"),
        MinYRotate = row.StrictFloat("min_y_rotate"),
        IsVerticalReverse = row.Flag("is_vertical_reverse"),
        CameraFarClip = row.StrictFloat("camera_far_clip"),
        CameraSplitSceneCullDistance = row.StrictFloat("camera_sp_cull_distance"),
        UseFog = row.Flag("use_fog"),
        InitEulerAngles = row.Vector3("init_euler_angles"),
        InitFollowDis = row.StrictFloat("init_follow_dis"),
        IsYRotateFreeze = row.Flag("is_y_rotate_freeze"),
    };

    /// <summary>
    /// Assigning by key lets a later row with the same id replace the earlier one, so the last such
    /// row counts.
    /// </summary>
    protected override void Add(int key, CameraConfig record) => Records[key] = record;
}
