using System.Diagnostics;

namespace Kiln;

/// <summary>Seconds of real time since the program started.</summary>
internal static class EngineClock
{
    private static readonly long _start = Stopwatch.GetTimestamp();

    public static float RealTime => (float)Stopwatch.GetElapsedTime(_start).TotalSeconds;

    public static float DeltaTime => 0.033f;
}
