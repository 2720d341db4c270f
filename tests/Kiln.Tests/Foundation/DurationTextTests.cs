/*
 * Compares the duration formatters side by side, since they differ in which zero parts they drop
 * and in whether they show seconds. The formats come from a text table that the test builds in a
 * TableWorld and loads as DBConstText, so the order matters: before the load there is nothing to
 * format with.
 */
using Kiln.Tests.Config;
using zr;
using zr.Maths;

namespace Kiln.Tests.Foundation;

/// <summary>Durations in the words of the text table.</summary>
public sealed class DurationTextTests
{
    /// <summary>
    /// The first line names the table and its columns, the others are rows of id and text. The
    /// space after "day" is part of the text and shows up in "day S".
    /// </summary>
    private const string Texts = """
        const_text(id TEXT, text TEXT)
        TIME_FORMAT_HAS_HOURS|{0}h {1}m {2}s
        TIME_FORMAT_HAS_MINUTES|{0}m {1}s
        TIME_FORMAT_HAS_SECONDS|{0}s
        TIME_FORMAT_HOUR|h
        TIME_FORMAT_MIN|m
        TIME_FORMAT_SEC|s
        OFFLINE_TIME_FORMAT_HAS_HOURS|away {0}h {1}m
        CODE_TEXT_EXTRACT_142|{0}-{1}-{2}
        WEEK|day 
        DAYOFWEEK|SMTWTFS
        """;

    [Fact]
    public void Each_format_leaves_out_zeros_in_its_own_way()
    {
        using var world = new TableWorld(Texts);
        // Without the table the result is an empty text, not an exception.
        Assert.Equal("", CommonTool.SecondsToStr(5));
        world.Load<DBConstText>("const_text");

        // 90061 is 25 hours, 1 minute and 1 second, which shows that hours run past 24 instead of
        // turning into days. The -5 shows that negative durations read as zero.
        var lines = new[] { -5, 59, 61, 3600, 3659, 90061 }.Select(s => string.Join(" | ",
            CommonTool.SecondsToStr(s), CommonTool.SecondsToStr_2(s), CommonTool.SecondsToStr_3(s),
            CommonTool.SecondsToStr_4(s), CommonTool.SecondsToStr_showAllTime(s)));
        Assert.Equal(
            [
                "0s | 0s | 0s | 0m 0s | 00:00:00",
                "59s | 59s | 59s | 0m 59s | 00:00:59",
                "1m 1s | 1m1s | 1m | 1m 1s | 00:01:01",
                "1h 0m 0s | 1h | 1h | away 1h 0m | 01:00:00",
                "1h 0m 59s | 1h59s | 1h | away 1h 0m | 01:00:59",
                "25h 1m 1s | 25h1m1s | 25h1m | away 25h 1m | 25:01:01",
            ],
            lines);
        // Index 6 picks the last letter of SMTWTFS, counting from 0.
        Assert.Equal("day S", CommonTool.GetDayOfWeekString(6));
        // These take milliseconds: 59999 is cut to 59 seconds, not rounded to a minute, and
        // 3725000 is 1 hour, 2 minutes and 5 seconds.
        Assert.Equal(("00m 59s", "01-02-05"), (TimeTraslateHMS.GetFMTTime(59999), TimeTraslateHMS.GetFMTTime(3725000)));
    }
}
