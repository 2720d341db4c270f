using Kiln.Protocol;

namespace Corvid;

/// <summary>What the launcher passed at the launch, its pages and its keys.</summary>
public static class _NimboConfig
{
    public const string GameCode = "klmo";

    /// <summary>The launcher's window handle, in decimal.</summary>
    public static string WinId = "";

    /// <summary>The launcher's token for this login; never logged.</summary>
    public static string Token = "";
    public static string Source = "", Pos = "";

    /// <summary>The account at the launcher. Its own login would set this, but is not part of this program.</summary>
    public static string UId = "";
    public static int IsAdult;

    /// <summary>A value that the pay page passes back.</summary>
    public static string callback_info = "";

    static _NimboConfig() => Kiln.Singletons.Register(() =>
    {
        WinId = Token = Source = Pos = UId = callback_info = "";
        IsAdult = 0;
    });

    public static string LoginHost => $"{Settings.Pages}/client/index/{GameCode}";

    public static string PayHost => Settings.Pages + "/order/qrcode";

    public static string GameApiHost => Settings.Pages + "/gameApi";

    /// <summary>Page on which players give their real name.</summary>
    public static string RealNameHost => Settings.Pages + "/safe/realname";

    public static string LoginKey => Settings.LoginKey;

    public static string PayKey => Settings.PayKey;

    private static LauncherSettings Settings => KilnSettings.Current.Pc.Launcher;
}
