using Hearth;

namespace zr.ui.wui;

/// <summary>A debugging aid: logs the selected widget each frame.</summary>
[ScriptVisible]
public class UIGoodsTipsComponent : Behaviour, IPointerDownHandler
{
    public void OnPointerDown(PointerEvent pointer)
    {
    }

    protected override void OnUpdate()
    {
        if (EventSystem.Current?.Selected is { } selected)
            GameDebug.LogError("当前选中的物体====" + selected.Name);
    }
}
