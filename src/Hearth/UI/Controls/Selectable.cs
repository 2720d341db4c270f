using System.Numerics;

namespace Hearth;

/// <summary>Base of controls: shows by tint and offset whether it is pressed or disabled.</summary>
/// <remarks>A control that is not interactable still gets events; it just does not react.</remarks>
public class Selectable : UiBehaviour, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler,
    ISelectHandler, IDeselectHandler
{
    private bool _interactable = true;
    private Graphic? _targetGraphic;
    private bool _isPressed;
    private bool _isBelowPointer;

    [Stored]
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value)
                return;
            _interactable = value;
            ShowState();
        }
    }

    /// <summary>The graphic to tint; null = the one on this object.</summary>
    [Stored]
    public Graphic? TargetGraphic
    {
        get => _targetGraphic.IsAlive() ? _targetGraphic : GetComponent<Graphic>();
        set
        {
            _targetGraphic = value;
            ShowState();
        }
    }

    /// <summary>Factor for the graphic's own colour. <see cref="PressedTint"/> and <see cref="DisabledTint"/> take its place.</summary>
    [Stored] public Color NormalTint { get; set; } = Color.White;

    [Stored] public Color PressedTint { get; set; } = new(0.84f, 0.82f, 0.82f);

    [Stored] public Color DisabledTint { get; set; } = new(0.86f, 0.85f, 0.83f, 0.55f);

    /// <summary>Offset at which the object and its children are drawn while pressed.</summary>
    [Stored] public Vector2 PressedOffset { get; set; }

    protected bool IsPressed => _isPressed && _isBelowPointer;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        _isPressed = _isBelowPointer = true;
        ShowState();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        _isPressed = false;
        ShowState();
    }

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        _isBelowPointer = true;
        ShowState();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        _isBelowPointer = false;
        ShowState();
    }

    public virtual void OnSelect(PointerEvent? pointer)
    {
    }

    public virtual void OnDeselect(PointerEvent? pointer)
    {
    }

    protected internal override void OnEnabled() => ShowState();

    protected internal override void OnDisabled()
    {
        _isPressed = _isBelowPointer = false;
        ShowState();
        Unselect();
    }

    /// <summary>Clears the selection if it is this control, so that the next press selects it again.</summary>
    private protected void Unselect()
    {
        if (EventSystem.Current is { } events && events.Selected == SceneObject)
            events.Selected = null;
    }

    private void ShowState()
    {
        if (!SceneObject.IsInScene)
            return;
        var pressed = _interactable && IsPressed;
        if (TargetGraphic is { } graphic)
            graphic.StateTint = !_interactable ? DisabledTint : pressed ? PressedTint : NormalTint;
        Rect.DrawOffset = pressed ? PressedOffset : Vector2.Zero;
    }
}
