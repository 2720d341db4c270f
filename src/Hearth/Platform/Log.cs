using System.Diagnostics;
using System.Globalization;

namespace Hearth;

/// <summary>Kinds of log lines; listeners rely on the numbers.</summary>
public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Info = 3,
    Exception = 4,
}

/// <summary>Writes lines to the terminal, a file and listeners, from any thread.</summary>
/// <remarks>Lines that cannot be written are dropped: a full disk or a closed terminal must not end the game.</remarks>
public static class Log
{
    /// <summary>Receives a line: its text, stack trace (only for errors), kind, and whether it came from the main thread.</summary>
    public delegate void Listener(string message, string stack, LogKind kind, bool fromMainThread);

    /// <summary>Longest file in characters. Without a limit, an error in every frame would fill the player's disk.</summary>
    private const long LongestFile = 10_000_000;

    private static readonly Lock _lock = new();
    private static StreamWriter? _file;
    private static long _lengthOfFile;
    private static bool _inListener;

    /// <summary>Raised on the main thread: at once for its own lines, in the next frame for others.</summary>
    /// <remarks>Lines logged by a listener are written but not forwarded.</remarks>
    public static event Listener? Written;

    public static void Info(string message) => Write(message, "", LogKind.Info);

    /// <summary>Details for troubleshooting, which would puzzle players: not shown in the terminal.</summary>
    public static void Detail(string message) => Write(message, "", LogKind.Info, toConsole: false);

    public static void Warning(string message) => Write(message, "", LogKind.Warning);

    public static void Error(string message) => Write(message, CallerStack(), LogKind.Error);

    /// <summary>An error whose cause lies outside the program, such as a lost connection. A stack trace would tell nothing about it.</summary>
    public static void OutsideError(string message) => Write(message, "", LogKind.Error);

    public static void Exception(Exception failure, string? where = null) =>
        Write($"{(where is null ? "" : where + ": ")}{failure.GetType().Name}: {failure.Message}", failure.ToString(), LogKind.Exception);

    /// <summary>Writes warnings and errors to this file too, which starts empty. Null closes it.</summary>
    /// <exception cref="IOException">The file cannot be created.</exception>
    /// <exception cref="UnauthorizedAccessException">The program may not write there.</exception>
    public static void WriteTo(string? path)
    {
        var file = path is null ? null : new StreamWriter(path) { AutoFlush = true };
        lock (_lock)
        {
            TryWrite(() => _file?.Dispose());
            (_file, _lengthOfFile) = (file, 0);
        }
    }

    private static void Write(string message, string stack, LogKind kind, bool toConsole = true)
    {
        var start = $"{DateTime.Now.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture)} {kind}: {message}";
        var whole = stack.Length == 0 ? start : $"{start}\n{stack.TrimEnd()}";
        lock (_lock)
        {
            if (toConsole)
                TryWrite(() => Console.Error.WriteLine(kind == LogKind.Exception ? whole : start));
            if (kind != LogKind.Info && _file is not null && (_lengthOfFile += whole.Length) < LongestFile)
                TryWrite(() => _file.WriteLine(whole));
        }
        if (Written is null)
            return;
        if (Application.IsMainThread)
            Tell(message, stack, kind, fromMainThread: true);
        else
            Application.MainThread.Post(() => Tell(message, stack, kind, fromMainThread: false));
    }

    private static void TryWrite(Action write)
    {
        try
        {
            write();
        }
        catch (Exception)
        {
            // There is nowhere left to report this.
        }
    }

    private static void Tell(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (_inListener)
            return;
        _inListener = true;
        foreach (Listener listener in Written?.GetInvocationList() ?? [])
        {
            try
            {
                listener(message, stack, kind, fromMainThread);
            }
            catch (Exception failure)
            {
                Exception(failure);
            }
        }
        _inListener = false;
    }

    private static string CallerStack() => new StackTrace(2, fNeedFileInfo: false).ToString();
}
