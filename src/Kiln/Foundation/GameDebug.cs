using Hearth;

/// <summary>The log that game code and scripts write to; this build prints errors only.</summary>
[ScriptVisible]
public static partial class GameDebug
{
    public static void LogError(string text) => Hearth.Log.Error($"{DateTime.Now:T} [Error!] {text}");

    public static void Log(string text) { }
    public static void LogWarning(string text) { }
    public static void LogColor(string text, string color) { }
    public static void LogRed(string text) { }
    public static void LogGreen(string text) { }
    public static void LogYellow(string text) { }
}
