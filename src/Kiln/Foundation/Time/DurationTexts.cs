/*
 * Caches the duration texts in one immutable record, which Read replaces as a whole and a callback
 * registered with Singletons clears.
 */
using Kiln;

namespace zr;

/// <summary>Formats and unit words of durations, read from the constant texts on first use and kept.</summary>
internal sealed record DurationTexts(string Hours, string Minutes, string Seconds, string HourUnit, string MinuteUnit, string SecondUnit)
{
    private static DurationTexts? _current;

    static DurationTexts() => Singletons.Register(() => _current = null);

    /// <summary>
    /// A record with an empty Hours or HourUnit does not count as loaded, so each access reads
    /// again until both have text.
    /// </summary>
    public static DurationTexts Current => _current is { Hours.Length: > 0, HourUnit.Length: > 0 } ? _current : Read();

    public static DurationTexts Read() => _current = new DurationTexts(
        TextHelper.GetConstText("TIME_FORMAT_HAS_HOURS"),
        TextHelper.GetConstText("TIME_FORMAT_HAS_MINUTES"),
        TextHelper.GetConstText("TIME_FORMAT_HAS_SECONDS"),
        TextHelper.GetConstText("TIME_FORMAT_HOUR"),
        TextHelper.GetConstText("TIME_FORMAT_MIN"),
        TextHelper.GetConstText("TIME_FORMAT_SEC"));
}
