/*
 * Calls the window functions on the process's own window and checks that they find it, report
 * plausible sizes and log no errors.
 */
using Corvid;
using Kiln.Tests.Presentation;
using static Corvid.DeviceInfoUtil;

namespace Kiln.Tests.Platform;

/// <summary>The publisher's window functions, on a real but hidden window.</summary>
public sealed class OwnWindowTests : PictureTest
{
    [Fact]
    public void The_window_is_found_and_no_other_is_touched()
    {
        var window = FlashWin.GetProcessWnd();
        Assert.NotEqual(0, window);
        Assert.InRange(GetSystemResolution(SM_CXFULLSCREEN), 1, GetSystemResolution(SM_CXSCREEN));
        // The handle plus one stands for a window that is not the game's, and the call must turn
        // it down.
        Assert.Equal((true, false), (ShowWindowEx(window, SW_HIDE), ShowWindowEx(window + 1, SW_HIDE)));
        SetWindowPos(window, 8, 8);
        zr.FlashWinManager.Instance.FlashWindow();
        zr.FlashWinManager.Instance.StopFlashWindow();
        Assert.Empty(Errors);
    }
}
