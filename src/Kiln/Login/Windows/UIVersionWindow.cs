using Hearth;

namespace zr.ui.wui;

/// <summary>The small print of the login screen: versions of the program and of its resources.</summary>
public class UIVersionWindow : UIBaseWindow
{
    private const string UnknownVersion = "2.0.0";

    private Label _version = null!;
    private Label _resourceVersion = null!;

    public override void InitUI()
    {
        base.InitUI();
        _version = FindChild<Label>("VersionText")!;
        _resourceVersion = FindChild<Label>("ResVersionText")!;
    }

    public override void ResetUI()
    {
        base.ResetUI();
        var versions = VersionInfoManager.Instance;
        _version.Text = versions.GameVersion.Length > 0 ? versions.GameVersion : UnknownVersion;
        _resourceVersion.Text = versions.RemoteVersion;
    }
}
