/*
 * Checks conversions between seconds, clock texts, week numbers and Unix time stamps. Most cases
 * are pure calls; the time stamp test switches the time zone of the whole process through SetZone
 * and restores it afterwards.
 */
using zr.Maths;

namespace Kiln.Tests.Foundation;

/// <summary>Durations as texts, and dates across weeks and time zones.</summary>
public sealed class TimeTests : GameTest
{
    /// <summary>
    /// Below an hour the fields are minutes and seconds, from there on hours and minutes. Whole
    /// days are dropped: 90000 s are 25 hours and give "01:00".
    /// </summary>
    [Theory]
    [InlineData(0, "00:00")]
    [InlineData(65, "01:05")]
    [InlineData(3725, "01:02")]
    [InlineData(90000, "01:00")]
    public void Short_durations_have_two_fields(uint seconds, string text) => Assert.Equal(text, DateHelper.GetMMSS(seconds));

    /// <summary>
    /// Week 1 is the one holding January 1, however short. In 2023 that day was a Sunday, so week 2
    /// begins on January 2.
    /// </summary>
    [Theory]
    [InlineData("2024-01-07", 1)]
    [InlineData("2024-01-08", 2)]
    [InlineData("2023-01-01", 1)]
    [InlineData("2023-01-02", 2)]
    [InlineData("2022-01-02", 1)]
    public void Weeks_start_on_Monday(string date, int week) => Assert.Equal(week, DateHelper.GetWeekOfYear(DateTime.Parse(date)));

    /// <summary>Where clocks change, summer dates would be an hour off with the winter's offset.</summary>
    [Fact]
    public void Time_stamps_follow_the_zone_at_their_date()
    {
        var zone = Environment.GetEnvironmentVariable("TZ");
        try
        {
            SetZone("Europe/Berlin");
            // Berlin is one hour ahead of UTC in January and two in July, so one fixed offset
            // would fail in one of them.
            foreach (var month in new[] { 1, 7 })
            {
                var local = new DateTime(2024, month, 15, 12, 0, 0);
                Assert.Equal(new DateTimeOffset(local).ToUnixTimeSeconds(), DateHelper.GetTimestamp(local));
                Assert.Equal(new DateTimeOffset(local).ToUnixTimeSeconds(), Util.ConvertDateTimeToTimestamp(local, isLocalTime: true));
            }
        }
        finally
        {
            SetZone(zone);
        }
    }

    [Fact]
    public void Durations_are_split_into_days_hours_minutes_and_seconds()
    {
        // 90061 is 86400 + 3600 + 60 + 1. The text form below has no days and counts 25 hours
        // instead.
        TimeTraslateHMS.Second2DHMS(90061, out var day, out var hour, out var minute, out var second);
        Assert.Equal((1u, 1u, 1u, 1u), (day, hour, minute, second));
        var time = new TimeTraslateHMS();
        time.InitBySecond(90061);
        Assert.Equal("25:01:01", time.ToString());
    }

    private static void SetZone(string? name)
    {
        Environment.SetEnvironmentVariable("TZ", name);
        // The local zone is cached, so without this the new variable would go unnoticed.
        TimeZoneInfo.ClearCachedData();
    }
}
