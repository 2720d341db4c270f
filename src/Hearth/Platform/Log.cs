using System.Diagnostics;
using System.Globalization;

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

    private static readonly Lock _lock = new();
    private static StreamWriter? _file;
    private static bool _inListener;

    /// <summary>Always called on the main thread: at once for its own lines, in the next frame for others.</summary>
    /// <remarks>Lines that a listener logs are written, but told to no listener.</remarks>
    public static event Listener? Written;

    public static void Info(string message) => Write(message, CallerStack(), LogKind.Info);

    /// <summary>Information for whoever looks for a fault, which would puzzle a player: the console does not show it.</summary>
    public static void Detail(string message) => Write(message, CallerStack(), LogKind.Info, toConsole: false);

    public static void Warning(string message) => Write(message, CallerStack(), LogKind.Warning);

    public static void Error(string message) => Write(message, CallerStack(), LogKind.Error);

    public static void Exception(Exception failure, string? where = null) =>
        Write($"{(where is null ? "" : where + ": ")}{failure.GetType().Name}: {failure.Message}", failure.ToString(), LogKind.Exception);

    /// <summary>From now on all lines also go to this file, which starts empty. Null closes it.</summary>
    public static void WriteTo(string? path)
    {
        lock (_lock)
        {
            _file?.Dispose();
            _file = null;
            if (path is not null)
                _file = new StreamWriter(path) { AutoFlush = true };
        }
    }

    private static void Write(string message, string stack, LogKind kind, bool toConsole = true)
    {
        var time = DateTime.Now.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture);
        var text = kind is LogKind.Info or LogKind.Warning ? message : $"{message}\n{stack.TrimEnd()}";
        lock (_lock)
        {
            if (toConsole)
                Console.Error.WriteLine($"{time} {kind}: {(kind == LogKind.Exception ? text : message)}");
            _file?.WriteLine($"{time} {kind}: {text}");
        }
        if (Written is null)
            return;
        if (Application.IsMainThread)
            Tell(message, stack, kind, fromMainThread: true);
        else
            Application.MainThread.Post(() => Tell(message, stack, kind, fromMainThread: false));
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
