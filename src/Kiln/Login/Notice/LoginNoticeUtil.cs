using Hearth;

namespace zr.ui.wui;

/// <summary>Fetches the notices on demand and opens their window.</summary>
[ScriptVisible]
public static class LoginNoticeUtil
{
    public static void ShowNormalNotice() => HttpRequest.Instance?.GET(GlobalConfig.Instance.LoginNoticeUrl, OnGetLoginNoticeInfo, false);

    /// <summary>False for a refused or unreadable reply, whose data is empty.</summary>
    public static bool CheckData(string reply, out LoginNoticeData data)
    {
        data = new LoginNoticeData();
        data.FromJson(reply);
        if (data.result == 1)
            return true;

        GameDebug.LogError("解析公告失败: " + reply);
        return false;
    }

    public static void OnGetLoginNoticeInfo(string url, string? error, string reply, object? userData)
    {
        if (string.IsNullOrEmpty(error) && CheckData(reply, out var data))
        {
            UIManager.Instance.ShowWindow("UILoginNoticeWindow", data);
            return;
        }

        UIManager.Instance.HideWaitScreen();
        GameDebug.LogError("获取游戏公告失败: " + error);
        UIWidgetHelp.Instance.ShowNoticeDlg(TextHelper.GetConstText("GET_LOGIN_NOTICE_INFO_FAIL"));
    }
}
