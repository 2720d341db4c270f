using Hearth;

namespace zr.ui.wui;

/// <summary>Centres the list on this item when it is clicked.</summary>
[ScriptVisible]
public class UICenterOnClick : Behaviour, IPointerClickHandler
{
    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (GetComponentInParent<UICenterOnChild>() is { Enabled: true } list)
            list.CenterOn(Transform);
    }
}
