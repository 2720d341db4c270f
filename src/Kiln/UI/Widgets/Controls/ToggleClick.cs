using Hearth;

/// <summary>Lets a click switch its object's toggle on, but never off.</summary>
[ScriptVisible]
public class ToggleClick : EventTrigger
{
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (GetComponent<Toggle>() is { Interactable: true, IsOn: false } toggle)
            toggle.IsOn = true;
    }
}
