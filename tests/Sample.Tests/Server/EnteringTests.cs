using System.Text;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server;

/// <summary>Players get from the login into the game, and back into it.</summary>
public class EnteringTests
{
    [Fact]
    public async Task A_new_player_gets_everything_in_order()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Connect();
        client.Send(Login("ash", server.TicketOf("ash")));
        client.Send(new C2SAccHeart { seq = 3 });
        await Expect(client, 10003, 10041, 10999);

        client.Send(new C2SAccGetRandName { sex = 2 });
        byte[] name = (await client.Receive<S2CAccGetRandName>()).name!;
        client.Send(new C2SCreateRole { rid = 2, gender = 2, name = name, server_id = 1, shows = { 13031, 14022 } });
        var role = await client.Receive<S2CCreateRole>();
        Assert.Equal((1u, 1_000_001u), (role.result, role.uuid));

        client.Send(new C2SEnterGame { uuid = role.uuid });
        await Expect(client, 10007, 14004);
        client.Send(new C2SPlayerRequestAllInfo());
        client.Send(new C2SPlayerCurrentPatchId());
        client.Send(new C2SAccPhoneInfo());
        int[] everything =
        [
            11091, 10081, 10082, 10085, 11001, 11002, 11020, 11032, 11034, 11051, 11071, 11090, 11004, 16102, 16101, 16121, 16120, 14114, 14115,
            17008, 17007, 17030, 19001, 19009, 19013, 19017, 21011, 21001, 29320, 11101, 21571, 11011,
        ];
        await Expect(client, everything);
    }

    [Fact]
    public async Task Random_names_can_be_spoken()
    {
        await using var server = await TestServer.Start();
        using var client = await server.Connect();
        client.Send(Login("ash", server.TicketOf("ash")));
        for (var i = 0; i < 100; i++)
        {
            client.Send(new C2SAccGetRandName { sex = (uint)(1 + i % 2) });
            var name = Encoding.UTF8.GetString((await client.Receive<S2CAccGetRandName>()).name!);
            // Three vowels in a row, or a double consonant after another consonant.
            Assert.DoesNotMatch(@"(?i)[aeiou]{3}|[^aeiou]([^aeiou])\1", name);
        }
    }

    [Fact]
    public async Task A_lost_connection_comes_back_with_its_token()
    {
        await using var server = await TestServer.Start();
        var player = await server.Enter("ash");
        var session = server.Get<Tokens>().IssueBytes(TokenPurpose.Session, 1);
        player.Main.Send(new C2SPlayerGuideMark { guide_id = 12 });
        player.Main.Send(new C2SAccHeart());
        await player.Main.Receive<S2CAccHeart>();
        player.Dispose();

        using var client = await server.Connect();
        client.Send(new C2SAccSessionLogin { token = session, uuid = player.Uuid });
        await Expect(client, 10042, 10007);
        client.Send(new C2SPlayerRequestAllInfo());
        Assert.Equal([12u], (await client.Receive<S2CPlayerGuideInfo>()).guide_ids);
        await client.Receive<S2CPlayerRequestAllInfoEnd>();

        client.Send(new C2SMwarReconn { token = server.Get<Tokens>().IssueBytes(TokenPurpose.Map, 1) });
        var token = await client.Receive<S2CMwarToken>();
        using var map = await server.Connect(toMap: true);
        map.Send(new C2SMwarLogin { uuid = player.Uuid, token = token.token });
        map.Send(new C2SAccHeartMwar());
        await Expect(map, 14005, 14001, 10998);
    }

    [Fact]
    public async Task A_role_that_fails_to_come_back_is_refused_instead_of_half_entering()
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter("ash");
        var session = server.Get<Tokens>().IssueBytes(TokenPurpose.Session, 1);
        var players = server.Get<Players>();
        players.Entered += _ => throw new KeyNotFoundException("a row that has left the tables");
        server.Get<GameLoop>().Post(() => players.LeaveAll(account: 1));

        using var client = await server.Connect();
        client.Send(new C2SAccSessionLogin { token = session, uuid = player.Uuid });
        Assert.Equal(0u, (await client.Receive<S2CAccSessionLogin>()).result);
        await client.WaitUntilClosed();
        Assert.Empty(await server.Get<GameLoop>().Ask(() => players.All.ToArray()));
    }

    [Fact]
    public async Task The_role_can_be_changed_without_a_new_login()
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter("ash");
        player.Main.Send(new C2SAccAccountToken());
        byte[] token = (await player.Main.Receive<S2CAccAccountToken>()).token!;

        using var client = await server.Connect();
        client.Send(new C2SAccRoleChangeLogin { token = token, uuid = player.Uuid });
        Assert.Equal(player.Uuid, (await client.Receive<S2CEasyLogin>()).role_brief.Single().uuid);

        client.Send(new C2SDeleteRole { uuid = player.Uuid });
        Assert.Equal((1u, 0u), await client.Receive<S2CDeleteRole>() is var answer ? (answer.result, answer.deadline) : default);
        Assert.Empty(server.Get<AccountStore>().RolesOf(1));
    }

    [Fact]
    public async Task A_second_login_takes_the_account_over()
    {
        await using var server = await TestServer.Start(settings => settings.Server.ReconnectSeconds = 0.1f);
        using var first = await server.Enter("ash");
        TokenPurpose[] purposes = [TokenPurpose.Session, TokenPurpose.RoleChange, TokenPurpose.Map];
        var oldTokens = purposes.ToDictionary(purpose => purpose, purpose => server.Get<Tokens>().IssueBytes(purpose, 1));
        using var second = await server.Enter("ash");
        Assert.Equal(first.Uuid, second.Uuid);
        Assert.DoesNotContain(oldTokens, old => server.Get<Tokens>().IsValid(old.Key, 1, old.Value));
        Assert.Equal(zr.ErrorCode.ERR_ACCOUNT_LOGIN_AGAIN, (await first.Main.Receive<S2CSysError>()).err_code);
        await first.Main.WaitUntilClosed();

        // The role stays when the time in which the first player could have come back is over.
        var loop = server.Get<GameLoop>();
        var later = new TaskCompletionSource<uint[]>();
        loop.Post(() => loop.After(0.5f, () => later.SetResult([.. server.Get<Players>().All.Select(player => player.Uuid)])));
        Assert.Equal([second.Uuid], await later.Task);
    }

    [Fact]
    public async Task Roles_and_their_data_outlive_the_server()
    {
        var server = await TestServer.Start();
        var player = await server.Enter("ash");
        player.Main.Send(new C2SPlayerPersonality { setting = new PkgPlayerPersonality { type = 1000, value = 45 } });
        player.Main.Send(new C2SPlayerPersonality { setting = new PkgPlayerPersonality { type = 1000, value = 30 } });
        player.Main.Send(new C2SAccHeart());
        await player.Main.Receive<S2CAccHeart>();

        await using var next = await server.Restart();
        using var again = await next.Enter("ash");
        Assert.Equal(player.Uuid, again.Uuid);
        again.Main.Send(new C2SPlayerRequestAllInfo());
        Assert.Equal(30u, (await again.Main.Receive<S2CPlayerPersonality>()).settings.Single().value);
    }

    [Fact]
    public async Task Nobody_gets_in_with_a_wrong_or_foreign_token()
    {
        await using var server = await TestServer.Start();
        using var victim = await server.Enter("ash");
        (string What, bool ToMap, Action<ScriptedConnection> Try)[] cases =
        [
            ("a wrong ticket", false, client => client.Send(Login("ash", "0123"))),
            ("a ticket of somebody else", false, client => client.Send(Login("ash", server.TicketOf("eve")))),
            ("a server that does not exist", false, client => client.Send(Login("ash", server.TicketOf("ash"), 9))),
            ("a session of somebody else", false, client =>
                client.Send(new C2SAccSessionLogin { uuid = victim.Uuid, token = Token(server, TokenPurpose.Session) })),
            ("a token for something else", false, client =>
                client.Send(new C2SAccRoleChangeLogin { uuid = victim.Uuid, token = server.Get<Tokens>().IssueBytes(TokenPurpose.Session, 1) })),
            ("a map token of somebody else", true, client =>
                client.Send(new C2SMwarLogin { uuid = victim.Uuid, token = Token(server, TokenPurpose.Map) })),
        ];
        foreach ((var what, var toMap, var attempt) in cases)
        {
            using var intruder = await server.Connect(toMap);
            attempt(intruder);
            int answer = (await intruder.ReceiveAny()).Id;
            Assert.True(answer is 10001 or 10017 or 10042 or 10063 or 14005, $"{what}: answered {answer}");
            await intruder.WaitUntilClosed();
        }

        victim.Main.Send(new C2SAccHeart());
        await victim.Main.Receive<S2CAccHeart>();
    }

    [Fact]
    public async Task Invalid_roles_are_refused_and_those_of_others_left_alone()
    {
        await using var server = await TestServer.Start();
        using var victim = await server.Enter("ash");
        var taken = Encoding.UTF8.GetString(server.Get<AccountStore>().FindRole(victim.Uuid)!.Brief.name!);
        using var client = await server.Connect();
        client.Send(Login("eve", server.TicketOf("eve")));
        await client.Receive<S2CEasyLogin>();

        (uint Vocation, uint Gender, string Name, ushort Error)[] cases =
        [
            (9, 1, "Eve", zr.ErrorCode.ERR_ACCOUNT_INVALID_RID),
            (1, 3, "Eve", zr.ErrorCode.ERR_ACCOUNT_GENDER_ERR),
            (1, 1, "  ", zr.ErrorCode.ERR_ACCOUNT_NAME_TOO_SHORT),
            (1, 1, "Fifteen letters", zr.ErrorCode.ERR_ACCOUNT_NAME_TOO_LONG),
            (1, 1, "<b>Eve</b>", zr.ErrorCode.ERR_ACCOUNT_NAME_SENS),
            (1, 1, taken.ToUpperInvariant(), zr.ErrorCode.ERR_ACCOUNT_NAME_DUPLICATE),
        ];
        foreach ((var vocation, var gender, var name, var error) in cases)
        {
            client.Send(new C2SCreateRole { rid = vocation, gender = gender, name = Encoding.UTF8.GetBytes(name), server_id = 1 });
            Assert.Equal(error, (await client.Receive<S2CCreateRole>()).result);
        }

        // The face of a Shard on a Warden.
        client.Send(new C2SCreateRole { rid = 1, gender = 1, name = "Eve"u8.ToArray(), server_id = 1, shows = { 13051, 14011 } });
        Assert.Equal(zr.ErrorCode.ERR_BAD_REQUEST, (await client.Receive<S2CCreateRole>()).result);
        client.Send(new C2SCreateRole { rid = 1, gender = 1, name = "Fourteen chars"u8.ToArray(), server_id = 1, shows = { 13022, 14031 } });
        var made = await client.Receive<S2CCreateRole>();
        Assert.Equal([1111u, 2101, 13022, 14031], server.Get<AccountStore>().FindRole(made.uuid)!.Brief.shows);

        client.Send(new C2SDeleteRole { uuid = victim.Uuid });
        client.Send(new C2SEnterGame { uuid = victim.Uuid });
        Assert.Equal(zr.ErrorCode.ERR_UUID_INVALID, (await client.Receive<S2CSysError>()).err_code);
        Assert.Equal(zr.ErrorCode.ERR_UUID_INVALID, (await client.Receive<S2CSysError>()).err_code);
        Assert.NotNull(server.Get<AccountStore>().FindRole(victim.Uuid));
    }

    [Theory]
    [InlineData(Trouble.Maintenance, new[] { 10001 }, (int)zr.ErrorCode.ERR_SERVER_MANTAIN)]
    [InlineData(Trouble.Full, new[] { 10001 }, (int)zr.ErrorCode.ERR_QUEUE_MAX)]
    [InlineData(Trouble.Refusing, new[] { 10017 }, 2)]
    [InlineData(Trouble.Busy, new[] { 10013, 10013, 10015, 10003, 10041 }, 1)]
    [InlineData(Trouble.Slow, new[] { 10003, 10041 }, 1)]
    public async Task Trouble_is_reported_to_the_client(Trouble trouble, int[] answers, int firstNumber)
    {
        await using var server = await TestServer.Start(settings =>
        {
            settings.Server.QueueSeconds = 0.2f;
            settings.Server.SlowSeconds = 0.1f;
        });
        server.Servers.Trouble = trouble;
        using var client = await server.Connect();
        client.Send(Login("ash", server.TicketOf("ash")));
        client.Send(new C2SAccQueueNum());
        (var id, var body) = await client.ReceiveAny();
        Assert.Equal((answers[0], firstNumber), (id, (int)S2CPackBase.DeserializePack<S2CAccQueue>(body).total));
        await Expect(client, answers[1..]);
        if (answers.Length == 1)
            await client.WaitUntilClosed();
    }

    private static C2SEasyLogin Login(string account, string ticket, uint server = 1) =>
        new() { username = Encoding.UTF8.GetBytes(account), password = Encoding.UTF8.GetBytes(ticket), server_id = server };

    private static byte[] Token(TestServer server, TokenPurpose purpose) =>
        server.Get<Tokens>().IssueBytes(purpose, server.Get<AccountStore>().AccountOf("eve"));

    private static async Task Expect(ScriptedConnection connection, params int[] ids)
    {
        foreach (var id in ids)
            Assert.Equal(id, (await connection.ReceiveAny()).Id);
    }
}
