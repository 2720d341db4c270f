using System.Numerics;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr.ui.wui;

namespace Corvid;

/// <summary>The settings file of the launcher's channel, which adds nothing to the common settings.</summary>
public class KestrelNimboSDKConfig(string filePath, string key) : SDKConfig(filePath, key);

/// <summary>The channel of the launcher: it logs its players in itself, and they pay on its page.</summary>
public class KestrelNimboSDK : SDKInterface
{
    private static readonly Vector2 _pageSize = new(680, 460);

    public override void Pay(string payInfo)
    {
        if (PayRequest.Read(payInfo, nameof(KestrelNimboSDK)) is not { } request)
            return;

        var server = "s" + (request["sID"] is { Length: > 0 } id ? id : request["serverID"]);
        var extInfo = JsonConvert.SerializeObject(
            new { server_code = server, money = request.Price, ext = new { product_id = request["productID"] } });
        KestrelSDKCommon.Pay(payInfo, extInfo, order => OpenPayPage(request, server, order), null);
    }

    /// <summary>The page wants its values unescaped.</summary>
    private static void OpenPayPage(PayRequest request, string server, JObject order)
    {
        if (JsonText.ParseObject(order.Text("extInfo")) is not { } signed)
            return;

        var address = $"{_NimboConfig.PayHost}?gkey={_NimboConfig.GameCode}&server_id={server}&uid={_NimboConfig.UId}&money={request.Price}"
            + $"&product_name={request.Unescaped("productName")}&ext={signed.Text("ext")}&callback_info={_NimboConfig.callback_info}"
            + $"&sign={signed.Text("sign")}";
        Debug.Log("KestrelNimboSDK.Pay payWebUrl:" + NetTools.WithoutQuery(address));
        UIManager.Instance.ShowWindow("UIWebBrowserWindow", address, Vector3.Zero, _pageSize, null, true);
    }
}
