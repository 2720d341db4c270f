using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr.debug;

/// <summary>A page of the debug window, which creates it, switches it, and updates it while it is shown.</summary>
public class DebugBasePanel
{
    /// <summary>How far the panel moves each time it is shown.</summary>
    private static readonly Vector3 _nudge = new(0.0001f, 0, 0);

    public readonly DebugWindow debug;
    public readonly SceneObject panel;
    public bool isShow;

    /// <summary>Calls <see cref="OnLoadFinish"/>, which therefore runs before the constructor of a derived panel.</summary>
    public DebugBasePanel(SceneObject panel, DebugWindow debug)
    {
        (this.panel, this.debug) = (panel, debug);
        OnLoadFinish();
        panel.SetActive(false);
    }

    public UICacheManager cache => debug.cache;

    public virtual void Update() { }

    public virtual void OnLoadFinish() { }

    public virtual void OnShowPanel() { }

    public virtual void OnDestroy() { }

    public virtual void OnHidePanel() { }

    public void Show()
    {
        if (isShow)
            return;
        isShow = true;
        panel.SetActive(true);
        OnShowPanel();
        panel.Transform.LocalPosition += _nudge;
    }

    public void Hide()
    {
        if (!isShow)
            return;
        isShow = false;
        panel.SetActive(false);
        OnHidePanel();
    }

    public void Destroy() => OnDestroy();
}
