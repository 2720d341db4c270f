/*
 * Fills a button from the config row of its system and opens that system's window on a click.
 * OnStart sets picture, name and handlers; afterwards the two events change only the lock, through
 * UpdateState.
 */
using Hearth;
using zr;
using zr.ui.wui;

/// <summary>The button of one system in any window: the system's picture and name, and a lock while it is closed.</summary>
[ScriptVisible]
public class UISingleSysBtn : Behaviour
{
    [Stored] public uint mSysId;
    [Stored] public Button? mButton;
    [Stored] public Image? mIcon;
    [Stored] public Label? mName;
    [Stored] public SceneObject? mLock;

    private readonly Subscriptions _events = new();

    public void UpdateState() => mLock.SetShown(!SysConfigManager.Instance.CheckSysHasOpened(mSysId));

    public void OnClickButton() => RouterManager.Instance.GenericGoToSysWindow(mSysId);

    public void OnSysConfigInit(CEventBaseArgs? args) => UpdateState();

    /// <summary>
    /// The id in the event is not looked at: any system that opens leads to a new check of this
    /// one.
    /// </summary>
    public void OnSysOpen(CEventBaseArgs? args) => UpdateState();

    protected override void OnStart()
    {
        // Without a row the button keeps its stored look and gets no click handler.
        if (DBSysConfig.Instance?.GetConfigById(mSysId) is not { } system)
            return;
        // The sprite is loaded through the main panel, so without that window the icon keeps its
        // present picture.
        if (UIManager.Instance.GetExistingWindow(GlobalConfig.MainPanel) is { } mainDisplay)
            mIcon.SetPicture(mainDisplay.LoadSprite(system.BtnSprite));
        mName?.Text = system.BtnText;
        UpdateState();
        mButton?.Clicked.Add(OnClickButton);
        _events.Add(OnSysConfigInit, ClientEvent.CE_SYS_CONFIG_INIT);
        _events.Add(OnSysOpen, ClientEvent.CE_SYS_OPEN);
    }

    protected override void OnDestroyed()
    {
        mButton?.Clicked.RemoveAll();
        _events.Clear();
    }
}
