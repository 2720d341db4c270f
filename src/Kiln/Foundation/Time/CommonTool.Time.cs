using System.Globalization;

namespace zr;

public static partial class CommonTool
{
    public static void TryInitTimeFormat() => DurationTexts.Read();

    /// <summary>Seconds; from one minute on also minutes, and from one hour on also hours.</summary>
    public static string SecondsToStr(int total_seconds)
    {
        var (h, m, s) = SplitSeconds(total_seconds);
        var texts = DurationTexts.Current;
        if (h > 0)
            return Format(texts.Hours, h, m, s);
        return m > 0 ? Format(texts.Minutes, m, s) : Format(texts.Seconds, s);
    }

    /// <summary>Each part that is not 0, with its unit; "0 seconds" if there is none.</summary>
    public static string SecondsToStr_2(int total_seconds)
    {
        var (h, m, s) = SplitSeconds(total_seconds);
        var texts = DurationTexts.Current;
        return h + m + s == 0
            ? 0 + texts.SecondUnit
            : Part(h, texts.HourUnit) + Part(m, texts.MinuteUnit) + Part(s, texts.SecondUnit);
    }

    /// <summary>Hours and minutes; seconds only below a minute.</summary>
    public static string SecondsToStr_3(int total_seconds)
    {
        var (h, m, s) = SplitSeconds(total_seconds);
        var texts = DurationTexts.Current;
        return h + m == 0 ? s + texts.SecondUnit : Part(h, texts.HourUnit) + Part(m, texts.MinuteUnit);
    }

    /// <summary>How long somebody was away: hours and minutes, or minutes and seconds below an hour.</summary>
    public static string SecondsToStr_4(int total_seconds)
    {
        var (h, m, s) = SplitSeconds(total_seconds);
        return h > 0
            ? Format(TextHelper.GetConstText("OFFLINE_TIME_FORMAT_HAS_HOURS"), h, m)
            : Format(TextHelper.GetConstText("TIME_FORMAT_HAS_MINUTES"), m, s);
    }

    public static string SecondsToStr_showAllTime(int total_seconds)
    {
        var (h, m, s) = SplitSeconds(total_seconds);
        return $"{h:D2}:{m:D2}:{s:D2}";
    }

    /// <summary>0 = Sunday.</summary>
    public static string GetDayOfWeekString(int day) => TextHelper.GetConstText("WEEK") + TextHelper.GetConstText("DAYOFWEEK")[day];

    /// <summary>The current time in Unix seconds.</summary>
    public static long GetCurTimeStamp() => (long)Math.Round((DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds);

    private static (long Hours, long Minutes, long Seconds) SplitSeconds(int total) =>
        Maths.TimeTraslateHMS.Split(Math.Max(0, total));

    private static string Part(long value, string unit) => value > 0 ? value + unit : "";

    private static string Format(string format, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.InvariantCulture, format, values);
}
