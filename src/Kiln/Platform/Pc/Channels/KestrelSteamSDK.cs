using Kiln.Protocol;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>The settings file of the store's channel, which adds nothing to the common settings.</summary>
public class KestrelSteamConfig(string filePath, string key) : SDKConfig(filePath, key);

/// <summary>Identifies the game and the player to the store. Ticket and player would come from its library, which is not included.</summary>
public static class SteamConfig
{
    public static string ticket = "";

    static SteamConfig() => Kiln.Singletons.Register(() => ticket = "");

    public static uint AppID => KilnSettings.Current.Pc.StoreAppId;

    public static string AuthTicketString => "";

    public static string SteamIDString => "";
}

/// <summary>The channel of the store: its own program runs a purchase and reports the result.</summary>
public class KestrelSteamSDK : SDKInterface
{
    private const int Granted = 1;

    public override void Login(Action<JObject?> success, Action<string> fail) =>
        KestrelSDKCommon.Login(JsonConvert.SerializeObject(new { SteamConfig.ticket }), success, fail);

    public override void LoginRenewal(Action<JObject?> success, Action<string> fail) => Debug.Log("KestrelSteamSDK no need to login renewal!!!");

    public override void Pay(string payInfo) => KestrelSDKCommon.Pay(payInfo, "", null, null);

    public override void OpenBlueDiamond(string info) => Debug.Log("KestrelSteamSDK no blue diamond!!!");

    /// <summary>Reports a granted purchase. It always belongs to the last order, whatever the id.</summary>
    public override void PurchaseAuthorized(ulong orderID, int authorized)
    {
        if (authorized != Granted)
        {
            Debug.Log("Not authorized purchase!!!!");
            return;
        }

        Debug.Log("Authorized purchase.");
        KestrelSDKCommon.PayVerify("{}");
    }
}
