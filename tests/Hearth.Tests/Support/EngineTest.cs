namespace Hearth.Tests;

/// <summary>Base of tests that run a fresh application and check its log.</summary>
public abstract class EngineTest : IDisposable
{
    /// <summary>Storage folder for this process only; created when a test stores something, and deleted after it.</summary>
    private static readonly string _storage = Path.Join(Path.GetTempPath(), $"hearth-tests-{Environment.ProcessId}");

    private readonly List<string> _errors = [];

    protected EngineTest()
    {
        App = new Application(new ApplicationOptions { StorageFolder = _storage });
        Log.Written += Note;
    }

    protected Application App { get; }

    /// <summary>Notes of the test's components and routines, in order.</summary>
    protected List<string> Notes { get; } = [];

    /// <summary>Takes the notes so far, and clears them.</summary>
    protected string TakeNotes()
    {
        var text = string.Join(' ', Notes);
        Notes.Clear();
        return text;
    }

    /// <summary>Takes the errors logged so far. A test fails if it does not take all of them.</summary>
    protected string[] TakeErrors()
    {
        var errors = _errors.ToArray();
        _errors.Clear();
        return errors;
    }

    public void Dispose()
    {
        Log.Written -= Note;
        App.Dispose();
        if (Directory.Exists(_storage))
            Directory.Delete(_storage, recursive: true);
        GC.SuppressFinalize(this);
        Assert.Empty(_errors);
    }

    private void Note(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception or LogKind.Assert)
            _errors.Add(message);
    }
}
