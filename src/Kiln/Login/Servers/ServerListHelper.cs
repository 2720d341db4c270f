using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;
using Utils;
using zr.ui;

namespace zr;

/// <summary>Asks the control server for the game servers, and whether one of them lets the player in.</summary>
/// <remarks>Lists are null if the request failed.</remarks>
[ScriptVisible]
public partial class ServerListHelper : Singleton<ServerListHelper>
{
    /// <summary>Rises when callbacks are dropped, so that older replies are ignored.</summary>
    private int _round;

    public delegate void GetServerDataFinishedDelegate(List<RegionInfo>? regionList, List<ServerInfo>? serverList, int lastLoginServerId);
    public delegate void GetLastLoginServerInfoFinishedDelegate(ServerInfo? serverInfo);
    public delegate void GetAllRegionFinishedDelegate(List<RegionInfo>? regionList);
    public delegate void GetLatelyLoginServerListFinishedDelegate(List<ServerInfo>? serverList);
    public delegate void GetAllRecommServerFinishedDelegate(
        List<ServerInfo>? recomServerList, List<ServerInfo>? willOpenServerList, List<ServerInfo>? loginServerList);
    public delegate void GetServerListFinishedDelegate(List<ServerInfo>? serverList);
    public delegate void GetServerStateFinishedDelegate(ServerInfo? serverInfo, bool canEnter);

    private static GlobalConfig Config => GlobalConfig.Instance;

    private static IBridge Bridge => PQOSManager.getOSBridge();

    private static string Account => Config.LoginInfo.AccName;

    /// <summary>The parameters about the player and the device that some requests share.</summary>
    private static string Identity =>
        $"show_marked={Config.ServerType}&account={Account}&game_mark={Config.GameMark}&device_mark={Config.DeviceMark}" +
        $"&did={Bridge.getSDKDeviceID()}&app_id={Config.AppId}&ticket={UrlText.Escape(Config.LoginInfo.Ticket)}";

    /// <summary>Requests regions, servers and the last used server at once.</summary>
    public void GetServerData(GetServerDataFinishedDelegate? cb) => Get(
        $"getServerData?account={Account}&show_marked={Config.ServerType}&game_mark={Config.GameMark}" +
        $"&imei={Bridge.getPhoneIMEI()}&device_mark={Config.DeviceMark}&app_id={Config.AppId}",
        answer =>
        {
            var args = answer.Args as JObject;
            if (answer.Succeeded)
                cb?.Invoke(ParseRegionList(args?["region_list"]), ParseServerList(args?["server_list"]),
                    (args?["last_login"] as JObject)?.Int("server_id") ?? 0);
            else
                cb?.Invoke(null, null, 0);
        });

    public void GetLastLoginServerInfo(GetLastLoginServerInfoFinishedDelegate? cb) =>
        Get("getLastLoginServerInfo?" + Identity,
            answer => cb?.Invoke(answer.Succeeded ? ParseServerInfo(answer.Args) : null), Config.IsUserEncryptUrl);

    public void GetAllRegion(GetAllRegionFinishedDelegate? cb) =>
        Get("getAllRegion?" + Identity, answer => cb?.Invoke(answer.Succeeded ? ParseRegionList(answer.Args) : null));

    /// <summary>Requests the servers on which the account has played.</summary>
    public void GetLatelyLoginServerInfo(GetLatelyLoginServerListFinishedDelegate? cb) => Get(
        $"GetLatelyLoginServerInfo?show_marked={Config.ServerType}&game_mark={Config.GameMark}&account={Account}" +
        $"&did={Bridge.getSDKDeviceID()}&device_mark={Config.DeviceMark}",
        answer => cb?.Invoke(answer.Succeeded ? ParseServerList(answer.Args) : null));

    public void GetAllRecommServer(GetAllRecommServerFinishedDelegate? cb)
    {
        var language = Const.Region == RegionType.SEASIA ? "&lang=" + Const.LanguageName() : "";
        Get(
            $"getAllRecommServer?account={Account}&show_marked={Config.ServerType}&game_mark={Config.GameMark}" +
            $"&imei={Bridge.getPhoneIMEI()}&did={Bridge.getSDKDeviceID()}&app_id={Config.AppId}&device_mark={Config.DeviceMark}{language}",
            answer =>
            {
                var args = answer.Args as JObject;
                if (answer.Succeeded)
                    cb?.Invoke(ParseServerList(args?["recomms"]), ParseServerList(args?["toOpen"]), ParseServerList(args?["logins"]));
                else
                    cb?.Invoke(null, null, null);
            });
    }

    /// <summary>Requests the servers of a region. A refusal looks like an empty list.</summary>
    public void GetServerList(int region_id, GetServerListFinishedDelegate? cb) => Send(
        $"getServerList?show_marked={Config.ServerType}&region_id={region_id}&game_mark={Config.GameMark}&account={Account}" +
        $"&did={Bridge.getSDKDeviceID()}&app_id={Config.AppId}&device_mark={Config.DeviceMark}",
        (error, reply) => cb?.Invoke(IsReachable(error) ? ParseServerList(JsonText.ParseObject(reply)?["args"]) : null));

    /// <summary>Drops the callbacks of all running requests.</summary>
    public void ClearAllCallback() => _round++;

    /// <summary>Whether a reply can be used; if the login has ended, the account is logged out.</summary>
    public bool CheckReply(string url, string? error, JObject? replyObject)
    {
        if (!IsReachable(error))
            return false;

        var answer = new ControlServerReply(replyObject);
        if (answer.IsLoginEnded)
            Bridge.logout();
        return answer.Succeeded;
    }

    private static bool IsReachable(string? error)
    {
        if (string.IsNullOrEmpty(error))
            return true;

        Log.OutsideError("Control server error: " + error);
        UIWidgetHelp.Instance.ShowNoticeDlg(TextHelper.GetConstText("GET_SERVER_INFO_FAIL"));
        return false;
    }

    /// <param name="query">Endpoint and parameters.</param>
    /// <param name="finish">Called with the checked reply, or an empty one if none came.</param>
    /// <param name="isEnciphered">Whether the reply is encrypted.</param>
    private void Get(string query, Action<ControlServerReply> finish, bool isEnciphered = false) => Send(query, (error, reply) =>
    {
        var envelope = JsonText.ParseObject(isEnciphered ? AES.DecodeReply(reply, Const.CS_URL_KEY, Const.CS_URL_IV) : reply);
        CheckReply(query, error, envelope);
        finish(new ControlServerReply(envelope));
    });

    private void Send(string query, Action<string?, string> finish)
    {
        var round = _round;
        HttpRequest.Instance?.GET(Config.CSURLV + query, (_, error, reply, _) =>
        {
            if (round == _round)
                finish(error, reply);
        });
    }
}
