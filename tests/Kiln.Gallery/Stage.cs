using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;
using zr.ui;
using zr.ui.wui;

namespace Kiln.Gallery;

/// <summary>Shows the buttons that open windows, messages and pages.</summary>
internal sealed class Stage : Behaviour
{
    private const int ButtonsInColumn = 12;

    private static readonly (string Text, Action Open)[] _buttons =
    [
        ("Options", () => UIManager.Instance.ShowSysWindow("UISettingMainWindow")),
        ("Notice board", () => UIManager.Instance.ShowSysWindow("UINoticeBoardWindow")),
        ("Question", () => Ask(UINoticeWindow.EWindowType.WT_OK_Cancel, "Shall the kiln be lit tonight?", UIWidgetHelp.NoticeWindow)),
        ("Second question", () => Ask(UINoticeWindow.EWindowType.WT_OK_DisableCloseBtn, "The kiln is lit.", "UINotice2Window")),
        ("Long question", AskAtLength),
        ("Tip", () => UINotice.Instance.ShowMessage("A crack is only a place where a story got in. [pot]")),
        ("Wait", () => UIManager.Instance.ShowWaitScreen(true, 3)),
        ("Loading", () => Instance!.StartRoutine(ShowLoading())),
        ("Main display", DisplayPages.ShowMainDisplay),
        ("New system", DisplayPages.OpenSystem),
        ("Figures", () => Instance!.StartRoutine(FiguresPage.Show())),
        ("Surfaces", () => Instance!.StartRoutine(SurfacesPage.Show(Camera.Main!.Transform.Root.SceneObject, toned: false))),
        ("Toned surfaces", () => Instance!.StartRoutine(SurfacesPage.Show(Camera.Main!.Transform.Root.SceneObject, toned: true))),
        ("Loading film", FilmsPage.ShowLoadingFilm),
        ("Splash film", () => Instance!.StartRoutine(FilmsPage.ShowSplash())),
        ("Rain game", () => Instance!.StartRoutine(RainPage.Show())),
        ("Lists", () => Instance!.StartRoutine(ShowWidgets(WidgetPages.Lists))),
        ("Pagers", () => Instance!.StartRoutine(ShowWidgets(WidgetPages.Pagers))),
        ("Texts", () => Instance!.StartRoutine(ShowWidgets(WidgetPages.Texts))),
        ("Slots", () => Instance!.StartRoutine(ShowWidgets(WidgetPages.Slots))),
        ("Followers", () => Instance!.ShowFollowers()),
        ("Close all", CloseAll),
    ];

    private readonly List<SceneObject> _buttonObjects = [];
    private SceneObject? _ground;

    public static Stage? Instance { get; private set; }

    public bool IsReady { get; private set; }

    /// <param name="game">Starts the game.</param>
    /// <param name="presses">Texts of the buttons to press at once.</param>
    /// <param name="windows">Names of the windows to open at once.</param>
    public void Begin(IEnumerator game, string[] presses, string[] windows)
    {
        Instance = this;
        StartRoutine(Start(game, presses, windows));
    }

    public static bool HasButton(string text) => _buttons.Any(button => button.Text == text);

    protected override void OnUpdate()
    {
        if (!IsReady || !_ground.IsAlive())
            return;

        // In the game, the map's state does this.
        ClientEventMgr.Instance.UpdateMsgPump();

        // The main display needs the whole screen; only the last button stays, which closes it.
        var hasRoom = UIManager.Instance.GetWindow(GlobalConfig.MainPanel) is null;
        for (var i = 0; i < _buttonObjects.Count; i++)
            _buttonObjects[i].SetActive(hasRoom || i == _buttons.Length - 1);
    }

    private IEnumerator Start(IEnumerator game, string[] presses, string[] windows)
    {
        yield return game;
        yield return StandInForLogin();
        yield return AddGround();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.SHOW_WIN, args => StartRoutine(TellShown(args?.arg)));
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CLOSE_WIN, args => Console.WriteLine("closed " + args?.arg));
        foreach (var text in presses)
            _buttons.Single(button => button.Text == text).Open();
        foreach (var name in windows)
            UIManager.Instance.ShowSysWindow(name);
        IsReady = true;
        Console.WriteLine("ready");
    }

    /// <summary>Provides what slots need from a login: the icons of goods, a level, and a running server clock.</summary>
    private static IEnumerator StandInForLogin()
    {
        LocalPlayerManager.Instance.LocalActorAttribute.Level = 1;
        Game.Instance.SetServerTime((ulong)DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
        Game.Instance.StartClockTick();
        ResourcePreprocessor.Instance.LoadResources();
        while (ResourcePreprocessor.Instance.IconConfig is null)
            yield return null;
    }

    /// <summary>Reports a window one frame late: windows fade in, and cannot be seen or clicked in their first frame.</summary>
    private static IEnumerator TellShown(object? window)
    {
        yield return null;
        yield return Wait.EndOfFrame;
        Console.WriteLine("shown " + window);
    }

    /// <summary>Reports the page once it has faded in and stopped moving.</summary>
    private static IEnumerator ShowWidgets(string page)
    {
        yield return WidgetPages.Show(page);
        yield return new WaitForSeconds(0.5f);
        yield return TellShown(page);
    }

    /// <summary>A picture to stand in for the world, with the buttons on it.</summary>
    private IEnumerator AddGround()
    {
        _buttonObjects.Clear();
        var ground = _ground = EngineObject.Clone(Application.Assets.LoadBuiltIn<SceneObject>("Startup/Backdrop")!);
        ground.AddComponent<GraphicRaycaster>();
        for (var i = 0; i < _buttons.Length; i++)
        {
            var handle = new TemplateResource();
            yield return ResourceLoader.Instance!.load_template("Assets/Res/L_UI/Kit/Button.template", handle, parent: ground.Transform);
            var (text, open) = _buttons[i];
            var rect = handle.obj_!.Transform.Rect!;
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.UnitY;
            rect.AnchoredPosition = new Vector2(24 + i / ButtonsInColumn * 208, -24 - i % ButtonsInColumn * 56);
            handle.obj_.Transform.LocalScale = Vector3.One;
            handle.obj_.GetComponent<Button>()!.Clicked.Add(open);
            handle.obj_.Transform.Find("Text")!.GetComponent<Label>()!.Text = text;
            _buttonObjects.Add(handle.obj_);
        }
    }

    /// <summary>The page has a camera of its own. The game takes it only once its old main camera is gone, together with the ground.</summary>
    private void ShowFollowers()
    {
        Destroy(_ground);
        StartRoutine(FollowersPage.Show(() => StartRoutine(AddGround())));
    }

    private static void CloseAll()
    {
        UIManager.Instance.CloseWindow(GlobalConfig.MainPanel);
        UIManager.Instance.ClearUI(false);
    }

    private static IEnumerator ShowLoading()
    {
        var windows = UIManager.Instance;
        windows.ShowLoadingBK(true);
        windows.SetLoadingTip("Hold the big button down while a foe stands. Then let go, and breathe.");
        for (var share = 0f; share < 1; share += Application.Clock.Delta / 4)
        {
            windows.UpdateLoadingBar(share);
            yield return null;
        }
        windows.ShowLoadingBK(false);
    }

    /// <summary>Shows the message box with everything it can have.</summary>
    private static void AskAtLength()
    {
        UIWidgetHelp.NoticeDlgAutoCancelTime = 60;
        UIWidgetHelp.Instance.ShowNoticeDlg(
            UINoticeWindow.EWindowType.WT_OK_Cancel_Toggle, "Before you light the Great Kiln",
            "Somebody may still be inside. Please knock three times, wait for an answer, and knock again if the answer is a snore. "
            + "Whoever comes out gets tea.\n대가마에 불을 붙이기 전에 세 번 두드리고 대답을 기다려 주세요. 코 고는 소리가 들리면 한 번 더 두드려 주세요.",
            ok_btn_text: "I have knocked", cancel_btn_text: "Perhaps another evening", toggle_text: "Do not ask again today, nor on any other day");
    }

    private static void Ask(UINoticeWindow.EWindowType type, string text, string window) => UIWidgetHelp.Instance.ShowNoticeDlg(
        type, "", text, _ => Console.WriteLine("answered OK"), null, _ => Console.WriteLine("answered Cancel"), wnd_name: window);
}
