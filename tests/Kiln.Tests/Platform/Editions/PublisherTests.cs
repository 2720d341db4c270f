/*
 * Drives logins, renewals, orders and restarts through SDKManager and the Bridge, then checks the
 * web requests, the callbacks and the log. A test starts a channel with Begin and registers a
 * reply with Answer before the call that needs it. Results arrive over frames, so StepUntil or
 * App.Step must run before an assertion looks at them. Outcome folds the two callbacks of a login
 * into one string, while CountingHall and Launcher record what the program asks of the hall and
 * the launcher. Several tests also search the log for keys, tokens and signatures.
 */
using System.Diagnostics;
using Corvid;
using Hearth;
using Newtonsoft.Json.Linq;
using zr;
using static zr.PCReleaseChannelType;

namespace Kiln.Tests.Platform;

/// <summary>Logins and orders through different channels, and what the bridge reports for them.</summary>
public sealed class PublisherTests : PcTest
{
    /// <summary>
    /// The price is a string and the names are URL-encoded, so a test can see both converted:
    /// "A%26B" has to arrive as "A&amp;B".
    /// </summary>
    private const string Order =
        """{"price":"6","serverID":"501","productID":"p6","productName":"Six+pearls","productType":"2","roleName":"A%26B"}""";

    private static Corvid.SDKConfig Config => SDKManager.Instance.GetConfig()!;

    /// <summary>
    /// Parsed anew at each use, so it follows the newest request. It throws while no request has
    /// been made.
    /// </summary>
    private JObject LastBody => JObject.Parse(Web.Requests.Last().Body);

    [Fact]
    public void Requests_are_signed_in_sorted_order_whatever_the_token_holds()
    {
        // The signature covers the parameters in sorted order, then the body without a separator,
        // then "&" and the key. The address carries the same parameters in another order, and the
        // empty subChannel stays in both.
        Begin(QQGame);
        (QQGameConfig.OpenID, QQGameConfig.OpenKey) = ("ash", "key");
        Answer("/user/v3/login", """{"state":1,"data":{"userId":"5000000000","token":"dG9r==","channelUserId":"one"}}""");
        Assert.Equal("success", Outcome(SDKManager.Instance.LoginSDK));
        // The extInfo member is a string that itself holds JSON, hence the escaped quotes. The
        // signature depends on the exact text, so the order of the members matters too.
        var body = $$"""{"extInfo":"{\"openid\":\"ash\",\"openkey\":\"key\",\"pf\":\"qqgame\"}","did":"{{Application.Device.UniqueId}}","platform":"pc","os":"3","pkg":""}""";
        var sign = CommonTool.GetMD5($"extChannel=x&gcid=7&pt=pc&subChannel=&v=1.0.0{body}&{AppKey}");
        Assert.Equal(("/user/v3/login?gcid=7&subChannel=&extChannel=x&pt=pc&v=1.0.0&sign=" + sign, body), Web.Requests.Last());

        var renewals = 0;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_PC_LOGINRENEWAL, _ => renewals++);
        Answer("/user/v3/login/state", """{"state":1,"data":{"channelUserId":"two"}}""");
        Assert.Equal("success", Outcome(SDKManager.Instance.LoginSDKRenewal));
        // Renewal signs the same body, with token and userId sorted in before v, although the
        // address appends them after it. The "==" of the token goes in unchanged.
        sign = CommonTool.GetMD5($"extChannel=x&gcid=7&pt=pc&subChannel=&token=dG9r==&userId=5000000000&v=1.0.0{body}&{AppKey}");
        Assert.EndsWith("&v=1.0.0&token=dG9r==&userId=5000000000&sign=" + sign, Web.Requests.Last().Address);
        // Renewal replaces the channel's user ID but keeps the ID from the login, which is too
        // large for 32 bits.
        Assert.Equal((1, "two", 5_000_000_000), (renewals, Bridge.getSdkUserID(), Bridge.getSdkID()));
    }

    /// <summary>
    /// A null result means that the query must be refused: here for a second "=" within a pair and
    /// for a repeated name.
    /// </summary>
    [Theory]
    [InlineData("v=0&b=&a=x", false, "a=x&b=&v=0")]
    [InlineData("v=0&b=&a=x", true, "a=x")]
    [InlineData("a=x=y", false, null)]
    [InlineData("a=x&a=y", false, null)]
    public void A_query_is_sorted_or_refused(string query, bool dropsEmpty, string? sorted)
    {
        if (sorted is null)
            Assert.NotNull(Record.Exception(Sort));
        else
            Assert.Equal(sorted, Sort());

        // The flag fills both of the last two parameters. With it set, a value of "0" is dropped
        // like an empty one, so "v=0&b=&a=x" shrinks to "a=x".
        string Sort() => Corvid.CommonTools.GenerateSortedParamString(query, "=", "&", null, dropsEmpty, dropsEmpty);
    }

    [Fact]
    public void A_page_is_logged_without_query_or_reply()
    {
        Begin(Steam);
        string? reply = null;
        SDKManager.Instance.StartCoroutine(NetTools.GetCoroutine(Web.Address + "page?token=secret", (_, _, text, _) => reply = text, null));
        StepUntil(() => reply is not null);
        // The reply repeats the full address, which proves that the query was sent and is only
        // left out of the log.
        Assert.Equal("GET /page?token=secret", reply);
        Assert.Equal($"[CorvidLog]NetTools Get callback, url: {Web.Address}page", Lines[^1]);
        Assert.DoesNotContain(Lines, line => line.Contains("secret"));
    }

    /// <summary>
    /// A success without data still counts as success and passes null. Only a reply with a readable
    /// msg gives a reason for the failure; the other failures pass an empty one.
    /// </summary>
    [Theory]
    [InlineData("""{"state":1}""", "no data")]
    [InlineData("""{"state":2,"msg":"banned"}""", "failed: banned")]
    [InlineData("{}", "failed: ")]
    [InlineData("<html>", "failed: ")]
    [InlineData("""{"state":1 """, "failed: ")]
    [InlineData("oversized", "failed: ")]
    public void Every_reply_to_a_login_gets_one_callback(string reply, string outcome)
    {
        Begin(Steam);
        // The oversized reply is valid JSON followed by 2 MiB of spaces, so it fails because of
        // its length and not its content.
        Answer("/user/v3/login", reply == "oversized" ? """{"state":1}""" + new string(' ', 2 << 20) : reply);
        Assert.Equal(outcome, Outcome(SDKManager.Instance.LoginSDK));
        Assert.Equal("""{"ticket":""}""", (string?)LastBody["extInfo"]);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("""{"here":{"AppKey":"channel-key" """)]
    [InlineData("""{"here":{"AppKey":"channel-key","AppId":"none"}}""")]
    public void A_damaged_channel_file_is_logged_and_the_login_fails(string? text)
    {
        // The file has to be in its damaged state before Begin, which already reads it and logs
        // the error. For null it stays deleted.
        File.Delete(Pc.ChannelFile);
        if (text is not null)
            File.WriteAllText(Pc.ChannelFile, text);
        Begin(Steam);
        Assert.Contains("Init kestrel_qq_game_sdk_config error, ", Assert.Single(Errors));
        Assert.Equal("failed: ", Outcome(SDKManager.Instance.LoginSDK));
        Assert.DoesNotContain(Lines, line => line.Contains(AppKey) || line.Contains("sign="));
    }

    [Fact]
    public void An_order_through_the_hall_opens_the_halls_dialog()
    {
        (Pc.IsSandBox, Pc.Hall.AppId, Pc.Hall.PayPage) = (true, 11, "http://hall/pay");
        Begin(QQGame);
        (QQGameConfig.OpenID, QQGameConfig.OpenKey) = ("ash", "se\"cret");
        var opened = new List<ProcessStartInfo>();
        // Records the start instead of running a process. Returning null is what Process.Start
        // does when no new process was started.
        Application.Program.Start = info =>
        {
            opened.Add(info);
            return null;
        };
        Answer("/pay/v3/order", """{"state":1,"data":{"orderId":"o1","extInfo":"{\"url_params\":\"/goods\"}"}}""");
        Bridge.pay(Order);
        StepUntil(() => opened.Count > 0);

        // The price of 6 is sent as 600 in money, a factor of 100, while payitem and amt below use
        // a factor of 10 and hold 60.
        Assert.Equal(["600", "A&B", """{"provider":"7","os":"win","game_mark":"106","product_type":2}"""],
            Members(LastBody, "money", "roleName", "gameExtension"));
        Assert.Equal(["p6*60*1", "60", "600钻石*钻石描述", "1"],
            Members(JObject.Parse((string)LastBody["extInfo"]!), "payitem", "amt", "goodsmeta", "zoneid"));
        Bridge.doAction2SDK("""{"action":"openBlueDiamond"}""");
        // The quote in the key is escaped once for JSON, and then the whole text is escaped for
        // the address. The purchase comes first because its dialog was awaited before the second
        // action.
        string[] parameters =
        [
            """{"goodstokenurl":"/goods","action":"buy","appid":11,"openid":"ash","openkey":"se\"cret","sandbox":"1"}""",
            """{"action":"openVip","appid":11,"openid":"ash","openkey":"se\"cret"}""",
        ];
        const string dialog = "qqgameprotocol:///openembedwebdialog Caption=支付 Width=800 Height=680 New=1 Url=http://hall/pay?param=";
        Assert.Equal(parameters.Select(text => dialog + UrlText.Escape(text)), opened.Select(start => start.FileName));
        // Only the tail of the key is searched for, since the quote before it may appear with or
        // without a backslash.
        Assert.DoesNotContain(Lines, line => line.Contains("cret"));
    }

    [Fact]
    public void The_store_orders_only_at_whole_prices_and_verifies_only_granted_orders()
    {
        Begin(Steam);
        var failures = 0;
        // Both calls are refused before a request is made: 0.99 is no whole price, and "[]" is no
        // object. Each logs an error, but only the first call has a failure callback to count.
        KestrelSDKCommon.Pay("""{"price":0.99}""", "", null, () => failures++);
        SDKManager.Instance.Pay("[]");
        Assert.Equal((1, 2), (failures, Errors.Count));

        Answer("/pay/v3/order", """{"state":1,"data":{"orderId":"o1"}}""");
        SDKManager.Instance.PurchaseAuthorized(1, 0);
        // Written as 6.0 the price is still whole, so the order goes through.
        Bridge.pay("""{"price":6.0}""");
        // The verification names the order stored in Config, so the authorization must wait until
        // the reply has set OrderID.
        StepUntil(() => Config.OrderID == "o1");
        SDKManager.Instance.PurchaseAuthorized(1, 1);
        StepUntil(() => Web.Requests.Count >= 2);
        // Exactly two requests show that neither the refused orders nor the authorization with 0
        // sent anything.
        Assert.Equal(["/pay/v3/order", "/pay/v3/verify"], Web.Requests.Select(request => request.Address.Split('?')[0]));
        Assert.Equal("""{"orderID":"o1","channelOrderID":"","environment":"production","jsonExt":"{}"}""", Web.Requests.Last().Body);
    }

    [Fact]
    public void The_halls_login_is_renewed_after_48_minutes_and_not_again_after_a_failure()
    {
        var hall = new CountingHall();
        Begin(QQGame);
        // Replaces the hall that Begin set up, so that renewals are counted and answered at once.
        SDKManager.Instance.Init(hall, Config);
        // Far from the two times of day at which the login is renewed anyway.
        Game.Instance.SetServerTime(1000 * (ulong)DateHelper.GetServerTimestamp(new DateTime(2030, 1, 1, 9, 0, 0)));
        Assert.Equal(0, RenewalsIn(minutes: 50));
        SDKControler.getSDKControler().endLogin(SDKControler.LoginSucceeded, "");
        // The calls run from left to right on one clock: a renewal in the first minute, none up to
        // minute 47, and the next between 47 and 50, which fits 48 minutes.
        Assert.Equal((1, 0, 1), (RenewalsIn(1), RenewalsIn(46), RenewalsIn(3)));
        hall.Fails = true;
        // The renewal due near minute 96 fails, and the following 100 minutes bring no further
        // attempt.
        Assert.Equal((1, 0), (RenewalsIn(50), RenewalsIn(100)));
        // The server time is set in milliseconds, hence the factor of 1000. Ten minutes from
        // 19:58:30 cross a daily renewal time, which still works after the failure.
        Game.Instance.SetServerTime(1000 * (ulong)DateHelper.GetServerTimestamp(new DateTime(2030, 1, 1, 19, 58, 30)));
        Assert.Equal(1, RenewalsIn(10));

        int RenewalsIn(int minutes)
        {
            hall.Renewals = 0;
            // Six steps of ten seconds make a minute. The timers are updated separately, after
            // each step.
            for (var i = 0; i < minutes * 6; i++)
            {
                App.Step(10);
                Utils.TimerManager.GetInstance().Update();
            }
            return hall.Renewals;
        }
    }

    [Fact]
    public void The_launcher_is_told_of_the_end_and_a_restart_keeps_its_arguments()
    {
        Begin(_Nimbo, "--winid=77", "--token=se-cr-et", "--source=a=b", "--pos=3");
        // Without a library set, the call fails to load one. ThrowsAny also accepts types derived
        // from TypeLoadException, such as DllNotFoundException.
        Assert.ThrowsAny<TypeLoadException>(() => _NimboManager.Instance.SendWindowsMessage(2, ""));
        var launcher = new Launcher();
        _NimboManager.Instance.Library = launcher;
        Bridge.reboot();
        App.Step(0.01f);
        // The restart passes on a cleaned form: the token loses its hyphens, a source with a
        // second "=" becomes empty, and pos is left out.
        Assert.Equal(["--winid=77", "--token=secret", "--source="], Application.Program.Successor!.ArgumentList);
        // The window number 77 comes from the winid argument.
        Assert.Equal((77u, 0u, 1, "1"), launcher.Heard);
        Assert.DoesNotContain(Lines, line => line.Contains("secret"));
    }

    [Theory]
    [InlineData(QQGame, "qqgame_123_7")]
    [InlineData(_Nimbo, "nimbo_123_7")]
    [InlineData(Steam, "steam_123_7")]
    [InlineData(_360_2, "360_123_7")]
    public void The_bridge_reports_its_channel(PCReleaseChannelType channel, string name)
    {
        Begin(channel);
        // One character more than the 45 that the bridge reports, so the cut is visible.
        Application.Device.Model = new string('m', 46);
        Assert.Equal((name, 123, 45), (GlobalConfig.Instance.SDKName, GlobalConfig.Instance.AppId, Bridge.getPhoneModel().Length));
        Assert.StartsWith($"v1/updateCheck?platform=android_{name}&app_v=", Bridge.getUpdateCheckUrl());
        // Null stands for a file that does not exist; once there, its text is returned as it is.
        Assert.Null(Bridge.getExVersionJsonStr());
        File.WriteAllText(Const.persistentDataPath + "/ExVersion.json", "[]");
        Assert.Equal("[]", Bridge.getExVersionJsonStr());

        Bridge.reboot();
        App.Step(0.01f);
        Assert.True(App.HasEnded && Application.Program.Successor is not null);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// A missing member yields null instead of an exception, so it shows up as a difference in the
    /// comparison.
    /// </summary>
    private static IEnumerable<string?> Members(JObject record, params string[] names) => names.Select(name => (string?)record[name]);

    /// <summary>
    /// Collects both callbacks in one list and runs frames until the first arrives. Assert.Single
    /// then fails if a second one came with it.
    /// </summary>
    private string Outcome(Action<Action<JObject?>, Action<string>> ask)
    {
        var outcomes = new List<string>();
        ask(data => outcomes.Add(data is null ? "no data" : "success"), why => outcomes.Add("failed: " + why));
        StepUntil(() => outcomes.Count > 0);
        return Assert.Single(outcomes);
    }

    private sealed class CountingHall : SDKInterface
    {
        public int Renewals;
        public bool Fails;

        public override void LoginRenewal(Action<JObject?> success, Action<string> fail)
        {
            // Counted before the answer, so failed attempts count as well.
            Renewals++;
            if (Fails)
                fail("");
            else
                success(null);
        }
    }

    private sealed class Launcher : ILauncherLibrary
    {
        /// <summary>
        /// Holds the last message only; a later one overwrites it.
        /// </summary>
        public (uint, uint, int, string) Heard;

        public int SendWindowsMessage(uint launcherWindow, uint ownWindow, int msgId, string content)
        {
            Heard = (launcherWindow, ownWindow, msgId, content);
            return 1;
        }
    }
}
