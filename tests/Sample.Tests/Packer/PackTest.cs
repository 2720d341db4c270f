using Hearth;
using KilnFirstPass;
using Packer;

namespace Sample.Tests.Packer;

/// <summary>Base of tests that pack small content of their own and read it back through the engine.</summary>
public abstract class PackTest : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("packer").FullName;
    // Lines end alike on all systems, since tests compare them.
    private readonly StringWriter _log = new() { NewLine = "\n" };
    private readonly Application _app;

    protected PackTest()
    {
        ClassRegistry.AddAssembly(typeof(AssetBundleInfoRuntime).Assembly);
        _app = new Application(new ApplicationOptions { ProgramFolder = _root, StorageFolder = _root });
        Log.Written += Note;
        ClassRegistry.AddAssembly(typeof(PackTest).Assembly);
    }

    protected Application App => _app;

    protected string Output => _root;

    /// <summary>The last run's output.</summary>
    protected string LogText => _log.ToString();

    /// <summary>Error lines of the engine and the game; a test fails if any are left.</summary>
    protected List<string> Errors { get; } = [];

    public virtual void Dispose()
    {
        Log.Written -= Note;
        _app.Dispose();
        Directory.Delete(_root, true);
        GC.SuppressFinalize(this);
        Assert.Empty(Errors);
    }

    protected Bundle Open(string assetPath)
    {
        var list = Bundle.OpenFile(Path.Join(Output, Catalogue.BundleList))!.Load<AssetBundleInfoRuntime>("1")!;
        return Bundle.OpenFile(Path.Join(Output, "bundles", list.to_dictionary()[assetPath].bundleName + ".pak"))!;
    }

    protected void Write(string file, string text) => File.WriteAllText(SourcePath(file), text);

    protected string SourcePath(string file)
    {
        var path = Path.Join(_root, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    protected bool Pack()
    {
        _log.GetStringBuilder().Clear();
        return new PackRun(Path.Join(_root, "content"), Output, _log).Run();
    }

    private void Note(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            Errors.Add(message);
    }
}
