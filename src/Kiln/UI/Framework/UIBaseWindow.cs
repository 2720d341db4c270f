namespace zr.ui.wui;

/// <summary>Base of every window.</summary>
public partial class UIBaseWindow
{
}
