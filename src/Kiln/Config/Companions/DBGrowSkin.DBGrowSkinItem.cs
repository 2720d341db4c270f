/*
 * Describes a look and how it is unlocked, and turns a table row into such a record. ReadRow
 * copies the plain columns but leaves out unlock_condition, because the meaning of that column
 * depends on the unlock type. ReadUnlock fills in the condition afterwards, so a record is
 * complete only once both have run, which AddRow sees to.
 */
using System.Numerics;
using Hearth;

namespace zr;

public partial class DBGrowSkin
{
    /// <summary>How a look is unlocked.</summary>
    [ScriptVisible]
    public enum SkinUnLockType
    {
        /// <summary>
        /// Looks of this type get no condition and stay out of the list that GetNextDegreeItem
        /// searches.
        /// </summary>
        None = 0,
        /// <summary>
        /// Carries no level: UnlockGrowLevel stays 0, so these looks sort ahead of those with a
        /// level above 0.
        /// </summary>
        WhenOpenFunc = 1,
        GrowLevel = 2,
        CostGoods = 3,
    }

    /// <summary>A look, and how windows and scenes place it.</summary>
    [ScriptVisible]
    public class DBGrowSkinItem
    {
        public uint GrowType;
        public uint Id;
        public string Name = "";
        public string Desc = "";
        public SkinUnLockType UnlockType;
        /// <summary>
        /// Set by ReadUnlock for GrowLevel looks; 0 for the other types.
        /// </summary>
        public uint UnlockGrowLevel;

        /// <summary>Null unless the look costs goods.</summary>
        public List<DBPet.UnLockGoodsCondition>? UnLockGoodsConditionArray;

        public string UnlockDesc = "";
        public uint Quality;
        public uint SortId;
        public uint ActorId;
        public uint Goods;
        public Vector3 ModelLocalPos;
        public Vector3 ModelLocalScale;
        public Vector3 ModelLocalScaleGoods;
        public Vector3 ModelLocalAngles;
        public Vector3 ModelParentDefaultAngles;
        public Vector3 ModelParentLocalPos;
        public Vector3 ModelCameraOffset;
        public Vector3 ModelDefaultAngle;
        public Vector3 NewScenesModelPos;
        public Vector3 NewScenesModelRotate;
        public Vector3 NewScenesModelScale;
        public Vector3 ModelSceneOffset;
        public Vector3 SurfaceOffset;
        public Vector3 GetOffset;
        public List<DBTextResource.DBAttrItem> AttrArray = [];
        public string IdleActionWhenRiding = "";
        public string RunActionWhenRiding = "";
        public Vector3 SceneModelOffset;
        /// <summary>
        /// True if the column holds 1, which is also the default passed to the reader; another
        /// number, such as 0 or 2, gives false.
        /// </summary>
        public bool isShowInDefaultUI;
    }

    /// <summary>
    /// The cast of unlock_type keeps a number that has no enum member, such as 9; ReadUnlock then
    /// sets no condition and Add leaves the look out of _byDegree.
    /// </summary>
    private static DBGrowSkinItem ReadRow(TableCursor row) => new()
    {
        GrowType = row.Uint("type"),
        Id = row.Uint("id"),
        Name = row.Text("name"),
        Desc = row.Text("desc"),
        UnlockType = (SkinUnLockType)row.Uint("unlock_type"),
        UnlockDesc = row.Text("unlock_desc"),
        SortId = row.Uint("sort_id"),
        Quality = row.Uint("quality"),
        Goods = row.Uint("goods"),
        ActorId = row.Uint("actor_id"),
        ModelLocalPos = row.Vector3("model_local_pos"),
        ModelLocalScale = row.Vector3("model_local_scale"),
        ModelLocalScaleGoods = row.Vector3("model_local_scale_goods"),
        ModelLocalAngles = row.Vector3("model_local_angles"),
        ModelParentDefaultAngles = row.Vector3("model_parent_default_angles"),
        ModelParentLocalPos = row.Vector3("model_parent_local_pos"),
        ModelCameraOffset = row.Vector3("model_camera_offset"),
        ModelDefaultAngle = row.Vector3("model_default_angle"),
        NewScenesModelPos = row.Vector3("new_scenes_model_pos"),
        NewScenesModelRotate = row.Vector3("new_scenes_model_rotate"),
        NewScenesModelScale = row.Vector3("new_scenes_model_scale"),
        ModelSceneOffset = row.Vector3("model_scene_offset"),
        SurfaceOffset = row.Vector3("surfaceOffset"),
        GetOffset = row.Vector3("getOffset"),
        AttrArray = row.Attributes("attr"),
        IdleActionWhenRiding = row.Text("idleActionWhenRiding"),
        RunActionWhenRiding = row.Text("runActionWhenRiding"),
        SceneModelOffset = row.Vector3("sceneModelOffset"),
        isShowInDefaultUI = row.Byte("isShowInDefaultUI", 1) == 1,
    };
}
