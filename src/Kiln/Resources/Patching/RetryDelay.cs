using Kiln.Protocol;

namespace zpatch;

/// <summary>How long a failed request waits for its next try: twice as long after each further failure.</summary>
internal static class RetryDelay
{
    /// <summary>Seconds.</summary>
    /// <param name="failures">In a row.</param>
    public static float After(int failures) => (1 << Math.Max(failures - 1, 0)) * KilnSettings.Current.Session.DownloadRetrySeconds;
}
