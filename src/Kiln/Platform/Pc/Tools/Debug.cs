using System.Collections.Concurrent;

namespace Corvid;

/// <summary>Severity of a line in the publisher's log.</summary>
public enum ELogLevel
{
    Log = 1,
    Warning = 2,
    Error = 3,
}

/// <summary>A line that waits for the main thread.</summary>
public sealed record LogInfo(ELogLevel Level = ELogLevel.Log, string Text = "");

/// <summary>The log of the publisher's layer. Other threads set isThread; their lines are written one per frame.</summary>
public static class Debug
{
    private static readonly ConcurrentQueue<LogInfo> _waiting = [];

    static Debug() => Kiln.Singletons.Register(_waiting.Clear);

    public static void Log(string text, bool isThread = false) => Put(new LogInfo(ELogLevel.Log, text), isThread);

    public static void LogWarning(string text, bool isThread = false) => Put(new LogInfo(ELogLevel.Warning, text), isThread);

    public static void LogError(string text, bool isThread = false) => Put(new LogInfo(ELogLevel.Error, text), isThread);

    public static void Update()
    {
        if (_waiting.TryDequeue(out var line))
            Write(line);
    }

    private static void Put(LogInfo line, bool isThread)
    {
        if (isThread)
            _waiting.Enqueue(line);
        else
            Write(line);
    }

    private static void Write(LogInfo line)
    {
        switch (line.Level)
        {
            case ELogLevel.Log: Hearth.Log.Info("[CorvidLog]" + line.Text); break;
            case ELogLevel.Warning: Hearth.Log.Warning("[CorvidWarning]" + line.Text); break;
            case ELogLevel.Error: Hearth.Log.Error($"{DateTime.Now:T}[CorvidError!]{line.Text}"); break;
        }
    }
}
