using System.Collections;
using System.Text;
using Hearth;
using Kiln.Sample.Server;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Harness;

public sealed partial class WorldGame
{
    private const string Account = "tester";

    private SlowLine[] _lines = [];

    /// <summary>Whether the player stands on a map where play has begun, with the loading screen gone.</summary>
    public bool IsInPlay => InstanceHelper.InstanceIsInState(GameState.GS_IN_PLAY)
        && Game.Instance.GetLocalPlayer() is { IsResLoaded: true } && !UIManager.Instance.LoadingBKIsShow;

    /// <summary>Whether a connection is silent after <see cref="FallSilent"/>.</summary>
    public bool IsSilent => _lines.Any(line => line.IsSilent);

    /// <summary>Whether the client has reached the login or the list of roles.</summary>
    public bool IsAtLogin => Game.Instance.GetFSM()?.GetCurState()?.GetChild()?.GetID() == GameState.GS_INIT_DONE;

    /// <summary>Starts server and client, makes a new role and steps until it can walk.</summary>
    public static WorldGame Enter(WorldOptions? options = null) => Start(options, game =>
    {
        game.CreateRole();
        game.EnterWorld();
        game.StepUntilInPlay();
    });

    /// <summary>Starts server and client, and stops at the login, for tests of what follows.</summary>
    public static WorldGame Start(WorldOptions? options = null) => Start(options, _ => { });

    /// <summary>Logs in by messages, as the windows would, up to the list of roles.</summary>
    public void LogIn()
    {
        var (game, login) = (Game.Instance, GlobalConfig.Instance.LoginInfo);
        (game.GameMode, game.ServerIP, game.ServerPort, game.Account) = (Game.EGameMode.GM_Net, "127.0.0.1", Server.MainPort, Account);
        (login.AccName, login.ServerInfo) = (Account, new zr.ServerInfo { SId = 1, ServerId = 501 });
        login.Ticket = Server.Get<Tokens>().Issue(TokenPurpose.Ticket, Server.Get<AccountStore>().AccountOf(Account));
        game.CurLoginSceneState = Game.LoginSceneState.Other;
        game.Login();
        StepUntil(() => game.CurLoginSceneState != Game.LoginSceneState.Other, "gets its list of roles");
    }

    /// <summary>Logs in and makes the role.</summary>
    public void CreateRole()
    {
        LogIn();
        var game = Game.Instance;
        uint? uuid = null;
        game.On<S2CCreateRole>(answer => uuid = answer.uuid > 0 ? answer.uuid : throw new InvalidOperationException($"no role: {answer.result}"));
        NetClient.BaseClient.Send(new C2SCreateRole
        {
            rid = _options.Vocation,
            gender = _options.Gender,
            server_id = (uint)GlobalConfig.Instance.LoginInfo.ServerInfo!.SId,
            name = Encoding.UTF8.GetBytes(_options.Name),
        });
        StepUntil(() => uuid > 0, "has a role");

        Choose(uuid!.Value);
        Server.Get<Players>().Entered += Prepare;
    }

    /// <summary>Asks to enter with the role, without a step.</summary>
    public void EnterWorld() => NetClient.BaseClient.Send(new C2SEnterGame { uuid = Game.Instance.LocalPlayerID.obj_idx });

    public void LogOutAndIn()
    {
        Game.Instance.Relogin();
        StepUntil(() => IsAtLogin, "is at the login");
        LogIn();
        EnterWorld();
        StepUntilInPlay();
    }

    /// <param name="instance">The instance to play in; 0 for any.</param>
    public void StepUntilInPlay(uint instance = 0) =>
        StepUntil(() => IsInPlay && (instance == 0 || SceneHelp.Instance.CurSceneID == instance), $"plays in instance {instance}");

    /// <summary>Has the server put the player at an instance's tag or start, and steps until the player can walk there.</summary>
    public void GoTo(uint instance, uint tag = 0)
    {
        OnServer((master, player) => master.Put(player, instance, tag));
        Step();
        StepUntilInPlay(instance);
    }

    /// <summary>Makes the server drop the main connection, as a bad line would.</summary>
    public void CutLink()
    {
        ExpectErrors("Disconnect to");
        OnServer((_, player) => player.Main!.Finish());
    }

    /// <summary>Makes the line slow, as long as the program runs.</summary>
    /// <param name="delay">Seconds until the next message of the server arrives.</param>
    public void SlowDown(Func<float> delay) => _lines =
    [
        new SlowLine(NetClient.BaseClient, () => Game.Instance.Connected, delay),
        new SlowLine(NetClient.CrossClient, () => CrossServerIntegration.Instance.Connected, delay),
    ];

    /// <summary>For some seconds, nothing passes in either direction; then everything arrives at once.</summary>
    public void FallSilent(float seconds, bool toMain = true, bool toMap = true)
    {
        if (_lines.Length == 0)
            SlowDown(() => 0);
        if (toMain)
            _lines[0].FallSilent(seconds);
        if (toMap)
            _lines[1].FallSilent(seconds);
    }

    private void DeliverLate()
    {
        foreach (var line in _lines)
            line.Deliver();
    }

    private static WorldGame Start(WorldOptions? options, Action<WorldGame> goOn)
    {
        var game = new WorldGame(options ?? new WorldOptions());
        try
        {
            game.ComeToLogin();
            goOn(game);
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    private void Choose(uint uuid)
    {
        var game = Game.Instance;
        (game.LocalPlayerID, game.LocalPlayerName) = (new UnitID(0, uuid, 0), _options.Name);
        (game.LocalPlayerVocation, game.LocalPlayerTypeID) = (_options.Vocation, ActorHelper.RoleIdToTypeId(_options.Vocation, _options.Gender));
    }

    private void ComeToLogin()
    {
        new SceneObject("Start") { KeptAcrossScenes = true }.AddComponent<Starter>().StartRoutine(StartClient());
        StepUntil(() => MainGame.HeartBehavior.IsAlive() && IsAtLogin, "comes to the login");
    }

    /// <summary>Does what the first scene does, except for the update: the bundles are read from the packer's output.</summary>
    private IEnumerator StartClient()
    {
        _options.BeforeStart?.Invoke(Server);
        PcEdition.Begin();
        Const.SetLanguage(_options.Language);
        PlayerOptions.ApplyLanguage();
        Const.IsFullApp = true;
        Const.BUNDLE_FILE_FOLDER_PACKAGE = Const.BUNDLE_FILE_FOLDER_DISK = $"file://{_options.WorldFolder}/bundles";
        AssemblyBridge.Instance.ComponentEmployer = new ZComponent();
        LocalizeManager.Instance.Init();
        DBTableManager.Instance.Init();
        yield return DBManager.Instance.Load();

        // Pretends to be a good device, so that the graphics level is the player's choice.
        var device = Application.Device;
        (device.ProcessorCount, device.ProcessorMegahertz, device.MemoryMegabytes) = (8, 3000, 8192);
        device.Graphics = device.Graphics with { MemoryMegabytes = 4096 };
        GlobalSettings.Instance.GraphicLevel = _options.GraphicLevel;
        UserPlayerPrefs.Instance.SetInt("GraphicLevel", _options.GraphicLevel);
        yield return MainGame.EnterGame();
    }

    private void Prepare(Sample.Server.Player player)
    {
        if (player.Brief.uuid != Game.Instance.LocalPlayerID.obj_idx)
            return;
        Server.Get<Players>().Entered -= Prepare;
        _options.Prepare?.Invoke(Server.Get<GameMaster>(), player);
    }

    private sealed class Starter : Behaviour;
}
