/*
 * Handles what the platform's SDK reports about login, phone binding, sharing, payment and the
 * player's real-name state. SystemMessage maps plain words to client events or to the notice and
 * logout helpers, while the two JSON entry points go through Parse and Number, which turn bad
 * input into null so that the caller can stop. The real-name data ends up in AntiaddictionManager,
 * from which the login message is later filled. A finished logout leads back to the login through
 * the game object.
 */
using Kiln;
using Newtonsoft.Json.Linq;
using zr.ui;

namespace zr;

/// <remarks>The platform's SDK sends named messages with one text to the object "Core".</remarks>
public partial class Heart
{
    /// <summary>
    /// A value of antiAddictionState, compared before the state is stored.
    /// </summary>
    private const int NoRealName = -1;

    public void SystemMessage(string param)
    {
        // The words are matched exactly, including case; an unknown one is ignored without a log
        // line.
        switch (param)
        {
            case "SDKInitFinish":
                Fire(ClientEvent.CE_SDK_INITED, null, "[PlatformMsg]SDKInitFinish]");
                break;
            case "SDKLoginSuccess":
                Fire(ClientEvent.CE_SDK_LOGINSUCC, null, "[PlatformMsg]SDKLoginSuccess]");
                break;
            case "NotifyToURL":
                OpenNotice();
                break;
            case "FinishedLogout":
                OnLoggedOut();
                break;
            case "BindVerifyCodeSendSuc":
                Fire(ClientEvent.CE_SDK_SEND_VERIFY_CODE_RET, true, "[SDK BindVerifyCodeSendSuc]");
                break;
            case "BindVerifyCodeSendFail":
                Fire(ClientEvent.CE_SDK_SEND_VERIFY_CODE_RET, false, "[SDK BindVerifyCodeSendFail]");
                break;
            case "BindPhoneNumSuc":
                Fire(ClientEvent.CE_SDK_BIND_PHONE_RET, true, "[SDK BindPhoneNumSuc]");
                break;
            case "BindPhoneNumFail":
                Fire(ClientEvent.CE_SDK_BIND_PHONE_RET, false, "[SDK BindPhoneNumFail]");
                break;
            // Ends in the same event and argument as BindPhoneNumSuc, so listeners cannot tell the
            // two apart; only the log differs.
            case "Binded":
                Fire(ClientEvent.CE_SDK_BIND_PHONE_RET, true, "[SDK Phone Number Binded]");
                break;
            case "DoFacebookShareSuccess":
                Fire(ClientEvent.CE_SDK_FACEBOOK_SHARE_SUCCESS, true, "[SDK DoFacebookShareSuccess]");
                break;
            case "DoFacebookShareFailed":
                Fire(ClientEvent.CE_SDK_FACEBOOK_SHARE_FAILED, true, "[SDK DoFacebookShareFailed]");
                break;
        }
    }

    /// <summary>Shows the player how a payment ended.</summary>
    public void SystemMessageEx(string param)
    {
        // Unreadable text has been logged by Parse; a different action is dropped silently.
        if (Parse(param, nameof(SystemMessageEx)) is not { } info || info.Text("action") != "PayCallback")
            return;

        if (Number(info["code"]) is not { } code)
        {
            GameDebug.LogError("SystemMessageEx: PayCallback has no code");
            return;
        }

        // A code of 1 gives PAY_NOTICE_SUCC and -1 gives PAY_NOTICE_CANCEL; anything else, such as
        // 0 or 7, counts as a failure.
        var notice = code switch
        {
            -1 => "PAY_NOTICE_CANCEL",
            1 => "PAY_NOTICE_SUCC",
            _ => "PAY_NOTICE_FAIL",
        };
        UINotice.Tip(notice);
    }

    /// <summary>Receives the player's real-name state; without a real name there is no game.</summary>
    public void OnGetPlayerAntiAddictionInfo(string param)
    {
        if (Parse(param, nameof(OnGetPlayerAntiAddictionInfo)) is not { } info)
            return;

        if (Number(info["antiAddictionState"]) is not { } state)
        {
            GameDebug.LogError("OnGetPlayerAntiAddictionInfo: there is no antiAddictionState");
            return;
        }

        var player = AntiaddictionManager.Instance;
        player.OnSdkData();
        // From now on SendEasyLogin adds the identity, white-list flag and online time to the
        // login message.
        player.HasAntiInfo = true;
        // Leaves before the state, age and identity are stored, so they keep their former values;
        // the box has no close button, and its OK logs the player out.
        if (state == NoRealName)
        {
            UIWidgetHelp.Instance.ShowNoticeDlg(
                EWindowType.WT_OK_DisableCloseBtn, TextHelper.GetConstText("NO_REAL_NAME_AUTH_NO_ACCESS_TO_GAME"),
                _ => PQOSManager.getOSBridge().logout(), null);
            return;
        }

        player.AntiAddictionState = state;
        // A missing or unreadable age leaves PlayerAge as it was.
        if (Number(info["playerAge"]) is { } age)
            player.PlayerAge = age;
        if (info["identityPlate"] is { } identity)
        {
            // A JSON null becomes an empty text here, which is stored and then logged.
            player.IdentifyId = identity.ToString();
            if (player.IdentifyId.Length == 0)
                GameDebug.LogError("SDK player identity is mull ");
        }

        if (info["extInfo"] is { } extra)
            player.ExtendInfo = extra.ToString();
    }

    private static void Fire(ClientEvent id, object? argument, string log)
    {
        GameDebug.Log(log);
        ClientEventMgr.FireWith(id, argument);
    }

    private static void OpenNotice()
    {
        GameDebug.Log("[PlatformMsg]NotifyToURL]");
        var bridge = PQOSManager.getOSBridge();
        // The pattern rejects both null and an empty address, so no blank page opens.
        if (bridge.getNotifyURL() is { Length: > 0 } url)
            bridge.openWebView(url);
    }

    private void OnLoggedOut()
    {
        GameDebug.Log("[FinishedLogout]");
        AntiaddictionManager.Instance.OnLoggedOut();
        ControlServerLogHelper.Instance.PostPlayerFollowRecord(PlayerFollowRecordSceneId.FinishedLogout, "", true);
        // Rebot also clears the login info and reports the logout to the SDK; the other branch
        // returns to the login with the account kept.
        if (Const.Region == RegionType.CHINA)
            _game.Rebot();
        else
            _game.RebotWithoutSdkLogout();
    }

    /// <summary>Null, with a log line, for anything but a JSON object.</summary>
    private static JObject? Parse(string param, string operation)
    {
        var json = JsonText.Parse(param);
        if (json is JObject info)
            return info;

        // Text that yields no JSON at all is "json is invalid"; valid JSON of another kind, such
        // as an array, is "param_info is invalid".
        GameDebug.LogError(operation + (json == null ? ": json is invalid" : ": param_info is invalid"));
        return null;
    }

    /// <summary>
    /// Going through text accepts both 1 and "1". A missing token, a fraction or a number beyond
    /// the int range gives null, not 0.
    /// </summary>
    private static int? Number(JToken? token) => int.TryParse(token?.ToString(), out var number) ? number : null;
}
