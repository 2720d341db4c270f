/*
 * Turns part ids into a finished AvatarProperty. Build picks the default row for the vocation and
 * gender, lets fashion and equipment fill their own fields, and only then chooses the body, weapon
 * and hair to show. Ids that are unknown or meant for another vocation or gender are dropped along
 * the way, and a mesh whose resource is missing gives way to the next layer.
 */
using static zr.DBAvatarPart;

namespace zr;

/// <summary>Works out an actor's look from lists of part ids: fashion overrides equipment, which overrides the default.</summary>
internal static class LookBuilder
{
    private static readonly VocationGenderPair _fallbackPair = new(Actor.EVocationType.ROLE1, SexType.BOY);

    public static DBAvatarDefault.Data? DefaultsOf(VocationGenderPair pair) =>
        DBManager.Instance.GetDB<DBAvatarDefault>()?.GetAvatarDefaultData(pair);

    /// <summary>Builds the look; the last id for each part counts.</summary>
    public static AvatarProperty Build(Actor wearer, List<uint> equipIds, List<uint> fashionIds, List<uint>? suitEffectIds, VocationGenderPair pair)
    {
        if (DefaultsOf(pair) is not { } defaults)
        {
            GameDebug.LogError($"[AvatarCtrl][SetAvatarProperty]not found vocationGenderPair {pair}, use default instead");
            // The pair itself is replaced, too, because the look takes its vocation and gender
            // from it, and Fits later checks each part against those.
            pair = _fallbackPair;
            defaults = DefaultsOf(pair) ?? new();
        }

        var look = new AvatarProperty
        {
            Vocation = (Actor.EVocationType)pair.vocation,
            SexType = (SexType)pair.gender,
            EquipBodyId = defaults.bodyId,
            EquipWeaponId = defaults.weaponId,
            FaceId = defaults.faceId,
            HairId = defaults.hairId,
            SuitEffectIds = [.. suitEffectIds ?? []],
        };
        // Held back until equipment has had its turn, since both end up in HairId. With default
        // hair 10, equipment 20 and fashion 30, the result is 30, or 20 if the resource of 30 is
        // missing.
        var fashionHair = PutOnFashion(look, fashionIds, wearer);
        PutOnEquipment(look, equipIds);
        look.BodyId = Prefer(look.FashionBodyId, look.EquipBodyId);
        look.WeaponId = Prefer(look.FashionWeaponId, look.EquipWeaponId);
        look.HairId = Prefer(fashionHair, look.HairId);
        return look;
    }

    /// <returns>The fashion's hair, for which a look has no field of its own.</returns>
    private static uint PutOnFashion(AvatarProperty look, List<uint> ids, Actor wearer)
    {
        var hair = 0u;
        foreach (var id in ids.Where(id => id != 0))
        {
            if (GetAvatarPartData(id) is not { } row)
                GameDebug.LogWarning("[SetAvatarProperty] cannot find fashion info: id:" + id);
            else if (!Fits(row, look))
                continue;
            else if (row.part == BODY_PART.HAIR)
                hair = id;
            else
                look.SetFashionPart(row.part, row.part == BODY_PART.WING ? QualitySetting.CheckAvatarCapacity(wearer, row.part, id) : id);
        }
        return hair;
    }

    private static void PutOnEquipment(AvatarProperty look, List<uint> ids)
    {
        foreach (var id in ids.Where(id => id != 0))
        {
            if (GetAvatarPartData(id) is not { } row)
                continue;
            // Set ahead of the checks below, so neither a mismatch nor a missing resource keeps an
            // elfin out of the look.
            if (row.part == BODY_PART.ELFIN)
                look.ElfinId = id;
            // A rejected id leaves the field as it was, with the default or an earlier id from the
            // list.
            if (!Fits(row, look))
                GameDebug.LogError($"modle id {id} does not match the vocationGenderPair {look.Pair}, use default instead");
            else if (ActorUtils.Instance.HasExistResourceAvatarPartId(id))
                look.SetEquipPart(row.part, id);
        }
    }

    /// <summary>
    /// EVT_NONE and None in a row mean that it suits every vocation or gender.
    /// </summary>
    private static bool Fits(Data row, AvatarProperty look) =>
        (row.vocation == Actor.EVocationType.EVT_NONE || row.vocation == look.Vocation)
        && (row.sexType == SexType.None || row.sexType == look.SexType);

    /// <summary>
    /// Only the shown mesh falls back; the look's fashion field for body or weapon keeps its id
    /// even when the resource is missing.
    /// </summary>
    private static uint Prefer(uint fashion, uint otherwise) =>
        fashion != 0 && ActorUtils.Instance.HasExistResourceAvatarPartId(fashion) ? fashion : otherwise;
}
