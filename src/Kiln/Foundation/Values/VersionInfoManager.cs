namespace zr;

/// <summary>Version texts of the game and its resources.</summary>
public class VersionInfoManager : Singleton<VersionInfoManager>
{
    private string _gameVersion = "";

    public string LocalVersion { get; set; } = "0.0.0";
    public string RemoteVersion { get; set; } = "0.0.0";

    /// <summary>Local version by kind of resource.</summary>
    public Dictionary<int, int> LocalVersionInfo { get; } = [];

    /// <summary>Also passed to the game hall, without dots, and to the crash reporter.</summary>
    public string GameVersion
    {
        get => _gameVersion;
        set
        {
            _gameVersion = value;
            if (Const.PCReleaseChannel == PCReleaseChannelType.QQGame)
                Corvid.QQGameConfig.Version = value.Replace(".", "");
            MainGame.SetCrashReportSdkVersion(value);
        }
    }
}
