namespace zr.Equip;

/// <summary>Questions about equipment.</summary>
public static partial class EquipHelper
{
    public static string GetEquipLvStepName(uint lvStep) => lvStep + TextHelper.GetConstText("MOUNT_EQUIP_LV");
}
