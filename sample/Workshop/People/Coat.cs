namespace Workshop;

/// <summary>What can be worn over a body.</summary>
public enum Coat
{
    None,
    LinenSmock,
    PottersCoat,
    LakeCoat,
    FiredMail,
}
