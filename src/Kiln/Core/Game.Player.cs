/*
 * Holds who the player is: the account's roles, the chosen unit and the actor that stands for it
 * in the world. The login reply fills the account's part, and SetLocalPlayer attaches the actor.
 * Setters pass a change on to the actor, the attributes or the login stage, so assign the
 * properties and not their fields.
 */
using System.Globalization;
using Hearth;
using Net;

namespace zr;

public partial class Game
{
    private Actor? _localPlayer;
    private string _localPlayerName = "";
    private float _localPlayerRadius;
    private LoginSceneState _loginSceneState = LoginSceneState.Other;

    public enum LoginSceneState
    {
        CreateActor = 0,
        SelectActor = 1,
        Other = 2,
    }

    /// <summary>The player's unit; until a role is chosen, an id that no unit has.</summary>
    public UnitID LocalPlayerID { get; set; } = new(0, uint.MaxValue, 0);

    public uint LocalPlayerTypeID { get; set; }

    public uint LocalPlayerVocation { get; set; }

    public UnitEnterAOI._Player? LocalPlayerAOIInfo { get; set; }

    public int AccountIdx { get; private set; }

    /// <summary>The roles of the account.</summary>
    public List<PkgPlayerBrief> CharacterList { get; private set; } = [];

    /// <summary>The map that each role enters.</summary>
    public List<PkgKv> RoleEnterMapList { get; private set; } = [];

    /// <summary>
    /// Four until the login reply brings the account's own limit.
    /// </summary>
    public int CharactorMaxCount { get; private set; } = 4;

    /// <summary>The role that enters the world has just been created.</summary>
    public bool IsCreateRoleEnter { get; set; }

    public string LocalPlayerName
    {
        get => _localPlayerName;
        set
        {
            _localPlayerName = value;
            // The actor and the attributes may each be missing; the stored name is kept in any
            // case, and entering the game passes it to InitAttribute.
            if (GetLocalPlayer() is { } player)
            {
                player.UserName = value;
                player.SetNameText();
            }

            if (LocalPlayerManager.Instance.LocalActorAttribute is { } attribute)
                attribute.Name = value;
        }
    }

    public float LocalPlayerRadius
    {
        get => _localPlayerRadius;
        set
        {
            // An equal value ends here, so listeners hear only of real changes.
            if (_localPlayerRadius == value)
                return;
            _localPlayerRadius = value;
            ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LOCALPLAYER_RADIUS);
        }
    }

    public LoginSceneState CurLoginSceneState
    {
        get => _loginSceneState;
        set
        {
            if (_loginSceneState == value)
                return;
            _loginSceneState = value;
            // The stage is told after the field has changed, and only if it exists; with no stage
            // the state is just stored.
            if (CreateSelectActorSceneTool.Instance.IsAlive())
                CreateSelectActorSceneTool.Instance.UpdateCreateActorsNodeState();
        }
    }

    /// <summary>The player's own actor; null if absent or destroyed.</summary>
    public Actor? GetLocalPlayer()
    {
        // Drops a destroyed actor on the first read after its end. Read the player through this
        // method, since the field can still hold the dead one.
        if (_localPlayer is { IsDestroy: true })
            _localPlayer = null;
        return _localPlayer;
    }

    /// <summary>
    /// Null only detaches the actor. If the attributes do not exist yet, the actor is stored, but
    /// the unit id, the event and the login record are left out. The id is written before the event
    /// so that its listeners find it up to date.
    /// </summary>
    public void SetLocalPlayer(Actor? actor)
    {
        _localPlayer = actor;
        if (actor == null || LocalPlayerManager.Instance.LocalActorAttribute is not { } attribute)
            return;

        attribute.UnitId = actor.UID;
        ClientEventMgr.Fire(ClientEvent.CE_ACTOR_BASEINFO_UPDATE, new CEventActorArgs(actor));
        GlobalConfig.Instance.LoginInfo.RId = actor.UID.obj_idx.ToString(CultureInfo.InvariantCulture);
    }
}
