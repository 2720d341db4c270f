using System.Text;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.protocol;

namespace Kiln.Play.Tests.Session;

/// <summary>The client's session against the real sample server, without a window.</summary>
public sealed class SessionTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-session-").FullName;
    private readonly List<ClientEvent> _events = [];
    private Application _app = null!;
    private SampleServer _server = null!;

    public async ValueTask InitializeAsync()
    {
        var settings = KilnSettings.Load(Path.Join(PackedWorld.Folder, "..", "..", KilnSettings.FileName));
        settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server") };
        settings.Session = new SessionSettings { RetrySeconds = 0.3f };
        KilnSettings.Current = settings;
        _server = await SampleServer.Start(settings);
        _app = new Application(new ApplicationOptions { ProgramFolder = PackedWorld.Folder, StorageFolder = _folder });
        LoadTables();
        StartGame();
    }

    public async ValueTask DisposeAsync()
    {
        Singletons.ResetAll();
        _app.Dispose();
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_player_logs_in_creates_a_role_enters_and_comes_back_after_a_lost_connection()
    {
        EnterWorld();

        _events.Clear();
        CutMainConnection();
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

        // The state machine of the start-up does this when the player asks for it.
        ChangeRoleManager.Instance.IsChangeRole = true;
        ChangeRoleManager.Instance.ChangeRole();
        StepUntil(() => !ChangeRoleManager.Instance.IsChangeRole, "gets the roles");
        Assert.Equal([role], Game.Instance.CharacterList.Select(brief => brief.uuid));
    }

    private void StartGame()
    {
        var game = Game.Instance;
        foreach (var id in new[] { ClientEvent.CE_NET_RECONNECT, ClientEvent.CE_NET_CROSS_CONNECTED })
            ClientEventMgr.Instance.SubscribeClientEvent(id, _ => _events.Add(id));
        game.Init();
        game.mIsInited = true;
        new SceneObject("Core").AddComponent<Heart>();

        game.GameMode = Game.EGameMode.GM_Net;
        (game.ServerIP, game.ServerPort, game.Account) = ("127.0.0.1", _server.MainPort, "ash");
        var login = GlobalConfig.Instance.LoginInfo;
        login.ServerInfo = new zr.ServerInfo { SId = 1, ServerId = 1 };
        login.Ticket = _server.Get<Tokens>().Issue(TokenPurpose.Ticket, _server.Get<AccountStore>().AccountOf("ash"));
    }

    private void EnterWorld()
    {
        var created = 0u;
        var game = Game.Instance;
        game.SubscribeNetNotify(NetMsg.MSG_CREATE_ROLE, (_, data) => created = S2CPackBase.DeserializePack<S2CCreateRole>(data).uuid);
        game.Login();
        StepUntil(() => game.CurLoginSceneState == Game.LoginSceneState.CreateActor, "gets an empty list of roles");

        NetClient.BaseClient.SendData(NetMsg.MSG_CREATE_ROLE, new C2SCreateRole
        {
            rid = 1, gender = 1, server_id = 1, name = Encoding.UTF8.GetBytes("Ash"), shows = { 71, 72 },
        });
        StepUntil(() => created > 0, "has a role");

        game.LocalPlayerID = new UnitID(0, created, 0);
        NetClient.BaseClient.SendData(NetMsg.MSG_ENTER_GAME, new C2SEnterGame { uuid = created });
        StepUntil(() => game.AllSystemInited, "has all its data");
        StepUntil(() => _events.Contains(ClientEvent.CE_NET_CROSS_CONNECTED), "is on the map's server");
    }

    private void CutMainConnection() => _server.Get<GameLoop>().Ask(() =>
    {
        _server.Get<Players>().Find(Game.Instance.LocalPlayerID.obj_idx)!.Main!.Finish();
        return true;
    }).Wait();

    private static void LoadTables()
    {
        File.Copy(Application.Folders.Packaged + "/x_cf.uass", PQOSManager.getOSBridge().getGameResPath() + "x_cf.uass", overwrite: true);
        DBTableManager.Instance.Init();
        var steps = new Stack<System.Collections.IEnumerator>([DBManager.Instance.Load()]);
        while (steps.TryPeek(out var step))
        {
            if (!step.MoveNext())
                steps.Pop();
            else if (step.Current is System.Collections.IEnumerator inner)
                steps.Push(inner);
        }
    }

    private void StepUntil(Func<bool> done, string what)
    {
        var deadline = DateTime.UtcNow.AddSeconds(20);
        while (!done())
        {
            Assert.True(DateTime.UtcNow < deadline, "never " + what);
            Thread.Sleep(5);
            _app.Step(0.005f);
        }
    }
}
