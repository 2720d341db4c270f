/*
 * Supplies the texts for startup, download and upgrade from the localization object that
 * LocalizeManager holds, without touching the database tables. Each property reads that object
 * anew through Startup and stores nothing, so a different object there takes effect at the next
 * read. Callers get an empty text, and not null, both when there is no object and when the object
 * has null for that text.
 */
namespace zr;

/// <remarks>Texts that are needed before the tables are loaded; empty for a language without them.</remarks>
public static partial class TextHelper
{
    public static string LoadingNotice => Startup?.LoadingNotice ?? "";
    public static string InitDataNotice => Startup?.InitDataNotice ?? "";
    public static string DBInitFailed => Startup?.DBInitFailed ?? "";
    public static string EnterGameIng => Startup?.EnterGameIng ?? "";
    public static string BtnConfirm => Startup?.BtnConfirm ?? "";
    public static string BtnCancel => Startup?.BtnCancel ?? "";
    public static string BtnContinue => Startup?.BtnContinue ?? "";
    public static string DBDownloading => Startup?.DBDownloading ?? "";
    public static string InitSceneFailed => Startup?.InitSceneFailed ?? "";
    public static string InitSceneNewVersion => Startup?.InitSceneNewVersion ?? "";
    public static string BtnDownload => Startup?.BtnDownload ?? "";
    public static string StartUpgrade => Startup?.StartUpgrade ?? "";
    public static string InitSceneFirstRunTips => Startup?.InitSceneFirstRunTips ?? "";
    public static string InitSceneLackStorage => Startup?.InitSceneLackStorage ?? "";
    public static string InitSceneGetUpgradeInfoFailed => Startup?.InitSceneGetUpgradeInfoFailed ?? "";
    public static string BtnRetry => Startup?.BtnRetry ?? "";
    public static string UpgradeNoWifiTips => Startup?.UpgradeNoWifiTips ?? "";
    public static string NoWifiContinue => Startup?.NoWifiContinue ?? "";
    public static string ContinueDownload => Startup?.ContinueDownload ?? "";
    public static string DownloadException => Startup?.DownloadException ?? "";
    public static string Downloading => Startup?.Downloading ?? "";
    public static string DownloadSizeKb => Startup?.DownloadSizeKb ?? "";
    public static string DownloadSizeMb => Startup?.DownloadSizeMb ?? "";
    public static string UpgradeSuccess => Startup?.UpgradeSuccess ?? "";
    public static string SDKLoginCancel => Startup?.SDKLoginCancel ?? "";
    public static string SDKLogingFail => Startup?.SDKLogingFail ?? "";

    /// <summary>
    /// Null while LocalizeManager holds no localization object, which is why each property above
    /// uses ?. before it reads a text. A new property needs the same ?. and the same fallback to
    /// "", or it would throw or return null in that state.
    /// </summary>
    private static ILocalize? Startup => LocalizeManager.Instance.Localize;
}
