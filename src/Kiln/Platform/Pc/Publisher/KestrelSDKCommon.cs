/*
 * Sends logins, login renewals, orders and order checks to the publisher's HTTP service and turns
 * the replies into callbacks. A call takes the current SDKConfig from SDKManager, builds a query
 * and a body, and goes through Post, or straight to PostSigned, which signs the request and starts
 * it as a coroutine. SDKManager.Init must therefore have run first. Login stores the user id and
 * token that later queries carry, and Pay stores the order id that PayVerify reports, so the calls
 * depend on that order.
 */
using System.Globalization;
using Kiln;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using zr;

namespace Corvid;

/// <summary>The client of the publisher's service for accounts and orders, which the channels share.</summary>
public static class KestrelSDKCommon
{
    private const int Succeeded = 1;
    /// <summary>
    /// Orders carry money in hundredths, so a price of 6 is sent as "600".
    /// </summary>
    private const int CentsPerUnit = 100;

    /// <param name="IsOfService">The service refused, and the text is its reason. Otherwise there was no proper reply.</param>
    private sealed record Failure(string Text, bool IsOfService);

    /// <summary>
    /// Null until SDKManager.Init has run; the "!" only quiets the compiler, and the first use of a
    /// member would then throw.
    /// </summary>
    private static SDKConfig Config => SDKManager.Instance.GetConfig()!;

    /// <param name="extInfo">What the channel knows about the player, as JSON.</param>
    /// <param name="success">Gets the account's data, if the reply had any.</param>
    /// <param name="fail">Gets the service's reason; empty if it gave none.</param>
    public static void Login(string extInfo, Action<JObject?> success, Action<string> fail)
    {
        // Held in a local so that the reply is written to the same object that the request was
        // built from, even if SDKManager gets another config meanwhile.
        var config = Config;
        // The query names only the channel, because the token and user id come with this reply.
        Post("Login", config, "user/v3/login", Channel(config), LoginBody(config, extInfo), OnFailed, account =>
        {
            // Stored before the callback runs, so the callback can already send requests as this
            // user. A reply without data leaves the earlier account in place and still counts as a
            // success.
            if (account is not null)
                (config.UserId, config.ChannelUserId, config.Token) = (account.Long("userId"), account.Text("channelUserId"), account.Text("token"));
            success(account);
        });

        // Only a refusal by the service has a reason to pass on; a transport error or an
        // unreadable reply becomes an empty text. LoginState, in contrast, passes on the text in
        // both cases.
        void OnFailed(Failure failure) => fail(failure.IsOfService ? failure.Text : "");
    }

    /// <summary>Keeps the login alive.</summary>
    public static void LoginState(string extInfo, Action<JObject?> success, Action<string> fail)
    {
        var config = Config;
        var (query, body) = (ChannelAndUser(config), LoginBody(config, extInfo));
        Post("LoginRenewal", config, "user/v3/login/state", query, body, failure => fail(failure.Text), account =>
        {
            // A renewal refreshes only the channel's user id; the token and the numeric user id
            // stay as Login stored them.
            if (account is not null)
                config.ChannelUserId = account.Text("channelUserId");
            success(account);
            // Fired after the callback, and also when the reply had no data, but not after a
            // failure.
            ClientEventMgr.Fire(ClientEvent.CE_PC_LOGINRENEWAL);
        });
    }

    /// <summary>Makes an order; the channel handles the payment.</summary>
    public static void Pay(string payInfo, string extInfo, Action<JObject>? success, Action? fail)
    {
        if (PayRequest.Read(payInfo, nameof(KestrelSDKCommon)) is not { } request)
            return;
        // "6" and "6.00" both pass as 6, while "6.5", "-6" or a missing price stop here, before
        // anything is sent.
        if (request.Price is not { } price)
        {
            Debug.LogError("KestrelSDKCommon.Pay failed, the price is not a whole number:" + request["price"]);
            fail?.Invoke();
            return;
        }

        var config = Config;
        Post("Pay", config, "pay/v3/order", ChannelAndUser(config), OrderBody(config, request, price, extInfo), _ => fail?.Invoke(), order =>
        {
            if (order is null)
                return;
            // PayVerify reads this later. Only one id is kept, so a newer order replaces it.
            config.OrderID = order.Text("orderId");
            success?.Invoke(order);
        });
    }

    /// <summary>Reports that a store has granted the last order.</summary>
    public static void PayVerify(string jsonExt)
    {
        Debug.Log("KestrelSDKCommon.PayVerify");
        var config = Config;
        var body = new { orderID = config.OrderID, channelOrderID = "", environment = config.VerifyEnvironment, jsonExt };
        PostSigned(config, "pay/v3/verify", ChannelAndUser(config), body, (error, _) =>
        {
            if (error is not null)
                Debug.LogError("KestrelSDKCommon.Pay authorized failed, error:" + error);
        });
    }

    /// <summary>Passes the player's real-name state to the game; identity and age are included only in the states 1 and -1.</summary>
    public static void HandleAntiAddictionInfo(int antiAddictionState, string identity, int age)
    {
        var info = new JObject { ["antiAddictionState"] = antiAddictionState };
        Debug.Log("KestrelSDKCommon.HandleAntiAddictionInfo antiAddictionState:" + antiAddictionState);
        if (antiAddictionState is 1 or -1)
            (info["identityPlate"], info["playerAge"]) = (identity, age);
        // The name of the message is taken with nameof, so it follows a rename of the method in
        // Heart.
        PlatformMessage.Send(info.ToString(Formatting.None), nameof(Heart.OnGetPlayerAntiAddictionInfo));
    }

    /// <summary>
    /// Builds a new dictionary at each call, which matters because PostSigned adds the signature to
    /// the one it is given. The order of the entries here is their order in the URL.
    /// </summary>
    private static OrderedDictionary<string, string?> Channel(SDKConfig config) => new()
    {
        ["gcid"] = config.Gcid,
        ["subChannel"] = config.SubChannel,
        ["extChannel"] = config.ExtChannel,
        ["pt"] = config.Pt,
        ["v"] = config.Version,
    };

    private static OrderedDictionary<string, string?> ChannelAndUser(SDKConfig config) => new(Channel(config))
    {
        ["token"] = config.Token,
        ["userId"] = config.UserId.ToString(CultureInfo.InvariantCulture),
    };

    private static object LoginBody(SDKConfig config, string extInfo) =>
        new { extInfo, did = DeviceInfoUtil.GetDid(), platform = config.Platform, os = config.OS, pkg = config.Pkg };

    /// <summary>
    /// The extension is serialised on its own first, so it travels as a JSON text inside the JSON
    /// body. The price is at most int.MaxValue, so its product with 100 is at most 214748364700 and
    /// fits a long.
    /// </summary>
    private static object OrderBody(SDKConfig config, PayRequest request, long price, string extInfo) => new
    {
        extInfo,
        gameExtension = JsonConvert.SerializeObject(
            new { provider = config.Gcid, os = "win", game_mark = GlobalConfig.Instance.GameMark, product_type = request.ProductType }),
        money = (price * CentsPerUnit).ToString(CultureInfo.InvariantCulture),
        serverId = request["serverID"],
        serverName = request.Unescaped("serverName"),
        roleId = request["roleId"],
        roleName = request.Unescaped("roleName"),
        roleLevel = request["roleLevel"],
        productId = request["productID"],
        productName = request.Unescaped("productName"),
        productDesc = request.Unescaped("productDesc"),
        currency = request["currency"],
        did = DeviceInfoUtil.GetDid(),
        platform = config.Platform,
        os = config.OS,
        pkg = config.Pkg,
    };

    /// <summary>Calls one of the two callbacks, never both.</summary>
    private static void Post(
        string operation, SDKConfig config, string path, OrderedDictionary<string, string?> query,
        object body, Action<Failure> fail, Action<JObject?> success) =>
        PostSigned(config, path, query, body, (error, text) =>
        {
            // An error from the transport is checked first and keeps its own text; the text about
            // JSON is used only if there was none.
            if (error is not null || JsonText.ParseObject(text) is not { } reply)
            {
                error ??= "the reply is not a JSON object";
                Debug.LogError($"KestrelSDKCommon.{operation} failed, error:{error}");
                fail(new Failure(error, IsOfService: false));
            }
            else if (reply.Int("state") != Succeeded)
            {
                Debug.LogError($"KestrelSDKCommon.{operation} failed, msg:{reply.Text("msg")}");
                fail(new Failure(reply.Text("msg"), IsOfService: true));
            }
            else
            {
                Debug.Log($"KestrelSDKCommon.{operation} success");
                // Data that is missing or not an object arrives as null, so each success callback
                // has to allow for that.
                success(reply["data"] as JObject);
            }
        });

    /// <summary>The query is signed in sorted order but sent in its own; the service wants the values unescaped.</summary>
    private static void PostSigned(
        SDKConfig config, string path, OrderedDictionary<string, string?> query, object body, Action<string?, string> answered)
    {
        // Serialised once, because the signature must cover exactly the text that is posted.
        var json = JsonConvert.SerializeObject(body);
        var sorted = SignHelper.GenerateSortedParamString(query, "=", "&", null, emptyExcluded: false, zeroExcluded: false);
        // The digest covers the sorted pairs, the body directly after them, then "&" and the app
        // key. The signature is added only after sorting, so it does not cover itself, and it
        // comes last in the URL.
        query["sign"] = CommonTools.GetMD5($"{sorted}{json}&{config.AppKey}");
        var url = $"{config.Host}{path}?{string.Join('&', query.Select(pair => $"{pair.Key}={pair.Value}"))}";
        // If SDKManager has no living runner, the routine is not started and no callback follows.
        SDKManager.Instance.StartCoroutine(NetTools.PostCoroutine(url, json, (_, _, error, reply, _) => answered(error, reply), null));
    }
}
