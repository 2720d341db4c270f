using Hearth;

/// <summary>Shows another object depending on whether its own object's button can be pressed.</summary>
[ScriptVisible]
public class ButtonState : Behaviour
{
    [Stored] public SceneObject? m_Target;

    /// <summary>Shows the object while the button cannot be pressed.</summary>
    [Stored] public bool m_InvState;

    private Button? _button;

    /// <summary>Null before the first frame.</summary>
    private bool? _interactable;

    protected override void OnCreated() => _button = GetComponent<Button>();

    protected override void OnUpdate()
    {
        if (!_button.IsAlive() || _button.Interactable == _interactable)
            return;
        _interactable = _button.Interactable;
        SceneObjectHelper.SetActive(m_Target, _interactable != m_InvState);
    }
}
