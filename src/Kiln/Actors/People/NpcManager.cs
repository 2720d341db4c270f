using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Creates and tracks the people and usable things of the current scene, which exist only on the client.</summary>
/// <remarks>An npcId is the id of a level node, an excelId that of a row in the npc table.</remarks>
[ScriptVisible]
public partial class NpcManager : Singleton<NpcManager>
{
    /// <summary>Unit ids that escorts use in turn, since several may come from one level node.</summary>
    private const uint FirstEscortId = 100;

    private const uint EscortIdCount = 100;

    /// <summary>From here on, unit ids belong to other client models.</summary>
    private const int IdLimit = 300;

    private const float NearestToParent = 1;
    private const float FarthestFromParent = 2;
    private const float GroundSearchRange = 30;

    /// <summary>The level node to which travel boots are taking the player; 0 for none.</summary>
    public uint TravelBootsJumpNpcId;

    private readonly OrderedDictionary<uint, ActorComp> _escorts = [];

    private uint _escortCount;

    public NpcManager()
    {
        var events = ClientEventMgr.Instance;
        events.SubscribeClientEvent(ClientEvent.CE_CLICKNPC, OnNpcClicked);
        events.SubscribeClientEvent(ClientEvent.TASK_CHANGED, OnTaskChanged);
        events.SubscribeClientEvent(ClientEvent.TASK_NEW_ACCEPTED, OnTaskNewAccepted);
        events.SubscribeClientEvent(ClientEvent.TASK_CAN_SUBMIT, OnTaskCanSubmit);
        events.SubscribeClientEvent(ClientEvent.CE_FINISH_LOAD_LEVEL, OnFinishLoadLevel);
    }

    /// <summary>Everybody except the escorts, by unit id.</summary>
    public OrderedDictionary<uint, ActorComp> AllNpc { get; } = [];

    /// <summary>The level node to which the player is being led, on foot or by travel boots; 0 for none.</summary>
    public uint NavigatingNpcId { get; set; }

    private static Tessel.Data? Level => Tessel.DataManager.Instance.Data;

    private IEnumerable<NpcPlayer> People => AllNpc.Values.Select(comp => comp.BindActor).OfType<NpcPlayer>();

    /// <summary>The person's position, or his planned one from the level data.</summary>
    public static bool GetNpcPos(uint npcId, out Vector3 position)
    {
        var found = Instance.GetNpcByNpcId(npcId)?.Trans?.Position ?? Level?.GetNode<Tessel.NPC>((int)npcId)?.Position;
        position = found ?? Vector3.Zero;
        return found != null;
    }

    /// <summary>Creates the people who belong in the scene now. Scripts call it when the level data has loaded.</summary>
    public void CreateAllNpcs()
    {
        Reset();
        _escortCount = 0;
        _doNotGuide.Clear();
        BuildNpcCache();
        _taskRefresh = SafeCoroutine.CoroutineManager.StartCoroutine(RefreshTaskNpc());
    }

    /// <summary>Creates the people who are present from the start.</summary>
    public void BuildNpcCache()
    {
        foreach (var node in Level?.NodesOf<Tessel.NPC>() ?? [])
        {
            if (!node.SpawnDirectly || NpcHelper.RemovedNpc(node.Id))
                continue;

            CreateNPC(node, null);
            _doNotGuide.Add(node.Id);
        }
    }

    public UnitID? CreateNPC(int npcId, Actor? parent)
    {
        if (Level?.GetNode<Tessel.NPC>(npcId) is { } node)
            return CreateNPC(node, parent);

        GameDebug.LogError("Error in CreateNPC, npc info is null!!!  " + npcId);
        return null;
    }

    /// <summary>Requests the person from the actor manager; null if he already exists or cannot be created.</summary>
    /// <param name="parent">The player whom the person accompanies, and beside whom he appears.</param>
    public UnitID? CreateNPC(Tessel.NPC? node, Actor? parent)
    {
        if (node == null)
        {
            GameDebug.LogError("Error in create npc, npc info is null!!!");
            return null;
        }
        if (NpcHelper.MakeNpcDefine(node.ExcelId) is not { } define)
        {
            GameDebug.LogError("Error in create npc, npc define is null!!!");
            return null;
        }

        var isEscort = define.Function == NpcDefine.EFunction.ESCORT;
        if (!isEscort && GetNpcByNpcId((uint)node.Id) != null)
            return null;
        if (node.Id >= IdLimit)
            GameDebug.LogError("npcInfo.Id is too large! " + node.Id);

        var record = new UnitCacheInfo(EUnitType.UNITTYPE_NPC, isEscort ? FirstEscortId + _escortCount++ % EscortIdCount : (uint)node.Id, 0)
        {
            ClientNpc = node,
            ClientNpcDefine = define,
            ParentActor = parent,
            PosBorn = BirthPlace(node, define, parent),
        };
        if (_newAngles.TryGetValue(node.ExcelId, out var angles))
            record.Rotation = Rotations.FromEuler(angles);

        ActorManager.Instance?.PushUnitCacheData(record);
        return record.UnitID;
    }

    /// <summary>Called by the actor when it has been created.</summary>
    public void AddNpc(NpcPlayer? npc)
    {
        if (npc?.GetActorComp() is not { } comp)
            return;

        (npc.IsEscortNPC ? _escorts : AllNpc)[npc.UID.obj_idx] = comp;
        if (!npc.IsWalking())
            PlaceAsTheStorySays(npc);
    }

    /// <summary>Removes a person. If a successor has already taken over his id, the successor stays.</summary>
    public void RemoveNpc(NpcPlayer? npc)
    {
        if (npc == null)
            return;

        var people = npc.IsEscortNPC ? _escorts : AllNpc;
        if (people.GetValueOrDefault(npc.UID.obj_idx)?.BindActor is not { } holder || holder == npc)
            people.Remove(npc.UID.obj_idx);
    }

    public void DestroyNpc(NpcPlayer? npc)
    {
        if (npc == null)
            return;

        RemoveNpc(npc);
        ActorManager.Instance?.DestroyActor(npc.UID);
    }

    /// <summary>The person, or null if not in this scene; never finds escorts.</summary>
    public NpcPlayer? GetNpcByNpcId(uint npcId) => AllNpc.GetValueOrDefault(npcId)?.BindActor as NpcPlayer;

    public NpcPlayer? GetNpcByNpcExcelId(uint excelId) => People.FirstOrDefault(npc => npc.ExcelId == excelId);

    /// <summary>The person with this relationship who is nearest to the local player.</summary>
    public NpcPlayer? GetClosestNpc(int relationship) =>
        Game.Instance.GetLocalPlayer()?.Trans is { } player
            ? People.Where(npc => (int?)npc.NpcData?.Relationship == relationship)
                .MinBy(npc => Vector3.DistanceSquared(npc.Position, player.Position))
            : null;

    /// <summary>Has a person speak to the player as soon as he comes. Whoever expected him before does so no more.</summary>
    /// <param name="npcId">The level node to which he is being led; 0 for nobody.</param>
    /// <param name="byBoots">Whether travel boots bring him.</param>
    internal void ExpectPlayerAt(uint npcId, bool byBoots = false)
    {
        NavigatingNpcId = npcId;
        TravelBootsJumpNpcId = byBoots ? npcId : 0;
        TaskHelper.TransferingNpcId = (int)TravelBootsJumpNpcId;
    }

    /// <summary>The person whose name or task mark is visible at this pixel; null if there is none.</summary>
    internal NpcPlayer? FindByPlate(Vector2 point) =>
        People.FirstOrDefault(npc => npc.GetActorComp()?.GetComponentsInChildren<HudFollower>().Any(plate => plate.IsSeenAt(point)) == true);

    public void Reset()
    {
        AllNpc.Clear();
        _escorts.Clear();
        _taskRefresh?.Stop();
        _taskRefresh = null;
        ForgetPlacements();
    }

    private Vector3 BirthPlace(Tessel.NPC node, NpcDefine define, Actor? parent)
    {
        if (_newPositions.TryGetValue(node.ExcelId, out var moved))
            return RoleHelp.GetPositionInScene(define.ActorId, moved.X, moved.Z);
        if (parent == null)
            return RoleHelp.GetPositionInScene(define.ActorId, node.Position.X, node.Position.Z);

        var beside = AIHelper.GetActorRangeRandomPosition(parent, NearestToParent, FarthestFromParent);
        return InstanceHelper.ClampInWalkableRange(beside, beside, GroundSearchRange);
    }

    private static void OnNpcClicked(CEventBaseArgs? args)
    {
        if (args?.arg is not SceneObject tapped || UIInputEvent.TouchedUI(UIInputEvent.AnyFinger)
            || ActorHelper.GetActorComp(tapped)?.BindActor is not NpcPlayer npc)
        {
            return;
        }

        TaskManager.Instance.NavigatingTask = null;
        npc.OnClicked();
    }

    /// <summary>Forgets the person to whom the player was being led, unless travel boots have brought him to this scene.</summary>
    private void OnFinishLoadLevel(CEventBaseArgs? args)
    {
        if (TravelBootsJumpNpcId == 0)
            ExpectPlayerAt(0);
        TravelBootsJumpNpcId = 0;
    }
}
