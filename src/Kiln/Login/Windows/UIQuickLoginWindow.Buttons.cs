/*
 * Decides what each press leads to from the region, HasAccount, Config.IsEnterSDK and whether a
 * delay or the SDK's own work is in progress. Presses that need an account go to the SDK or to a
 * tip until there is one.
 */
namespace zr.ui.wui;

/// <remarks>The buttons and links that the player can press.</remarks>
public partial class UIQuickLoginWindow
{
    public void OnClickLoginButton()
    {
        // Only the region China requires consent first. The prompt replaces the login, so the
        // player has to press again after agreeing.
        if (Const.Region == RegionType.CHINA && !HasAgreed)
        {
            UIManager.Instance.ShowWindow("UIUserLoginPromptWindow");
            return;
        }

        if (_isDelaying || IsSDKWorking())
            return;

        // With an account the chosen game server is next. Without one, the SDK's login opens if
        // the SDK has been entered; otherwise the bridge is told to log out.
        if (HasAccount)
            LoginServer(_server);
        else if (!Config.IsEnterSDK)
            PQOSManager.getOSBridge().logout();
        else
            LoginSdk();
    }

    public void OnClickChooseServerButton()
    {
        // IsSDKWorking shows a tip as a side effect, so it is asked only where the SDK is in use.
        if (_isDelaying || (Config.IsEnterSDK && IsSDKWorking()))
            return;

        if (HasAccount || !Config.IsEnterSDK)
            UIManager.Instance.ShowWindow(ServerListWindow, 0);
        else
            AskForLogin();
    }

    public void OnClickUserButton()
    {
        if (!HasAccount)
            AskForLogin();
        else if (Const.Region == RegionType.KOREA)
            PQOSManager.getOSBridge().logout();
        else
            PQOSManager.getOSBridge().userCenter();
    }

    public void OnClickAgeTipsButton() => PolicyWindow.Show(PolicyWindow.AgeTips);

    public void onShowLoginNotice() => LoginNoticeUtil.ShowNormalNotice();

    public void OnClickUserProtocolToggle(bool isOn)
    {
        UserPlayerPrefs.Instance.SetInt(AGREE_PRIVATE_POLIVY, isOn ? 1 : 0);
        UserPlayerPrefs.Instance.Save();
    }

    /// <param name="arg">"policyType=" and a number.</param>
    public void OnClickUserProtocolHref(string arg)
    {
        if (!arg.Contains(PolicyLink))
            return;

        // "policyType=2" leaves "2", which is parsed to 2.
        var policy = DBTextResource.ParseUI(arg.Replace(PolicyLink, ""));
        // The bridge's own pages exist only for the agreement and the privacy policy; on that path
        // other numbers open nothing.
        if (!Config.IsEnterSDK || Config.PlatformName != GlobalConfig.PlatformTypeKey)
            PolicyWindow.Show(policy);
        else if (policy == PolicyWindow.Agreement)
            PQOSManager.getOSBridge().openKestrelUserAgreement();
        else if (policy == PolicyWindow.Privacy)
            PQOSManager.getOSBridge().openKestrelPrivacy();
    }

    /// <summary>Logs in with another SDK account.</summary>
    public void OnClickSDKAccountButton()
    {
        if (_isDelaying)
            return;
        if (!Config.IsEnterSDK)
        {
            GameDebug.LogError("UIQucikWindow must be in sdk");
            return;
        }

        if (IsSDKWorking())
            return;
        // The old account must be logged out before LoginSdk, and its selected server is cleared
        // so that it does not carry over to the next account.
        if (HasAccount)
        {
            PQOSManager.getOSBridge().setLoginMsg("");
            PQOSManager.getOSBridge().logout();
            SetSelectedServerInfo(null);
        }

        LoginSdk();
    }

    /// <summary>True, and shows a tip, while the SDK is busy.</summary>
    public bool IsSDKWorking()
    {
        var sdk = SDKControler.getSDKControler();
        if (!sdk.IsIniting() && !sdk.IsLogining())
            return false;

        GameDebug.Log(sdk.IsIniting() ? "sdk is initing ................." : "sdk is logining .................");
        UINotice.Tip(sdk.IsIniting() ? "CODE_TEXT_LOCALIZATION_101" : "CODE_TEXT_LOCALIZATION_102");
        return true;
    }

    private static void AskForLogin()
    {
        // In Korea the press passes without a tip.
        if (Const.Region != RegionType.KOREA)
            UINotice.Tip("PLEASE_LOGIN");
    }
}
