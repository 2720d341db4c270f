using System.Collections;
using Hearth;
using Kiln.Protocol;
using Packer;
using zr;

namespace Sample.Tests.Tables;

/// <summary>A client that gets its tables from the packer, in folders of its own.</summary>
internal sealed class PackedTables : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("tables").FullName;
    private readonly StringWriter _packed = new();
    private Application? _app;

    public PackedTables()
    {
        File.WriteAllText(Path.Join(_root, KilnSettings.FileName), """
            { "Tables": { "ArchivePassword": "0123456789abcdef", "DatabasePassword": "secret000001" } }
            """);
        Log.Written += Note;
    }

    /// <summary>What the packer has told.</summary>
    public string Packed => _packed.ToString();

    /// <summary>Error lines of the client.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>The repository, in which the tests were built.</summary>
    public static string Repository
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!File.Exists(Path.Join(folder, "Kiln.slnx")))
                folder = Path.GetDirectoryName(folder)!;
            return folder;
        }
    }

    public void Write(string file, string text)
    {
        var path = Path.Join(_root, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Takes the sample world's tables, without its art.</summary>
    public void CopySample()
    {
        var content = Path.Join(Repository, "sample", "Content");
        foreach (var file in new ContentFolder(content).Files.Where(file => file.Split('/')[0] is "tables" or "archive"))
            Write(file, File.ReadAllText(Path.Join(content, file)));
    }

    public bool Pack() => new PackRun(Path.Join(_root, "content"), _root, _packed).Run();

    /// <summary>Starts a client on the packed tables; it loads these readers, or all as at a start of the game.</summary>
    public void Load(params DBManager.DBBase[] readers)
    {
        KilnSettings.Current = KilnSettings.Load(Path.Join(_root, KilnSettings.FileName));
        _app = new Application(new ApplicationOptions { ProgramFolder = _root, StorageFolder = Path.Join(_root, "user") });
        File.Copy(Application.Folders.Packaged + "/x_cf.uass", PQOSManager.getOSBridge().getGameResPath() + "x_cf.uass");
        DBTableManager.Instance.Init();
        foreach (var reader in readers)
            DBManager.Instance.RegisterDB(reader);
        Run(readers.Length > 0 ? DBManager.Instance.LoadAllDBAsset() : DBManager.Instance.Load());
    }

    public void Dispose()
    {
        Log.Written -= Note;
        Kiln.Singletons.ResetAll();
        _app?.Dispose();
        Directory.Delete(_root, recursive: true);
    }

    private static void Run(IEnumerator routine)
    {
        while (routine.MoveNext())
        {
            if (routine.Current is IEnumerator inner)
                Run(inner);
        }
    }

    private void Note(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            Errors.Add(message);
    }
}
