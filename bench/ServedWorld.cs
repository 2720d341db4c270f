using Kiln.Protocol;
using Kiln.Sample.Server;
using Packer;

namespace Kiln.Bench;

/// <summary>The sample world, packed and served as for a player, with folders of its own.</summary>
internal sealed class ServedWorld : IAsyncDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kiln-bench-").FullName;
    private readonly SampleServer _server;

    private ServedWorld(string repository)
    {
        World = Path.Join(repository, "artifacts", "world");
        new PackRun(Path.Join(repository, "sample", "Content"), World, TextWriter.Null).Run();
        Settings = KilnSettings.Load(Path.Join(repository, KilnSettings.FileName));
        Settings.Server = new ServerSettings { DataFolder = Path.Join(_folder, "server"), WorldFolder = World };
        _server = SampleServer.Start(Settings).GetAwaiter().GetResult();
        Settings.Platform.UpdateCheckAddress = _server.WebAddress + "v1/updateCheck";
        Settings.ControlServer.Hosts["CHINA"] = _server.WebAddress;
    }

    public string World { get; }

    /// <summary>For a client of this server.</summary>
    public KilnSettings Settings { get; }

    /// <summary>Empty at first.</summary>
    public string Player => Path.Join(_folder, "player");

    public static ServedWorld Start() => new(FindRepository());

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    private static string FindRepository()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Join(folder, "Kiln.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the bench does not lie in the repository");
        return folder;
    }
}
