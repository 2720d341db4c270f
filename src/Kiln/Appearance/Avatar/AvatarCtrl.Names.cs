namespace zr;

/// <summary>The names of a model's nodes, and the folder of its assets.</summary>
public partial class AvatarCtrl
{
    public const string AVATAR_PATH_PREFIX = "Assets/Res";

    public const string ROOT_NODE = "root_node";
    public const string SKELETON = "Bip001";
    public const string BOSS_CHIP_HAND_NAME = "Bip001 R Hand";

    // Skinned parts, whose meshes are swapped.
    public const string BODY_NAME = "suits";
    public const string WEAPON_NAME = "weapon_mount";
    public const string FACE_NAME = "face";
    public const string HAIR_NAME = "hair";
    public const string SHIFT_HEAD_NAME = "m_head";
    public const string SHIFT_BODY_NAME = "m_body";
    public const string SHIFT_ARMYS_NAME = "m_arms";

    // Link points, to which whole objects are attached.
    public const string MOUNT_POINT_WING = "wing_link";
    public const string HEADWEAR_LINK = "head_link";
    public const string SHIFT_WING_NAME = "m_wing_link";
    public const string SHIFT_PLANE_NAME = "m_plane_link";

    /// <summary>The seat of a mount.</summary>
    public const string MOUNT_POINT_NAME = "mount_link";

    /// <summary>Where the elfin rests.</summary>
    public const string SPIRIT_LINK_NAME = "spirit_link";

    public const string MAGICAL_PET_LINK_NAME = "spirit_link01";

    /// <summary>Carries the footprint effect.</summary>
    public const string ZHANHUN_LINK = "zh_link";
}
