using System.Diagnostics;
using Hearth;

/// <summary>The log that game code and scripts write to. It prints errors only.</summary>
/// <remarks>In a release build, the compiler leaves out calls of the silent methods, with the texts that they would build.</remarks>
[ScriptVisible]
public static partial class GameDebug
{
    public static void LogError(string text) => Hearth.Log.Error($"{DateTime.Now:T} [Error!] {text}");

    /// <summary>For a failure that a loop's guard has caught: unlike a plain error it reaches the crash dump.</summary>
    [ScriptHidden]
    public static void LogException(string where, Exception failure) => Hearth.Log.Exception(failure, where);

    [Conditional("DEBUG")]
    public static void Log(string text) { }

    [Conditional("DEBUG")]
    public static void LogWarning(string text) { }

    [Conditional("DEBUG")]
    public static void LogColor(string text, string color) { }

    [Conditional("DEBUG")]
    public static void LogRed(string text) { }

    [Conditional("DEBUG")]
    public static void LogGreen(string text) { }

    [Conditional("DEBUG")]
    public static void LogYellow(string text) { }
}
