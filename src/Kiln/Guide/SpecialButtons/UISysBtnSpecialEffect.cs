/*
 * Swaps a system button's icon for an effect while the red point with the button's id is lit, and
 * swaps it back afterwards. OnStart copies the effect from the main display into the button, and
 * UpdateState then sets both from the current red point data. Either event may concern another
 * button, which does no harm since the state is read afresh.
 */
using Hearth;
using zr;
using zr.ui.wui;

/// <summary>Shows an effect in place of a system button's picture while its red point is lit.</summary>
[ScriptVisible]
public class UISysBtnSpecialEffect : Behaviour
{
    private readonly Subscriptions _events = new();
    private UISysConfigBtn? _button;
    private Transform? _effect;
    private string? _effectName;

    /// <summary>Name of the effect below the main display's "SpecialBtnPanel".</summary>
    public string GetBtnName() => _effectName ??= "Special" + Name;

    public void AddListener()
    {
        _events.Add(OnShowRedPoint, ClientEvent.CE_NEW_REDPOINT_SHOW);
        _events.Add(OnDisappearRedPoint, ClientEvent.CE_NEW_REDPOINT_DISAPPEAR);
    }

    public void UpdateState()
    {
        // Without an effect the icon is left alone; hiding it would leave the button with no
        // picture.
        if (!_effect.IsAlive() || !_button.IsAlive())
            return;
        var isLit = RedPointDataMgr.Instance.GetRedPointVisible(_button.UIMainBtnId);
        _effect.SetShown(isLit);
        _button.EnableIcon(!isLit);
    }

    public void OnShowRedPoint(CEventBaseArgs? args) => UpdateState();

    public void OnDisappearRedPoint(CEventBaseArgs? args) => UpdateState();

    protected override void OnStart()
    {
        _button = GetComponent<UISysConfigBtn>();
        // Leaves before subscribing, so the button keeps its ordinary icon.
        if (AuditManager.Instance.AuditAndIOS() || _button is null)
            return;
        AddListener();
        var parent = Transform.Find("SysBtn/EffectRoot") ?? Transform.Find("SysBtn");
        var effects = UIManager.Instance.GetExistingWindow(GlobalConfig.MainPanel)?.FindChild("SpecialBtnPanel");
        if (parent is not null && effects?.Transform.Find(GetBtnName()) is { } template)
        {
            var copy = Clone(template.SceneObject, parent);
            // The lookup below goes by this name. It also finds an effect that already stands
            // under the parent when there is no template to copy.
            copy.Name = GetBtnName();
            copy.Transform.SetAsFirstSibling();
        }
        _effect = parent?.Find(GetBtnName());
        UpdateState();
    }

    protected override void OnDestroyed() => _events.Clear();
}
