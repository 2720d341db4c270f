using Hearth;

namespace Kiln;

/// <summary>An entry of the engine's log, as the console and the log panel show it.</summary>
internal static class LogLines
{
    private const string StackBegins = "-------------------Call Stack:------------------";
    private const string StackEnds = "------------------------------------------------";

    /// <summary>The entry's kind and text, and the call stack of a failure.</summary>
    public static IEnumerable<string> Of(string text, string stack, LogKind kind)
    {
        yield return $"[{(kind == LogKind.Info ? "Log" : kind.ToString())}] {text}";
        if (kind is LogKind.Info or LogKind.Warning)
            yield break;

        yield return StackBegins;
        foreach (var line in stack.Split('\n', StringSplitOptions.RemoveEmptyEntries))
            yield return line;
        yield return StackEnds;
    }
}
