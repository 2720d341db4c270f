/*
 * Opens the configured systems except Shop and then the main panel; OpenSystem adds Shop by force.
 */
using zr;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Shows the main display without a world.</summary>
internal static class DisplayPages
{
    private const uint Shop = 31;

    public static void ShowMainDisplay()
    {
        foreach (var system in DBSysConfig.Instance!.GetAllSysConfig().Where(system => system.Id != Shop))
            SysConfigManager.Instance.OpenSys(system, false);
        UIManager.Instance.ShowWindow(GlobalConfig.MainPanel);
    }

    public static void OpenSystem()
    {
        // Comes first, so that the main panel is shown after Shop has been opened.
        SysConfigManager.Instance.ForceOpenSys(Shop);
        ShowMainDisplay();
    }
}
