using Kiln;

/// <summary>Writes a dump when the program dies, headed by what it was told about device and player.</summary>
internal static class CrashReporter
{
    private static readonly List<string> _lines = [];
    private static bool _on;

    static CrashReporter() => Singletons.Register(() =>
    {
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

    public static void Info(string line) => _lines.Add(line);

    /// <summary>Dumps a failure that the program survives.</summary>
    public static void Report(Exception failure)
    {
        if (_on)
            Write(failure);
    }

    private static void Write(object failure) =>
        PQOSManager.writeCSDmpToFile($"version: {Version}\nuser: {UserId}\n{string.Join('\n', _lines)}\n{failure}");
}
