/*
 * Invokes Clicked on a pointer click while the control is interactable, and presets a pressed
 * offset of two units down.
 */
using System.Numerics;

namespace Hearth;

/// <summary>A control that can be clicked.</summary>
public class Button : Selectable, IPointerClickHandler
{
    public Button() => PressedOffset = new Vector2(0, -2);

    [Stored] public UiEvent Clicked { get; private set; } = new();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (Interactable)
            Clicked.Invoke();
    }
}
