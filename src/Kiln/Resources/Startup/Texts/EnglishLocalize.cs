/*
 * Supplies the English wording for ILocalize as fixed strings, which serve the start-up screens as
 * steps, questions and button labels. Texts with numbered placeholders are composite formats:
 * whoever shows them has to fill them in, so the numbers and their meaning must stay as they are.
 * A literal brace in such a text would have to be doubled.
 */
namespace zr;

/// <summary>Texts of the start-up screens in English.</summary>
public sealed class EnglishLocalize : ILocalize
{
    public string LoadingVersion => "Looking at what is here";
    public string GetBundleInfo => "Reading the list of resources";
    public string GetServerVersion => "Asking for news";
    public string GetServerVersionFailed => "The update service did not answer. ({0})";
    public string ServerReturnNull => "The answer was empty.";
    public string JsonResultNotFoundError => "The answer has no result.";
    public string GetServerVersionFailedJsonResultZero => "The update service refused. (result {0})";
    public string JsonArgsNotFoundError => "The answer has no content.";
    public string GetServerVersionFailedNotReturnRes4 => "The update service named no resources. ({0})";
    public string GetResConfig => "Fetching the list of resources";
    public string GetResConfigFailed => "The list of resources could not be fetched. ({0})";
    /// <summary>
    /// {0} is the checksum that arrived and {1} the expected one; swapping them would reverse the
    /// meaning.
    /// </summary>
    public string WriteResConfigFailedMd5Compare => "The list of resources arrived damaged. ({0} instead of {1})";
    public string WriteResConfigFailed => "The list of resources could not be saved. ({0})";
    public string WriteLocalVersionFailed => "The version of the resources could not be saved. ({0})";
    public string ReadResConfig => "Reading the list of resources";
    public string ReadResConfigFailedAsesetBundleNull => "The list of resources is damaged.";
    public string ReadResConfigFailed0PakWithoutBundleInfo => "The list of resources names no files.";
    public string ReadResConfigFailed0PakWithoutPatchInfo => "The list of resources names no parts.";
    public string CountResInfo => "Counting what is missing";
    /// <summary>
    /// InitSceneLocalize also writes the text of this name on the canvas when it is created, so it
    /// must work as a first message.
    /// </summary>
    public string LoadingNotice => "Setting the scene";
    public string InitDataNotice => "Opening the books";
    public string DBInitFailed => "The game's tables could not be opened.\nTry again?";
    public string EnterGameIng => "Lighting the lamps";
    public string Md5Failed => "A file arrived damaged. Please download it again.";
    public string BtnConfirm => "OK";
    /// <summary>
    /// Must not be empty: MessageBoxUI disables the second button when its text is empty, and the
    /// player could then not decline.
    /// </summary>
    public string BtnCancel => "Cancel";
    public string BtnContinue => "Continue";
    public string DBDownloading => "Fetching tables";
    /// <summary>
    /// Shown after a failed update check or device registration in a box with a single button;
    /// confirming sends the request again.
    /// </summary>
    public string InitSceneFailed => "The game could not start.\nTry again?";
    /// <summary>
    /// Serves both the optional and the forced update, so it must not promise that the player can
    /// refuse.
    /// </summary>
    public string InitSceneNewVersion => "There is a new version of the game.";
    public string BtnDownload => "Download";
    public string StartUpgrade => "Starting the update";
    public string InitSceneFirstRunTips => "Unpacking (only this once)";
    public string InitSceneLackStorage => "There is not enough space on the disk. Please make some room and try again.";
    /// <summary>
    /// Doubles as the first message-box text in InitSceneLocalize, with BtnRetry on both buttons.
    /// </summary>
    public string InitSceneGetUpgradeInfoFailed => "The update service cannot be reached. Please check your connection and try again.";
    public string BtnRetry => "Try again";
    /// <summary>
    /// The size must already be in MB; {0:0.0} rounds to one decimal, so 12.34 appears as 12.3.
    /// </summary>
    public string UpgradeNoWifiTips => "You are on mobile data. The update needs {0:0.0} MB. Continue?";
    public string UpgradeNoWifiTips2 => "The update needs {0:0.0} MB.\nYou are on mobile data; Wi-Fi is cheaper.";
    public string UpgradeWithWifiTips => "A new version is ready.\nIt needs {0:0.0} MB.";
    public string UpgradeWithMiniGameTips => "A new version is ready, {0:0.0} MB.\nThere is a small game to play while it arrives.";
    public string UpgradeWithMiniGameButton => "Download and play";
    public string NoWifiContinue => "The Wi-Fi connection is gone. Continue on mobile data?";
    public string ContinueDownload => "Continue";
    public string DownloadException => "The download has stopped. Please check your connection; nothing that has arrived is lost.";
    public string Downloading => "Bringing the world to you";
    /// <summary>
    /// The unit is part of the text, so both sizes must be converted to KB first: 512 and 2048 give
    /// "512.0 of 2048.0 KB". {2} is inserted without a format.
    /// </summary>
    public string DownloadSizeKb => "{0:0.0} of {1:0.0} KB  ·  {2}";
    public string DownloadSizeMb => "{0:0.0} of {1:0.0} MB  ·  {2}";
    public string UpgradeSuccess => "Everything is here";
    public string SDKLoginCancel => "Login cancelled";
    public string SDKLogingFail => "The server did not answer.";
    public string ActWeek => "Week";
}
