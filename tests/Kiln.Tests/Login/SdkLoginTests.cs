/*
 * Follows a login from the platform's message through the control server's reply to the stored
 * account. LogIn registers the end callback, hands over the message and steps until the callback
 * has run, so the reply must be set with Answer beforehand. The later tests add data about minors,
 * which the client reports once the account is known and which must not pass to another account.
 */
using Kiln.Protocol;
using Newtonsoft.Json.Linq;
using zr;

namespace Kiln.Tests.Login;

/// <summary>The way from the platform's answer to an account, and ways in which it can fail.</summary>
public sealed class SdkLoginTests : ControlServerTest
{
    /// <summary>
    /// The values are a text with a space, a number and a truth value, to show how each is written
    /// into the form: "a+b", "7" and "True".
    /// </summary>
    private const string Message = """{"sid":"a b","_LoginAction_":"ot","gameid":7,"adult":true}""";
    private const string Account =
        """{"result":1,"args":{"passport":"ash","ticket":"secret","bindMobileSwitch":"1","isBindMobile":1,"roll_server":"3"}}""";

    /// <summary>
    /// Collects each call of the login callback. Assert.Single on this list therefore also proves
    /// that a login does not end twice.
    /// </summary>
    private readonly List<(int Code, string Text)> _ends = [];

    /// <summary>
    /// Code 4 is for a message that is not JSON, 5 for one without gameid and adult, 2 for success
    /// and 3 for a failure at the control server. A result of "1" as text counts like the number.
    /// The reason is the reply's error_msg, else the table's text for the code (12 gives "twelve",
    /// 13 only the general "refused"), and a reply that is no JSON is passed on whole.
    /// </summary>
    [Theory]
    [InlineData("no json", Account, 4, "")]
    [InlineData("""{"sid":"a","_LoginAction_":"ot"}""", Account, 5, "")]
    [InlineData(Message, Account, 2, "SUCCESS")]
    [InlineData(Message, """{"result":"1","args":{}}""", 2, "SUCCESS")]
    [InlineData(Message, """{"result":1,"args":{"passport":5,"error_msg":"no name"}}""", 3, "no name")]
    [InlineData(Message, """{"result":0,"args":{"code":12}}""", 3, "twelve")]
    [InlineData(Message, """{"result":0,"args":{"code":13}}""", 3, "refused")]
    [InlineData(Message, """{"result":0}""", 3, "refused")]
    [InlineData(Message, "<html>", 3, "<html>")]
    public void Every_login_ends_with_a_code_and_a_reason_and_another_can_begin(string message, string reply, int code, string text)
    {
        Answer("login", reply);
        LogIn(message);
        var sdk = SDKControler.getSDKControler();
        Assert.Equal((code, text), Assert.Single(_ends));
        Assert.Equal((false, code == 2), (sdk.IsLogining(), sdk.IsLoginSuccess));
    }

    [Fact]
    public void The_platforms_message_is_exchanged_for_the_account()
    {
        var fired = false;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_ON_SDK_LOGIN_SUCCESS, _ => fired = true);
        Answer("login", Account);
        LogIn(Message);

        // Other forms reach the same server, so the login form is picked by its extend field.
        var form = Forms.Last(form => form.ContainsKey("extend"));
        Assert.Equal(("a+b", "7", "True"), (form["sid"], form["gameid"], form["adult"]));
        Assert.DoesNotContain("_LoginAction_", form.Keys);
        // Extend carries the platform's whole message, including the _LoginAction_ that is left
        // out of the form itself: sid, _LoginAction_, gameid and adult make 4.
        Assert.Equal(4, JObject.Parse(form["extend"]).Count);
        Assert.Equal(("ash", "secret", 3u, 1), (LoginInfo.AccName, LoginInfo.Ticket, LoginInfo.RollServer, GlobalConfig.Instance.BindMobileState));
        Assert.Equal(("ash", "ash", true), (Game.Instance.Account, GlobalSettings.Instance.LastAccount, fired));
        Assert.Equal("ash;", File.ReadAllText(GlobalConfig.Instance.AppResPath + "passport"));
    }

    [Fact]
    public void An_unreachable_control_server_ends_the_login()
    {
        // Nothing is expected to listen on this port, so the request itself fails. It ends with 3,
        // the same code as a refusal by the server.
        KilnSettings.Current.ControlServer.Hosts["CHINA"] = "http://127.0.0.1:1/";
        LogIn(Message);
        Assert.Equal(3, Assert.Single(_ends).Code);
    }

    /// <summary>
    /// A report needs all three: a state of 1, an age below 18 and an identity. Each of the other
    /// rows breaks just one of them.
    /// </summary>
    [Theory]
    [InlineData(1, 17, "id", true)]
    [InlineData(1, 18, "id", false)]
    [InlineData(1, 17, "", false)]
    [InlineData(-1, 17, "id", false)]
    public void Minors_are_reported_and_the_servers_reply_counts(int state, int age, string identity, bool isReported)
    {
        // These values must be in place before the login, which is what sets off the report.
        var player = AntiaddictionManager.Instance;
        (player.HasAntiInfo, player.AntiAddictionState, player.PlayerAge, player.IdentifyId) = (true, state, age, identity);
        Answer("login", Account);
        Answer("indulge/info", """{"code":1,"white_flag":"1","data":{"online_time":3600}}""");
        LogIn(Message);
        if (!isReported)
        {
            Assert.DoesNotContain(Forms, form => form.ContainsKey("verify_status"));
            return;
        }

        // The time comes only from the reply to the report, so reaching 3600 shows that the report
        // was sent and its answer was read.
        StepUntil(() => player.GetPlayerOnlineTime() == 3600);
        Assert.Equal((0u, "id", 0), (player.IsAntiPlayer, player.GetPlayerIdentify(), player.GetPlayerHasChargeMoneny()));
        var signed = Forms.Single(form => form.ContainsKey("verify_status"));
        // The signature is the MD5 of the fields in alphabetical order, joined by "&", with the
        // SignKey "feed" at the end. Adding a field to the form or changing the order changes it.
        Assert.Equal(CommonTool.GetMD5("account=ash&age=17&game_mark=106&identity=id&verify_status=1&feed"), signed["sign"]);
    }

    /// <summary>
    /// When "birch" follows "ash", the identity and the time are cleared, whether or not the
    /// platform sends new data. When "ash" returns, both stay.
    /// </summary>
    [Theory]
    [InlineData("birch", """{"antiAddictionState":0}""", "", 0)]
    [InlineData("birch", null, "", 0)]
    [InlineData("ash", null, "number", 3600)]
    public void A_minors_data_holds_after_a_logout_only_if_the_same_account_returns(
        string account, string? sdkData, string identity, int onlineTime)
    {
        var heart = MainGame.CreateCore().GetComponent<Heart>()!;
        var player = AntiaddictionManager.Instance;
        heart.OnGetPlayerAntiAddictionInfo("""{"antiAddictionState":1,"playerAge":15,"identityPlate":"number"}""");
        Answer("login", Account);
        Answer("indulge/info", """{"code":1,"data":{"identity":"number","online_time":3600}}""");
        var sdk = SDKControler.getSDKControler();
        // This test goes straight to the exchange without loginSDK, so no end callback exists. It
        // waits for the online time instead, and after the second login for IsLogining to turn
        // false.
        sdk.GotoCSLogin(Message);
        StepUntil(() => player.GetPlayerOnlineTime() == 3600);

        heart.SystemMessage("FinishedLogout");
        if (sdkData != null)
            heart.OnGetPlayerAntiAddictionInfo(sdkData);
        Answer("login", Account.Replace("ash", account));
        sdk.GotoCSLogin(Message);
        StepUntil(() => !sdk.IsLogining());

        Assert.Equal((identity, onlineTime), (player.GetPlayerIdentify(), player.GetPlayerOnlineTime()));
        // The old identity must not even be sent under the new account, whatever the client holds
        // afterwards.
        Assert.DoesNotContain(Forms, form => form.ContainsKey("identity") && form["account"] == "birch");
    }

    private void LogIn(string message)
    {
        // A player whose account is known is not asked for it.
        Hearth.Application.Preferences.SetText("Platform.Account", "ash");
        var sdk = SDKControler.getSDKControler();
        // The callback is registered before the message is handed over, since a message that
        // cannot be read may end the login without any request.
        sdk.loginSDK((code, text) => _ends.Add((code, text)));
        sdk.GotoCSLogin(message);
        StepUntil(() => _ends.Count > 0);
    }
}
