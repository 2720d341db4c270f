using Hearth;
using Net;

namespace zr.instance_behaviour;

/// <summary>Hears who comes into the player's view and who leaves it, for as long as an instance is entered.</summary>
[ScriptVisible]
public class AoiBehaviour : Behaviour
{
    private const float LookMilliseconds = 1000;

    private readonly WildPlayerManager _units = new();
    private Utils.Timer? _lookTimer;

    public WildPlayerInfo? GetWildPlayerInfo(uint uuid) => _units.GetWildPlayerInfo(uuid, false);

    public WildMonsterInfo? GetWildMonsterInfo(uint uuid) => _units.GetWildMonsterInfo(uuid, false);

    public override void Enter(params object?[] param)
    {
        _lookTimer?.Destroy();
        _lookTimer = new Utils.Timer(LookMilliseconds, true, LookMilliseconds, _ => _units.UpdateLook());
        _units.Reset();

        var (game, events) = (Game.Instance, ClientEventMgr.Instance);
        game.On<S2CNwarAppear>(_units.HandleUnitAppear);
        game.On<S2CNwarDisappear>(_units.HandleUnitDisapper);
        game.On<S2CNwarNewVersion>(_units.HandleUnitNewVersion);
        game.On<S2CNwarLook>(_units.HandleUnitLook);
        game.On<S2CNwarUnitRevive>(HandleUnitRevive);
        game.On<S2CNwarUnitDead>(OnUnitDead);
        events.SubscribeClientEvent(ClientEvent.CE_REMOTEPLAYER_CREATE, OnPlayerCreated);
        events.SubscribeClientEvent(ClientEvent.CE_REMOTEMONSTERCREATEED, OnMonsterCreated);
        events.SubscribeClientEvent(ClientEvent.CE_LOCALMONSTERCREATEED, OnMonsterCreated);
    }

    public override void Exit()
    {
        _lookTimer?.Destroy();
        _lookTimer = null;
        _units.ClearAllUnits();

        var (game, events) = (Game.Instance, ClientEventMgr.Instance);
        game.Off<S2CNwarAppear>(_units.HandleUnitAppear);
        game.Off<S2CNwarDisappear>(_units.HandleUnitDisapper);
        game.Off<S2CNwarNewVersion>(_units.HandleUnitNewVersion);
        game.Off<S2CNwarLook>(_units.HandleUnitLook);
        game.Off<S2CNwarUnitRevive>(HandleUnitRevive);
        game.Off<S2CNwarUnitDead>(OnUnitDead);
        events.UnsubscribeClientEvent(ClientEvent.CE_REMOTEPLAYER_CREATE, OnPlayerCreated);
        events.UnsubscribeClientEvent(ClientEvent.CE_REMOTEMONSTERCREATEED, OnMonsterCreated);
        events.UnsubscribeClientEvent(ClientEvent.CE_LOCALMONSTERCREATEED, OnMonsterCreated);
    }

    /// <summary>The local player is revived by the scripts. Whoever has no actor appears where the server says.</summary>
    public virtual void HandleUnitRevive(S2CNwarUnitRevive revive)
    {
        if (revive.id == Game.Instance.LocalPlayerID.obj_idx)
            return;
        if (ActorManager.Instance?.GetPlayer(revive.id) is { } actor)
            actor.Relive();
        else if (revive.pos is not null)
            _units.HandleUnitAppear(new S2CNwarAppear { move = new PkgNwarMove { id = revive.id, pos = revive.pos } });
    }

    private void OnUnitDead(S2CNwarUnitDead death)
    {
        if (death.id == Game.Instance.LocalPlayerID.obj_idx)
            Game.Instance.GetLocalPlayer()?.CurLife = 0;
        else
            _units.HandleUnitDead(death);
    }

    private void OnPlayerCreated(CEventBaseArgs? args)
    {
        if (ActorOf(args) is Player player)
            _units.HandlePlayerCreate(player);
        else
            GameDebug.Log("[OnRemotePlayerCreated] player is null");
    }

    private void OnMonsterCreated(CEventBaseArgs? args)
    {
        if (ActorOf(args) is Monster monster)
            _units.HandleMonsterCreate(monster);
        else
            GameDebug.Log("[OnRemoterMonsterCreate] monster is null");
    }

    private static Actor? ActorOf(CEventBaseArgs? args) => (args as CEventActorArgs)?.Act ?? args?.arg as Actor;
}
