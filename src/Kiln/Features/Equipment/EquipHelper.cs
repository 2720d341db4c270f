using Hearth;

namespace zr.Equip;

/// <summary>Questions about equipment, and what a role wears by the ids that travel with it.</summary>
[ScriptVisible]
public static partial class EquipHelper
{
    public static string GetEquipLvStepName(uint lvStep) => lvStep + TextHelper.GetConstText("MOUNT_EQUIP_LV");

    /// <summary>Removes every id whose row belongs to that part of the body.</summary>
    public static void DelEquipPart(List<uint> shows, DBAvatarPart.BODY_PART body_part) =>
        shows.RemoveAll(id => DBAvatarPart.GetAvatarPartData(id)?.part == body_part);
}
