/*
 * Looks each fact up anew at every call and falls back to a fixed or runtime-supplied value when
 * the lookup yields null.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Reads hardware facts from Linux's system files; other systems get neutral values.</summary>
internal static class Hardware
{
    public static string Model() => FirstLine("/sys/devices/virtual/dmi/id/product_name") ?? "PC";

    public static string ProcessorType() => ProcessorFact("model name") ?? RuntimeInformation.ProcessArchitecture.ToString();

    /// <summary>
    /// A missing fact arrives as null, which fails to parse and gives 0. The cast drops the
    /// fraction: "2893.202" becomes 2893.
    /// </summary>
    public static int ProcessorMegahertz() =>
        float.TryParse(ProcessorFact("cpu MHz"), NumberStyles.Float, CultureInfo.InvariantCulture, out var megahertz) ? (int)megahertz : 0;

    private static string? ProcessorFact(string name)
    {
        const string path = "/proc/cpuinfo";
        if (!File.Exists(path))
            return null;
        // Reading stops at the first match, so with several processors the first one listed
        // answers.
        var line = File.ReadLines(path).FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal));
        return line?[(line.IndexOf(':') + 1)..].Trim();
    }

    private static string? FirstLine(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadLines(path).FirstOrDefault(line => line.Length > 0)?.Trim() : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
