/*
 * Logs in with the values the hall passed at launch, and takes payments in two steps. Pay first
 * places an order through KestrelSDKCommon; OnOrdered then reads the token address from the reply
 * and opens the hall's dialog with it. The account values are static fields of QQGameConfig and
 * must be filled before a login or payment. Both dialogs go through OpenDialog, which chooses how
 * to reach the hall.
 */
using Hearth;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr;
using zr.ui;
using static Corvid.QQGameConfig;

namespace Corvid;

/// <summary>The settings file of the game hall's channel, which adds nothing to the common settings.</summary>
public class KestrelQQGameSDKConfig(string filePath, string key) : SDKConfig(filePath, key);

/// <summary>The channel of the game hall: the hall's account logs in, and the hall's dialog takes the money.</summary>
public class KestrelQQGameSDK : SDKInterface
{
    private const string HallScheme = "qqgameprotocol";
    /// <summary>
    /// Url comes last because OpenDialog appends the page's address directly to this text.
    /// </summary>
    private const string DialogAddress = HallScheme + ":///openembedwebdialog Caption=支付 Width=800 Height=680 New=1 Url=";

    /// <summary>What one unit of money is worth in the hall's points, and in the game's goods.</summary>
    private const int PointsPerUnit = 10, GoodsPerUnit = 100;

    public KestrelQQGameSDK() => Application.Program.OwnSchemes.Add(HallScheme);

    /// <summary>
    /// Built anew at each use, so a renewal sends the keys as they are at that moment.
    /// </summary>
    private static string Account => JsonConvert.SerializeObject(new { openid = OpenID, openkey = OpenKey, pf = PF });

    public override void Login(Action<JObject?> success, Action<string> fail) => KestrelSDKCommon.Login(Account, success, fail);

    public override void LoginRenewal(Action<JObject?> success, Action<string> fail) => KestrelSDKCommon.LoginState(Account, success, fail);

    public override void Pay(string payInfo)
    {
        if (PayRequest.Read(payInfo, nameof(KestrelQQGameSDK)) is not { } request)
            return;

        // A price of 6 gives 60 points: payitem ends in "*60*1", amt is "60", and goodsmeta starts
        // with 600, the amount of goods. Both payitem and amt use this one value, so they cannot
        // disagree.
        var points = request.Price * PointsPerUnit;
        var extInfo = JsonConvert.SerializeObject(new
        {
            pf = PF,
            pfkey = PFKey,
            openkey = OpenKey,
            payitem = $"{request["productID"]}*{points}*1",
            amt = $"{points}",
            goodsmeta = $"{request.Price * GoodsPerUnit}{QQGamePayConfig.GoodsMeta}",
            goodsurl = QQGamePayConfig.GoodsUrl,
            zoneid = QQGamePayConfig.ZoneId,
            gameMark = GlobalConfig.Instance.GameMark,
        });
        KestrelSDKCommon.Pay(payInfo, extInfo, OnOrdered, OnOrderFailed);
    }

    /// <summary>
    /// No order comes first: the account's keys and the action are all that this dialog is given.
    /// </summary>
    public override void OpenBlueDiamond(string info) =>
        OpenDialog(QQGamePayConfig.CS_CLIENT_GAME_BUY_VIP_WEB, new { action = "openVip", appid = AppID, openid = OpenID, openkey = OpenKey });

    private static void OnOrdered(JObject order)
    {
        // The order's extInfo is itself the text of a JSON object. If it cannot be read, no dialog
        // opens.
        if (JsonText.ParseObject(order.Text("extInfo")) is not { } token)
            return;
        OpenDialog(QQGamePayConfig.CS_CLIENT_GAME_PAY_WEB, new
        {
            goodstokenurl = token.Text("url_params"),
            action = "buy",
            appid = AppID,
            openid = OpenID,
            openkey = OpenKey,
            sandbox = Const.IsSandBox ? "1" : "0",
        });
    }

    /// <summary>Usually the hall's keys have expired, and only a new launch brings new ones.</summary>
    private static void OnOrderFailed() => UIWidgetHelp.Instance.ShowNoticeDlg(
        EWindowType.WT_OK_DisableCloseBtn, zr.TextHelper.GetConstText("QQGAME_EXCEPTION_TIPS"), _ => PcEdition.ForceQuit(), null);

    private static void OnNotOpened() => UIWidgetHelp.Instance.ShowNoticeDlg(zr.TextHelper.GetConstText("PAY_PAGE_NOT_OPENED"));

    private static void OpenDialog(int command, object parameters)
    {
        // Escaped because the JSON becomes the value of one query parameter, where its quotes or
        // an "&" would break the address. The command matters only to the small client; on the
        // other path, the page and the action within the JSON say what is wanted, and OnNotOpened
        // tells the player of a failure.
        var text = UrlText.Escape(JsonConvert.SerializeObject(parameters));
        if (IsTencentMiniClient)
            QQGameManager.Instance.SendMsg(text, command);
        else
            Application.Program.OpenAddress($"{DialogAddress}{QQGamePayConfig.PayUrl}?param={text}", OnNotOpened);
    }
}
