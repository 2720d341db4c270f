/*
 * Describes a pet, its skills and the conditions that unlock it, and copies the plain columns of a
 * row into a PetInfo. ReadUnlock, ReadSkills and ReadPlayerSkills then fill in the condition and
 * the skill lists, which need more than a plain copy. LinkEvolutions sets the evolution fields
 * last, once all pets are present; until then HasCheckEvolution and FirstPetIdInEvolution hold
 * their defaults.
 */
using System.Numerics;
using Hearth;

namespace zr;

public partial class DBPet
{
    /// <summary>How a pet is unlocked.</summary>
    [ScriptVisible]
    public enum PetUnLockType
    {
        None = 0,
        /// <summary>
        /// Here unlock_condition is a single number, stored in UnlockPlayerLevel.
        /// </summary>
        PlayerLevel = 1,
        /// <summary>
        /// Here unlock_condition lists a pet id and then a step, so 7 and 3 ask for pet 7 at step
        /// 3.
        /// </summary>
        PrePetDegree = 2,
        /// <summary>
        /// Here unlock_condition holds groups of a goods id and an amount.
        /// </summary>
        CostGoods = 3,

        /// <summary>The pet replaces the one that it evolves from.</summary>
        EvolutionReplace = 4,
    }

    /// <summary>A skill and the pet's step that unlocks it.</summary>
    [ScriptVisible]
    public class PetSkillItem
    {
        public uint skill_id;
        public uint open_degree;
    }

    /// <summary>Goods that it costs to unlock a pet or a look.</summary>
    [ScriptVisible]
    public class UnLockGoodsCondition
    {
        public uint goods_id;
        public uint goods_num;
    }

    /// <summary>A pet that must have reached a step.</summary>
    [ScriptVisible]
    public class UnLockPrePetCondition
    {
        public uint pet_id;
        public uint step_level;
    }

    /// <summary>A pet; only the unlock condition of its own type is set.</summary>
    [ScriptVisible]
    public class PetInfo
    {
        public uint Id;
        public string Desc = "";
        public PetUnLockType UnlockType;
        public uint UnlockPlayerLevel;
        /// <summary>
        /// Null unless the type is CostGoods; then a list, which is empty if the row has no valid
        /// group.
        /// </summary>
        public List<UnLockGoodsCondition>? UnLockGoodsConditionArray;
        /// <summary>
        /// Null for the other types, and also for a PrePetDegree pet whose row gives fewer than two
        /// numbers, so test it before use.
        /// </summary>
        public UnLockPrePetCondition? UnLockPrePetConditionData;

        /// <summary>The pet that this one evolves from; 0 for the first of a chain.</summary>
        public uint PreIdInEvolution;

        /// <summary>
        /// Set by Link once the pet has its place in a chain. It stays false for pets of other
        /// unlock types and for those whose predecessors lead to no first pet.
        /// </summary>
        public bool HasCheckEvolution;
        /// <summary>
        /// The pet's own id if it starts a chain, and 0 while it is unlinked. Link takes a 0 here
        /// to mean that the predecessor has no chain yet.
        /// </summary>
        public uint FirstPetIdInEvolution;
        public string Unlock_desc = "";
        public uint Rank;
        public uint Actor_id;
        public uint Quality;
        /// <summary>
        /// DBPetStep.GetMaxStep returns this value, so the limit comes from the pet's row and not
        /// from the step rows.
        /// </summary>
        public uint MaxStep;
        public uint MaxQual;
        public string Legal_sign = "";
        /// <summary>
        /// Holds each valid pair of the skills column in row order, whatever the type of the skill.
        /// Skills and PassivitySkills hold the same objects, split by type.
        /// </summary>
        public List<PetSkillItem> AllSkills = [];
        public List<PetSkillItem> Skills = [];
        public List<PetSkillItem> PassivitySkills = [];
        public Vector3 ModelCameraOffset;
        public Vector3 ModelCameraOffsetInfo;
        public Vector3 ModelCameraRotate;
        public Vector3 ModelDefaultAngle;
        public Vector3 ModelCameraOffset2;
        public Vector3 ModelCameraOffset3;
        public Vector3 ModelLocalPos;
        public Vector3 ModelLocalScale;
        public Vector3 ModelLocalAngles;
        public Vector3 ModelLocalPos2;
        public Vector3 ModelLocalScale2;
        public Vector3 ModelShowModelOffset;
        public Vector3 ModelShowCameraOffset;
        public Vector3 ModelShowCameraRotation;
        public Vector3 ModelShowScale;
        public Vector3 NewScenesModelPos;
        public Vector3 NewScenesModelRotate;
        public Vector3 NewScenesModelScale;

        /// <summary>Skills that the pet gives its owner.</summary>
        public SkillsByVocation<PetSkillItem> PlayerSkills = [];

        public string Head_icon = "";

        /// <summary>
        /// The key is built from the number, so Quality 3 asks for PET_QUALITY_DESC_3; a new
        /// quality needs a text under its own key.
        /// </summary>
        public string GetQualityDescStr() => TextHelper.GetConstText($"PET_QUALITY_DESC_{Quality}");

        public List<PetSkillItem>? GetVocationPlayerSkills(uint vocation) => PlayerSkills.Of(vocation);
    }

    /// <summary>
    /// Passes 1 as the default for quality, max_step and max_qual. It must run before ReadUnlock,
    /// which chooses by UnlockType how to read the condition.
    /// </summary>
    private static PetInfo ReadRow(TableCursor row) => new()
    {
        Id = row.Uint("id"),
        Desc = row.Text("desc"),
        UnlockType = (PetUnLockType)row.Uint("unlock_type"),
        Unlock_desc = row.Text("unlock_desc"),
        Rank = row.Uint("rank"),
        Actor_id = row.Uint("actor_id"),
        Quality = row.Uint("quality", 1),
        MaxStep = row.Uint("max_step", 1),
        MaxQual = row.Uint("max_qual", 1),
        Legal_sign = row.Text("legal_sign"),
        ModelCameraOffset = row.Vector3("model_camera_offset"),
        ModelCameraOffsetInfo = row.Vector3("model_camera_offset_info"),
        ModelCameraRotate = row.Vector3("model_camera_rotate"),
        ModelDefaultAngle = row.Vector3("model_default_angle"),
        ModelCameraOffset2 = row.Vector3("model_camera_offset_2"),
        ModelCameraOffset3 = row.Vector3("model_camera_offset_3"),
        ModelLocalPos = row.Vector3("model_local_pos"),
        ModelLocalScale = row.Vector3("model_local_scale"),
        ModelLocalAngles = row.Vector3("model_local_angles"),
        ModelLocalPos2 = row.Vector3("model_local_pos2"),
        ModelLocalScale2 = row.Vector3("model_local_scale2"),
        ModelShowModelOffset = row.Vector3("model_show_model_offset"),
        ModelShowCameraOffset = row.Vector3("model_show_camera_offset"),
        ModelShowCameraRotation = row.Vector3("model_show_camera_rotation"),
        ModelShowScale = row.Vector3("model_show_scale"),
        NewScenesModelPos = row.Vector3("new_scenes_model_pos"),
        NewScenesModelRotate = row.Vector3("new_scenes_model_rotate"),
        NewScenesModelScale = row.Vector3("new_scenes_model_scale"),
        Head_icon = row.Text("head_icon"),
    };
}
