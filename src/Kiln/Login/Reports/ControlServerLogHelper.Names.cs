using Kiln;
using Newtonsoft.Json.Linq;

namespace zr;

/// <remarks>Names of channels and servers, which are inserted into the game's notices.</remarks>
public partial class ControlServerLogHelper
{
    private List<ChannelInfo>? _channels;

    /// <param name="channelId">0 for all channels.</param>
    public void GetChannelList(uint channelId)
    {
        var channel = channelId == 0 ? "" : "&cid=" + Text(channelId);
        HttpRequest.Instance?.GET($"{Config.CSURLV}channel/list?game_mark={Config.GameMark}{channel}", OnGetChannelList);
    }

    public void OnGetChannelList(string url, string? error, string reply, object? userData)
    {
        if (Fails(nameof(OnGetChannelList), error))
            return;

        _channels = [];
        var answer = ControlServerReply.Read(reply);
        if (answer.Envelope == null || Refuses("GetChannelList", answer))
            return;
        foreach (var channel in Records(answer))
            _channels.Add(new ChannelInfo { Id = channel.Uint("id"), Name = channel.Text("name"), Title = channel.Text("title") });
    }

    /// <summary>Empty if no channel has this title.</summary>
    public string GetChannelName(string channel) => _channels?.Find(info => info.Title == channel)?.Name ?? "";

    public void GetServerList() => HttpRequest.Instance?.GET(
        $"{Config.CSURLV}client/serverList?game_mark={Config.GameMark}&show_marked={Config.ServerType}", OnGetServerList);

    public void OnGetServerList(string url, string? error, string reply, object? userData)
    {
        var answer = ControlServerReply.Read(reply);
        if (Fails(nameof(OnGetServerList), error) || answer.Envelope == null || Refuses(nameof(OnGetServerList), answer))
            return;
        foreach (var server in Records(answer))
            SpanServerManager.Instance.AddServerNameFromControlServer(server.Uint("server_id"), server.Uint("s_id"), server.Text("name"));
    }

    private static bool Fails(string operation, string? error)
    {
        if (string.IsNullOrEmpty(error))
            return false;
        GameDebug.LogError($"{operation} error: {error}");
        return true;
    }

    private static bool Refuses(string operation, ControlServerReply answer)
    {
        if (answer.Succeeded)
            return false;
        GameDebug.LogError(operation + (answer.Args is JObject ? " error, msg:" + answer.ErrorMessage : " error, unknown reason"));
        return true;
    }

    private static IEnumerable<JObject> Records(ControlServerReply answer) =>
        (answer.Args as JArray ?? []).OfType<JObject>().Where(record => record.Count > 0);
}
