/*
 * Does the whole-number arithmetic that breaks durations into parts, for this class and for the
 * other duration formatters, which call Split. An instance holds the parts of the last
 * InitBySecond, and GetFMTTime puts them into a localised format.
 */
using System.Globalization;
using Hearth;

namespace zr.Maths;

/// <summary>Splits a number of seconds into hours, minutes and seconds.</summary>
[ScriptVisible]
public class TimeTraslateHMS
{
    public uint Hour { get; private set; }
    public uint Minute { get; private set; }
    public uint Second { get; private set; }

    public void InitBySecond(uint uiTimeInSecond)
    {
        Second2HMS(uiTimeInSecond, out var hour, out var minute, out var second);
        (Hour, Minute, Second) = (hour, minute, second);
    }

    public override string ToString() => $"{Hour:D2}:{Minute:D2}:{Second:D2}";

    /// <summary>Hours are not limited to a day.</summary>
    public static void Second2HMS(uint seconds, out uint hour, out uint minute, out uint second) =>
        (hour, minute, second) = ((uint, uint, uint))Split(seconds);

    /// <summary>
    /// Takes whole days off first, so the hour stays below 24: 90061 seconds give 1 day, 1 hour, 1
    /// minute and 1 second.
    /// </summary>
    public static void Second2DHMS(uint seconds, out uint day, out uint hour, out uint minute, out uint second)
    {
        day = seconds / Util.SecondsInDay;
        Second2HMS(seconds % Util.SecondsInDay, out hour, out minute, out second);
    }

    /// <summary>Hours are not limited to a day.</summary>
    internal static (long Hours, long Minutes, long Seconds) Split(long seconds) =>
        (seconds / 3600, seconds % 3600 / 60, seconds % 60);

    /// <summary>A localised text for a duration in milliseconds.</summary>
    public static string GetFMTTime(decimal fTime)
    {
        // The cast drops fractions of a second, so 59999 ms count as 59 seconds.
        var (hours, minutes, seconds) = Split((long)(fTime / 1000));
        // The parts go in as text already padded to two digits: 3725000 ms pass "01", "02" and
        // "05".
        return hours < 1
            ? string.Format(CultureInfo.InvariantCulture, TextHelper.GetConstText("TIME_FORMAT_HAS_MINUTES"), $"{minutes:D2}", $"{seconds:D2}")
            : string.Format(CultureInfo.InvariantCulture, TextHelper.GetConstText("CODE_TEXT_EXTRACT_142"),
                $"{hours:D2}", $"{minutes:D2}", $"{seconds:D2}");
    }
}
