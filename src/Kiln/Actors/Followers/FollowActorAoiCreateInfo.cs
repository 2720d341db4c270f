using System.Numerics;
using zr;

/// <summary>The followers that an actor should have, by type.</summary>
public class FollowActorAoiCreateInfo
{
    private readonly Dictionary<EUnitType, List<CreateInfo>> _infos = [];

    public void AddCacheInfoByUnitType(EUnitType type, CreateInfo? info)
    {
        if (info == null)
            return;

        var list = GetCreateInfoListByType(type) ?? (_infos[type] = []);
        if (!list.Contains(info))
            list.Add(info);
    }

    public List<CreateInfo>? GetCreateInfoListByType(EUnitType type) => _infos.GetValueOrDefault(type);

    public void ClearCreateInfoByType(EUnitType type) => GetCreateInfoListByType(type)?.Clear();

    public void Clear() => _infos.Clear();

    /// <summary>The data from which a follower is created.</summary>
    public class CreateInfo
    {
        public uint type_idx;
        public bool is_local;

        /// <summary>Requests the follower from the actor manager; null if it may not or cannot be created.</summary>
        public virtual UnitID? CreateActor(Vector3 position, Quaternion rotation, Actor owner) => null;
    }

    /// <summary>A pet, by its row in the pet table.</summary>
    public class PetCreateInfo : CreateInfo
    {
        public uint Pet_id;

        public override UnitID? CreateActor(Vector3 position, Quaternion rotation, Actor owner) =>
            InstanceManager.Instance.Rules is { m_ForbidPet: true } || Pet_id == 0
            || DBManager.Instance.GetDB<DBPet>()?.GetOnePetInfo(Pet_id) is not { } row
                ? null
                : ActorManager.Instance?.CreatePet(Pet_id, row.Actor_id, position, rotation, owner);
    }

    /// <summary>A mercenary in one of his shapes. Scripts know the actor for each shape.</summary>
    public class MercenaryCreateInfo : CreateInfo
    {
        public uint MercenaryId;
        public ulong MercenaryShape;
        public uint FightIdx;

        public override UnitID? CreateActor(Vector3 position, Quaternion rotation, Actor owner) =>
            InstanceManager.Instance.Rules is { m_ForbidMercenary: true } || MercenaryId == 0 || MercenaryShape == 0
            || LuaScriptMgr.Instance.Ask<uint?>("MercenaryManager_GetActorIDByMercenaryID", MercenaryId, MercenaryShape) is not { } actorId
                ? null
                : ActorManager.Instance?.CreateMercenary(MercenaryId, FightIdx, MercenaryShape, actorId, position, rotation, owner);
    }
}

/// <summary>Creates the matching create info for a type of unit.</summary>
public static class FollowActorCreateInfoCreator
{
    public static FollowActorAoiCreateInfo.CreateInfo CreateCacheInfo(EUnitType type) => type switch
    {
        EUnitType.UNITTYPE_MERCENARY => new FollowActorAoiCreateInfo.MercenaryCreateInfo(),
        EUnitType.UNITTYPE_PET => new FollowActorAoiCreateInfo.PetCreateInfo(),
        _ => new FollowActorAoiCreateInfo.CreateInfo(),
    };
}
