/*
 * Checks what the login tells a player whom a server does not let in, and how he gets on from
 * there. StartGame prepares the preferences and loads the first scene, AwaitServer waits until a
 * server is named, and Arrive also agrees to the rules. A test then sets a trouble on the server,
 * presses the login button and steps until the words are seen. The lookups at the end pass over
 * inactive objects, so a hidden window does not count as seen.
 */
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Play.Tests.Login;

/// <summary>What players read when they cannot enter a server, until it opens again.</summary>
public sealed class TroubleTests : ServedGame
{
    [Fact]
    public void A_closed_server_is_explained_and_opens_again()
    {
        Arrive();
        // The trouble is set before each press because the answer depends on it. Busy has to stay
        // last: nothing is pressed after the loop, and it is the end of the queue that lets the
        // player in.
        foreach (var (trouble, explanation) in new[]
        {
            (Trouble.Full, "no room for new characters"), (Trouble.Maintenance, "The kiln is being swept"),
            (Trouble.Refusing, "closed for a moment"), (Trouble.Busy, "Players in the queue: 1"),
        })
        {
            Server.Servers.Trouble = trouble;
            Press("LoginButton");
            StepUntil(() => Sees(explanation), $"reads why, with the trouble {trouble}");
        }

        StepUntil(() => Sees("Who will you be?"), "is let in");
    }

    [Fact]
    public void Agreeing_to_the_rules_goes_on_with_the_login()
    {
        // Arrive would tick the agreement. Here it stays open, so that the login has to ask.
        AwaitServer();
        Press("LoginButton");
        StepUntil(() => Find<Button>("AgreeButton") is not null, "is asked");
        Press("AgreeButton");
        StepUntil(() => Sees("Who will you be?"), "is let in");
    }

    [Fact]
    public void Choosing_another_server_while_one_is_being_checked_enters_the_one_that_the_screen_names()
    {
        // The list comes through a callback, so the test steps until it is filled.
        List<ServerInfo>? all = null;
        Arrive();
        ServerListHelper.Instance.GetServerData((_, servers, _) => all = servers);
        StepUntil(() => all is not null, "has the list");

        (Settings.Server.SlowSeconds, Server.Servers.Trouble) = (0.5f, Trouble.Slow);
        // The check of the first server takes half a second, and no step is taken before another
        // server is chosen and the button pressed again. The late result for the first one must
        // not win over the choice on the screen.
        Press("LoginButton");
        ClientEventMgr.FireWith(ClientEvent.CE_SELECT_SERVER, all!.Find(server => server.Name == "Market Row"));
        Press("LoginButton");
        StepUntil(() => GlobalConfig.Instance.LoginInfo.ServerInfo is not null, "enters");
        Assert.Equal("Market Row", GlobalConfig.Instance.LoginInfo.ServerInfo!.Name);
        Assert.Equal("Market Row", Read("ServerNameText"));
    }

    [Fact]
    public void A_game_server_that_is_gone_leads_back_to_the_login()
    {
        Arrive();
        // The server is still named in the list, but nobody takes the connection any more.
        Server.Get<SessionHost>().Dispose();
        Press("LoginButton");
        StepUntil(() => Sees("The connection to the server is gone"), "reads why");
    }

    [Fact]
    public void A_refused_ticket_is_explained_once_and_the_login_stays()
    {
        Arrive();
        // The account is the one that StartGame writes into the preferences.
        Server.Get<Tokens>().Revoke(TokenPurpose.Ticket, Server.Get<AccountStore>().FindAccount("ash"));
        Press("LoginButton");
        StepUntil(() => Sees("Your login is no longer valid"), "reads why");
        Press("CloseButton");
        // Full opacity means that the login has come back completely. Only then does it count that
        // no second message about the connection follows.
        StepUntil(() => Find<CanvasGroup>("RootNode")!.Alpha == 1, "is back at the login");
        Assert.False(Sees("The connection to the server is gone"));
    }

    protected override void StartGame()
    {
        // A short queue keeps the wait for a busy server brief.
        Settings.Server.QueueSeconds = 0.3f;
        ClassRegistry.AddAssembly(typeof(Game).Assembly);
        // The preferences are filled before the scene loads, so that the login finds them from its
        // start.
        Application.Preferences.SetText("Platform.Account", "ash");
        Application.Preferences.SetInt("__loginNoticeIdKey", 1);
        Application.Scenes.Load("Startup");
    }

    private void AwaitServer() => StepUntil(() => Read("ServerNameText") == "First Firing", "has a server to go to");

    private void Arrive()
    {
        AwaitServer();
        // With the agreement ticked, the login button goes on without asking.
        Find<Toggle>("UserProtocolToggle")!.IsOn = true;
    }

    /// <summary>
    /// Calls the button's handler without a pointer on the screen. If no active button has the
    /// name, the test fails here.
    /// </summary>
    private static void Press(string button) => Find<Button>(button)!.OnPointerClick(new PointerEvent());

    private static string? Read(string label) => Find<Label>(label)?.Text;

    /// <summary>Tips contain non-breaking spaces.</summary>
    private static bool Sees(string text) => Visible<Label>().Any(label => label.Text.Replace('\u00A0', ' ').Contains(text));

    /// <summary>
    /// Gives the first active match, or null, so conditions can ask again at each step.
    /// </summary>
    private static T? Find<T>(string name) where T : Component => Visible<T>().FirstOrDefault(part => part.SceneObject.Name == name);

    private static IEnumerable<T> Visible<T>() where T : Component
    {
        // The list is collected at once, but whether a part is active is checked when the result
        // is enumerated.
        var found = new List<T>();
        SceneObject.FindAll(found);
        return found.Where(part => part.SceneObject.ActiveInHierarchy);
    }
}
