using Hearth;

namespace zr.ui.wui;

/// <summary>The loading screen between two scenes.</summary>
public partial class UILoadingWindow : Behaviour
{
    public MessageBoxUI MessageBox { get; protected set; } = null!;
}
