using Hearth;

namespace Corvid;

/// <summary>Finds the program's window and makes it ask for attention. Without a window nothing happens.</summary>
public static class FlashWin
{
    public const uint FLASHW_STOP = 0, FLASHW_CAPTION = 1, FLASHW_TRAY = 2, FLASHW_ALL = 3, FLASHW_TIMER = 4, FLASHW_TIMERNOFG = 12;

    /// <summary>The window's id; 0 without a window.</summary>
    public static nint GetProcessWnd() => Window.Current?.Id ?? 0;

    /// <summary>Starts or stops the flashing, as the flags say. How the window flashes is up to the desktop.</summary>
    public static void FlashWindow(nint handle, uint flags) => Find(handle)?.Flash(flags != FLASHW_STOP);

    internal static Window? Find(nint handle) => handle == GetProcessWnd() ? Window.Current : null;
}
