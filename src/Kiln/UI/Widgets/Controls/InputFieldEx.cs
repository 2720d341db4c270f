using Hearth;

/// <summary>A field that hides its placeholder while the player types, and notifies scripts when that begins and ends.</summary>
[ScriptVisible]
public class InputFieldEx : InputField
{
    public Action? onSelect;
    public Action? onDeselect;

    public override void OnSelect(PointerEvent? pointer)
    {
        base.OnSelect(pointer);
        Placeholder?.SceneObject.SetActive(false);
        onSelect?.Invoke();
    }

    public override void OnDeselect(PointerEvent? pointer)
    {
        base.OnDeselect(pointer);
        Placeholder?.SceneObject.SetActive(true);
        onDeselect?.Invoke();
    }

    /// <summary>A hidden field is no longer selected, but gets no event for that.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        Placeholder?.SceneObject.SetActive(true);
    }
}
