/*
 * Checks that a server keeps its players and its data while something goes wrong around it. A test
 * starts its own server inside this process through TestServer, lets scripted players or raw
 * sockets in, causes the trouble, and then looks at the sockets, the stored data or the state of
 * the game. AssertServed shows that a player was not harmed, and IsCutOff that a raw socket was
 * closed. Players are looked up only inside work handed to GameLoop.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server;

/// <summary>Trouble for the server: hostile, silent and lost clients, and files that are damaged or cannot be written.</summary>
public class GameFaultTests
{
    /// <summary>Raw bytes that are sent in place of a client's frames.</summary>
    public static TheoryData<string, byte[]> Attacks => new()
    {
        { "noise", Noise(200_000) },
        { "a frame larger than allowed", [0xFF, 0xFF, .. Noise(70_000)] },
        { "an empty packet", [0, 4, 0, 0, 0, 0] },
    };

    /// <summary>
    /// Ten attackers come one after another while ash stays connected, so harm that adds up has a
    /// chance to show before the final check.
    /// </summary>
    [Theory]
    [MemberData(nameof(Attacks))]
    public async Task Damaged_bytes_cost_only_their_sender(string attack, byte[] bytes)
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter("ash");
        for (var i = 0; i < 10; i++)
        {
            using var socket = new TcpClient("127.0.0.1", server.MainPort);
            Assert.True(await IsCutOff(socket, bytes), attack);
        }

        await AssertServed(player);
    }

    [Fact]
    public async Task A_flood_of_messages_is_cut_off()
    {
        // Logging in may take 60 s here, so that a quick close of the flood, which never logs in,
        // comes from the message limit and not from the login timeout.
        await using var server = await TestServer.Start(settings =>
            (settings.Server.MaxMessagesPerSecond, settings.Server.LoginSeconds) = (50, 60));
        using var player = await server.Enter("ash");
        using var flood = await server.Connect();
        // Sent without a pause, 200 messages are four times what one second allows.
        for (var i = 0; i < 200; i++)
            flood.Send(new C2SAccHeart());
        await flood.WaitUntilClosed();
        await AssertServed(player);
    }

    [Fact]
    public async Task A_thousand_silent_connections_disturb_nobody_and_are_closed()
    {
        // The silent connections never log in, so this limit is what closes them, and 5 s keeps
        // the test short.
        await using var server = await TestServer.Start(settings => settings.Server.LoginSeconds = 5);
        using var player = await server.Enter("ash");
        var silent = await Task.WhenAll(Enumerable.Range(0, 1000).Select(_ => server.Connect()));
        using var late = await server.Enter("eve");
        await AssertServed(player);
        await AssertServed(late);
        await Task.WhenAll(silent.Select(connection => connection.WaitUntilClosed()));
        await AssertServed(player);
    }

    [Fact]
    public async Task Silent_connections_make_room_and_only_players_fill_the_server()
    {
        // A player holds two connections, Main and Map. Ash and the two silent ones fill all four
        // places, so eve gets in only if the silent ones are closed. After that the two players
        // fill the server, and one more connection must be refused.
        await using var server = await TestServer.Start(settings => settings.Server.MaxConnections = 4);
        using var player = await server.Enter("ash");
        ScriptedConnection[] silent = [await server.Connect(), await server.Connect()];
        using var late = await server.Enter("eve");
        await Task.WhenAll(silent.Select(connection => connection.WaitUntilClosed()));

        // The client may be turned away before it even knows that it is connected.
        var refusal = await Record.ExceptionAsync(async () => await (await server.Connect()).WaitUntilClosed());
        // Null means that the connection was made and then closed; a reset means that connecting
        // itself failed. Another error fails the test with its message.
        Assert.True(refusal is null or SocketException { SocketErrorCode: SocketError.ConnectionReset }, refusal?.Message);
        await AssertServed(player);
        await AssertServed(late);
    }

    [Fact]
    public async Task A_burst_of_connections_waits_while_the_server_is_too_busy_to_close_any()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "only Linux lists the open files");
        const int Strangers = 400;
        await using var server = await TestServer.Start(settings => settings.Server.MaxConnections = 80);
        using var rest = new ManualResetEventSlim();
        // Blocks the game loop until rest is set. The system still completes connections for the
        // listening socket, so the clients below connect even when the server has not accepted
        // them.
        server.Get<GameLoop>().Post(rest.Wait);
        var before = OpenFiles();
        var strangers = Enumerable.Range(0, Strangers).Select(_ => new TcpClient("127.0.0.1", server.MainPort)).ToList();
        await Task.Delay(300);
        // Both ends of a connection are files of this process. With 200 files before and 610 now,
        // 400 belong to the strangers and 10 to connections that the server accepted.
        var accepted = OpenFiles() - before - Strangers;
        // Comes before the assertion, so that a failure does not leave the loop blocked while the
        // server is disposed, and before ash, who needs the loop to enter.
        rest.Set();
        Assert.InRange(accepted, 1, 20);

        using var player = await server.Enter("ash");
        await AssertServed(player);
        strangers.ForEach(stranger => stranger.Dispose());

        static int OpenFiles() => Directory.GetFiles("/proc/self/fd").Length;
    }

    [Fact]
    public async Task Idle_connections_to_the_web_port_are_closed_above_its_limit()
    {
        await using var server = await TestServer.Start(settings => settings.Server.MaxWebConnections = 4);
        var port = new Uri(server.Server.WebAddress).Port;
        var idle = Enumerable.Range(0, 10).Select(_ => new TcpClient("127.0.0.1", port)).ToList();
        var closed = idle.ConvertAll(client => IsCutOff(client, []));
        // Takes the first six of ten to finish, which is ten less the four allowed. If fewer are
        // closed, the timeout in IsCutOff ends the wait with an exception.
        await foreach (var cut in Task.WhenEach(closed).Take(6))
            Assert.True(await cut);
        // The remaining four must still be waiting, or the server closed more than it had to.
        Assert.Equal(4, closed.Count(waiting => !waiting.IsCompleted));
        idle.ForEach(client => client.Dispose());
    }

    [Fact]
    public async Task Closed_connections_leave_nothing_in_memory()
    {
        await using var server = await TestServer.Start();
        var before = GC.GetTotalMemory(forceFullCollection: true);
        // A linger time of zero makes Dispose reset the connection at once instead of closing it
        // in the orderly way.
        for (var i = 0; i < 1000; i++)
            new TcpClient("127.0.0.1", server.MainPort) { LingerState = new LingerOption(true, 0) }.Dispose();
        using var player = await server.Enter("ash");

        // Each connection has 50 KB of buffers.
        var start = Stopwatch.GetTimestamp();
        // The shift binds tighter than the comparison, so the limit is 10 MiB. A thousand leaked
        // connections would hold about 50 MB. The loop repeats because the server cleans up in its
        // own time.
        while (GC.GetTotalMemory(forceFullCollection: true) - before > 10 << 20)
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 60);
    }

    [Fact]
    public async Task A_change_that_cannot_be_saved_is_sent_to_nobody_and_saved_later()
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter("ash");
        var session = new C2SAccSessionLogin { token = server.Get<Tokens>().IssueBytes(TokenPurpose.Session, 1), uuid = player.Uuid };
        SetDiskFull(server, true);
        player.Main.Send(new C2SPlayerPersonality { setting = new PkgPlayerPersonality { type = 1000, value = 45 } });
        await player.Main.WaitUntilClosed();
        // While the change is still unsaved, a new login must be closed without a single message,
        // or the client would learn a value that could yet be lost.
        using (var early = await server.Connect())
        {
            early.Send(session);
            await early.WaitUntilClosed();
            Assert.False(early.TryReceive(out _));
        }

        SetDiskFull(server, false);
        using var back = await server.Connect();
        back.Send(session);
        back.Send(new C2SPlayerRequestAllInfo());
        Assert.Equal(45u, (await back.Receive<S2CPlayerPersonality>()).settings.Single().value);
        var role = server.Get<AccountStore>().FindRole(player.Uuid)!;
        // The answer above could come from memory, so the role is also loaded through the account
        // store.
        Assert.Equal(45u, server.Get<AccountStore>().Load(role).Get<S2CPlayerPersonality>().settings.Single().value);
    }

    [Fact]
    public async Task A_client_cannot_store_more_in_its_role_than_a_login_can_send()
    {
        await using var server = await TestServer.Start();
        using var player = await server.Enter("ash");
        for (uint type = 0; type < 60; type++)
        {
            var option = new PkgPlayerPersonality { type = type, value = 1 };
            // Adds over 2 KB of data outside the known fields. The server must drop it, which the
            // receiving loop checks by finding no extension object.
            option.GetExtensionObject(true)!.Append([0x7A, 0x80, 0x10, .. Noise(2048)]);
            player.Main.Send(new C2SPlayerPersonality { setting = option });
            var data = new PkgPlayerClientData { type = type };
            data.vals.AddRange(Enumerable.Repeat(int.MaxValue, 500));
            player.Main.Send(new C2SPlayerClientData { setting = data });
        }

        // A second, longer list for type 0. The stored one must still have 500 values at the end.
        var longer = new PkgPlayerClientData { type = 0 };
        longer.vals.AddRange(Enumerable.Repeat(int.MaxValue, 2000));
        player.Main.Send(new C2SPlayerClientData { setting = longer });

        var post = server.Get<Post>();
        // Ask returns when the work is done, so the letters are all delivered before the list is
        // requested. The first has a gift, and the 2000 without one must not push it out.
        await server.Get<GameLoop>().Ask(() =>
        {
            var owner = server.Get<Players>().Find(player.Uuid)!;
            post.Deliver(owner, "Pim", "First", "", new Gift(11, 1));
            for (var i = 0; i < 2000; i++)
                post.Deliver(owner, "Pim", "Is Pom with you?", "No?");
            return true;
        });

        player.Main.Send(new C2SPlayerRequestAllInfo());
        player.Main.Send(new C2SMailList());
        // Reads past smaller packets until one holds all 60 settings, and checks the first setting
        // of each smaller one.
        while (await player.Main.Receive<S2CPlayerPersonality>() is var options && options.settings.Count < 60)
            Assert.Null(options.settings[0].GetExtensionObject(false));
        Assert.Equal(500, (await player.Main.Receive<S2CPlayerClientData>()).settings.Single(kept => kept.type == 0).vals.Count);
        var letters = (await player.Main.Receive<S2CMailList>()).mails;
        Assert.Equal("First", Encoding.UTF8.GetString(letters[0].title!));
    }

    [Theory]
    [InlineData("")]
    [InlineData("accounts.db")]
    public async Task A_failed_start_names_a_damaged_account_file_or_a_file_in_place_of_the_folder(string below)
    {
        // One file of noise serves both cases: it is either a damaged database in the data folder
        // or stands where the data folder should be.
        var folder = Directory.CreateTempSubdirectory("kiln-server-").FullName;
        File.WriteAllBytes(Path.Join(folder, "accounts.db"), Noise(5000));
        var failure = await Assert.ThrowsAsync<InvalidDataException>(() => TestServer.Start(settings => settings.Server.DataFolder = Path.Join(folder, below)));
        Assert.Contains("accounts.db", failure.Message);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_role_whose_player_does_not_return_leaves_the_game()
    {
        await using var server = await TestServer.Start(settings => settings.Server.ReconnectSeconds = 0.2f);
        // Has no using, because losing this player halfway is the point of the test.
        var player = await server.Enter("ash");
        Assert.Equal(1, await server.Get<GameLoop>().Ask(() => server.Get<Players>().All.Count));
        player.Dispose();
        var start = Stopwatch.GetTimestamp();
        while (await server.Get<GameLoop>().Ask(() => server.Get<Players>().All.Count) > 0)
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 60);
    }

    /// <summary>
    /// With query_only on, SQLite refuses writes but still reads, which acts like a full disk
    /// without filling one.
    /// </summary>
    private static void SetDiskFull(TestServer server, bool isFull) =>
        server.Get<Database>().Change($"PRAGMA query_only = {isFull}");

    /// <summary>
    /// Sends on both connections before it waits, with different numbers, so that each answer can
    /// be matched to its request.
    /// </summary>
    private static async Task AssertServed(ScriptedPlayer player)
    {
        player.Main.Send(new C2SAccHeart { seq = 77 });
        player.Map.Send(new C2SAccHeartMwar { seq = 78 });
        Assert.Equal(77u, (await player.Main.Receive<S2CAccHeart>()).seq);
        Assert.Equal(78u, (await player.Map.Receive<S2CAccHeartMwar>()).seq);
    }

    /// <summary>
    /// True for an orderly close, which reads as 0 bytes, and for a reset, which may already strike
    /// during the write. A byte from the server gives false, and silence for 15 s throws a
    /// TimeoutException that fails the test.
    /// </summary>
    private static async Task<bool> IsCutOff(TcpClient client, byte[] bytes)
    {
        try
        {
            await client.GetStream().WriteAsync(bytes);
            // Shorter than the time to log in, after which the server cuts the connection in any case.
            return await client.GetStream().ReadAsync(new byte[1]).AsTask().WaitAsync(TimeSpan.FromSeconds(15)) == 0;
        }
        catch (IOException)
        {
            return true;
        }
    }

    /// <summary>
    /// The length is also the seed, so a given length yields the same bytes on each run and a
    /// failure can be repeated.
    /// </summary>
    private static byte[] Noise(int length)
    {
        var bytes = new byte[length];
        new Random(length).NextBytes(bytes);
        return bytes;
    }
}
