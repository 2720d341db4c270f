/*
 * Records an actor's look in layers: equipment and fashion ids are the inputs, and the four mesh
 * ids are the outcome that LookBuilder works out from them. The setters write only to the layers,
 * apart from face and hair, so a changed body or weapon does not reach BodyId or WeaponId by
 * itself. Copying and comparing go through the same four tuples of ids, so an id added to a tuple
 * must also be added to its assignment in TakeChoiceOf. The resource paths stand outside both, and
 * only the copy constructor carries them over.
 */
using Hearth;
using static zr.DBAvatarPart;

namespace zr;

/// <summary>What a player-like actor looks like. Ids are rows of the avatar parts, except for the suit effects; 0 means none.</summary>
/// <remarks>Shared by reference, so clone it before a change. Only the operators compare values; containers compare identity.</remarks>
[ScriptVisible]
public class AvatarProperty
{
    /// <summary>The four meshes shown: the fashion's if there is one, else the equipment's, else the default.</summary>
    public uint BodyId, WeaponId, FaceId, HairId;

    /// <summary>
    /// LookBuilder starts this and EquipWeaponId at the default ids, so a value other than 0 does
    /// not prove that equipment is worn.
    /// </summary>
    public uint EquipBodyId;
    public uint EquipWeaponId;
    public uint FashionBodyId;
    public uint FashionWeaponId;
    public uint FashionWingId;
    public List<uint>? SuitEffectIds = [];
    public string? WingResPath;
    public uint ElfinId;
    public string? ElfinResPath;
    public uint GodDoMainId;
    public string? GodDoMainPath;
    public uint FashionMagicalPetId;
    public string? MagicalPetResPath;
    public uint FashionFootprintId;
    public uint FashionPhotoFrameId;
    public uint FashionBubbleId;
    public uint LightWeaponId;
    public uint HeadwearId;
    public uint FashionFootprintCopyId;
    public uint IllusoryId;
    public string? IllusoryResPath;
    public Actor.EVocationType Vocation;
    public SexType SexType;

    public AvatarProperty()
    {
    }

    public AvatarProperty(AvatarProperty other)
    {
        TakeChoiceOf(other);
        // Must follow TakeChoiceOf, which has just made both objects hold the same list. Without a
        // list of its own, adding an effect to the clone would change the source as well. A null
        // list stays null.
        SuitEffectIds = other.SuitEffectIds?.ToList();
        WingResPath = other.WingResPath;
        ElfinResPath = other.ElfinResPath;
        GodDoMainPath = other.GodDoMainPath;
        MagicalPetResPath = other.MagicalPetResPath;
        IllusoryResPath = other.IllusoryResPath;
    }

    internal (uint Body, uint Weapon, uint Face, uint Hair) Meshes => (BodyId, WeaponId, FaceId, HairId);

    internal VocationGenderPair Pair => new((uint)Vocation, (byte)SexType);

    /// <summary>Compares everything except the resource paths.</summary>
    public static bool operator ==(AvatarProperty? a, AvatarProperty? b) =>
        ReferenceEquals(a, b) || (a is not null && b is not null && a.HasPartsOf(b) && a.HasSuitEffectsOf(b));

    public static bool operator !=(AvatarProperty? a, AvatarProperty? b) => !(a == b);

    /// <summary>
    /// Two looks with equal ids are == but not Equals. Since the fields can change at any time, a
    /// hash made from them could lose an object that is already stored in a dictionary or set.
    /// </summary>
    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public override int GetHashCode() => base.GetHashCode();

    public AvatarProperty Clone() => new(this);

    /// <summary>
    /// HairId is the hair shown, so after LookBuilder this list carries the fashion's hair if that
    /// was preferred. Unset parts appear as 0, which LookBuilder skips.
    /// </summary>
    public List<uint> GetEquipModleIds() => [EquipBodyId, EquipWeaponId, ElfinId, FaceId, HairId];

    public List<uint> GetFashionModleIds() =>
    [
        FashionBodyId, FashionWeaponId, FashionWingId, FashionMagicalPetId, FashionFootprintId, FashionBubbleId,
        FashionPhotoFrameId, LightWeaponId, HeadwearId, FashionFootprintCopyId, GodDoMainId, IllusoryId,
    ];

    /// <summary>Sets a part that comes from equipment; ignores all others.</summary>
    public void SetEquipPart(BODY_PART part, uint id)
    {
        switch (part)
        {
            case BODY_PART.BODY: EquipBodyId = id; break;
            case BODY_PART.WEAPON: EquipWeaponId = id; break;
            case BODY_PART.ELFIN: ElfinId = id; break;
            // Face and hair have no separate equipment field, so these two cases write the shown
            // mesh directly, while body and weapon must still be merged into theirs.
            case BODY_PART.FACE: FaceId = id; break;
            case BODY_PART.HAIR: HairId = id; break;
        }
    }

    /// <summary>Sets a part that comes from fashion; ignores all others.</summary>
    public void SetFashionPart(BODY_PART part, uint id)
    {
        // HAIR has no case here: LookBuilder keeps that id aside and merges it into HairId at the
        // end.
        switch (part)
        {
            case BODY_PART.BODY: FashionBodyId = id; break;
            case BODY_PART.WEAPON: FashionWeaponId = id; break;
            case BODY_PART.WING: FashionWingId = id; break;
            case BODY_PART.MAGICAL_PET: FashionMagicalPetId = id; break;
            case BODY_PART.FOOTPRINT: FashionFootprintId = id; break;
            case BODY_PART.BUBBLE: FashionBubbleId = id; break;
            case BODY_PART.PHOTO_FRAME: FashionPhotoFrameId = id; break;
            case BODY_PART.LIGHT_WEAPON: LightWeaponId = id; break;
            case BODY_PART.HEADWEAR: HeadwearId = id; break;
            case BODY_PART.FOOTPRINTCOPY: FashionFootprintCopyId = id; break;
            case BODY_PART.GOD_DOMAIN: GodDoMainId = id; break;
            case BODY_PART.ILLUSORY: IllusoryId = id; break;
        }
    }

    public void AddSuitEffectId(uint id)
    {
        SuitEffectIds ??= [];
        if (!SuitEffectIds.Contains(id))
            SuitEffectIds.Add(id);
    }

    /// <summary>
    /// Does nothing if the list is null or lacks the id. On a list shared through TakeChoiceOf, the
    /// other look loses the effect, too.
    /// </summary>
    public void RemoveSuitEffectId(uint id) => SuitEffectIds?.Remove(id);

    /// <summary>Copies everything except the resource paths. The list of suit effects itself is shared, not copied.</summary>
    internal void TakeChoiceOf(AvatarProperty other)
    {
        (BodyId, WeaponId, FaceId, HairId) = other.Meshes;
        (EquipBodyId, EquipWeaponId, FashionBodyId, FashionWeaponId, LightWeaponId) = other.Clothes;
        (ElfinId, FashionMagicalPetId, GodDoMainId, IllusoryId) = other.Companions;
        (FashionWingId, HeadwearId, FashionFootprintId, FashionFootprintCopyId, FashionBubbleId, FashionPhotoFrameId) = other.Ornaments;
        SuitEffectIds = other.SuitEffectIds;
        Vocation = other.Vocation;
        SexType = other.SexType;
    }

    /// <summary>
    /// The order must match the assignment in TakeChoiceOf. As each entry is a uint, a swapped pair
    /// would compile and put the weapon's id into the body's field.
    /// </summary>
    private (uint, uint, uint, uint, uint) Clothes => (EquipBodyId, EquipWeaponId, FashionBodyId, FashionWeaponId, LightWeaponId);

    private (uint, uint, uint, uint) Companions => (ElfinId, FashionMagicalPetId, GodDoMainId, IllusoryId);

    private (uint, uint, uint, uint, uint, uint) Ornaments =>
        (FashionWingId, HeadwearId, FashionFootprintId, FashionFootprintCopyId, FashionBubbleId, FashionPhotoFrameId);

    private bool HasPartsOf(AvatarProperty other) =>
        Meshes == other.Meshes && Clothes == other.Clothes && Companions == other.Companions && Ornaments == other.Ornaments
        && Vocation == other.Vocation && SexType == other.SexType;

    private bool HasSuitEffectsOf(AvatarProperty other)
    {
        // Null equals only null: a look without a list differs from one whose list is empty.
        if (SuitEffectIds is null || other.SuitEffectIds is null)
            return SuitEffectIds == other.SuitEffectIds;
        // Order does not matter: [3, 5] equals [5, 3], while [3, 5] and [3, 7] differ because 5 is
        // not found. Equal counts plus one-way containment suffice as long as no id is repeated.
        return SuitEffectIds.Count == other.SuitEffectIds.Count && SuitEffectIds.TrueForAll(other.SuitEffectIds.Contains);
    }
}
