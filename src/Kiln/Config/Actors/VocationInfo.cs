/*
 * Carries the values of one vocation row as plain fields, which DBVocationInfo.Read fills and its
 * lookups hand out.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A vocation in one gender, as role creation and the display show it.</summary>
[ScriptVisible]
public class VocationInfo
{
    public uint vocation;
    public uint role_id;
    public string name = "";
    public string head_image = "";
    public string big_head_image = "";
    public string vocation_big_image = "";
    public List<string> vocation_little_image = [];
    public string vocation_text_image = "";
    public string des1 = "";
    public string des2 = "";
    public string vocation_desc = "";
    public string create_sound = "";
    /// <summary>
    /// Forms the record's key together with vocation. Changing either after loading doesn't move
    /// the record to another key.
    /// </summary>
    public SexType sex_type;
    public string common_skill_icon_main = "";
    public string pc_common_skill_icon_main = "";
    public string boss_chip_slot_name = "";
    public AnimatorCulling animator_cull_mode;
    /// <summary>
    /// Names split at commas, with spaces removed: {a, b} gives a and b.
    /// </summary>
    public List<string> audios = [];
    public List<uint> create_default_shows = [];
    public Vector3 amplify_camera_pos;
    public Vector3 reduce_camera_pos;
    public List<string> hair_style_icons = [];
    public List<string> hair_color_icons = [];
    public List<string> eye_style_icons = [];
    public List<string> eye_color_icons = [];
}
