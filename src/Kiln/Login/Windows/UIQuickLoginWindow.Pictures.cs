/*
 * Adapts the login window to the package, the publisher and the files that came with the program.
 * ShowPackageParts runs when the window is initialised; ShowPublisherParts and then
 * ShowOwnPictures run at each showing, so later sources override earlier ones. ShowOwnPictures
 * also needs the _package that ShowPackageParts has looked up.
 */
using System.Text;
using Hearth;

namespace zr.ui.wui;

/// <remarks>The parts that differ between packages of the game, such as logo, background and small print.</remarks>
public partial class UIQuickLoginWindow
{
    private const string LogoFile = "login_logo.png";

    private Image _logo = null!;
    private RawImage _customLogo = null!;
    private Label _versionInfo = null!;
    /// <summary>
    /// Stays null if the table has no row for this app id.
    /// </summary>
    private DBAndroidMajia.DBAndroidMajiaItem? _package;

    /// <summary>Pictures from files that came with the program, read again each time the window is shown.</summary>
    private readonly List<Texture> _ownPictures = [];

    public void LoadImgSuccess() => _logo.SceneObject.SetActive(false);

    private void ShowPackageParts()
    {
        var center = GameConstHelper.GetString(
            Const.Region == RegionType.CHINA ? "GAME_SYS_SHOW_SDK_USER_CENTER" : "GAME_SYS_SHOW_SDK_USER_CENTER_OVERSEA");
        // In releases for computers, the launcher has chosen the account.
        _userButton.SceneObject.SetActive(center is not ("" or "0") && !Const.IsPCRelease);

        _package = DBAndroidMajia.Instance?.GetData((uint)PQOSManager.getOSBridge().getAppID());
        if (_package == null)
            return;
        // A row has the last word on the user button and replaces the choice made from the
        // constant above.
        _logo.SceneObject.SetActive(_package.ShowLogo);
        _userButton.SceneObject.SetActive(_package.ShowUserCenter);
        FindChild("KVPanel")?.SetActive(_package.ShowKv);
    }

    private void ShowPublisherParts()
    {
        if (SDKHelper.GetSDKConfig() is not { } publisher)
            return;
        // Without a sprite of that name, the logo keeps its present picture.
        if (LoadSprite(publisher.LogoName ?? "") is { } logo)
            _logo.Sprite = logo;
        _versionInfo.Text = publisher.VersionInfo ?? "";
        _versionInfo.SceneObject.SetActive(Const.Region == RegionType.CHINA);
        _announcementButton.SceneObject.SetActive(true);
    }

    /// <summary>Replaces logo, background and small print with files that came with the program, if there are any.</summary>
    private void ShowOwnPictures()
    {
        // The textures of the previous showing are destroyed first, or each showing would add
        // another set.
        DropOwnPictures();
        if (ReadPicture(LogoFile) is { } logo)
        {
            (_customLogo.Texture, _customLogo.Enabled) = (logo, true);
            _customLogo.SetNativeSize();
            _logo.SceneObject.SetActive(false);
        }
        else
        {
            GameDebug.LogError("Error, Can not load logo image: " + LogoFile);
        }

        // Replaces the publisher's text but leaves the label's visibility as it was.
        if (PQOSManager.getOSBridge().loadExternalFileData("version_info") is { } info)
            _versionInfo.Text = Encoding.UTF8.GetString(info);

        var background = ReadPicture("login_bg.jpg");
        if (background != null && FindChild<RawImage>("Bg") is { } image)
            (image.Texture, image.Enabled) = (background, true);
        // The effect is hidden only if an own background was loaded and the package doesn't ask
        // for the effect; having no package row counts as not asking.
        FindChild("Effect")?.SetActive(background == null || _package is { ShowEffect: true });
        _logo.SetNativeSize();
    }

    private Texture? ReadPicture(string file)
    {
        if (PQOSManager.getOSBridge().loadExternalFileData(file) is not { } bytes)
            return null;
        var picture = new Texture(1, 1);
        // Listed before decoding, so that a texture whose bytes can't be decoded is destroyed
        // later too.
        _ownPictures.Add(picture);
        return picture.Decode(bytes) ? picture : null;
    }

    private void DropOwnPictures()
    {
        foreach (var picture in _ownPictures)
            EngineObject.Destroy(picture);
        _ownPictures.Clear();
    }
}
