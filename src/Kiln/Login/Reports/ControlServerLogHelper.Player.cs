using Hearth;

namespace zr;

/// <remarks>Feedback and gift codes, which players enter.</remarks>
public partial class ControlServerLogHelper
{
    /// <param name="type">Kind of feedback, chosen by the player.</param>
    /// <param name="msg">The player's text.</param>
    /// <param name="callback">Called with true if the feedback arrived.</param>
    public void PostFeedback(int type, string msg, Action<bool>? callback)
    {
        var player = LocalPlayerManager.Instance.LocalActorAttribute;
        Post("feedback/send", new()
        {
            ["account"] = Login.AccName,
            ["game_mark"] = Config.GameMark,
            ["ticket"] = UrlText.Escape(Login.Ticket),
            ["device_mark"] = Config.DeviceMark,
            ["provider"] = Config.SDKName,
            ["server_id"] = Text(Login.ServerInfo?.ServerId ?? 0),
            ["role_id"] = Login.RId,
            ["role_name"] = UrlText.Escape(player.Name),
            ["lv"] = Text(player.Level),
            ["type"] = Text(type),
            ["title"] = UrlText.Escape(TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_18")),
            ["msg"] = UrlText.Escape(msg),
            ["os"] = Config.PlatformName,
        }, OnFeedback, callback);
    }

    public void OnFeedback(string url, Dictionary<string, string> data, string? error, string reply, object? userData) =>
        (userData as Action<bool>)?.Invoke(ControlServerReply.Read(reply).Succeeded);

    /// <summary>Redeems a gift code, and shows the player the result.</summary>
    public void PostGetPack(string code, Action<bool>? callback) => Post("getPack", new()
    {
        ["game_mark"] = Config.GameMark,
        ["code"] = code,
        ["server_id"] = Text(Login.ServerInfo?.ServerId ?? 0),
        ["provider"] = Config.SDKName,
        ["account"] = Login.AccName,
        ["role_id"] = Login.RId,
        ["ticket"] = UrlText.Escape(Login.Ticket),
    }, OnGetPackFinished, callback);

    public void OnGetPackFinished(string url, Dictionary<string, string> data, string? error, string reply, object? userData)
    {
        var answer = ControlServerReply.Read(reply);
        if (!answer.IsReadable)
            GameDebug.LogError("OnGetPackFinished error: " + (string.IsNullOrEmpty(error) ? reply : error));
        if (answer.IsReadable || !string.IsNullOrEmpty(error))
            UINotice.Tip(NoticeOf(answer));
        (userData as Action<bool>)?.Invoke(answer.Succeeded);
    }

    private static string NoticeOf(ControlServerReply answer)
    {
        if (answer.Succeeded)
            return "GIFT_BAG_EXCHANGE_SUCCESS";
        return answer.ErrorMessage.Length > 0 ? "CONTROL_SERVER_STATUS_" + answer.ErrorMessage : "GIFT_BAG_FAIL";
    }
}
