using System.Collections;
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Covers the screen during scene changes, and shows a busy sign. It lives as long as the program.</summary>
[ScriptVisible]
public partial class UILoadingWindow : UIBaseWindow
{
    private const string ScriptPart = "UILoadingWindowBehaviour";
    private const string ViduPart = "Vidu3R/UIVidu3RLoadingWindowBehaviour";

    /// <summary>Aspect ratio of the default background in Korea.</summary>
    private const float BackgroundRatio = 1334f / 750;

    private Label? _tip;
    private Label? _progressText;
    private Slider? _progress;
    private SceneObject? _waitScreen;
    private IUIBehaviour? _scriptPart;
    private IUIBehaviour? _viduPart;

    public UILoadingWindow()
    {
        WindowType = UIType.Loading;
        IsGlobal = true;
    }

    /// <summary>The message box of the start-up screens, for downloads while a scene loads.</summary>
    public MessageBoxUI MessageBox { get; set; } = null!;

    public SceneObject? Background { get; set; }

    public bool LoadingBKIsShow { get; private set; }

    public void SetLoadingTip(string text)
    {
        if (_tip.IsAlive())
            _tip.Text = text;
    }

    public void ShowLoadingBK(bool isShow)
    {
        if (!_progress.IsAlive() || !_progressText.IsAlive() || !Background.IsAlive())
            return;
        HideWaitScreen();
        if (isShow == LoadingBKIsShow)
            return;
        LoadingBKIsShow = isShow;
        _progress.Value = isShow ? 0 : 1;
        _progressText.Text = isShow ? "0/0" : "100/100";
        // Hidden until there is progress to show.
        _progressText.Enabled = false;
        Background.SetActive(isShow);
        EnableLuaBehaviour(isShow);
        SetLoadingImage(isShow, false);
    }

    /// <param name="process">0 to 1; only a visible loading screen shows it.</param>
    public void UpdateLoadingBar(double process)
    {
        if (!_progress.IsAlive() || !_progressText.IsAlive())
            return;
        HideWaitScreen();
        var value = LoadingBKIsShow ? process : 1;
        _progress.Value = (float)value;
        _progressText.Text = $"{(int)(value * 100)}/100";
        _progressText.Enabled = true;
    }

    /// <param name="isShow">Whether to show or hide the busy sign.</param>
    /// <param name="wait_time">Seconds after which a sign that is shown disappears at the latest.</param>
    public void ShowWaitScreen(bool isShow, float wait_time)
    {
        if (!_waitScreen.IsAlive() || _waitScreen.ActiveSelf == isShow)
            return;
        _waitScreen.SetActive(isShow);
        if (isShow && Manager.MainCtrl is { } root && root.IsAlive())
            root.StartRoutine(HideLater(_waitScreen, wait_time));
    }

    internal void HideWaitScreen() => ShowWaitScreen(false, 0);

    /// <summary>Starts or stops the scripted parts of the loading screen.</summary>
    public void EnableLuaBehaviour(bool isEnable)
    {
        (_scriptPart ??= AddIfPresent(ScriptPart))?.EnableBehaviour(isEnable);
        (_viduPart ??= AddIfPresent(ViduPart))?.EnableBehaviour(isEnable);
    }

    public override void InitUI()
    {
        _tip = FindChild<Label>("TipLabel");
        _progress = FindChild<Slider>("Progress Bar");
        _progressText = FindChild<Label>("ProgressLabel");
        _waitScreen = FindChild("Wait");
        Background = FindChild("Frame");
        MessageBox = FindChild<MessageBoxUI>("MessageBox")!;
        if (Const.PCReleaseChannel == PCReleaseChannelType.Steam)
            SceneObjectHelper.SetActive(FindChild("WarnText"), false);

        var picture = FindChild<RawImage>("LoadingBgDefault");
        LoadOwnBackground(picture);
        if (Const.Region == RegionType.KOREA && picture is not null)
            KeepRatio(picture.Rect);
        if (Const.Region != RegionType.CHINA)
            SceneObjectHelper.SetActive(Background?.Transform.Find("Text")?.SceneObject, false);
        base.InitUI();
    }

    public override void UnInitUI()
    {
        base.UnInitUI();
        SetLoadingImage(false, true);
    }

    private IUIBehaviour? AddIfPresent(string part) => HasBehaviour(part) ? AddBehaviour(part) : null;

    private static IEnumerator HideLater(SceneObject waitScreen, float seconds)
    {
        yield return new WaitForSeconds(seconds);
        SceneObjectHelper.SetActive(waitScreen, false);
    }

    /// <summary>Loads a picture that the publisher placed beside the program.</summary>
    private static void LoadOwnBackground(RawImage? target)
    {
        if (PQOSManager.getOSBridge().loadExternalFileData("loading_bg.jpg") is not { } file || target is null)
            return;
        var picture = new Texture(Application.Screen.Width, Application.Screen.Height, TextureFormat.EtcRgb4);
        if (!picture.Decode(file))
            return;
        target.Texture = picture;
        target.SetNativeSize();
    }

    /// <summary>Keeps the picture's proportions on a screen that is too narrow for it.</summary>
    private void KeepRatio(RectTransform picture)
    {
        var size = mUIObject?.Transform.Rect?.Rect.Size ?? default;
        if (picture.Transform.Parent is not null && size.Y > 0 && size.X / size.Y < BackgroundRatio)
            picture.SizeDelta = new Vector2(size.X, size.X / BackgroundRatio);
    }
}
