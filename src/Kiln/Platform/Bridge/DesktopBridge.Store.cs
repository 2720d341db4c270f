using Hearth;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json;
using zr;
using zr.ui;
using zr.ui.wui;
using static BridgeGuard;
using static zr.ui.wui.UINoticeWindow.EWindowType;

/// <remarks>The store: it asks the player, then posts the game's request to the address in the settings. No money is taken.</remarks>
public partial class DesktopBridge
{
    /// <summary>Result codes of the message "PayCallback".</summary>
    private const int Paid = 1, PayCancelled = -1, PayFailed = 0;

    private const float StoreWaitSeconds = 10;

    public override void pay(string payInfo) => Try(() =>
    {
        if (!PQOSManager.getPQOSManager().IsCanSDKPay(payInfo))
            return;
        if (KilnSettings.Current.Platform.StoreAddress.Length == 0 || JsonText.ParseObject(payInfo) is not { } request)
        {
            EndPayment(PayFailed, "no store, or no request");
            return;
        }

        // The game's wait screen would cover the question.
        UIManager.Instance.HideWaitScreen();
        var question = string.Format(zr.TextHelper.GetConstText("STORE_QUESTION"), zr.TextHelper.GetTranslateText(request.Text("productName")));
        var isAsked = UIWidgetHelp.Instance.ShowNoticeDlg(
            SH_OKBtn | SH_CancelBtn | SH_DisableClose, content: question,
            ok_callback: _ => PostOrder(payInfo), cancel_callback: _ => EndPayment(PayCancelled, "cancelled"));
        if (!isAsked)
            EndPayment(PayFailed, "the player could not be asked");
    });

    /// <summary>The order's number lets the store recognise an order that arrives twice.</summary>
    private static void PostOrder(string payInfo)
    {
        var login = GlobalConfig.Instance.LoginInfo;
        var form = new Dictionary<string, string>
        {
            ["order"] = Guid.NewGuid().ToString("N"),
            ["account"] = login.AccName,
            ["ticket"] = login.Ticket,
            ["request"] = payInfo,
        };
        UIManager.Instance.ShowWaitScreen(true, StoreWaitSeconds);
        HttpRequest.Instance?.POST(KilnSettings.Current.Platform.StoreAddress, form, (_, _, error, reply, _) =>
            EndPayment(JsonText.ParseObject(reply)?["result"]?.ToString() == "1" ? Paid : PayFailed, error ?? ""));
    }

    private static void EndPayment(int code, string msg) => Application.MainThread.Post(() =>
    {
        UIManager.Instance.HideWaitScreen();
        MainGame.CoreObject?.SendMessage(nameof(Heart.SystemMessageEx), JsonConvert.SerializeObject(new { action = "PayCallback", code, msg }));
    });
}
