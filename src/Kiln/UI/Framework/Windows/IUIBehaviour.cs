using Hearth;

namespace zr.ui.wui;

/// <summary>Base class for the named parts of windows.</summary>
[ScriptVisible]
public class IUIBehaviour
{
    public UIBaseWindow? Window;
    public bool isInit;
    public bool IsEnable;

    /// <summary>The value of <see cref="IsEnable"/> before the last call of <see cref="EnableBehaviour"/>.</summary>
    public bool OldEnable;

    /// <summary>Called before the window is first shown with this part.</summary>
    public virtual void InitBehaviour() => isInit = true;

    /// <summary>Called each frame while the window is shown.</summary>
    public virtual void UpdateBehaviour()
    {
    }

    public virtual void DestroyBehaviour()
    {
        isInit = false;
        Window = null;
    }

    /// <summary>Called whenever the window is shown or closed.</summary>
    public virtual void EnableBehaviour(bool isEnable)
    {
        OldEnable = IsEnable;
        IsEnable = isEnable;
    }
}
