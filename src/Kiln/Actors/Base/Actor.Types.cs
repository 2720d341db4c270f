using Hearth;

/// <remarks>The enumerations and small records used by actors.</remarks>
public partial class Actor
{
    public enum EVocationType { EVT_NONE, ROLE1, ROLE2, ROLE3 }

    /// <summary>The purpose of a clip.</summary>
    public enum EAnimation
    {
        idle, idle_fight, walk, walk_fight, beAtk_Backward, floating, falling, falldown, death, rideidle, riderun,
        create, delete, relax, idle_after_interaction, count,
    }

    /// <summary>Events of an actor. Scripts use their numbers, so the order must not change.</summary>
    public enum ActorEvent
    {
        ENTERIDLE, EXITIDLE, BEATTACK, DEAD, REACH_TARGET, SHAPE_SHIFT, AVATAR_CHANGE_BEGIN, AVATAR_CHANGE, AFTER_CREATE,
        MODEL_CHANGE, SHADOW_CHANGE, BATTLE_STATE_CHANGE, RES_LOADED_CHANGE, HP_CHANGE, MP_CHANGE, BEFORE_ACTOR_DESTROY,
        EXIT_JUMPSCENE_STATE, EXIT_Climb_STATE,
    }

    /// <summary>Icons over an actor's head.</summary>
    [Flags]
    public enum EHeadIcon
    {
        NONE = 0,
        TITLE = 1,
        ARENA_GRADE = 2,
        MINE = 4,
        TEAM = 8,
        PK = 16,
        PK2 = 32,
        BOSS_BG = 64,
        BOSS = 128,
        PEAK = 256,
        BOSS_HELP = 512,

        /// <summary>All but <see cref="BOSS_HELP"/>.</summary>
        ALL = 511,
    }

    /// <summary>Attitude towards other players on a field map.</summary>
    public enum EWildState { Peace = 1, Kill, Society }

    /// <summary>Whether something is shown, or still undecided.</summary>
    public enum VisibleType { UNINIT, VISIBLE, INVISIBLE }

    /// <summary>A skill of an actor, and how often it is chosen.</summary>
    [ScriptVisible]
    public class SkillCastInfo
    {
        public uint muiID;
        public ushort mbtCastRate;

        /// <summary>The slot's skill id; all bits set for a missing slot.</summary>
        public static implicit operator uint(SkillCastInfo? slot) => slot?.muiID ?? uint.MaxValue;
    }

    /// <summary>A bone's name, and the transform found for it.</summary>
    public class SlotBoneItemData(string boneName)
    {
        public readonly string m_boneName = boneName;
        public Transform? m_boneTransform;
    }
}
