namespace Hearth;

/// <summary>A control that can be on or off.</summary>
public class Toggle : Selectable, IPointerClickHandler
{
    private bool _isOn;
    private Graphic? _checkMark;
    private ToggleGroup? _group;

    /// <summary>Graphic that is shown while the toggle is on.</summary>
    [Stored]
    public Graphic? CheckMark
    {
        get => _checkMark;
        set
        {
            _checkMark = value;
            ShowCheckMark();
        }
    }

    /// <summary>The group whose other toggles go off when this one is switched on.</summary>
    [Stored]
    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Leave(this);
            _group = value;
            if (IsCreated)
                _group?.Join(this);
        }
    }

    /// <summary>Whether the toggle is on. Setting it always works, even if it leaves a group with no toggle on.</summary>
    [Stored]
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            if (value && _group.IsAlive() && SceneObject.IsInScene)
                _group.SwitchOthersOff(this);
            _isOn = value;
            if (!SceneObject.IsInScene)
                return;
            ShowCheckMark();
            Changed.Invoke(value);
        }
    }

    [Stored] public UiEvent<bool> Changed { get; private set; } = new();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (!Interactable || _isOn && _group.IsAlive() && !_group.AllowsAllOff)
            return;
        IsOn = !_isOn;
    }

    protected internal override void OnCreated() => _group?.Join(this);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowCheckMark();
    }

    protected internal override void OnDestroyed() => _group?.Leave(this);

    private void ShowCheckMark()
    {
        if (_checkMark.IsAlive() && SceneObject.IsInScene)
            _checkMark.StateTint = _isOn ? Color.White : Color.Clear;
    }
}
