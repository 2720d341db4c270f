/*
 * Splits seconds into a larger unit and a remainder, and turns dates into Unix time.
 */
namespace zr.Maths;

public static partial class Util
{
    public const uint SecondsInMinute = 60;
    public const uint SecondsInHour = 3600;
    public const uint SecondsInDay = 86400;

    /// <summary>
    /// The remainder is always less than one day: 90000 seconds give day 1 and 3600 left over.
    /// </summary>
    public static void SecondToDay(uint uiSeconds, out uint uiDay, out uint uiRemainSeconds) =>
        (uiDay, uiRemainSeconds) = Math.DivRem(uiSeconds, SecondsInDay);

    public static void SecondToHour(uint uiSeconds, out uint uiHour, out uint uiRemainSeconds) =>
        (uiHour, uiRemainSeconds) = Math.DivRem(uiSeconds, SecondsInHour);

    public static void SecondToMinute(uint uiSeconds, out uint uiMinute, out uint uiRemainSeconds) =>
        (uiMinute, uiRemainSeconds) = Math.DivRem(uiSeconds, SecondsInMinute);

    /// <summary>Unix seconds, with fractions, of a UTC or a local date.</summary>
    public static double ConvertDateTimeToTimestamp(DateTime dateTime, bool isLocalTime = false)
    {
        // The flag, not the date's Kind, decides whether the offset is subtracted; at UTC+8, 08:00
        // local becomes 00:00.
        var universal = isLocalTime ? dateTime - TimeZoneInfo.Local.GetUtcOffset(dateTime) : dateTime;
        // Dates before 1970 give negative results.
        return (universal - DateTime.UnixEpoch).TotalSeconds;
    }
}
