using Hearth;

namespace zr.ui.wui;

/// <summary>One notice.</summary>
[ScriptVisible]
public class LoginNoticeItemInfo
{
    /// <summary>Tag in the list: 1 or 2, or 0 for none.</summary>
    public int type;

    /// <summary>Marked as new.</summary>
    public bool isNew;
    public List<LoginNoticeContent> noticeContents = [];

    /// <summary>1 opens the notices by themselves.</summary>
    public int openType;

    /// <summary>Lower ones come first.</summary>
    public int noticeOrder;

    /// <summary>Number of a chat group that readers may join; none for most.</summary>
    public string? group_num;

    /// <summary>1 takes the notice out of the list.</summary>
    public int status;

    /// <summary>The notice's entry in the list of the window.</summary>
    public SceneObject? gameobj;

    public LoginNoticeContent? GetMainTitle() => noticeContents.Find(section => section.isMainTitle);
}
