using Hearth;

namespace zr.ui.wui;

/// <summary>A notice that players read before they choose a server.</summary>
[ScriptVisible]
public class LoginNoticeItemInfo
{
    /// <summary>Tag in the list: 1 or 2, or 0 for none.</summary>
    public int type;

    /// <summary>Whether the notice is marked as new.</summary>
    public bool isNew;
    public List<LoginNoticeContent> noticeContents = [];

    /// <summary>1 if the notices open by themselves while this one is the last.</summary>
    public int openType;

    /// <summary>Lower numbers come first.</summary>
    public int noticeOrder;

    /// <summary>Number of a chat group that readers may join; usually null.</summary>
    public string? group_num;

    /// <summary>1 if the notice is hidden.</summary>
    public int status;

    /// <summary>The notice's entry in the window's list.</summary>
    public SceneObject? gameobj;

    public LoginNoticeContent? GetMainTitle() => noticeContents.Find(section => section.isMainTitle);
}
