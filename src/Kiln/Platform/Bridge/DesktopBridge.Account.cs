using Hearth;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static BridgeGuard;

/// <remarks>The account: the player names it once, this machine remembers it, and after a logout the player is asked again.</remarks>
public partial class DesktopBridge
{
    private const string AccountKey = "Platform.Account";
    private const string LoggedOutKey = "Platform.LoggedOut";

    /// <summary>An empty object tells the game that there was no login.</summary>
    private const string CancelledLogin = "{}";

    private bool _isCancelled;

    private static string Account => Application.Preferences.GetText(AccountKey);

    private static bool IsLoggedOut => Account.Length == 0 || Application.Preferences.GetInt(LoggedOutKey) == 1;

    /// <summary>An SDK answers later, never inside the call.</summary>
    public override void initSDK() => SendToCoreLater("SDKInitFinish");

    public override void login() => Try(() =>
    {
        if (IsLoggedOut)
            AccountWindow.Ask(Account, LogIn);
        else
            LogIn(Account);
    });

    /// <summary>Adds the account's name to the message of the base class.</summary>
    public override string getLoginMsg()
    {
        if (_isCancelled)
            return CancelledLogin;

        var message = JObject.Parse(base.getLoginMsg());
        message["account"] = Account;
        return message.ToString(Formatting.None);
    }

    public override void logout()
    {
        Remember(Account, isLoggedOut: true);
        SendToCoreLater("FinishedLogout");
    }

    /// <summary>A new name logs the old one out.</summary>
    public override void userCenter() => Try(() => AccountWindow.Ask(Account, name =>
    {
        if (name == null || name == Account)
            return;
        Remember(name, isLoggedOut: false);
        SendToCoreLater("FinishedLogout");
    }));

    /// <summary>There is no publisher, so the game shows its own texts.</summary>
    public override void openKestrelUserAgreement() => PolicyWindow.Show(PolicyWindow.Agreement);

    public override void openKestrelPrivacy() => PolicyWindow.Show(PolicyWindow.Privacy);

    private static void Remember(string account, bool isLoggedOut)
    {
        Application.Preferences.SetText(AccountKey, account);
        Application.Preferences.SetInt(LoggedOutKey, isLoggedOut ? 1 : 0);
        Application.Preferences.Save();
    }

    private static void SendToCoreLater(string message) => Application.MainThread.Post(() => PlatformMessage.Send(message));

    private void LogIn(string? account)
    {
        _isCancelled = account == null;
        if (account != null)
            Remember(account, isLoggedOut: false);
        SendToCoreLater("SDKLoginSuccess");
    }
}
