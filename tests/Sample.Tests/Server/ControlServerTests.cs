using System.Net;
using System.Security.Cryptography;
using System.Text;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using Newtonsoft.Json.Linq;

namespace Sample.Tests.Server;

/// <summary>The control server answers as the client expects.</summary>
public class ControlServerTests
{
    [Fact]
    public async Task A_login_gives_a_ticket_that_opens_the_last_server()
    {
        await using var server = await TestServer.Start();
        var login = await Post(server, "login", ("account", WebUtility.UrlEncode("Ash & Co")), ("game_mark", "106"));
        Assert.Equal((1, "Ash & Co"), ((int)login["result"]!, (string?)login["args"]!["passport"]));
        var ticket = (string)login["args"]!["ticket"]!;

        var query = $"account={WebUtility.UrlEncode("Ash & Co")}&ticket={ticket}";
        Assert.Empty((await Get(server, "getLastLoginServerInfo?" + query))["args"]!);
        Assert.Equal(2, (int)(await Get(server, "getLastLoginServerInfo?account=Ash&ticket=" + ticket))["result"]!);

        using var player = await ScriptedPlayer.Enter("127.0.0.1", server.MainPort, server.Settings.Wire, "Ash & Co", ticket);
        var last = (await Get(server, "getLastLoginServerInfo?" + query))["args"]!;
        Assert.Equal((501, $"127.0.0.1:{server.MainPort}"), ((int)last["server_id"]!, (string?)last["url"]));
        Assert.Equal(player.Uuid, (uint)last["roles"]!.Single()["role_id"]!);

        foreach (var (shown, lastServer) in new[] { (ticket, 501), ("0123", 0) })
        {
            var data = await Get(server, $"getServerData?account={WebUtility.UrlEncode("Ash & Co")}&ticket={shown}");
            Assert.Equal(lastServer, (int)data["args"]!["last_login"]!["server_id"]!);
        }
    }

    [Fact]
    public async Task A_zero_byte_in_a_name_is_refused_and_breaks_nothing()
    {
        await using var server = await TestServer.Start();
        using var form = new FormUrlEncodedContent([KeyValuePair.Create("account", "a\0b")]);
        Assert.Equal(HttpStatusCode.BadRequest, (await server.Http.PostAsync("login", form)).StatusCode);
        Assert.Equal(0, (int)(await Post(server, "login", ("account", "a%00b")))["result"]!);
        Assert.Equal(HttpStatusCode.OK, (await server.Http.GetAsync("getServerData?account=a%00b")).StatusCode);
    }

    [Fact]
    public async Task The_three_servers_report_their_states_and_troubles()
    {
        await using var server = await TestServer.Start(settings => settings.Server.SlowSeconds = 0.3f);
        var list = (await Get(server, "getServerList?account=ash&region_id=1"))["args"]!;
        Assert.Equal([1, 2, 10], list.Select(one => (int)one["state"]!));
        Assert.Equal([501], (await Get(server, "getAllRecommServer?account=ash"))["args"]!["recomms"]!.Select(one => (int)one["server_id"]!));
        Assert.Equal(3, (await Get(server, "getServerData?account=ash"))["args"]!["server_list"]!.Count());

        foreach ((var trouble, var status) in new[] { (Trouble.Full, 3), (Trouble.Maintenance, 10), (Trouble.Slow, 1), (Trouble.None, 1) })
        {
            server.Servers.Trouble = trouble;
            Assert.Equal(status, (int)(await Get(server, "getServerState?server_id=501"))["args"]!["status"]!);
        }

        server.Servers.Trouble = Trouble.Refusing;
        Assert.Equal(0, (int)(await Get(server, "getServerState?server_id=501"))["result"]!);
    }

    [Fact]
    public async Task Encrypted_requests_get_encrypted_replies()
    {
        await using var server = await TestServer.Start();
        var key = Encoding.UTF8.GetBytes(server.Settings.ControlServer.UrlKey);
        using Aes aes = Aes.Create();
        aes.Key = key;
        var sign = Convert.ToBase64String(aes.EncryptCbc("server_id=503&game_mark=106&account=ash"u8, key, PaddingMode.Zeros));
        var answer = await server.Http.GetStringAsync("getServerState?sign=" + WebUtility.UrlEncode(sign));
        var json = Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(answer), key, PaddingMode.None)).TrimEnd('\0');
        Assert.Equal(10, (int)JObject.Parse(json)["args"]!["status"]!);

        var noise = await server.Http.GetAsync("getServerState?sign=AAAA");
        Assert.Equal(HttpStatusCode.OK, noise.StatusCode);
    }

    [Fact]
    public async Task Notices_have_the_fields_that_the_client_reads()
    {
        await using var server = await TestServer.Start();
        var notice = (await Get(server, "getNoticeData?game_mark=106"))["args"]!["notice_list"]![0]!;
        Assert.Equal((0, 1), ((int)notice["status"]!, (int)notice["type"]!));
        Assert.All(new[] { "title", "content" }, key => Assert.NotEmpty((string)notice[key]!));
    }

    [Fact]
    public async Task A_gift_code_works_once_and_reaches_the_player()
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter("ash");
        (string, string)[] form =
            [("account", "ash"), ("role_id", $"{player.Uuid}"), ("code", "FirstFire"), ("ticket", server.TicketOf("ash"))];
        Assert.Equal(1, (int)(await Post(server, "getPack", form))["result"]!);
        Assert.Equal(500u, (await player.Main.Receive<S2CMoney>()).info.Single().num);
        Assert.Equal("2", (string?)(await Post(server, "getPack", form))["args"]!["error_msg"]);
        Assert.Equal("3", (string?)(await Post(server, "getPack", ("account", "eve"), form[1], form[2], form[3]))["args"]!["error_msg"]);
    }

    [Fact]
    public async Task A_gift_code_stays_valid_while_its_coins_cannot_be_saved()
    {
        await using var server = await TestServer.Start(settings => settings.Server.ReconnectSeconds = 0);
        var player = await server.Enter("ash");
        player.Dispose();
        while (await server.Get<GameLoop>().Ask(() => server.Get<Players>().Find(player.Uuid)) is not null)
            await Task.Delay(10);

        using var form = new FormUrlEncodedContent(
            [new("account", "ash"), new("role_id", $"{player.Uuid}"), new("code", "FirstFire"), new("ticket", server.TicketOf("ash"))]);
        server.Get<Database>().Change("PRAGMA query_only = 1");
        Assert.Equal(HttpStatusCode.InternalServerError, (await server.Http.PostAsync("getPack", form)).StatusCode);
        server.Get<Database>().Change("PRAGMA query_only = 0");
        Assert.Contains("\"result\":1", await (await server.Http.PostAsync("getPack", form)).Content.ReadAsStringAsync());
    }

    [Fact]
    public async Task Two_gift_codes_at_once_both_reach_a_role_that_is_not_in_the_game()
    {
        await using var server = await TestServer.Start();
        var (store, purses) = (server.Get<AccountStore>(), server.Get<Purses>());
        var role = store.CreateRole(store.AccountOf("ash"), 503, "Ash", new PkgPlayerBrief())!;
        _ = server.Get<SaveQueue>().Then(() => Thread.Sleep(100));
        await await server.Get<GameLoop>().Ask(() => Task.WhenAll(purses.Redeem(role, "FirstFire", 500)!, purses.Redeem(role, "AshTheCat", 9)!));
        Assert.Equal(509u, store.Load(role).Get<S2CMoney>().info.Single().num);
    }

    [Fact]
    public async Task Reports_about_minors_must_be_signed()
    {
        await using var server = await TestServer.Start();
        (string, string)[] form = [("account", "ash"), ("age", "12"), ("game_mark", "106"), ("identity", "x"), ("verify_status", "1")];
        var signed = string.Join('&', form.Select(pair => $"{pair.Item1}={pair.Item2}")) + "&" + server.Settings.ControlServer.SignKey;
        var sign = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed)));
        Assert.Equal(1, (int)(await Post(server, "indulge/info", [.. form, ("sign", sign)]))["code"]!);
        Assert.Equal(0, (int)(await Post(server, "indulge/info", [.. form, ("sign", "0")]))["code"]!);
    }

    private static async Task<JObject> Get(TestServer server, string request) =>
        JObject.Parse(await server.Http.GetStringAsync(request));

    private static async Task<JObject> Post(TestServer server, string operation, params (string Key, string Value)[] form)
    {
        using var content = new FormUrlEncodedContent(form.Select(pair => KeyValuePair.Create(pair.Key, pair.Value)));
        var answer = await server.Http.PostAsync(operation, content);
        return JObject.Parse(await answer.Content.ReadAsStringAsync());
    }
}
