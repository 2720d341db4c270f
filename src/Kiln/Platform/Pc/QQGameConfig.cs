using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>Launch data of the game hall.</summary>
public static partial class QQGameConfig
{
    /// <summary>The game's version without dots.</summary>
    public static string Version = "";
    public static string OpenID = "", OpenKey = "";

    /// <summary>Membership of the hall, as the control server tells it.</summary>
    public static JObject? BlueDiamondInfo;
}
