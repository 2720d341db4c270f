using Hearth;

/// <summary>Highlights a label while a toggle is on or an object is active.</summary>
[ScriptVisible]
public class AutoSwitchTextColor : Behaviour
{
    [Stored] public SceneObject? checkTarget;
    [Stored] public Color normal;
    [Stored] public Color highlight;

    private Label? _text;
    private Toggle? _toggle;

    public void Init()
    {
        _text = GetComponent<Label>();
        if (!checkTarget.IsAlive() || _text is null)
            return;

        _toggle = checkTarget.GetComponent<Toggle>();
        CheckToggleChange();
        if (_toggle is not null)
        {
            _toggle.Changed.Add(Show);
            return;
        }

        CheckSceneObjectEnable();
        checkTarget.GetOrAddComponent<SceneObjectOnEnable>().AddEnableEvent(Show);
    }

    public void CheckToggleChange()
    {
        if (_toggle.IsAlive())
            Show(_toggle.IsOn);
    }

    public void CheckSceneObjectEnable()
    {
        if (checkTarget.IsAlive())
            Show(checkTarget.ActiveSelf);
    }

    public void ChangeToHighlightColor() => Show(true);

    public void ChangeToNormalColor() => Show(false);

    protected override void OnCreated() => Init();

    private void Show(bool highlighted)
    {
        if (_text.IsAlive())
            _text.Color = highlighted ? highlight : normal;
    }
}
