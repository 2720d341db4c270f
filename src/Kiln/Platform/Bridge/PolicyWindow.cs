using zr.ui.wui;

/// <summary>Shows one of the game's own legal texts.</summary>
internal static class PolicyWindow
{
    /// <summary>Numbers of the texts, as links and scripts use them.</summary>
    public const uint Agreement = 1, Privacy = 2, AgeTips = 3;

    public static void Show(uint text) => UIManager.Instance.ShowWindow("UIPolicyNoticeWindow", text);
}
