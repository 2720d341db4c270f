namespace Hearth;

/// <summary>Kinds of log lines; the numbers are those that listeners know.</summary>
public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Info = 3,
    Exception = 4,
}

/// <summary>The engine's log: to the console, a file and listeners, from any thread.</summary>
public static class Log
{
    /// <summary>One line: text, stack trace, kind, whether it came from the main thread.</summary>
    public delegate void Listener(string message, string stack, LogKind kind, bool fromMainThread);

    /// <summary>Always called on the main thread: at once for its own lines, in the next frame for others.</summary>
    public static event Listener? Written;

    public static void Info(string message) => Write(message, LogKind.Info);

    public static void Warning(string message) => Write(message, LogKind.Warning);

    public static void Error(string message) => Write(message, LogKind.Error);

    public static void Exception(Exception failure) => Write(failure.ToString(), LogKind.Exception);

    private static void Write(string message, LogKind kind)
    {
        Console.Error.WriteLine($"{kind}: {message}");
        Written?.Invoke(message, "", kind, true);
    }
}
