using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Hearth;

/// <summary>Steps the application in real time until it quits.</summary>
public sealed unsafe partial class Window
{
    /// <summary>Frames per second while the window is minimised, which is enough for the connection and the game.</summary>
    private const int MinimizedRate = 10;

    /// <summary>Runs the application; returns when it quits.</summary>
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

    /// <summary>Sleeps for the rest of the frame, so that the program uses no more power than it needs.</summary>
    private void WaitForNextFrame(long frameStart)
    {
        var isMinimized = (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;
        var rate = isMinimized ? MinimizedRate : Math.Max(1, Application.Clock.TargetFrameRate);
        var length = TimeSpan.FromSeconds(1.0 / rate);
        var left = length - Stopwatch.GetElapsedTime(frameStart);
        if (left > TimeSpan.Zero)
            SDL_DelayPrecise((ulong)left.TotalNanoseconds);
    }
}
