using Kiln.Protocol;

namespace zpatch;

/// <summary>Calculates the wait before a failed request is repeated: it doubles with each further failure.</summary>
internal static class RetryDelay
{
    /// <summary>Returns the wait in seconds.</summary>
    /// <param name="failures">Number of failures in a row.</param>
    public static float After(int failures) => (1 << Math.Max(failures - 1, 0)) * KilnSettings.Current.Session.DownloadRetrySeconds;
}
