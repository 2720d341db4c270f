using Kiln.Protocol;
using Kiln.Sample.Server;

namespace Kiln.Bench;

/// <summary>Packs the sample world and serves it to a new player, from a server without data.</summary>
internal sealed class ServedWorld : IAsyncDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-bench-").FullName;
    private readonly SampleServer _server;

    public ServedWorld()
    {
        World = SampleWorld.Pack();
        Settings = KilnSettings.Load(SampleWorld.SettingsFile);
        Settings.Chat = new ChatSettings();
        Settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = World };
        _server = SampleServer.Start(Settings).GetAwaiter().GetResult();
        Settings.Platform.UpdateCheckAddress = _server.WebAddress + "v1/updateCheck";
        Settings.ControlServer.Hosts["CHINA"] = _server.WebAddress;
    }

    public SampleServer Server => _server;

    public string World { get; }

    /// <summary>Settings for a client of this server.</summary>
    public KilnSettings Settings { get; }

    /// <summary>The player's folder, which does not exist at first.</summary>
    public string Player => Path.Join(_folder, "player");

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }
}
