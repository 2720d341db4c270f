/*
 * Holds creation and destruction records in arrival order and turns them into actors or removals.
 * PushUnitCacheData appends a record, UpdateUnitCache takes records from the front, and CarryOut
 * picks the manager's create or destroy method by cache type and unit type. The linked list
 * decides the order, while a dictionary beside it answers lookups by id; Take and ClearQueue
 * change both together, and new code must do the same. The manager's OnUpdate does not drain the
 * queue, so nothing happens until UpdateUnitCache is called.
 */
using System.Numerics;

namespace zr;

/// <remarks>The queue of unit records. Usually only a few become actors in each frame, so that a crowd's models load one after another.</remarks>
public partial class ActorManager
{
    public delegate bool UnitCacheDataFilter(UnitCacheInfo info);

    private const int RecordsPerFrame = 3;

    private readonly LinkedList<UnitCacheInfo> _queue = new();

    /// <summary>The latest record of each unit; taking any record of a unit removes its entry.</summary>
    private readonly Dictionary<UnitID, UnitCacheInfo> _queuedById = [];

    public void PushUnitCacheData(UnitCacheInfo data)
    {
        // A unit may have several records here, say a create and then a destroy. The list keeps
        // both in order, while the id lookup keeps just the later one.
        _queue.AddLast(data);
        _queuedById[data.UnitID] = data;
    }

    public UnitCacheInfo? PopUnitCacheData() => _queue.First is { } first ? Take(first) : null;

    /// <summary>Withdraws the first record that the filter accepts.</summary>
    public bool RemoveUnitCacheData(UnitCacheDataFilter filter)
    {
        var node = _queue.First;
        while (node != null && !filter(node.Value))
            node = node.Next;
        if (node != null)
            Take(node);
        return node != null;
    }

    public UnitCacheInfo? GetUnitCacheInfo(UnitID id) => _queuedById.GetValueOrDefault(id);

    public void ClearUnitCache()
    {
        // Emptied before the event, so a record that a handler pushes in response survives.
        ClearQueue();
        ClientEventMgr.Fire(ClientEvent.CE_CLEAR_UNITCACHE);
    }

    /// <param name="filter">Records that it rejects are dropped.</param>
    public void UpdateUnitCache(bool doAll, UnitCacheDataFilter? filter = null)
    {
        // The limit is tested before the pop, as a record popped at the limit would be lost. With
        // 5 queued and doAll false, 3 go now and 2 wait; dropped and failed records count too.
        // With doAll, records pushed during the pass are handled as well.
        for (var taken = 0; (doAll || taken < RecordsPerFrame) && PopUnitCacheData() is { } record; taken++)
        {
            try
            {
                if (Enum.IsDefined(record.UnitType) && filter?.Invoke(record) != false)
                    CarryOut(record);
            }
            catch (Exception failure)
            {
                // The record has already left the queue, so a failure is logged and not retried,
                // and the rest go on.
                GameDebug.LogException("unit " + record.UnitID, failure);
            }
        }
    }

    /// <summary>Queues the follower's creation; null if it has no owner.</summary>
    public UnitID? CreatePet(uint pet_id, uint actorId, Vector3 pos, Quaternion rot, Actor? parent) => parent == null ? null
        : Push(ActorHelper.CreatePetUnitCacheInfo(FreeNumber(EUnitType.UNITTYPE_PET), pet_id, actorId, pos, rot, parent));

    /// <inheritdoc cref="CreatePet"/>
    public UnitID? CreateMercenary(
        uint mercenary_id, uint fight_idx, ulong mercenary_shape, uint actorId, Vector3 pos, Quaternion rot, Actor? parent) =>
        parent == null ? null : Push(ActorHelper.CreateMercenaryUnitCacheInfo(
            FreeNumber(EUnitType.UNITTYPE_MERCENARY), mercenary_id, fight_idx, mercenary_shape, actorId, pos, rot, parent));

    /// <summary>
    /// The counter moves on with each call, so two followers queued before either exists get
    /// different numbers, such as 300 and 301.
    /// </summary>
    private static uint FreeNumber(EUnitType type) => GetAvailableModelId((byte)type).obj_idx;

    private UnitID Push(UnitCacheInfo record)
    {
        PushUnitCacheData(record);
        return record.UnitID;
    }

    private UnitCacheInfo Take(LinkedListNode<UnitCacheInfo> node)
    {
        _queue.Remove(node);
        // With a create and a destroy of one unit queued, taking the create leaves the destroy in
        // the list, but GetUnitCacheInfo then returns null.
        _queuedById.Remove(node.Value.UnitID);
        return node.Value;
    }

    private void ClearQueue()
    {
        _queue.Clear();
        _queuedById.Clear();
    }

    private void CarryOut(UnitCacheInfo record)
    {
        if (record.CacheType == UnitCacheInfo.EType.ET_Destroy)
        {
            DestroyActor(record.UnitID);
            return;
        }
        if (record.CacheType != UnitCacheInfo.EType.ET_Create)
        {
            GameDebug.LogError("Error Cache data!");
            return;
        }

        record.PosBorn = PhysicsHelp.GetPosition(record.PosBorn.X, record.PosBorn.Z);
        // This must precede the check for an existing actor below: a corpse with the same id would
        // otherwise get the new monster turned away.
        if (record.AOIMonster is { } monster)
            ClearCorpsesFor(record.UnitID, monster.type_idx);

        if (record.UnitType == EUnitType.UNITTYPE_NPC)
            CreateActor<NpcPlayer>(record, record.ClientNpc?.Rotation ?? record.Rotation);
        else if (ActorSet.ContainsKey(record.UnitID))
            GameDebug.Log($"{record.UnitType}(ID: {record.UnitID.obj_idx}) has been created.");
        else if (record.UnitType == EUnitType.UNITTYPE_PLAYER)
            CreatePlayer(record);
        else
            CreateMonster(record);
    }

    private void CreatePlayer(UnitCacheInfo record)
    {
        var events = ClientEventMgr.Instance;
        if (record.UnitID != Game.Instance.LocalPlayerID)
        {
            events.FireEvent(ClientEvent.CE_REMOTEPLAYER_CREATE, new CEventBaseArgs(CreateActor<RemotePlayer>(record, record.Rotation)));
            return;
        }

        // The last scene's player may still wait for his model; he must not keep the new one out.
        if (Game.Instance.GetLocalPlayer() is { } old && _leaving.Remove(old))
            old.Destroy();
        // If a local player is still there, the record is dropped without an event.
        if (Game.Instance.GetLocalPlayer() == null)
            events.FireEvent(ClientEvent.CE_LOCALPLAYER_CREATE, new CEventBaseArgs(CreateActor<LocalPlayer>(record, record.Rotation)));
    }

    private Monster? CreateMonster(UnitCacheInfo record)
    {
        var param = new Monster.CreateParam { is_pet = record.AOIPet != null, is_mercenary = record.AOIMercenary != null };
        param.summon = record.AOIMonster != null && ActorHelper.IsSummon(record.UnitID.obj_idx);
        // An ordinary monster keeps a null master even if its record has a parent.
        if (param.summon || record.AOIMonster == null)
            param.master = record.ParentActor?.UID;
        if (param.summon)
        {
            var isOwn = param.master == Game.Instance.LocalPlayerID;
            param.summonType = isOwn ? Monster.MonsterType.SummonLocalMonster : Monster.MonsterType.SummonRemoteMonster;
        }

        return record switch
        {
            { AOIPet.is_local: true } => CreateActor<LocalPet>(record, record.Rotation, param),
            { AOIPet: not null } => CreateActor<RemotePet>(record, record.Rotation, param),
            { AOIMercenary.is_local: true } => CreateActor<LocalMercenary>(record, record.Rotation, param),
            { AOIMercenary: not null } => CreateActor<RemoteMercenary>(record, record.Rotation, param),
            _ => CreateActor<Monster>(record, record.Rotation, param),
        };
    }
}
