/*
 * Takes a client through login, creation of a role and entry into the world, and then breaks the
 * connection or changes the role. StartGame sets the game up by hand in place of the start-up
 * scene, with a ticket taken straight from the server. EnterWorld is the common path of both tests
 * and leaves the player on the map's server. The events that the client raises are gathered in a
 * list, which the waits look through.
 */
using System.Text;
using Hearth;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.protocol;

namespace Kiln.Play.Tests.Session;

/// <summary>The client's session with the real sample server, without a window.</summary>
public sealed class SessionTests : ServedGame
{
    /// <summary>
    /// Filled by the handlers from StartGame. An event stays here until the list is cleared, so a
    /// wait also finds one that came earlier.
    /// </summary>
    private readonly List<ClientEvent> _events = [];

    [Theory]
    [InlineData("the main connection ends")]
    [InlineData("the network is gone")]
    [InlineData("the server stops answering")]
    public void A_player_logs_in_creates_a_role_enters_and_comes_back_after_a_lost_connection(string fault)
    {
        EnterWorld();

        // Cleared before the fault, so that the events awaited below can only come from the
        // recovery.
        _events.Clear();
        // Three ways to lose the line: the server finishes the player's main connection, cuts all
        // sessions, or is left standing while only the client's time goes on.
        Lockstep.Do(fault switch
        {
            "the main connection ends" => () => Server.Get<Players>().Find(Game.Instance.LocalPlayerID.obj_idx)!.Main!.Finish(),
            "the network is gone" => () => Server.Get<SessionHost>().CutAll(),
            _ => PlayUnanswered,
        });
        // The loss has to be seen first. Otherwise the last wait could be met by the healthy state
        // from before the fault.
        StepUntil(() => NetReconnect.Instance.IsReconnect, "notices the loss");
        StepUntil(() => _events.Contains(ClientEvent.CE_NET_RECONNECT), "gets its data again");
        StepUntil(() => !NetReconnect.Instance.IsReconnect && NetReconnect.Instance.IsNormalState, "is back on both servers");
        Assert.True(Game.Instance.Connected && CrossServerIntegration.Instance.Connected);
        Assert.True(Game.Instance.ServerTime > 0);
    }

    [Fact]
    public void A_change_of_role_leads_back_to_the_list_of_roles()
    {
        EnterWorld();
        var role = Game.Instance.LocalPlayerID.obj_idx;
        LocalPlayerManager.Instance.LocalActorAttribute.UnitId = Game.Instance.LocalPlayerID;

        // The state machine of the start-up does this when the player asks for another role.
        ChangeRoleManager.Instance.IsChangeRole = true;
        ChangeRoleManager.Instance.ChangeRole();
        StepUntil(() => !ChangeRoleManager.Instance.IsChangeRole, "gets the roles");
        // The account was given one role in EnterWorld, so the list must hold exactly that one.
        Assert.Equal([role], Game.Instance.CharacterList.Select(brief => brief.uuid));
    }

    protected override void StartGame()
    {
        // The tables come first, and the events are subscribed before Init, so that none is
        // missed.
        LoadTables();
        var game = Game.Instance;
        foreach (var id in new[] { ClientEvent.CE_NET_RECONNECT, ClientEvent.CE_NET_CROSS_CONNECTED })
            ClientEventMgr.Instance.SubscribeClientEvent(id, _ => _events.Add(id));
        game.Init();
        game.mIsInited = true;
        new SceneObject("Core").AddComponent<Heart>();

        game.GameMode = Game.EGameMode.GM_Net;
        (game.ServerIP, game.ServerPort, game.Account) = ("127.0.0.1", Server.MainPort, "ash");
        var login = GlobalConfig.Instance.LoginInfo;
        login.ServerInfo = new zr.ServerInfo { SId = 1, ServerId = 501 };
        // The ticket is issued for the same account name, "ash", that the game logs in with, which
        // spares the test the web login.
        login.Ticket = Server.Get<Tokens>().Issue(TokenPurpose.Ticket, Server.Get<AccountStore>().AccountOf("ash"));
    }

    private void EnterWorld()
    {
        // Stays 0 until the server's answer to the creation arrives, so a value above 0 tells that
        // the role exists. The handler is in place before the request is sent.
        var created = 0u;
        var game = Game.Instance;
        game.SubscribeNetNotify(NetMsg.MSG_CREATE_ROLE, (_, data) => created = S2CPackBase.DeserializePack<S2CCreateRole>(data).uuid);
        game.Login();
        // A new account has no role, which is why login ends in the state for creating one.
        StepUntil(() => game.CurLoginSceneState == Game.LoginSceneState.CreateActor, "gets an empty list of roles");

        NetClient.BaseClient.SendData(NetMsg.MSG_CREATE_ROLE, new C2SCreateRole
        {
            rid = 1,
            gender = 1,
            server_id = 1,
            name = Encoding.UTF8.GetBytes("Ash"),
            shows = { 13011, 14011 },
        });
        StepUntil(() => created > 0, "has a role");

        // The client has to know its own id before it asks to enter, as that id tells it which
        // player it is.
        game.LocalPlayerID = new UnitID(0, created, 0);
        NetClient.BaseClient.SendData(NetMsg.MSG_ENTER_GAME, new C2SEnterGame { uuid = created });
        StepUntil(() => game.AllSystemInited, "has all its data");
        // This event may come before or after the data; the list remembers it either way.
        StepUntil(() => _events.Contains(ClientEvent.CE_NET_CROSS_CONNECTED), "is on the map's server");
    }

    /// <summary>Steps only the client, for longer than a heartbeat and the wait for its answer.</summary>
    private static void PlayUnanswered()
    {
        // Plays at most 300 steps of 0.1, which is 30 in game time, and stops as soon as the
        // client has given up the connection.
        for (var frame = 0; frame < 300 && Game.Instance.Connected; frame++)
            Application.Current.Step(0.1f);
        Assert.False(Game.Instance.Connected);
    }
}
