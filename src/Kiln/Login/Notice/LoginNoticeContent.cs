using Hearth;

namespace zr.ui.wui;

/// <summary>A section of a notice.</summary>
[ScriptVisible]
public class LoginNoticeContent
{
    /// <summary>Whether this is the first section, whose title is also the notice's own.</summary>
    public bool isMainTitle;
    public string title = "";
    public string content = "";
}
