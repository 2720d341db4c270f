using Hearth;

namespace zr.ui.wui;

/// <summary>A toggle that reports every click, even one that changes nothing.</summary>
[ScriptVisible]
public class ToggleEx : Toggle
{
    public delegate void UIDelegate();

    public event UIDelegate? onClick;

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (Interactable)
            IsOn = !IsOn;
        onClick?.Invoke();
    }
}
