using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;
using Utils;
using zr.ui;

namespace zr;

/// <remarks>Checking a server's state before entering.</remarks>
public partial class ServerListHelper
{
    /// <summary>Requests the server's current state, stores it in the record, and tells the player if something prevents entering.</summary>
    public void CheckServerStateAndEnter(ServerInfo? serverInfo, GetServerStateFinishedDelegate? cb)
    {
        if (serverInfo == null)
            return;

        Get(StateQuery(serverInfo), answer =>
        {
            if (answer.Succeeded)
            {
                cb?.Invoke(serverInfo, TakeState(serverInfo, answer.Args as JObject));
                return;
            }

            ShowRefusal(answer);
            cb?.Invoke(null, false);
        }, Config.IsUserEncryptUrl);
    }

    /// <summary>Whether a server in this state lets players in.</summary>
    public bool CheckServerState(ServerInfo serverInfo, bool isShowTips)
    {
        if (WhyClosed(serverInfo) is not { } reason)
            return true;
        if (isShowTips)
            UINotice.Instance.ShowMessage(reason);
        return false;
    }

    private static string? WhyClosed(ServerInfo server) => server.State switch
    {
        EServerState.WillOpen or EServerState.Maintaining => server.Desc,
        EServerState.RoleIsFull => TextHelper.GetConstText("SERVER_CAN_NOT_LOGIN_TIPS"),
        _ => null,
    };

    private static string StateQuery(ServerInfo server)
    {
        if (!Config.IsUserEncryptUrl)
            return $"getServerState?server_id={server.ServerId}&game_mark={Config.GameMark}&device_mark={Config.DeviceMark}" +
                $"&did={Bridge.getSDKDeviceID()}&show_marked={Config.ServerType}&app_id={Config.AppId}&account={Account}";

        var query = $"server_id={server.ServerId}&game_mark={Config.GameMark}&device_mark={Config.DeviceMark}" +
            $"&show_marked={Config.ServerType}&account={Account}";
        return "getServerState?sign=" + UrlText.Escape(AES.Encode(query, Const.CS_URL_KEY, Const.CS_URL_IV));
    }

    /// <summary>Stores the state in the server's record. A busy server may suggest a better one.</summary>
    /// <returns>Whether the player may enter.</returns>
    private bool TakeState(ServerInfo server, JObject? args)
    {
        if (args != null)
            server.State = (EServerState)args.Int("status");
        if (args?["desc"] is { } description)
            server.Desc = description.ToString();
        if (server.State != EServerState.NotRecomm || ParseServerInfo(args?["recomm"]) is not { } better)
            return CheckServerState(server, true);

        OfferInstead(better);
        return false;
    }

    /// <summary>Shows a refusal. Lost connections were already reported, and an ended login leads back to the account prompt.</summary>
    private static void ShowRefusal(ControlServerReply answer)
    {
        if (answer.IsReadable && !answer.IsLoginEnded)
            UINotice.Instance.ShowMessage(ControlServerLogHelper.Instance.GetErrorMsg((answer.Args as JObject)?.Uint("code") ?? 0));
    }

    private static void OfferInstead(ServerInfo better) => UIWidgetHelp.Instance.ShowNoticeDlg(
        EWindowType.WT_OK, TextHelper.GetConstText("SERVER_NOT_RECOMM_TIPS"),
        _ => ClientEventMgr.FireWith(ClientEvent.CE_SELECT_SERVER, better), null);
}
