namespace zr;

/// <summary>Which factor of the battle-power table scores an attribute.</summary>
public enum AttrScoreGType
{
    Normal = 0,
    EquipBase = 1,
    EquipStrength = 2,
    EquipBaptize = 3,
}
