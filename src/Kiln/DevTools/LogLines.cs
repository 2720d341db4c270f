using Hearth;

namespace Kiln;

/// <summary>An entry of the engine's log as console and log panel show it.</summary>
internal static class LogLines
{
    private const string StackBegins = "-------------------Call Stack:------------------";
    private const string StackEnds = "------------------------------------------------";

    /// <summary>Its kind and text, and below a failure where it came from.</summary>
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
