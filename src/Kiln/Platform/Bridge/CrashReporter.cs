using Kiln;

/// <summary>Writes dumps of failures, headed by what is known about device and player.</summary>
internal static class CrashReporter
{
    private const int KeptLines = 300;

    /// <summary>Any thread may crash while another one adds lines.</summary>
    private static readonly Lock _lock = new();

    private static readonly List<string> _facts = [];
    private static readonly Queue<string> _lines = [];
    private static bool _on;

    static CrashReporter() => Singletons.Register(() =>
    {
        _facts.Clear();
        _lines.Clear();
        UserId = Version = "";
    });

    public static string UserId { get; set; } = "";

    public static string Version { get; set; } = "";

    public static void SwitchOn()
    {
        if (_on)
            return;

        _on = true;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => Write(crash.ExceptionObject);
    }

    /// <summary>Adds a fact that holds for the whole run, and heads each dump written here.</summary>
    public static void Fact(string line)
    {
        lock (_lock)
            _facts.Add(line);
    }

    /// <summary>Notes what has just happened; only the last lines are kept.</summary>
    public static void Info(string line)
    {
        lock (_lock)
        {
            if (_lines.Count == KeptLines)
                _lines.Dequeue();
            _lines.Enqueue(line);
        }
    }

    /// <summary>Writes a dump for a failure that the program survives.</summary>
    public static void Report(Exception failure)
    {
        if (_on)
            Write(failure);
    }

    private static void Write(object failure)
    {
        string notes;
        lock (_lock)
            notes = string.Join('\n', [.. _facts, .. _lines]);
        PQOSManager.writeCSDmpToFile($"version: {Version}\nuser: {UserId}\n{notes}\n{failure}");
    }
}
