using Hearth;
using Kiln.Protocol;

namespace Kiln.Tests;

/// <summary>Gives each test a fresh application with a folder of its own, and collects its error lines.</summary>
public abstract class GameTest : IDisposable
{
    protected GameTest()
    {
        ClassRegistry.AddAssembly(typeof(zr.Game).Assembly);
        Directory.CreateDirectory(Folder);
        KilnSettings.Current = new KilnSettings();
        App = new Application(new ApplicationOptions { ProgramFolder = Folder, StorageFolder = Folder });
        Log.Written += Remember;
    }

    protected string Folder { get; } = Path.Combine(Path.GetTempPath(), "kiln-" + Guid.NewGuid().ToString("N"));

    protected Application App { get; }

    protected List<string> Errors { get; } = [];

    public virtual void Dispose()
    {
        Log.Written -= Remember;
        Singletons.ResetAll();
        App.Dispose();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs frames with short pauses until background work is done. The test fails if that takes too many.</summary>
    protected void StepUntil(Func<bool> done)
    {
        for (var i = 0; i < 4000 && !done(); i++)
        {
            Thread.Sleep(5);
            App.Step(0.01f);
        }

        Assert.True(done());
    }

    private void Remember(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            Errors.Add(message);
    }
}
