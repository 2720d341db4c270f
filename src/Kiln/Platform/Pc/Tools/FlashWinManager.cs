using Hearth;
using static Corvid.FlashWin;

namespace zr;

/// <summary>Calls a player who looks elsewhere back to the game.</summary>
[ScriptVisible]
public class FlashWinManager : Singleton<FlashWinManager>
{
    /// <summary>Until the window is in front.</summary>
    public void FlashWindow() => Corvid.FlashWin.FlashWindow(GetProcessWnd(), FLASHW_TRAY | FLASHW_TIMERNOFG);

    public void StopFlashWindow() => Corvid.FlashWin.FlashWindow(GetProcessWnd(), FLASHW_STOP);
}
