using Hearth;

namespace zr.ui.wui;

/// <summary>Base of what the guide window points at.</summary>
[ScriptVisible]
public class GuideObject(UIGuideWindow wnd)
{
    public UIGuideWindow Wnd { get; } = wnd;

    /// <summary>In the interface's world space.</summary>
    public Bounds Bounds { get; set; }

    public virtual void Cleanup()
    {
    }

    /// <summary>Called every frame while its step shows.</summary>
    public virtual void Update()
    {
    }
}
