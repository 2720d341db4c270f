/*
 * Runs the sample server inside the test process, on settings made up for tests, and opens clients
 * to it. Start builds the settings, lets the caller change them and awaits the server; Enter,
 * Connect and Http then reach it through its own ports. The settings and their data folder outlive
 * a Restart, whereas DisposeAsync deletes the folder.
 */
using Kiln.Protocol;
using Kiln.Sample.Server;

namespace Sample.Tests.Server;

/// <summary>A sample server for one test, with free ports, no accounts and the packed sample world.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private readonly SampleServer _server;

    private TestServer(SampleServer server, KilnSettings settings)
    {
        _server = server;
        Settings = settings;
        Http = new HttpClient { BaseAddress = new Uri(server.WebAddress + "v1/") };
    }

    public SampleServer Server => _server;

    public KilnSettings Settings { get; }

    public GameServers Servers => _server.Servers;

    public HttpClient Http { get; }

    public int MainPort => _server.MainPort;

    public static async Task<TestServer> Start(Action<KilnSettings>? change = null)
    {
        var settings = new KilnSettings
        {
            Wire = { ScrambleKey = "testkey1", MixingConstant = 0x12345678 },
            ControlServer = { NoTicketPassword = "nothing", UrlKey = "0123456789abcdef", SignKey = "feed" },
            Server =
            {
                DataFolder = "",
                WorldFolder = Path.Join(Repository.Folder, "artifacts", "world"),
            },
        };
        change?.Invoke(settings);
        // Checked after the caller's change, so a folder named there is kept, while an empty name
        // is replaced by a fresh temporary folder that no other server shares.
        if (settings.Server.DataFolder.Length == 0)
            settings.Server.DataFolder = Directory.CreateTempSubdirectory("kiln-server-").FullName;
        return new TestServer(await SampleServer.Start(settings), settings);
    }

    public string TicketOf(string account) =>
        _server.Get<Tokens>().Issue(TokenPurpose.Ticket, _server.Get<AccountStore>().AccountOf(account));

    public Task<ScriptedPlayer> Enter(string account) =>
        ScriptedPlayer.Enter("127.0.0.1", _server.MainPort, Settings.Wire, account, TicketOf(account));

    public Task<ScriptedConnection> Connect(bool toMap = false) =>
        ScriptedConnection.Open("127.0.0.1", toMap ? _server.MapPort : _server.MainPort, Settings.Wire);

    public T Get<T>() where T : notnull => _server.Get<T>();

    /// <summary>Stops the server and starts another one with the same accounts.</summary>
    public async Task<TestServer> Restart()
    {
        // The old server has to stop before the next one starts on the same data folder. This
        // object's own DisposeAsync would delete the accounts.
        await _server.DisposeAsync();
        return new TestServer(await SampleServer.Start(Settings), Settings);
    }

    public async ValueTask DisposeAsync()
    {
        Http.Dispose();
        await _server.DisposeAsync();
        // Follows the server's stop, and removes a folder named by the caller too.
        Directory.Delete(Settings.Server.DataFolder, recursive: true);
    }
}
