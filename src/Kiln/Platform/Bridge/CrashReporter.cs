using Kiln;

/// <summary>Writes a dump when the program dies, headed by what it was told about device and player.</summary>
internal static class CrashReporter
{
    private const int KeptLines = 300;

    /// <summary>Any thread may crash while another one tells what happens.</summary>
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

    /// <summary>The game's.</summary>
    public static string Version { get; set; } = "";

    public static void SwitchOn()
    {
        if (_on)
            return;

        _on = true;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => Write(crash.ExceptionObject);
    }

    /// <summary>What holds for the whole run and stands in every dump.</summary>
    public static void Fact(string line)
    {
        lock (_lock)
            _facts.Add(line);
    }

    /// <summary>What has just happened; only the last lines are kept.</summary>
    public static void Info(string line)
    {
        lock (_lock)
        {
            if (_lines.Count == KeptLines)
                _lines.Dequeue();
            _lines.Enqueue(line);
        }
    }

    /// <summary>Dumps a failure that the program survives.</summary>
    public static void Report(Exception failure)
    {
        if (_on)
            Write(failure);
    }

    private static void Write(object failure)
    {
        string told;
        lock (_lock)
            told = string.Join('\n', [.. _facts, .. _lines]);
        PQOSManager.writeCSDmpToFile($"version: {Version}\nuser: {UserId}\n{told}\n{failure}");
    }
}
