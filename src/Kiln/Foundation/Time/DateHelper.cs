using System.Globalization;
using Hearth;
using zr;

/// <summary>Dates on the server's clock, Unix time stamps and short duration texts.</summary>
[ScriptVisible]
public static class DateHelper
{
    public const uint ONE_MINUTE_TIME = 60;
    public const uint ONE_HOUR_TIME = 3600;
    public const uint ONE_DAY_TIME = 86400;

    public static DateTime GetServerDateTime() => Game.Instance.GetServerDateTime();

    public static int GetCurrentYear() => GetServerDateTime().Year;

    public static int GetCurrentMonth() => GetServerDateTime().Month;

    public static int GetCurrentDay() => GetServerDateTime().Day;

    /// <summary>0 = Sunday.</summary>
    public static int GetCurrentDayOfWeek() => (int)GetServerDateTime().DayOfWeek;

    public static string GetCurrentWeekString() => "星期" + "日一二三四五六"[GetCurrentDayOfWeek()];

    public static int GetCurrentMonthDaysNum() => DaysOfMonth(GetServerDateTime());

    /// <summary>The date of a server time in seconds.</summary>
    public static DateTime GetDateTime(int now) => Game.Instance.Converted.AddSeconds(now);

    public static int GetCurrentMonth(int now) => GetDateTime(now).Month;

    public static int GetCurrentMonthDaysNum(int now) => DaysOfMonth(GetDateTime(now));

    public static bool IsServerDateTimeZero() => GetServerDateTime() is { Hour: 0, Minute: 0, Second: 0 };

    /// <summary>Hours and minutes, in spite of the name.</summary>
    public static string GetServerMMSS() => GetServerDateTime().ToString("HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Unix seconds of a local date, by the time zone offset at that date.</summary>
    public static long GetTimestamp(DateTime dateTime) => (long)SinceEpoch(dateTime).TotalSeconds;

    /// <summary>Server time in seconds of a date in the server's time zone, whatever the device's time zone.</summary>
    public static long GetServerTimestamp(DateTime serverDate) => (long)(serverDate - Game.Instance.Converted).TotalSeconds;

    public static long GetTimestampMillis(DateTime dateTime) => (long)SinceEpoch(dateTime).TotalMilliseconds;

    /// <summary>Weeks run from Monday to Sunday; 1 January is in week 1.</summary>
    public static int GetWeekOfYear(DateTime dateTime)
    {
        var newYear = (int)new DateTime(dateTime.Year, 1, 1).DayOfWeek;
        var firstWeek = newYear == 0 ? 1 : 8 - newYear;
        return (dateTime.DayOfYear - firstWeek + 6) / 7 + 1;
    }

    public static TimeSpan Subtract(DateTime left1, DateTime left2) => left1 - left2;

    /// <summary>Minutes and seconds, or hours and minutes from one hour on; days are dropped.</summary>
    public static string GetMMSS(uint endTimeStamp)
    {
        var (hours, minutes, seconds) = zr.Maths.TimeTraslateHMS.Split(endTimeStamp % ONE_DAY_TIME);
        return hours < 1 ? $"{minutes:D2}:{seconds:D2}" : $"{hours:D2}:{minutes:D2}";
    }

    private static int DaysOfMonth(DateTime date) => DateTime.DaysInMonth(date.Year, date.Month);

    private static TimeSpan SinceEpoch(DateTime local)
    {
        local = DateTime.SpecifyKind(local, DateTimeKind.Unspecified);
        return local - TimeZoneInfo.Local.GetUtcOffset(local) - DateTime.UnixEpoch;
    }
}
