using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;

namespace zr.ui.wui;

/// <summary>The notices that players read before they choose a server.</summary>
[ScriptVisible]
public class LoginNoticeData
{
    /// <summary>While this preference is not set, the notices open at every login.</summary>
    public const string LOGIN_ID_KEY = "__loginNoticeIdKey";
    public const int DEFAULT_LOGIN_ID = -1000;

    private const int Hidden = 1;
    private const int OpensByItself = 1;
    private const string GroupKey = "one_key_join";

    /// <summary>The notices in display order.</summary>
    public List<LoginNoticeItemInfo> allNotice = [];

    /// <summary>1 if the last notice opens by itself, otherwise 0; -1 without a list.</summary>
    public int type = -1;

    /// <summary>1 after a successful reply, even one without a list of notices; otherwise -1.</summary>
    public int result = -1;

    /// <summary>Reads a reply from the control server; false if it is a refusal or has no list of notices.</summary>
    public bool FromJson(string json)
    {
        var answer = ControlServerReply.Read(json);
        if (!answer.Succeeded || answer.Args is not JObject args)
        {
            GameDebug.LogError((answer.Succeeded ? "游戏公告参数解析失败" : "游戏公告解析失败") + json);
            return false;
        }

        result = 1;
        if (args["notice_list"] is not JArray notices)
        {
            GameDebug.LogError("游戏公告解析失败 notice_list  " + json);
            return false;
        }

        allNotice = [.. notices.OfType<JObject>().Select(Read).Where(notice => notice.status != Hidden).OrderBy(notice => notice.noticeOrder)];
        type = allNotice.LastOrDefault()?.openType == OpensByItself ? 1 : 0;
        return true;
    }

    /// <param name="kind">The notice's tag in the list.</param>
    /// <param name="isNew">Whether the notice is marked as new.</param>
    /// <param name="titles">Titles of the sections, the notice's own first.</param>
    /// <param name="contents">Texts of the sections, in the same order.</param>
    /// <param name="openType">1 if the notices open by themselves while this one is the last.</param>
    /// <param name="status">1 if the notice is hidden.</param>
    /// <param name="noticeOrder">Lower numbers come first.</param>
    /// <param name="group_num">Chat group to join, or null.</param>
    public LoginNoticeItemInfo GetItemInfo(
        int kind, bool isNew, List<string> titles, List<string> contents, int openType, int status, int noticeOrder, string? group_num) => new()
        {
            type = kind,
            isNew = isNew,
            noticeContents = [.. titles.Select(
                (title, place) => new LoginNoticeContent { isMainTitle = place == 0, title = title, content = contents[place] })],
            openType = openType,
            status = status,
            noticeOrder = noticeOrder,
            group_num = group_num,
        };

    public int CompareFunc(LoginNoticeItemInfo x, LoginNoticeItemInfo y) => x.noticeOrder.CompareTo(y.noticeOrder);

    private LoginNoticeItemInfo Read(JObject notice)
    {
        List<JObject> sections = [notice, .. (notice["sub_content"] as JArray ?? []).OfType<JObject>()];
        return GetItemInfo(
            notice.Int("tag") switch { 0 => 1, 1 => 2, _ => 0 }, notice.Int("icon_status") == 1,
            sections.ConvertAll(section => section.Text("title")), sections.ConvertAll(section => section.Text("content")),
            notice.Int("type"), notice.ContainsKey("status") ? notice.Int("status") : Hidden, notice.Int("notice_order"),
            GroupOf(notice.Text("config")));
    }

    /// <summary>The last chat group in a notice's settings.</summary>
    private static string? GroupOf(string config)
    {
        var group = (JsonText.ParseArray(config) ?? []).OfType<JObject>()
            .LastOrDefault(entry => entry.Text("key") == GroupKey && entry.Text("value").Length > 0)?.Text("value");
        if (group != null)
            GameDebug.Log("Open Join Group! : " + group);
        return group;
    }
}
