/*
 * Builds the five panels and the two information panels when the object is created, and passes
 * each frame on to the panels that are shown. The toggle buttons go through Select, which
 * remembers the number in _selected, so opening the window shows that panel again. Slide hides all
 * panels in both directions, so a panel must be shown after it, not before. Log lines and packets
 * reach their panels even while the window is hidden.
 */
using Hearth;
using Kiln;
using zr;
using zr.debug;
using zr.ui.wui;

/// <summary>The developers' window: a frame at the left edge, which opens to one of five panels.</summary>
public partial class DebugWindow : Behaviour
{
    private const float HiddenX = 118, ShownX = 667;
    private const int CommandPanelNumber = 2;

    /// <summary>Panels in the order of their buttons, which count from 1.</summary>
    private readonly List<DebugBasePanel> _panels = [];
    /// <summary>
    /// Until a button is clicked, 2 opens _panels[1], the command panel.
    /// </summary>
    private int _selected = CommandPanelNumber;
    private bool _isHidden = true;
    private RectTransform _frame = null!;
    private SceneObject _content = null!, _buttons = null!;
    private Label _arrow = null!;
    private LogPanel? _logPanel;
    private NetPanel? _netPanel;
    private UICacheManager? _cache;

    static DebugWindow() => Singletons.Register(() => Instance = null);

    /// <summary>The window created last.</summary>
    public static DebugWindow? Instance { get; private set; }

    /// <summary>Keeps the rows of the panels.</summary>
    public UICacheManager cache => _cache ??= new UICacheManager(UICacheManager.RootName);

    /// <summary>Opens the window with the panel chosen last.</summary>
    public void ShowWindow()
    {
        Slide(isHidden: false);
        ShowPanel(_selected);
    }

    public void HideWindow() => Slide(isHidden: true);

    public void HideAllPanels() => _panels.ForEach(panel => panel.Hide());

    /// <param name="i">1 to 5.</param>
    public void ShowPanel(int i) => _panels[i - 1].Show();

    /// <summary>
    /// Before OnCreated has built the panel, the message is dropped.
    /// </summary>
    public void AddMsg(PackRecorder.PackData data) => _netPanel?.PushLog(data);

    public void PushLog(string text, LogKind type) => _logPanel?.PushLog(text, type);

    protected override void OnCreated()
    {
        Instance = this;
        _frame = SceneObject.Part<RectTransform>("Panel");
        (_content, _buttons) = (SceneObject.Part("Panel/Content"), SceneObject.Part("Panel/TogglePanel"));
        _panels.Add(_logPanel = new LogPanel(_content.Part("LogPanel"), this));
        _panels.Add(new CommandPanel(_content.Part("CommandPanel"), this));
        _panels.Add(_netPanel = new NetPanel(_content.Part("NetPanel"), this));
        _panels.Add(new GraphicPanel(_content.Part("GraphicPanel"), this));
        _panels.Add(new FreeCameraDebugPanel(_content.Part("FreeCameraCtrlPanel"), this));
        FindInformationPanels();

        // Each handler captures its own number. A missing button is skipped, whereas Part throws.
        foreach (var number in Enumerable.Range(1, _panels.Count))
            _buttons.Transform.Find($"Toggle{number}")?.GetComponent<Button>()?.Clicked.Add(() => Select(number));
        SceneObject.OnClick("Panel/Button", () => (_isHidden ? (Action)ShowWindow : HideWindow)());
        _arrow = SceneObject.Part<Label>("Panel/Button/Text");
        // Comes last, because Slide writes to _arrow, _content and _buttons; it also brings the
        // scene into line with _isHidden.
        HideWindow();
    }

    protected override void OnUpdate()
    {
        _cache?.Update();
        foreach (var panel in _panels)
        {
            if (panel.isShow)
                panel.Update();
        }
    }

    protected override void OnDestroyed()
    {
        // Shown panels get OnHidePanel before OnDestroy, and the cache goes last because the
        // panels' rows come from it.
        HideAllPanels();
        _panels.ForEach(panel => panel.Destroy());
        LeaveEvents();
        _cache?.Dispose();
    }

    private void Select(int number)
    {
        _selected = number;
        // Hiding first makes a click on the current panel's button run OnShowPanel again, since
        // Show returns early while isShow is true.
        HideAllPanels();
        ShowPanel(number);
    }

    private void Slide(bool isHidden)
    {
        _isHidden = isHidden;
        _frame.AnchoredPosition = _frame.AnchoredPosition with { X = isHidden ? HiddenX : ShownX };
        HideAllPanels();
        _content.SetActive(!isHidden);
        _buttons.SetActive(!isHidden);
        _arrow.Text = isHidden ? ">>" : "<<";
    }
}
