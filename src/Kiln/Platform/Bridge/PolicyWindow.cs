using zr.ui.wui;

/// <summary>Shows the game's own rules and privacy text, for bridges whose publisher shows none.</summary>
internal static class PolicyWindow
{
    public static void ShowAgreement() => Show(1);

    public static void ShowPrivacy() => Show(2);

    private static void Show(uint kind) => UIManager.Instance.ShowWindow("UIPolicyNoticeWindow", kind);
}
