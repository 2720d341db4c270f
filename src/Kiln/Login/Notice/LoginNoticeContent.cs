using Hearth;

namespace zr.ui.wui;

/// <summary>One section of a notice.</summary>
[ScriptVisible]
public class LoginNoticeContent
{
    /// <summary>The first section, whose title is also the notice's own.</summary>
    public bool isMainTitle;
    public string title = "";
    public string content = "";
}
