using Hearth;
using static Corvid.FlashWin;

namespace zr;

/// <summary>Calls players back to the game when they are looking at another window.</summary>
[ScriptVisible]
public class FlashWinManager : Singleton<FlashWinManager>
{
    /// <summary>Flashes until the window is in front.</summary>
    public void FlashWindow() => Corvid.FlashWin.FlashWindow(GetProcessWnd(), FLASHW_TRAY | FLASHW_TIMERNOFG);

    public void StopFlashWindow() => Corvid.FlashWin.FlashWindow(GetProcessWnd(), FLASHW_STOP);
}
