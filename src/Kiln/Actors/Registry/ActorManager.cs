using Hearth;

namespace zr;

/// <summary>Owns all actors in the scene: creates them from queued records, updates them in each frame, and destroys them.</summary>
/// <remarks>Actors add themselves to the sets of their kinds. Do not enumerate a set while actors may be created or destroyed.</remarks>
[ScriptVisible]
public partial class ActorManager : Behaviour
{
    /// <summary>How many actors ahead to load parts into the processor's cache.</summary>
    private const int PrefetchLead = 2;

    public static ActorManager? Instance { get; private set; }

    /// <summary>All actors, except those already being destroyed.</summary>
    public Dictionary<UnitID, Actor> ActorSet { get; } = [];

    public Dictionary<UnitID, Actor> PlayerSet { get; } = [];

    /// <summary>Monsters, including summons, but not pets and mercenaries.</summary>
    public Dictionary<UnitID, Actor> MonsterSet { get; } = [];

    /// <summary>Monsters summoned by players.</summary>
    public Dictionary<UnitID, Actor> SummonMonsterSet { get; } = [];

    /// <summary>Monsters summoned by monsters.</summary>
    public Dictionary<UnitID, Actor> CalledMonsterSet { get; } = [];

    public Dictionary<UnitID, FollowActor> FollowActorSet { get; } = [];

    public Dictionary<UnitID, ClientModel> ClientModelSet { get; } = [];

    public Dictionary<UnitID, WorshipModel> WorshipModelSet { get; } = [];

    /// <summary>The actors to update in each frame. Filled again when some have been added or removed.</summary>
    private readonly List<Actor> _stepped = [];

    private bool _hasChanged;

    /// <summary>Reused to look up an actor by a plain number.</summary>
    private readonly UnitID _key = new();

    /// <summary>Kept for scripts; changes nothing.</summary>
    public static List<uint> ReplaceModelList(List<uint> model_list, Actor.EVocationType vocation, bool newList) => model_list;

    public Actor? GetActor(UnitID? id) => id is not null && ActorSet.TryGetValue(id, out var actor) ? actor : null;

    public Actor? GetActor(uint uid)
    {
        _key.obj_idx = uid;
        return GetActor(_key);
    }

    /// <summary>Finds an actor of any kind, whatever the name says.</summary>
    public Actor? GetPlayer(uint uid) => GetActor(uid);

    public Dictionary<UnitID, Actor> GetMonsterSetByActorId(uint actorId) =>
        MonsterSet.Where(entry => entry.Value.TypeIdx == actorId).ToDictionary();

    /// <summary>The kind of the monster with this id; 0 if there is none.</summary>
    public uint GetMonsterActorID(uint uid) => GetActor(uid) is { } actor && MonsterSet.ContainsKey(actor.UID) ? actor.TypeIdx : 0;

    public Actor? GetGuardedNpc() => MonsterSet.Values.FirstOrDefault(monster => monster.IsGuardedNpc());

    /// <summary>Gives the local player's latest look to the models that mirror him.</summary>
    public void UpdateLocalPlayerClientModels()
    {
        if (Game.Instance.GetLocalPlayer() is not LocalPlayer { mAvatarCtrl: { } avatar } player)
            return;

        var kind = new VocationGenderPair(player.VocationID, player.SexType);
        foreach (var model in ClientModelSet.Values)
        {
            if (model.UpdateWithRawActor && model.RawUID == player.UID.obj_idx)
                model.mAvatarCtrl?.SetAvatarProperty(avatar.GetLatestAvatartProperty(), kind, true);
        }
    }

    public void DynamicBonesOn(bool flag)
    {
        foreach (var actor in ActorSet.Values)
            actor.mAvatarCtrl?.DynamicBonesOn(flag);
    }

    public void OnEnterScene()
    {
    }

    /// <summary>Whether the player or a visible person still lacks his model, or the player his mount.</summary>
    internal bool IsSomebodyLoading()
    {
        foreach (var actor in ActorSet.Values)
        {
            if (actor is (LocalPlayer or NpcPlayer) and { mVisibleCtrl.IsVisible: true }
                && (actor.mAvatarCtrl is { ModelIsLoading: true } || actor.mRideCtrl?.IsAboutToRide() == true))
                return true;
        }
        return false;
    }

    protected override void OnCreated()
    {
        Instance = this;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_MONSTERDEAD, OnMonsterDead);
    }

    protected override void OnDestroyed()
    {
        Instance = null;
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_MONSTERDEAD, OnMonsterDead);
    }

    /// <summary>Updates all actors; those created during the pass wait for the next frame.</summary>
    protected override void OnUpdate()
    {
        if (_hasChanged)
        {
            _hasChanged = false;
            _stepped.Clear();
            _stepped.AddRange(ActorSet.Values);
        }
        for (var i = 0; i < _stepped.Count; i++)
        {
            if (i + 2 * PrefetchLead < _stepped.Count)
            {
                Prefetch.Of(_stepped[i + 2 * PrefetchLead], isLarge: true);
                _stepped[i + PrefetchLead].PrefetchParts();
            }
            if (_stepped[i] is { NoUpdate: false, IsForgotten: false } actor)
                Step(actor);
        }
        DestroyWhatIsDue();
    }

    private static void Step(Actor actor)
    {
        try
        {
            actor.Update();
            actor.LateUpdate();
        }
        catch (Exception failure)
        {
            GameDebug.LogException("actor " + actor.UID, failure);
        }
    }
}
