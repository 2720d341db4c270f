namespace zr;

/// <summary>Properties of an instance, for scripts.</summary>
[Flags]
public enum InstanceFlag
{
    None = 0,
    IsInstance = 1,
    CanRide = 2,
    CanSwitchTarget = 4,
    TotemRestrain = 8,
    EnterHiLvBoss = 16,
    EnterResGain = 32,
    CanChangeSkill = 64,
}

/// <summary>Additions to players' names in an instance, for scripts.</summary>
[Flags]
public enum InstanceActorNameFlag
{
    None = 0,
    Society = 1,
    Totem = 2,
    SvrId = 4,
}
