/*
 * Connects the server's messages about units in view, and the client's events about new actors, to
 * the WildPlayerManager that keeps the records. Enter starts a repeating look timer, resets the
 * records and subscribes; Exit undoes all of this, so the two must be called in pairs. Deaths and
 * revivals of the local player are kept away from the manager, because his actor is handled
 * elsewhere.
 */
using Hearth;
using Net;

namespace zr.instance_behaviour;

/// <summary>Handles the messages about units that enter and leave the player's view, for as long as he is in an instance.</summary>
[ScriptVisible]
public class AoiBehaviour : Behaviour
{
    private const float LookMilliseconds = 1000;

    private readonly WildPlayerManager _units = new();
    private readonly Subscriptions _events = new();
    private Utils.Timer? _lookTimer;

    public WildPlayerInfo? GetWildPlayerInfo(uint uuid) => _units.GetWildPlayerInfo(uuid, false);

    public WildMonsterInfo? GetWildMonsterInfo(uint uuid) => _units.GetWildMonsterInfo(uuid, false);

    public override void Enter(params object?[] param)
    {
        // Entering again without an Exit would otherwise leave the former timer running beside the
        // new one.
        _lookTimer?.Destroy();
        _lookTimer = new Utils.Timer(LookMilliseconds, true, LookMilliseconds, _ => _units.UpdateLook());
        // The records are reset before the subscriptions begin, so the first messages meet a clean
        // state.
        _units.Reset();

        Listen(true);
        _events.Add(OnPlayerCreated, ClientEvent.CE_REMOTEPLAYER_CREATE);
        _events.Add(OnMonsterCreated, ClientEvent.CE_REMOTEMONSTERCREATEED, ClientEvent.CE_LOCALMONSTERCREATEED);
    }

    public override void Exit()
    {
        _lookTimer?.Destroy();
        _lookTimer = null;
        _units.ClearAllUnits();

        Listen(false);
        _events.Clear();
    }

    /// <summary>Revives a unit, except the local player, whom scripts revive. A unit without an actor appears at the server's position.</summary>
    public virtual void HandleUnitRevive(S2CNwarUnitRevive revive)
    {
        if (ActorHelper.IsLocalPlayer(revive.id))
            return;
        if (ActorManager.Instance?.GetPlayer(revive.id) is { } actor)
        {
            actor.Relive();
            if (actor is Monster monster)
                _units.HandleMonsterRevive(monster);
            return;
        }
        // Without an actor the unit has to appear anew, which is impossible without a position.
        if (revive.pos is null)
            return;

        // A player already in view comes back even where the limit of players is reached.
        var move = new PkgNwarMove { id = revive.id, pos = revive.pos };
        // The clear appearBit marks the player as alive. Unless he is already awaited, version 0
        // leads to a request for a new brief, except where the stored one also has version 0 and
        // is less than 300 seconds old.
        if (_units.GetWildPlayerInfo(revive.id, false) is { } player)
            player.HandleAppear(move, version: 0, [], appearBit: 0);
        else
            _units.HandleUnitAppear(new S2CNwarAppear { move = move });
    }

    /// <summary>
    /// One list serves both directions, so a handler added here is also removed on Exit.
    /// </summary>
    private void Listen(bool on)
    {
        var game = Game.Instance;
        game.Listen<S2CNwarAppear>(_units.HandleUnitAppear, on);
        game.Listen<S2CNwarDisappear>(_units.HandleUnitDisapper, on);
        game.Listen<S2CNwarNewVersion>(_units.HandleUnitNewVersion, on);
        game.Listen<S2CNwarLook>(_units.HandleUnitLook, on);
        game.Listen<S2CNwarUnitRevive>(HandleUnitRevive, on);
        game.Listen<S2CNwarUnitDead>(OnUnitDead, on);
    }

    private void OnUnitDead(S2CNwarUnitDead death)
    {
        // The local player has no record among the units, so his death only sets his health to 0,
        // if he exists.
        if (ActorHelper.IsLocalPlayer(death.id))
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

    /// <summary>
    /// Events carry the actor either in CEventActorArgs or as the plain argument; null if neither
    /// holds one.
    /// </summary>
    private static Actor? ActorOf(CEventBaseArgs? args) => (args as CEventActorArgs)?.Act ?? args?.arg as Actor;
}
