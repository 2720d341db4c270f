using Hearth;

/// <summary>Base of pets and mercenaries. Not built yet.</summary>
[ScriptVisible]
public partial class FollowActor : Monster;

/// <summary>A player's pet. Not built yet.</summary>
public partial class Pet : FollowActor
{
    public override bool IsPet() => true;
}

/// <summary>The local player's pet. Not built yet.</summary>
public partial class LocalPet : Pet;

/// <summary>Another player's pet. Not built yet.</summary>
public partial class RemotePet : Pet;

/// <summary>A fighter in a player's pay. Not built yet.</summary>
public partial class Mercenary : FollowActor
{
    public uint MercenaryId { get; set; }

    public uint FightIdx { get; set; }

    public Dictionary<uint, ulong> MercenaryShapeId { get; } = [];

    public override bool IsMercenary() => true;

    public bool IsExtendFurySkill(uint skillId) => false;
}

/// <summary>The local player's mercenary. Not built yet.</summary>
public partial class LocalMercenary : Mercenary;

/// <summary>Another player's mercenary. Not built yet.</summary>
public partial class RemoteMercenary : Mercenary;
