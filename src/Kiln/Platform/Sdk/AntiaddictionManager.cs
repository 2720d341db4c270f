using System.Globalization;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;
using zr.ui.wui;

namespace zr;

/// <summary>Reports minors to the control server, and keeps its answer: how long they have played and how much they have paid.</summary>
/// <remarks>The publisher's SDK says who is a minor; the game server enforces the limits.</remarks>
public partial class AntiaddictionManager : Singleton<AntiaddictionManager>
{
    private const int NoRealName = -1;
    private const int Limited = 1;
    private const int Adult = 18;

    /// <summary>What the control server knows about the player.</summary>
    private JObject _played = [];

    /// <summary>The account that has logged out, until the next one logs in or the SDK sends new data.</summary>
    private string? _formerAccount;

    public AntiaddictionManager()
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_ON_SDK_LOGIN_SUCCESS, _ => OnLoggedIn());
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CHARGEINFO_UPDATE, _ => PostAntiAddictionInfo(true));
    }

    /// <summary>Whether the SDK has sent the player's data.</summary>
    public bool HasAntiInfo { get; set; }

    /// <summary>1 exempts the account from all limits.</summary>
    public int IsWhiteList { get; set; }

    /// <summary>-1 without a real name, 1 for a player with limits, any other value for a player without.</summary>
    public int AntiAddictionState { get; set; } = NoRealName;

    public int PlayerAge { get; set; }

    /// <summary>Number of the player's identity card; never logged.</summary>
    public string IdentifyId { get; set; } = "";

    public string ExtendInfo { get; set; } = "";

    /// <summary>0 for a player without limits, 1 with limits, 2 without a real name.</summary>
    public uint IsAntiPlayer => AntiAddictionState switch
    {
        NoRealName => 2,
        Limited when IsWhiteList != 1 => 1,
        _ => 0,
    };

    /// <param name="isVerfyIdentifyId">If true, nothing is sent while the player's identity is unknown.</param>
    public void PostAntiAddictionInfo(bool isVerfyIdentifyId)
    {
        if (!HasAntiInfo || PlayerAge >= Adult || AntiAddictionState == NoRealName || (isVerfyIdentifyId && IdentifyId.Length == 0))
            return;

        var form = new Dictionary<string, string>
        {
            ["game_mark"] = GlobalConfig.Instance.GameMark,
            ["account"] = Game.Instance.Account,
            ["age"] = PlayerAge.ToString(CultureInfo.InvariantCulture),
            ["verify_status"] = "1",
            ["identity"] = IdentifyId,
        };
        var query = string.Join('&', form.Select(field => $"{field.Key}={field.Value}"));
        form["sign"] = SignHelper.sign(query, KilnSettings.Current.ControlServer.SignKey, null);
        HttpRequest.Instance?.POST(GlobalConfig.Instance.CSURLV + "indulge/info", form, OnGetAniAdditionInfo);
    }

    /// <remarks>This reply has an envelope of its own, in which code 0 is a failure.</remarks>
    public void OnGetAniAdditionInfo(string url, Dictionary<string, string> data, string? error, string reply, object? userData)
    {
        if (!string.IsNullOrEmpty(error))
        {
            UIManager.Instance.HideWaitScreen();
            GameDebug.LogError("Get anti addiction info failure : " + error);
            return;
        }

        if (JsonText.ParseObject(reply) is not { } answer || !answer.ContainsKey("code"))
            return;
        if (answer.Int("code") == 0)
        {
            GameDebug.LogError("Get anti addiction info failure, please check report params ！！！");
            return;
        }

        if (answer.ContainsKey("white_flag"))
            IsWhiteList = answer.Int("white_flag");
        _played = answer["data"] as JObject ?? [];
    }

    public string GetPlayerIdentify()
    {
        if (_played.ContainsKey("identity"))
            return _played.Text("identity");
        if (IdentifyId.Length > 0)
            GameDebug.Log("playe form SDK not match with backstage ！！ sdk identity ");
        return IdentifyId;
    }

    public int GetIsPlayerInWhiteList() => IsWhiteList;

    public int GetPlayerOnlineTime() => _played.Int("online_time");

    public int GetPlayerHasChargeMoneny() => _played.Int("total_money");

    public int GetPlayerAge() => PlayerAge;

    public bool GetIsVerified() => AntiAddictionState != NoRealName;

    internal void OnLoggedOut() => _formerAccount = Game.Instance.Account;

    /// <summary>Call before storing what the SDK sends: after a logout, it may be about another player.</summary>
    internal void OnSdkData()
    {
        if (_formerAccount != null)
            Forget();
    }

    /// <summary>The SDK may send a player's data only once, so they also hold after a logout if the same account returns.</summary>
    private void OnLoggedIn()
    {
        if (_formerAccount != null && _formerAccount != Game.Instance.Account)
            Forget();
        _formerAccount = null;
        PostAntiAddictionInfo(true);
    }

    private void Forget()
    {
        _formerAccount = null;
        _played = [];
        HasAntiInfo = false;
        IsWhiteList = PlayerAge = 0;
        AntiAddictionState = NoRealName;
        IdentifyId = ExtendInfo = "";
    }
}
