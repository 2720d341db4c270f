/*
 * Asks the control server whether another version of the program is on offer, and handles the
 * outcome of the device's registration. StartCheckUpdateApp sends the request, OnGetAppVersion
 * reads the reply, and OfferApp goes on to StartPatch or shows a message box. A failure on either
 * path starts a coroutine that shows a box, waits for its answer and sends the request again, with
 * no limit on the attempts.
 */
using System.Collections;
using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;
using Utils;
using zr;

namespace KilnFirstPass;

/// <summary>Checks for a new version of the program itself, and registers the device; the current start-up uses neither.</summary>
public sealed partial class NewInitSceneLoader
{
    public void StartCheckUpdateApp()
    {
        Record(PlayerFollowRecordSceneId.AppUpdateCheckStart);
        HttpRequest.Instance?.GET(GetAppUdateUrl(), OnGetAppVersion);
    }

    public string GetAppUdateUrl() =>
        $"{GlobalConfig.Instance.CSURLV}updateCheck?{PhoneUpdateQuery.For(PQOSManager.getOSBridge().getSDKName())}";

    public void OnGetAppVersion(string url, string? error, string reply, object? userData)
    {
        if (!string.IsNullOrEmpty(error))
        {
            Record(PlayerFollowRecordSceneId.AppUpdateCheckFail, error);
            StartRoutine(CheckUpdateAppError());
            return;
        }
        // The reply must be decoded before it is parsed; with encrypted addresses switched on, the
        // raw text is not yet the JSON.
        if (GlobalConfig.Instance.IsUserEncryptUrl)
            reply = AES.DecodeReply(reply, Const.CS_URL_KEY, Const.CS_URL_KEY);
        var whole = JsonText.ParseObject(reply);
        // A reply without an "args" object is retried like a network error; it is recorded here
        // only if the JSON itself could be read.
        if (whole?["args"] is not JObject answer)
        {
            if (whole is not null)
                Record(PlayerFollowRecordSceneId.AppUpdateCheckFail, "Get update args error");
            StartRoutine(CheckUpdateAppError());
            return;
        }

        Record(PlayerFollowRecordSceneId.AppUpdateCheckEnd);
        // The type test comes before the cast and lets only an integer 1 pass; "1" or true as
        // isAPPStore rules the entry out.
        var offer = (answer["update_cfg"] as JArray)?.OfType<JObject>().FirstOrDefault(static entry =>
            (string?)entry["type"] == "app" && entry["isAPPStore"] is { Type: JTokenType.Integer } store && (int)store == 1);
        // Without an offer the version is empty and OfferApp starts the patch, so mustUpdate has
        // no effect then.
        OfferApp((string?)offer?["ver"] ?? "", (string?)offer?["url"] ?? "", mustUpdate: offer is null || (int?)offer["must"] == 1);
    }

    public IEnumerator CheckUpdateAppError()
    {
        yield return ShowRoutine(zr.TextHelper.InitSceneFailed, zr.TextHelper.BtnConfirm);
        StartCheckUpdateApp();
    }

    public void GotoDownloadApp(string app_url)
    {
        DebugTimeMark(2, "app update check");
        Application.Program.OpenAddress(app_url);
        Application.Quit();
    }

    /// <summary>Continues the start once the control server has registered the device.</summary>
    public void PostDeviceInitFinished(bool ret)
    {
        _patchUI?.show_wait_screen(false);
        if (ret)
        {
            StartRoutine(Init());
            return;
        }
        ShowCamera();
        StartRoutine(PostDeviceInitFinishedError());
    }

    public IEnumerator PostDeviceInitFinishedError()
    {
        yield return ShowRoutine(zr.TextHelper.InitSceneFailed, zr.TextHelper.BtnConfirm);
        _patchUI?.show_wait_screen(true);
        ControlServerLogHelper.Instance.PostDeviceInit(PostDeviceInitFinished);
    }

    public void ShowCamera() => SceneObject.Find("Canvas")?.Transform.Find("UICamera")?.SceneObject.SetActive(true);

    /// <summary>
    /// Compares for equality, not order: with 1.2 installed, an offer of 1.1 brings up the box too.
    /// A forced update has no cancel button.
    /// </summary>
    private void OfferApp(string version, string address, bool mustUpdate)
    {
        if (version.Length == 0 || version == PQOSManager.getOSBridge().getAppVersion())
            StartPatch();
        else if (mustUpdate)
            ShowMessageBox(zr.TextHelper.InitSceneNewVersion, zr.TextHelper.BtnDownload, () => GotoDownloadApp(address));
        else
            ShowMessageBox(
                zr.TextHelper.InitSceneNewVersion, zr.TextHelper.BtnDownload, zr.TextHelper.BtnCancel,
                () => GotoDownloadApp(address), StartPatch);
    }
}
