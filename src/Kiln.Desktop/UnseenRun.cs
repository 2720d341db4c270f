using System.Diagnostics;
using Hearth;
using zr;
using zr.ui.wui;

namespace Kiln.Desktop;

/// <summary>Runs the game without a picture, as fast as the frames come, to see whether and how quickly it starts.</summary>
internal static class UnseenRun
{
    public static void Until(string window, Application app)
    {
        var last = Stopwatch.GetTimestamp();
        while (!app.HasEnded && !IsShown(window))
        {
            var now = Stopwatch.GetTimestamp();
            app.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        }
    }

    /// <summary>Whether the game shows this window. There are no windows before the game's own objects exist.</summary>
    private static bool IsShown(string window) => MainGame.HeartBehavior.IsAlive() && UIManager.Instance.GetWindow(window) is not null;
}
