using Net;

namespace zr;

/// <summary>What is known of the player's age and playing time.</summary>
public partial class AntiaddictionManager : Singleton<AntiaddictionManager>
{
    public bool HasAntiInfo { get; set; }

    public int AntiAddictionState { get; set; }

    public int PlayerAge { get; set; }

    public string IdentifyId { get; set; } = "";

    public string ExtendInfo { get; set; } = "";

    /// <summary>True when it has taken the error over.</summary>
    public bool HandleAntiAddErrorCode(S2CSysError error) => false;

    public string GetPlayerIdentify() => IdentifyId;

    public int GetIsPlayerInWhiteList() => 0;

    public int GetPlayerOnlineTime() => 0;

    public uint IsAntiPlayer => 0;
}
