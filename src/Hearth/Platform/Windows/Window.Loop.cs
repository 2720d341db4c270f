using System.Diagnostics;
using static SDL.SDL3;

namespace Hearth;

/// <summary>Steps the application in real time until it quits.</summary>
public sealed unsafe partial class Window
{
    /// <summary>Blocks until the program quits.</summary>
    public void Run(Application application)
    {
        Application.Clock.FollowDevice();
        var last = Stopwatch.GetTimestamp();
        while (!application.HasEnded)
        {
            HandleEvents(application);
            var now = Stopwatch.GetTimestamp();
            application.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
            WaitForNextFrame(now);
        }
    }

    /// <summary>Sleeps for what is left of the frame, so that the program takes no more of the machine than it needs.</summary>
    private static void WaitForNextFrame(long frameStart)
    {
        var length = TimeSpan.FromSeconds(1.0 / Math.Max(1, Application.Clock.TargetFrameRate));
        var left = length - Stopwatch.GetElapsedTime(frameStart);
        if (left > TimeSpan.Zero)
            SDL_DelayPrecise((ulong)left.TotalNanoseconds);
    }
}
