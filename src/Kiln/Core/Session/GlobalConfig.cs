using System.Globalization;
using Kiln.Protocol;

namespace zr;

/// <summary>Configuration of the session: databases, platform, addresses and channel values.</summary>
/// <remarks>Most values come from the platform bridge, and are read when this class is first used.</remarks>
public partial class GlobalConfig : Singleton<GlobalConfig>
{
    public const string PlatformTypeKey = "android";
    public const string ServerTypeKey = "official_id";
    private const int DefaultServerType = 3;
    private const int NoSdkActionsServerType = 5;

    /// <summary>What a developer types into the account window. The client itself does not use it.</summary>
    public static string DebugHostURL = "";
    public static string DebugGameMark = "";
    public static int DebugServerType;

    private readonly IBridge _bridge = PQOSManager.getOSBridge();

    public GlobalConfig()
    {
        ResetHostURL();
        SDKName = _bridge.getSDKName();
        AppDocPath = _bridge.getGameDocPath();
        AppResPath = _bridge.getGameResPath();
        DeviceMark = _bridge.getPQMachineId();
        StartTimeStamp = _bridge.getStartTimeStamp();
        IsEnterSDK = _bridge.isBridgeEnable();
        ReadChannel();
    }

    /// <summary>The database that holds nearly all tables.</summary>
    public static string DBFile => "data";

    public static string GoodsNameDBFile => "goods_name";

    public static string MainPanel =>
        Const.PCReleaseChannel == PCReleaseChannelType.NotPCRelease ? "UIMainmapWindow" : "UIPCMainmapWindow";

    public static string MercenaryMainPanel => "UIMercenaryCopyWindow";

    /// <summary>Control server of the region; empty if it has none.</summary>
    public static string HostURL =>
        KilnSettings.Current.ControlServer.Hosts.GetValueOrDefault(Const.Region.ToString(), "");

    public string CSURLV { get; private set; } = "";

    public string CSURLVP { get; private set; } = "";

    public string GameMark => "106";

    public string AppStoreGID => "1";

    public string PlatformName => PlatformTypeKey;

    public bool IsEnterSDK { get; }

    /// <summary>Some requests about servers are encrypted.</summary>
    public bool IsUserEncryptUrl => KilnSettings.Current.ControlServer.EncipherUrls;

    public bool IsPostBrightlineAction => true;

    public string SDKName { get; }

    public string AppDocPath { get; }

    public string AppResPath { get; }

    public int AppId { get; private set; }

    public string Channel { get; private set; } = "";

    public string SubChannel { get; private set; } = "";

    public long StartTimeStamp { get; set; }

    public string DeviceMark { get; set; }

    public bool IsDebugMode { get; set; }

    public int BindMobileState { get; set; } = -1;

    /// <summary>The device's token for push messages; empty until the platform sends it.</summary>
    public string XgDeviceId { get; set; } = "";

    /// <summary>Resumes the session after a lost connection or a change of role; never logged.</summary>
    public byte[]? Token { get; set; }

    public LoginInfoStruct LoginInfo { get; } = new();

    public string LoginNoticeUrl =>
        $"{CSURLV}getNoticeData?game_mark={GameMark}&account=23339&type=&platform={PlatformTypeKey}" +
        $"&provider={SDKName}&sub_chn={SubChannel}&app_id={AppId}&show_mark={ServerType}";

    public int ServerType
    {
        get
        {
            if (DBManager.Instance.GetDB<DBServerType>() is not { } types)
            {
                GameDebug.LogError("db_server_type is null.");
                return DefaultServerType;
            }

            var type = TypeFromMark(types, _bridge.getServiceMark());
            return type == 0 ? DefaultServerType : type;
        }
    }

    public bool IsDisableDoAction2SDK =>
        DBManager.Instance.GetDB<DBServerType>() is { } types
        && types.GetServerType(_bridge.getSDKName(), ServerTypeKey) == NoSdkActionsServerType;

    public void ResetHostURL()
    {
        CSURLV = HostURL + "v1/";
        CSURLVP = HostURL + "v1/vp/";
    }

    public void ResetLoginInfo() => LoginInfo.Clear();

    private int TypeFromMark(DBServerType types, string mark)
    {
        if (mark.Length > 0)
            return int.TryParse(mark, CultureInfo.InvariantCulture, out var number) ? number : 0;

        var type = types.GetServerType(_bridge.getSDKName(), ServerTypeKey);
        return type != 0 ? type : types.GetServerType(PlatformTypeKey, ServerTypeKey);
    }

    /// <summary>The SDK name is "name_appid_channel"; values from the bridge itself take precedence.</summary>
    private void ReadChannel()
    {
        var parts = SDKName.Split('_');
        if (parts.Length > 2)
        {
            AppId = int.TryParse(parts[1], CultureInfo.InvariantCulture, out var id) ? id : 0;
            Channel = parts[2];
        }

        if (_bridge.getAppID() is > 0 and var appId)
            AppId = appId;
        if (_bridge.getCurrChannel() is { Length: > 0 } channel)
            Channel = channel;
        if (_bridge.getSubChannel() is { Length: > 0 } subChannel)
            SubChannel = subChannel;
    }
}
