using Hearth;

namespace zr;

/// <remarks>Reports which role plays on which server.</remarks>
public partial class ControlServerLogHelper
{
    private const int RetryMilliseconds = 3000;
    private const int MostRetries = 11;

    private Utils.Timer? _roleInfoRetry;
    private int _roleInfoRetries;

    /// <summary>Reports the role. A report that fails is repeated several times.</summary>
    public void PostRoleInfo()
    {
        if (Login.ServerInfo is not { } server)
            return;

        Post("roleInfo", new()
        {
            ["account"] = Login.AccName,
            ["server_id"] = Text(server.ServerId),
            ["role_id"] = Login.RId,
            ["level"] = Login.Level,
            ["role_name"] = UrlText.Escape(Login.Name),
            ["icon_id"] = Login.Job,
            ["gender"] = Login.Gender,
            ["device_mark"] = Config.DeviceMark,
            ["provider"] = Config.SDKName,
            ["game_mark"] = Config.GameMark,
            ["roleInfo"] = "transfer_lv:" + Text(TransferHelper.GetTransferLevel()),
            ["imei"] = Bridge.getPhoneIMEI() is { Length: > 0 } imei ? imei : Login.RId,
            ["os"] = Config.PlatformName,
            ["job"] = Login.Job,
            ["mobile"] = Bridge.getPhoneModel(),
            ["net"] = Text(Bridge.getNetType()),
            ["xg_device_id"] = Config.XgDeviceId,
            ["app_id"] = Text(Config.AppId),
            ["ticket"] = UrlText.Escape(Login.Ticket),
            ["access_id"] = Bridge.getXgAccessId(),
            ["show_mark"] = Text(Config.ServerType),
        }, OnPostRoleInfoFinished);
    }

    public void PostRoleInfoWithDelay(float remainTime)
    {
        _roleInfoRetry = null;
        PostRoleInfo();
    }

    public void OnPostRoleInfoFinished(string url, Dictionary<string, string> data, string? error, string reply, object? userData)
    {
        if (ControlServerReply.Read(reply).Succeeded)
        {
            _roleInfoRetries = 0;
            return;
        }

        _roleInfoRetry?.Destroy();
        _roleInfoRetry = null;
        if (_roleInfoRetries == MostRetries)
        {
            _roleInfoRetries = 0;
            return;
        }

        _roleInfoRetries++;
        _roleInfoRetry = new Utils.Timer(RetryMilliseconds, false, RetryMilliseconds, PostRoleInfoWithDelay);
    }

    /// <summary>Reports which game server the player enters, right before connecting to it.</summary>
    public void PostAccountLoginLogS(int serverId, EServerState serverType) => Post("accountLoginLogS", new()
    {
        ["account"] = Login.AccName,
        ["server_id"] = Text(serverId),
        ["server_type"] = Text((int)serverType),
        ["show_marked"] = Text(Config.ServerType),
        ["provider"] = Config.SDKName,
        ["device_mark"] = Config.DeviceMark,
        ["os"] = Config.PlatformName,
        ["os_ver"] = Bridge.getOSVersion(),
        ["mobile"] = Bridge.getPhoneModel(),
        ["net"] = Text(Bridge.getNetType()),
        ["imei"] = Bridge.getPhoneIMEI(),
        ["mac"] = Bridge.getPhoneMAC(),
        ["imsi"] = Bridge.getPhoneIMSI(),
        ["game_mark"] = Config.GameMark,
        ["app_id"] = Text(Config.AppId),
    });
}
