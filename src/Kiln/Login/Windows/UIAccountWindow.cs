/*
 * Lets a developer enter an account and override connection settings before logging in. ResetUI
 * fills in the last account and server. The login button first stores the overrides through
 * TakeOverrides, then either enters the test scene or saves the account and opens
 * UIQuickLoginWindow. LoginServer stands apart from this path: it connects straight to an address
 * and reads none of the fields.
 */
using System.Globalization;
using Hearth;

namespace zr.ui.wui;

/// <summary>The login for developers, in builds without a publisher's SDK: with any account, or into a test scene.</summary>
public class UIAccountWindow : UIBaseWindow
{
    private const string TestScene = "RW_yucun_002";

    private Toggle _debugToggle = null!;
    private Button _loginButton = null!;
    private InputField _account = null!;
    private InputField _superTicket = null!;
    private InputField _hostUrl = null!;
    private InputField _gameMark = null!;
    private InputField _serverType = null!;
    private InputField _server = null!;

    /// <summary>A server from the developers' table.</summary>
    public class ServerInfo
    {
        public uint m_Id;

        /// <summary>Address and port, separated by a colon.</summary>
        public string m_Ip = "";
        public string m_Name = "";
    }

    private static GlobalConfig Config => GlobalConfig.Instance;

    public override void InitUI()
    {
        base.InitUI();
        _debugToggle = FindChild<Toggle>("DebugToggle")!;
        _account = FindChild<InputField>("AccountInput")!;
        _superTicket = FindChild<InputField>("SuperTicketInput")!;
        _hostUrl = FindChild<InputField>("HostURLInput")!;
        _gameMark = FindChild<InputField>("GameMarkInput")!;
        _serverType = FindChild<InputField>("ServerTypeInput")!;
        _server = FindChild<InputField>("ServerInput")!;
        _loginButton = FindChild<Button>("LoginButton")!;
        _loginButton.Clicked.Add(OnClickLoginButton);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        var settings = GlobalSettings.Instance;
        _account.Text = settings.LastAccount;
        // The server used last takes precedence; only without one is the row with id 0 looked up
        // in the table.
        if (settings.LastServer.Length > 0)
            _server.Text = settings.LastServer;
        else
            SelectServer(0);
        Config.LoginInfo.AccName = settings.LastAccount;
        ResourcePreprocessor.Instance.LoadResources();
    }

    public override void UnInitUI()
    {
        _loginButton.Clicked.RemoveAll();
        base.UnInitUI();
    }

    public void SelectServer(uint id)
    {
        // Only the first row counts. If there is none, the field keeps its text.
        var rows = DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "server_info", "id", id);
        if (rows.Count > 0)
            OnClickServerButton(rows[0]["ip"], null);
    }

    /// <summary>Only changes the display: the login window chooses the server.</summary>
    public void OnClickServerButton(string ip, Button? button) => _server.Text = ip;

    public void OnClickLoginButton()
    {
        // Comes before both ways in, so the overrides also apply to the test scene. A server type
        // that can't be read ends the click here, without a message.
        if (!TakeOverrides())
            return;
        // The test scene needs no account; only the other branch checks for one.
        if (_debugToggle.IsOn)
            EnterTestScene();
        else
            OnClickServerListButton();
    }

    /// <summary>Continues to the login window with the entered account.</summary>
    public void OnClickServerListButton()
    {
        var account = _account.Text;
        if (account.Length == 0)
        {
            UINotice.Instance.ShowMessage("请先输入账号");
            return;
        }

        // The login data, the running game and the saved settings must all hold the same account.
        // Saving it lets ResetUI offer it next time.
        Config.LoginInfo.AccName = Game.Instance.Account = GlobalSettings.Instance.LastAccount = account;
        GlobalSettings.Instance.Save();
        UIManager.Instance.CloseWindow(mWndName);
        UIManager.Instance.ShowSysWindow("UIQuickLoginWindow");
        UIManager.Instance.ShowLoadingBK(true);
    }

    /// <summary>Connects directly to a server by its address.</summary>
    public void LoginServer(string address)
    {
        // Needs at least one colon: "host:8001" gives "host" and 8001, while "host" alone does
        // nothing. Anything after a second colon is ignored.
        if (address.Split(':') is not [var host, var port, ..])
            return;
        var game = Game.Instance;
        (game.ServerIP, game.ServerPort, game.ServerID) = (host, DBTextResource.ParseI(port), 1);
        // Adds the network flag and keeps the other mode flags. It is set before Login, as are the
        // address and the server id, which is fixed at 1 here.
        game.GameMode |= Game.EGameMode.GM_Net;
        game.Login();
    }

    /// <summary>Stores the filled-in fields; false if the server type is not a number.</summary>
    private bool TakeOverrides()
    {
        // An empty field means no change, not a reset: an override stored by an earlier click
        // stays in force. Each field is stored as soon as it is read, so the first three are kept
        // even if the server type is then rejected.
        if (_superTicket.Text.Length > 0)
            Config.LoginInfo.Ticket = _superTicket.Text;
        if (_hostUrl.Text.Length > 0)
        {
            GlobalConfig.DebugHostURL = _hostUrl.Text;
            Config.ResetHostURL();
        }

        if (_gameMark.Text.Length > 0)
            GlobalConfig.DebugGameMark = _gameMark.Text;
        // The server type is optional, so an empty field counts as success.
        if (_serverType.Text.Length == 0)
            return true;
        // Accepts a sign and surrounding spaces: " 3 " gives 3, whereas "3a" is rejected and
        // leaves DebugServerType as it was.
        if (!int.TryParse(_serverType.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var type))
            return false;
        GlobalConfig.DebugServerType = type;
        return true;
    }

    private static void EnterTestScene()
    {
        Config.IsDebugMode = true;
        SceneHelp.Instance.SwitchPreposeScene(TestScene, true);
        Game.Instance.GetFSM()?.React(GameEvent.GE_SWITCH_PLAYING_TEST);
    }
}
