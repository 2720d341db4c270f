/*
 * Sends the client's login, notice and server-list requests to the sample control server and
 * checks what comes back. StartGame sets up only the tables, a remembered account and the
 * components on one core object. Both tests call LogIn first, then make requests whose callbacks
 * fill a local variable, and step the game until it is filled.
 */
using Hearth;
using Kiln.Protocol;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Login;

/// <summary>The client's requests and the sample control server's replies, also in simulated trouble.</summary>
public sealed class ControlServerTests : ServedGame
{
    private static ServerListHelper Servers => ServerListHelper.Instance;

    [Fact]
    public void A_new_account_reads_the_notices_and_finds_a_server()
    {
        LogIn();
        LoginNoticeData? notices = null;
        HttpRequest.Instance!.GET(GlobalConfig.Instance.LoginNoticeUrl, (_, _, reply, _) => LoginNoticeUtil.CheckData(reply, out notices!));
        StepUntil(() => notices != null, "reads the notices");
        Assert.NotEmpty(notices!.allNotice);

        // The expected answer is itself null, so a flag has to tell it from no answer yet.
        var hasAnswer = false;
        Servers.GetLastLoginServerInfo(last => hasAnswer = last == null);
        StepUntil(() => hasAnswer, "learns that it has played nowhere");
        List<zr.ServerInfo>? recommended = null;
        Servers.GetAllRecommServer((list, _, _) => recommended = list);
        StepUntil(() => recommended != null, "gets a recommendation");
        Assert.Equal(EServerState.Smooth, Assert.Single(recommended!).State);
    }

    /// <summary>
    /// A busy server is shown as Full but can still be entered. A refusal keeps the player out and
    /// leaves the state at Smooth, as it was before the check.
    /// </summary>
    [Theory]
    [InlineData(Trouble.None, true, EServerState.Smooth)]
    [InlineData(Trouble.Busy, true, EServerState.Full)]
    [InlineData(Trouble.Full, false, EServerState.RoleIsFull)]
    [InlineData(Trouble.Maintenance, false, EServerState.Maintaining)]
    [InlineData(Trouble.Refusing, false, EServerState.Smooth)]
    public void A_check_of_the_server_tells_whether_it_can_be_entered(Trouble trouble, bool canEnter, EServerState state)
    {
        LogIn();
        // Plain and enciphered addresses must lead to the same answer. The server entry is made
        // anew each round, so the first round's state cannot pass for the second's.
        foreach (var isEnciphered in new[] { false, true })
        {
            Settings.ControlServer.EncipherUrls = isEnciphered;
            Server.Servers.Trouble = trouble;
            var server = new zr.ServerInfo { ServerId = 501, State = EServerState.Smooth };
            bool? answer = null;
            Servers.CheckServerStateAndEnter(server, (_, mayEnter) => answer = mayEnter);
            StepUntil(() => answer != null, "gets an answer");
            Assert.Equal((canEnter, state), (answer, server.State));
        }
    }

    protected override void StartGame()
    {
        LoadTables();
        // LogIn expects this account name back.
        Application.Preferences.SetText("Platform.Account", "ash");
        var core = new SceneObject("Core");
        HttpRequest.Instance = core.AddComponent<HttpRequest>();
        core.AddComponent<Heart>();
    }

    /// <summary>Logs in as the login window does.</summary>
    private void LogIn()
    {
        // Stays 0 until the callback brings a code.
        var end = 0;
        SDKControler.getSDKControler().loginSDK((code, _) => end = code);
        StepUntil(() => end != 0, "is logged in");
        Assert.Equal((SDKControler.LoginSucceeded, "ash"), (end, GlobalConfig.Instance.LoginInfo.AccName));
    }
}
