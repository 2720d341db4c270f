using Kiln.Protocol;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>What the game hall passed at the launch, and how it identifies the game.</summary>
public static class QQGameConfig
{
    public const string PF = "qqgame";
    private const string FirstVersion = "1.0.0";

    public static string OpenID = "";

    /// <summary>Proves the player's identity; never logged.</summary>
    public static string OpenKey = "", PFKey = "";

    /// <summary>The end of the pipe's name.</summary>
    public static string PROCPARA = "";

    /// <summary>An id that only the hall's small client passes; empty otherwise.</summary>
    public static string ModelID = "";
    public static bool IsTencentMiniClient;

    /// <summary>The version the hall passed, and later the game's version without dots.</summary>
    public static string Version = FirstVersion;

    /// <summary>Membership of the hall, as the control server reports it.</summary>
    public static JObject? BlueDiamondInfo;

    static QQGameConfig() => Kiln.Singletons.Register(() =>
    {
        OpenID = OpenKey = PFKey = PROCPARA = ModelID = "";
        (IsTencentMiniClient, Version, BlueDiamondInfo) = (false, FirstVersion, null);
    });

    public static int AppID => Settings.AppId;

    public static string AppKey => Settings.AppKey;

    public static int GameID => Settings.GameId;

    internal static HallSettings Settings => KilnSettings.Current.Pc.Hall;
}

/// <summary>What the hall needs to know for a payment.</summary>
public static class QQGamePayConfig
{
    public const int MaxNum = 99;

    /// <summary>Name and description of what is sold.</summary>
    public const string GoodsMeta = "钻石*钻石描述";

    /// <summary>Commands to and from the hall for paying and for buying its membership.</summary>
    public const int CS_CLIENT_GAME_PAY_WEB = 80, CS_CLIENT_GAME_BUY_VIP_WEB = 81;
    public const int SC_CLIENT_GAME_PAY_WEB = 80, SC_CLIENT_GAME_BUY_VIP_WEB = 81;

    public static string GoodsUrl => QQGameConfig.Settings.GoodsPicture;

    public static string PayUrl => QQGameConfig.Settings.PayPage;

    public static int ZoneId => zr.Const.IsSandBox ? 1 : 0;
}
